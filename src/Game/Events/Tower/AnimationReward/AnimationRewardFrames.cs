/*
 * Runs the choice of a prize frame from the first fade to the landing on the HUD portrait.
 * SetFrameKeys has to come before StartAnimation, which darkens the screen and has SpawnFrames fly
 * one toggle per key to its place. Selecting a toggle shows the apply button; ConfirmButtonClick
 * asks through AcceptChangeFrame if another running frame would be lost, and ClaimRewardAnimation
 * then reports the key and flies the frame off. Keys, toggles and places share one index.
 */
using System;
using System.Linq;
using Engine;
using Game.Ui;
using GameCore;
using Meta.Hud;
using RorirIzido;
using RorirIzido.Extentions;
using InterfaceController = Game.Ui.InterfaceController;

namespace Velmora.TowerOfChampions.AnimationReward;

public interface IAnimationMethod
{
    /// <summary>
    /// Gets an empty string when there was nothing to choose from. Otherwise it is called before
    /// the flight starts, so the portrait is refreshed at landing with the choice already reported.
    /// </summary>
    void SelectFrame(string key);
    void EndAnimation();
}

/// <summary>Lets the player choose one of the frames, which then flies to the picture in the HUD.</summary>
public class AnimationRewardFrames : Component
{
    public SceneObject m_FrameAnimationPanel;
    public PlayerFrameUIToggle m_FrameSample;

    /// <summary>Marks the frame that the player wears, whose time would grow.</summary>
    public SceneObject m_AddedTimeSample;

    /// <summary>Lays out where the frames gather.</summary>
    public Rectangle m_RootFrames;
    public Transform m_RootSpawnedFrames;
    public CanvasGroup[] m_AppearWaitItems = [];
    public Button m_ButtonApplyFrame;
    public Particles m_ApplyFrameParticle;
    public SoundClip m_ApplySound;
    public CanvasGroup m_BlackoutImage;
    public AcceptChangeFrame m_AcceptFrameWindow;
    public ShowBlocker m_Blocker;

    string[] _frameKeys;
    PlayerFrameUIToggle[] _rewardObjectArray;
    Transform[] _rewardObjectPlaceArray;
    SettingsInterfacePart _settingInterface;
    /// <summary>
    /// Stays -1 until a toggle is selected. The apply button is hidden until then, so
    /// ConfirmButtonClick finds a real index.
    /// </summary>
    int _selectedFrameIndex = -1;
    IAnimationMethod _animationMethod;
    bool isClaimed;

    /// <summary>Null unless the player wears a frame whose time still runs.</summary>
    static string WornKey => Profile.FrameData is TemporalFrameData { Available: true } worn ? worn.FrameId : null;

    /// <summary>
    /// Makes one empty place per key. Their positions count only after StartAnimation has rebuilt
    /// the layout.
    /// </summary>
    public void SetFrameKeys(string[] keys, IAnimationMethod method)
    {
        _frameKeys = keys;
        _animationMethod = method;
        _rewardObjectPlaceArray = TweenHelper.MakePlaces(m_RootFrames, keys);
    }

    public void StartAnimation()
    {
        // With no frames both calls still go out, so the owner can carry on. The HUD is not
        // touched.
        if (_frameKeys.Length == 0)
        {
            _animationMethod.SelectFrame("");
            _animationMethod.EndAnimation();
            return;
        }
        var hud = World.Find<InterfaceController>();
        hud.TryGetInterfaceElement(HudKeys.Setting, out _settingInterface);
        // Stays off until 0.1 s after EndAnimation, where the last step of ClaimRewardAnimation
        // turns it on again.
        _settingInterface.SettingButtonEnable(false);
        hud.SetActiveInterfaces([HudKeys.Setting]);

        m_FrameAnimationPanel.Active = true;
        m_ButtonApplyFrame.SceneObject.Active = false;
        m_ButtonApplyFrame.OnClick.Add(ConfirmButtonClick);
        // The places need their final positions before SpawnFrames runs, since the flight reads
        // them once, when it is built.
        Layouts.Rebuild(m_RootFrames);
        CTween.Sequence()
            .Append(m_BlackoutImage.DOFade(0, 1, 1))
            .Join(m_AppearWaitItems.Select(item => item.DOFade(0, 1, 1)))
            .AppendCallback(SpawnFrames)
            .Play();
    }

    void SpawnFrames()
    {
        var group = SceneObject.GetOrAdd<ToggleGroup>();
        group.AllowSwitchOff = true;
        _rewardObjectArray = [.. _frameKeys.Select((key, i) => MakeToggle(key, i, group))];
        // A worn frame that is not among the keys gives index -1, for which ElementAtOrDefault
        // returns null, and no badge is made. With keys a, b, c and b worn, the second toggle gets
        // it.
        var worn = _rewardObjectArray.ElementAtOrDefault(Array.IndexOf(_frameKeys, WornKey));
        var badge = worn is not null ? m_AddedTimeSample.Clone(worn.SceneObject) : null;
        // Starts flat, and grows to full size in 0.1 s once the frames have landed.
        badge?.Transform.LocalScale = new(1, 0, 0);

        // One that is chosen before all have landed would be pulled two ways.
        var pointer = m_RootSpawnedFrames.SceneObject.GetOrAdd<CanvasGroup>();
        pointer.BlocksPointer = false;
        Transform[] frames = [.. _rewardObjectArray.Select(toggle => toggle.Transform)];
        // Starts are spread over half a second: three frames leave at 0, 0.25 and 0.5 s, and the
        // last lands at 1.5 s.
        CTween.Sequence()
            .Append(TweenHelper.FlyObjectsToTransforms(_rewardObjectPlaceArray, frames, 1, 0.5f, CTweenEase.EaseOutBack))
            .Join(TweenHelper.ObjectsChangeAlpha([.. _rewardObjectArray.Select(toggle => toggle.SceneObject)], 1, 1))
            .AppendCallback(() => pointer.BlocksPointer = true)
            .Join(badge?.Transform.DoScale(1, 0.1f) ?? CTween.Empty)
            .Play();
    }

