using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using DataManagement;
using Engine;
using Game.App;
using Game.Ui;
using Interfaces;
using Meta.Hud;
using Rewards;
using RorirIzido;
using Velmora.TowerOfChampions.AnimationReward;
using Velmora.TowerOfChampions.Model;
using static Game.Ui.WindowManager.Window;

namespace Velmora.TowerOfChampions.View;

public interface ITowerOfChampionsView : IOpenable, IClosable, IDisposable
{
    /// <summary>The key is empty where there was no frame to choose.</summary>
    event Action<string> OnChooseFrame;

    /// <summary>The prizes have all been shown.</summary>
    event Action OnComplete;
    event Action OnPlayButtonClick;
    event Action OnCompleteJumpAnimation;

    /// <summary>It comes, goes or shows something, and takes no click.</summary>
    bool IsBusy { get; }

    /// <summary>Open, and under no other window.</summary>
    bool IsOnTop { get; }

    void Initialize(TowerOfChampionsViewData data);

    /// <summary>Runs when the player has closed the window.</summary>
    void SetCompleteCallback(Action callback);
    void ShowRewards();
    void ShowFrameSelector();

    /// <summary>Closes for the window that tells how it goes on.</summary>
    void MakeWay();
}

public interface ITowerOfChampionsTestingView
{
    void SetFloor(int index, TowerOfChampionsViewData data);
}

public sealed record TowerOfChampionsViewData(int CurrentFloorIndex, Floor[] Floors, RewardInfo Rewards)
{
    /// <summary>What lies in the chest; keys that name no reward are passed over.</summary>
    public static List<Reward> RewardsOf(RewardInfo prizes)
    {
        var rewards = new List<Reward>();
        foreach (var (key, count) in prizes.Rewards)
            if (count > 0 && new SerializableReward(key, count).TryDeserialize(out var reward))
                rewards.Add(reward);
        return rewards;
    }
}

/// <summary>The tower, with the player's picture on its balcony. It fills the screen, and comes and goes behind a cover as a scene does.</summary>
public class TowerOfChampionsView : Component, ITowerOfChampionsView, ITowerOfChampionsTestingView, ITimerListener, IAnimationMethod
{
    const float CoverTime = 1, JumpTime = 0.7f, ShadeTime = 0.2f;
    const float ClimbPower = 0.2f, FallPower = 1.25f, TopPower = 1.2f;

    /// <summary>Holds the panels and buttons.</summary>
    public WindowManager.Window m_Window;

    /// <summary>Holds sky and tower, which stay when another window covers this one.</summary>
    public SceneObject m_Back;

    /// <summary>Dims them meanwhile.</summary>
    public CanvasGroup m_Shade;

    /// <summary>Keeps the pointer from the tower and the HUD.</summary>
    public ShowBlocker m_Blocker;
    public SceneEvent OnTimerEnd = new();
    public HoursTimerUI m_TimeView;
    public Transform m_TowerFloorRoot;
    public ScrollView m_TowerScrollView;
    public FloorView m_FloorSample;
    public Button m_CloseButton, m_PlayButton;
    public BaseSceneLoader m_Loader;
    public Rectangle m_PlayerIcon;
    public Transform m_TopTowerPoint;
    public AnimationRewardFrames m_AnimationFrames;
    public AnimationRewardFromBox m_AnimationReward;

    /// <summary>They make room for the prizes.</summary>
    public SceneObject[] m_HidenObjects = [];
    public SimpleRewardPreview m_RewardSample;
    public Transform m_RewardRoot;
    public List<CustomFrameView> m_RewardFrames = [];
    public IToolTipView m_ToolTipView;
    public float m_WaitToHide = 0.4f;
    public SoundClip m_ClimbSound, m_FallSound;

    readonly List<FloorView> _floorList = [];
    TowerOfChampionsViewData _towerData;
    List<Reward> _rewards = [];
    Action _onCompleteCallback;
    bool isSwitching, isLocked;

    public event Action OnOpen, OnClose, OnComplete, OnPlayButtonClick, OnCompleteJumpAnimation;
    public event Action<string> OnChooseFrame;

    /// <summary>Before anything of it can be seen.</summary>
    public event Action OnOpening;

