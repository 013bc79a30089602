using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Game.App;
using Game.Delivery;
using Game.Ui;
using MatchAudio;
using Meta.Hud;
using OvellPlugins.ContentManagement;
using OvellPlugins.Patterns.Factory.Scene;
using OvellPlugins.Tweens.Views;
using static Game.Ui.WindowManager.Window;

namespace GameCore;

/// <summary>After a loss: shows the life that it cost, and offers another try in the window that led into the level.</summary>
public sealed class LosePanel : LevelGoalPanel
{
    public DifficultyTemplatesDictionary m_ReplayWindows = [];
    public ContentLoader m_DefaultReplayWindow;

    /// <summary>Stands beside the window.</summary>
    public ShowHiddenUI m_Heart;

    /// <summary>Darkens the screen when the heart comes alone.</summary>
    public PopupPanel m_Shade;

    public SoundController m_LoseSound;

    /// <summary>Takes the place of the word on the window's button.</summary>
    public LocalizedString m_RetryString;

    /// <summary>The animation of whoever stands beside the window.</summary>
    public string m_Mood;

    /// <summary>The cat, which feels for the player.</summary>
    public Sprite m_SadCat;

    /// <summary>May be missing.</summary>
    public CTweenScaleView m_ButtonScaleView;

    /// <summary>True to play the level again, false to go home.</summary>
    public event Action<bool> ExitGame = _ => { };

    public event Action onPanelOpened = () => { };

    /// <summary>Those chosen for the next attempt.</summary>
    [NotStored] public bool[] UseBoosters = [];

    Action _onReplayWindowCreate;

    /// <summary>Null until it is made, and when that has failed.</summary>
    public StartLevelWindow ReplayWindow { get; private set; }

    BButtonController[] BButtons => ReplayWindow.IfAlive()?.BButtons ?? [];

    protected override void OnCreated() => BoosterShopController.UpdateInfoDelegate += ActualityBButtonIcon;

    protected override void OnDestroyed() => BoosterShopController.UpdateInfoDelegate -= ActualityBButtonIcon;

    public void Initialize()
    {
        UseBoosters = new bool[Profile.Boosters.Length];
        var difficulty = GetDifficulty();
        DiffColor = difficulty switch
        {
            LevelDifficulty.Normal => Color.Clear,
            LevelDifficulty.Replay => DiffColor,
            _ => Color.White,
        };
        InitDifficulty();
        ReplayWindow.IfAlive()?.SceneObject.Destroy();
        ReplayWindow = new BehaviourFactory<StartLevelWindow>(m_ReplayWindows.GetValueOrDefault(difficulty) ?? m_DefaultReplayWindow, Transform).Create();
        if (ReplayWindow == null)
            return;
        SetUp(ReplayWindow);
        _onReplayWindowCreate?.Invoke();
    }

    /// <summary>Runs for every window that is made, and at once for the one that is there.</summary>
    public void OnReplayPanelCreate(Action action)
    {
        _onReplayWindowCreate = action;
        if (ReplayWindow != null)
            action?.Invoke();
    }

    void SetUp(StartLevelWindow replay)
    {
        levelsGoalView = replay.levelsGoalView;
        InitTargetPanel();
        replay.m_Window.CloseOnFadeClick = false;
        replay.m_Window.AddListener(CallbackType.OnOpened, OnPanelOpened);
        replay.m_Window.AddListener(CallbackType.OnShow, () => m_Heart.SceneObject.Active = MainController.instance.IsLifeSpent);
        // The window binds its cross when it is set up, so that has to be over.
        replay.m_Window.StartInitialization();
        replay.CloseButtonClickEvent.RemoveAll();
        replay.CloseButtonClickEvent.Add(BackToMeta);
        replay.m_PlayButton.OnClick.Add(StartLevel);
        replay.m_PlayButton.SceneObject.Find<Text>(inactiveToo: true).Translate(m_RetryString);
        replay.m_RewardButton.OnClick.Add(WatchRewardAndStartLevel);
        foreach (var (i, button) in BButtons.Index())
        {
            button.RemoveAllListeners();
            button.AddListener(() => UseBooster(i));
        }
    }

    public override void SetTitleText(string title) => ReplayWindow.m_TitleName.Content = title;

    public void OpenPanel()
    {
        if (ReplayWindow == null)
        {
            BackToMeta();
            return;
        }
        ActualityBButtonIcon();
        // It fades with the window.
        m_Heart.SceneObject.SetParent(ReplayWindow.SceneObject);
        ReplayWindow.m_Window.OpenWindow();
        ReplayWindow.SceneObject.Find<Skeleton>()?.Play(m_Mood, true);
        ReplayWindow.m_Cat.Sprite = m_SadCat;
        Lament();
        m_Heart.Show();
    }

    void OnPanelOpened()
    {
        onPanelOpened();
        if (m_ButtonScaleView != null)
            m_ButtonScaleView.Play();
    }

    /// <summary>When there is no other try.</summary>
    public void ShowHeart(Action callback)
    {
        Lament();
        m_Shade.OpenPanel();
        m_Heart.SceneObject.Active = true;
        m_Heart.Rectangle.AnchoredPosition = Vector2.Zero;
        m_Heart.ShowTween().AddListenerOnComplete(callback).Play();
    }

    void Lament()
    {
        if (AudioManager.Music.GetMusicByType(MusicType.GameFon) is { } music && music.IsPlaying())
            music.FadeVolume();
        m_LoseSound.PlayIfAny();
    }

    // ---- boosters for the next attempt

    public void ActualityBButtonIcon() => ReplayWindow.IfAlive()?.ShowBoosters(UseBoosters, ActualityBButtonIcon);

    /// <summary>Chooses it or puts it back; offers it when none is left.</summary>
    /// <returns>Whether the choice has changed.</returns>
    public bool UseBooster(int index)
    {
        if (BaseSceneController.IsChangingScene || !StartLevelWindow.IsUnlocked(index) || Profile.Boosters.IsBoosterInfinite(index))
            return false;
        if (Profile.Boosters.GetBoosterCount(index) < 1)
        {
            BoosterShopController.TryOpenPopupWithType(index);
            return false;
        }
        UseBoosters[index] = !UseBoosters[index];
        ActualityBButtonIcon();
        return true;
    }

    // ---- the ways out

    public void StartLevel()
    {
        if (BaseSceneController.IsChangingScene)
            return;
        // Unlimited lives may have ended behind the window. At home there are ways to get new ones.
        Lives.Recover();
        if (Lives.AreOut)
        {
            BackToMeta();
            return;
        }
        foreach (var (i, isChosen) in UseBoosters.Index())
            Profile.Boosters.SetBoosterStatus(i, isChosen);
        ExitGame(true);
    }

    public void BackToMeta() => ExitGame(false);

    public void WatchRewardAndStartLevel()
    {
        Profile.Boosters.AdsBooster.Reset();
        StartLevelWindow.WatchForBooster(this, StartLevel);
    }
}

/// <summary>Asks whether to take the rainbow along into the next attempt.</summary>
public sealed class UseBoosterPanel : DialogDirectionWindow
{
    public LosePanel m_LosePanel;
    public int m_BoosterIndex = 1;

    public override void Apply()
    {
        if (m_LosePanel.UseBooster(m_BoosterIndex))
            Cancel();
    }

    public override void Cancel()
    {
        CloseWindow();
        m_LosePanel.OpenPanel();
    }

    public override void DefaultCloseAction() => Cancel();
}