    PlayerFrameUIToggle MakeToggle(string key, int index, ToggleGroup group)
    {
        var toggle = m_FrameSample.SceneObject.Clone(m_RootSpawnedFrames.SceneObject).Get<PlayerFrameUIToggle>();
        toggle.SceneObject.Name = key;
        World.Find<PlayerFrameLoader>().GetFrameCallback(key, toggle.SetFrame);
        World.Find<PlayerAvatarLoader>().GetImageCallback(toggle.SetAvatar);
        toggle.Initialize(group, isOn: false, isLock: false);
        // The handler captures the index, which ties the toggle to its key.
        toggle.OnSelect += () =>
        {
            _selectedFrameIndex = index;
            // Nothing is chosen at first, so the group begins by allowing that. From the first
            // choice on, the player can change it but not clear it.
            group.AllowSwitchOff = false;
            m_ButtonApplyFrame.SceneObject.Active = true;
        };
        return toggle;
    }

    void ConfirmButtonClick()
    {
        var chosen = _frameKeys[_selectedFrameIndex];
        // No question is asked when no running frame is worn, or when the chosen one is the same,
        // as nothing would be given up.
        if (WornKey is { } worn && worn != chosen)
            m_AcceptFrameWindow.ShowAcceptWindow(worn, chosen, ConfirmWindowCallback);
        else
            ClaimRewardAnimation();
    }

    /// <summary>
    /// A refusal changes nothing here: the frames stay up and the player may choose again.
    /// </summary>
    void ConfirmWindowCallback(bool value)
    {
        if (value)
            ClaimRewardAnimation();
    }

    void ClaimRewardAnimation()
    {
        // The apply button and the accept window both lead here. The flag lets the prize be
        // reported and flown just once.
        if (isClaimed)
            return;
        isClaimed = true;
        var chosen = _rewardObjectArray[_selectedFrameIndex];
        var portrait = _settingInterface.CenterAvatarTransform;
        _animationMethod.SelectFrame(_frameKeys[_selectedFrameIndex]);

        // Lifts the rule set by the first choice, so that SetAllOff can clear the chosen toggle
        // too.
        Get<ToggleGroup>().AllowSwitchOff = true;
        m_RootSpawnedFrames.Get<CanvasGroup>().BlocksPointer = false;
        m_ButtonApplyFrame.SceneObject.Active = false;
        Get<ToggleGroup>().SetAllOff();
        Array.ForEach(_rewardObjectArray, toggle => toggle.SceneObject.Active = toggle == chosen);
        // Passes the portrait's transform, not its position, so the flight follows it if it moves.
        // The scale is the ratio of widths: a portrait 80 wide and a frame 200 wide give 0.4.
        var flight = CTween.Sequence()
            .Append(TweenHelper.GetTweenBezier(chosen.Transform, chosen.Transform.Position, portrait, 1, 1, CTweenEase.Linear))
            .Join(chosen.Transform.DoScale(((Rectangle)portrait).Width / chosen.Rectangle.Width, 1))
            .Join(m_AppearWaitItems.Select(item => item.DoFade(0, 1)))
            .AppendCallback(() =>
            {
                m_ApplyFrameParticle.Transform.Position = portrait.Position;
                chosen.SceneObject.Active = false;
                m_ApplyFrameParticle.Play();
                InterfaceSounds.Play(m_ApplySound);
                _settingInterface.UpdateView();
            })
            .Append(m_BlackoutImage.DoFade(0, 2));
        m_Blocker.Block(true);
        // The panel is hidden and the owner told only after the flight and the two-second fade of
        // the blackout.
        CTween.Queue(m_Blocker.Hastened(flight))
            .AppendCallback(() =>
            {
                m_FrameAnimationPanel.Active = false;
                _animationMethod.EndAnimation();
            })
            .Append(CTween.DelayCall(0.1f, () => _settingInterface.SettingButtonEnable(true)))
            .Play();
    }
}

/// <summary>Asks before a frame whose time still runs is given up for another.</summary>
public class AcceptChangeFrame : Component
{
    public Button m_AcceptButton, m_DeclineButton;
    public CustomFrameView m_CurrentFrame, m_NewFrame;
    public PopupPanel m_Window;

    /// <summary>
    /// Belongs to the latest ShowAcceptWindow. The buttons are hooked once, in OnCreated, and find
    /// the current asker through it.
    /// </summary>
    Action<bool> _callbackAccept;

    public void ShowAcceptWindow(string currentFrameKey, string newFrameKey, Action<bool> acceptCallback)
    {
        _callbackAccept = acceptCallback;
        m_CurrentFrame.SetFrameKey(currentFrameKey);
        m_NewFrame.SetFrameKey(newFrameKey);
        m_Window.OpenPanel();
    }

    protected override void OnCreated()
    {
        m_AcceptButton.OnClick.Add(() => ButtonClick(true));
        m_DeclineButton.OnClick.Add(() => ButtonClick(false));
    }

    void ButtonClick(bool value)
    {
        // Closes first, so the window is already told to go when the answer starts the claim.
        m_Window.ClosePanel();
        _callbackAccept?.Invoke(value);
    }
}