    public bool IsBusy => isSwitching || isLocked || m_Window.IsChanging;
    public bool IsOnTop => m_Window.IsVisible && !m_Window.IsLeaving;

    static TowerOfChampionsData Tower => DataManager<EventDataManager>.Data.GetEvent<TowerOfChampionsData>();

    public void Tick(float secondsLeft) => m_TimeView.Tick(secondsLeft);
    public string Format(float seconds, string prefixText) => m_TimeView.Format(seconds, prefixText);

    public void Complete()
    {
        m_TimeView.Complete();
        OnTimerEnd.Raise();
    }

    public void SetCompleteCallback(Action callback) => _onCompleteCallback = callback;

    public void Initialize(TowerOfChampionsViewData data)
    {
        if (data is null)
            return;
        foreach (var (i, frame) in m_RewardFrames.Index())
        {
            frame.SceneObject.Active = i < data.Rewards.Frames.Length;
            if (frame.SceneObject.Active)
                frame.SetFrameKey(data.Rewards.Frames[i]);
        }
        _rewards = TowerOfChampionsViewData.RewardsOf(data.Rewards);
        foreach (var reward in _rewards)
            Copy(m_RewardSample, m_RewardRoot).UpdateUI(reward);
        foreach (var _ in data.Floors)
        {
            _floorList.Add(Copy(m_FloorSample, m_TowerFloorRoot));
            _floorList[^1].SceneObject.SiblingIndex = 0;
        }
        SetFloor(data.CurrentFloorIndex, data);
    }

    public void SetFloor(int index, TowerOfChampionsViewData data)
    {
        _towerData = data;
        m_ToolTipView.InitData(data, Tower);
        foreach (var (i, (view, floor)) in _floorList.Zip(data.Floors).Index())
            view.SetView(new(i + 1, floor.IsSafe, IsCompleted: i < data.CurrentFloorIndex));
        Stand(BalconyOf(index));
    }

    /// <summary>Takes no click while it is locked. The lock is the view's own, and so goes with it.</summary>
    public void Lock(bool locks)
    {
        isLocked = locks;
        m_Blocker.Block(locks);
        m_Window.Get<CanvasGroup>().BlocksPointer = !locks;
    }

    // ---- coming and going

    public void Open()
    {
        if (!m_Window.IsActive)
            Loading(() => m_Back.Active = m_Window.TryOpenWindow());
    }

    public void Close() => Leave(m_Window.CloseWindow);
    public void MakeWay() => Leave(m_Window.MakeWay);

    public void Dispose()
    {
        OnOpen = null;
        OnClose = null;
        OnComplete = null;
        OnPlayButtonClick = null;
        OnCompleteJumpAnimation = null;
        OnChooseFrame = null;
        SceneObject.Destroy();
    }

    protected override void OnCreated()
    {
        m_Window.AddListener(CallbackType.OnOpen, UpdateView);
        m_Window.AddListener(CallbackType.OnShow, () => m_Shade.FadeTo(0, ShadeTime));
        m_Window.AddListener(CallbackType.OnHide, () => m_Shade.FadeTo(1, ShadeTime));
        m_Window.AddListener(CallbackType.OnOpened, () => OnOpen?.Invoke());
        m_Window.AddListener(CallbackType.OnClosed, () => OnClose?.Invoke());
        m_CloseButton.OnClick.Add(OnCloseButtonClick);
        m_PlayButton.OnClick.Add(() =>
        {
            if (!IsBusy)
                OnPlayButtonClick?.Invoke();
        });
        m_Back.Active = false;
    }

    void Leave(Action close)
    {
        if (!m_Window.IsActive)
            OnClose?.Invoke();
        else
            Loading(() =>
            {
                m_Back.Active = false;
                close();
            });
    }

    void OnCloseButtonClick()
    {
        if (IsBusy)
            return;
        OnClose += Closed;
        Close();

        void Closed()
        {
            OnClose -= Closed;
            _onCompleteCallback?.Invoke();
        }
    }

    /// <summary>The change happens behind the cover, which is brought unless it is there.</summary>
    void Loading(Action callback)
    {
        if (isSwitching)
            return;
        if (SwitchScenePresenter.Instance is not { } cover)
        {
            callback();
            return;
        }
        isSwitching = true;
        var change = cover.IsActive
            ? CTween.Queue()
            : CTween.Queue(cover.Activate(m_Loader, isForced: true), m_Blocker.Hastened(CTween.Do(0, 0.5f, CoverTime, cover.SetSliderValue)));
        change.AppendCallback(() =>
        {
            isSwitching = false;
            cover.Deactivate().Play();
            callback();
        }).Play();
    }

    void UpdateView()
    {
        m_Back.Active = true;
        m_Shade.Alpha = 0;
        Layouts.Rebuild(m_Back.Rectangle);
        var (content, view) = (m_TowerScrollView.Content, m_TowerScrollView.Rectangle);
        var height = content.PointToLocal(m_PlayerIcon.PointToWorld(new(m_PlayerIcon.LocalRect.Center, 0))).Y - content.LocalRect.Min.Y;
        m_TowerScrollView.VerticalPosition = Math.Clamp((height - view.Height / 2) / Math.Max(content.Height - view.Height, 1), 0, 1);

        // At the top the prizes follow, once the window has opened.
        if (Tower.IsAtTop)
            Lock(true);
        else if (Tower.FloorIndexDelta != 0)
            ViewChangeFloor(Tower.FloorIndexDelta);
        OnOpening?.Invoke();
    }

    // ---- from floor to floor

    Transform BalconyOf(int index) => _floorList[Math.Clamp(index, 0, _floorList.Count - 1)].AvatarRoot;

    void Stand(Transform place)
    {
        m_PlayerIcon.SceneObject.SetParent(place.SceneObject, keepWorld: false);
        m_PlayerIcon.LocalPosition = Vector3.Zero;
    }

    void ViewChangeFloor(int delta)
    {
        var showsToolTip = m_ToolTipView.IsAvailable();
        var (power, sound) = delta < 1 ? (FallPower, m_FallSound) : (ClimbPower, m_ClimbSound);
        Lock(true);
        Stand(BalconyOf(_towerData.CurrentFloorIndex - delta));
        new Sequence()
            .AppendInterval(m_WaitToHide + 0.5f)
            .Append(Leap(BalconyOf(_towerData.CurrentFloorIndex), power, sound))
            .AppendCallback(() =>
            {
                if (showsToolTip)
                    m_ToolTipView.ShowToolTip(m_PlayerIcon.Position);
                Lock(false);
                OnCompleteJumpAnimation?.Invoke();
            })
            .Of(this);
    }

    Sequence Leap(Transform place, float power, SoundClip sound) => new Sequence()
        .Append(AnimationAvatarJump.Sit(m_PlayerIcon))
        .Append(AnimationAvatarJump.Jump(m_PlayerIcon, place, power, JumpTime))
        .AppendCallback(() => InterfaceSounds.Play(sound))
        .Append(AnimationAvatarJump.Sit(m_PlayerIcon));

    // ---- the prizes

    public void ShowRewards()
    {
        Lock(true);
        m_AnimationReward.SetReward(_rewards, ShowFrameSelector);
        new Sequence()
            .Insert(0, Tween.Value(m_TowerScrollView.VerticalPosition, 1, JumpTime, part => m_TowerScrollView.VerticalPosition = part))
            .Append(Leap(m_TopTowerPoint, TopPower, m_ClimbSound))
            .AppendCallback(m_AnimationReward.StartAnimation)
            .AppendInterval(m_WaitToHide)
            .AppendCallback(() => PrepareWindowForAnimation(hide: true))
            .Of(this);
    }

    public void ShowFrameSelector()
    {
        Lock(true);
        PrepareWindowForAnimation(hide: true);
        m_AnimationFrames.SetFrameKeys(_towerData.Rewards.Frames, this);
        Tween.After(0.3f, m_AnimationFrames.StartAnimation).Of(this);
    }

    public void SelectFrame(string key) => OnChooseFrame?.Invoke(key);
    public void EndAnimation() => OnComplete?.Invoke();

    void PrepareWindowForAnimation(bool hide) => TweenHelper.ObjectsChangeAlpha(m_HidenObjects, hide ? 0 : 1, 0.1f).Play();

    static T Copy<T>(T sample, Transform parent) where T : Component
    {
        var copy = sample.SceneObject.Clone(parent.SceneObject);
        copy.Active = true;
        return copy.Get<T>();
    }
}
