using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using DataManagement;
using Engine;
using Game.App;
using Game.Ui;
using GameCore;
using OvellPlugins.ContentManagement;
using OvellPlugins.Patterns.Factory.Scene;
using static Game.Ui.WindowManager.Window;

namespace Meta.Hud;

/// <summary>What events need of the window that leads into a level.</summary>
public interface IStartLevelController
{
    /// <summary>A window was made: callbacks added to the earlier ones don't hold for it.</summary>
    event Action OnChangeWindow;

    /// <summary>Does what the Play button does.</summary>
    void OpenPanel();

    void CloseWindow();
    void AddWindowCallback(CallbackType type, Action action);

    /// <summary>Opens the window, whoever has taken the Play button over.</summary>
    void OpenWindow();
}

/// <summary>Leads from the Play button into a level: looks at the lives, shows the goals and keeps the boosters that the player takes along.</summary>
public class StartLevelController : LevelGoalPanel, IStartLevelController
{
    public record struct Skin(Color Fill, Color LabelFill)
    {
        public Color Fill = Fill;
        public Color LabelFill = LabelFill;
    }

    public Dictionary<LevelDifficulty, Skin> m_PanelSkins = [];
    public DifficultyDictionary m_DiffStrings = [];
    public BaseSceneLoader m_TowerOfChampionsSceneLoader;
    public Transform m_StartLevelParent;

    /// <summary>For the difficulties that have no window of their own.</summary>
    public ContentLoader m_DefaultWindow;

    public DifficultyTemplatesDictionary m_Windows = [];
    public LifeShopController LifeShopController;
    public BoosterShopController BoosterShop;
    public Button OpenButton;
    public Image m_ButtonImage;
    public Text LevelIDText;
    public int m_GameSceneIndex = 2;
    public NoLevelsWizard m_NoLevelsWizard;
    public NoLevelsWizard m_DamagedFilesWizard;
    public Color m_ActiveButtonColor = Color.White;
    public Color m_NotActiveButtonColor = new(0.7f, 0.7f, 0.7f);
    public Color m_NotActiveTextColor = new(0.85f, 0.85f, 0.85f);

    /// <summary>A place for tags beside the window.</summary>
    public Rectangle m_TagParent;

    readonly Dictionary<LevelDifficulty, StartLevelWindow> _startLevelWindows = [];
    StartLevelWindow _startLevelWindow;
    Action _onOpenPanelAction;
    Action<int, BaseSceneLoader> _onStartLevel = (_, _) => { };
    bool[] _useBoosters;
    int levelOfChoice;
    IPriorityObject _currentTag;
    LevelManager levels;
    bool isLeaving, isLookingForLevel;

    public event Action<StartLevelWindow> OnAddWindow;
    public event Action OnChangeWindow;

    /// <summary>The one that is open, else that for the coming level. It is made when it is first needed, and missing when that fails.</summary>
    public StartLevelWindow StartLevelWindow => IsOpen ? _startLevelWindow : TakeWindowOfLevel();

    public WindowManager.Window Window => StartLevelWindow.IfAlive()?.Window;
    public BButtonController[] BButtons => StartLevelWindow.IfAlive()?.BoosterButtons ?? [];
    public Rectangle TagParent => m_TagParent;

    bool IsOpen => _startLevelWindow != null && _startLevelWindow.Window.IsActive;

    /// <summary>Chosen for the coming level; another one begins with none.</summary>
    bool[] UseBoosters
    {
        get
        {
            if (_useBoosters is null || levelOfChoice != LevelManager.LevelId)
            {
                _useBoosters = new bool[Profile.Boosters.Length];
                levelOfChoice = LevelManager.LevelId;
            }
            return _useBoosters;
        }
    }

    // ---- the Play button

    public void SubscribeOnStartLevel(Action<int, BaseSceneLoader> callback) => _onStartLevel = callback;

    /// <summary>Takes the Play button over until the scene ends.</summary>
    public void ChangeButtonSubscription(Action open)
    {
        OpenButton.OnClick.RemoveAll();
        OpenButton.OnClick.Add(open);
    }

    /// <summary>The same for all who open the window.</summary>
    public void ChangeOpenPanelSubscription(Action open) => _onOpenPanelAction = open;

    public void OnClickPlayButton() => OpenButton.OnClick.Raise();

    [Operation]
    public void ClickPlayButton() => OpenPanel();

    public void OpenPanel() => (_onOpenPanelAction ?? OnOpen)();

    public void OpenWindow() => OnOpen();

    public bool CanGetNextLevel() => LevelManager.Data.IsNextLevelOffered();

    public void ShowNoLevelsWindow()
    {
        LevelManager.TryUpdateLevelsForce();
        m_NoLevelsWizard.Presenter.Open();
    }

    public void InitPlayButton()
    {
        var hasLevel = CanGetNextLevel();
        m_ButtonImage.Color = hasLevel ? m_ActiveButtonColor : m_NotActiveButtonColor;
        LevelIDText.Color = hasLevel ? Color.White : m_NotActiveTextColor;
        LevelIDText.Content = string.Create(CultureInfo.InvariantCulture, $"{m_LevelString} {LevelManager.LevelId}");
    }

    void OnOpen()
    {
        if (IsOpen || isLeaving)
            return;
        if (!LevelManager.Data.CanGetNextLevel() && !TowerFloor.IsPlayed)
        {
            ShowNoLevelsWindow();
            return;
        }
        if (!LevelManager.HasLevel)
        {
            if (!isLookingForLevel)
                StartRoutine(OpenWithFoundLevel());
            return;
        }
        Lives.Recover();
        if (Lives.AreOut)
        {
            LifeShopController.OpenPanel(null);
            return;
        }
        if (TakeWindowOfLevel() == null)
            return;
        PushDiffSettings();
        ClearWinCondition();
        InitDifficulty();
        InitTargetPanel();
        ActualityBButtonIcon();
        m_TagParent.SceneObject.Active = true;
        _startLevelWindow.Window.TryOpenWindow();
    }

    IEnumerator OpenWithFoundLevel()
    {
        isLookingForLevel = true;
        yield return LevelManager.Data.LoadOfflineLevels(null);
        isLookingForLevel = false;
        if (LevelManager.HasLevel)
        {
            OnOpen();
            yield break;
        }
        m_DamagedFilesWizard.IfAlive()?.Presenter.Open();
        // The service may have a whole copy for the next try.
        LevelManager.TryUpdateLevelsForce();
    }

    // ---- the window

    /// <summary>Nobody is called back when the window can't be made.</summary>
    public void AsyncGetStartLevelWindow(Action<StartLevelWindow> onCreate)
    {
        if (StartLevelWindow.IfAlive() is { } window)
            onCreate(window);
    }

    public void AddWindowCallback(CallbackType type, Action action) => Window.IfAlive()?.AddListener(type, action);

    public override void SetTitleText(string title) => _startLevelWindow.IfAlive()?.TitleName.Content = title;

    /// <inheritdoc cref="StartLevelWindow.PushTag"/>
    public void PushTag(IPriorityObject tag) => _currentTag = StartLevelWindow.Prefer(_currentTag, tag);

    public void CloseWindow() => _startLevelWindow.IfAlive()?.Window.CloseWindow();

    /// <summary>Closes the window; when that isn't open, the topmost one.</summary>
    public void ClosePanel()
    {
        if (_startLevelWindow == null || !_startLevelWindow.Window.TryCloseWindow())
            WindowManager.PopWindow();
    }

    [Operation]
    public void SetFadingClose() => Window.IfAlive()?.CloseOnFadeClick = false;

    [Operation]
    public void SwitchFadeClosing() => Window.IfAlive()?.CloseOnFadeClick ^= true;

    [Operation]
    public void BoosterTutorialClick() => StartLevelWindow.IfAlive()?.BoosterButtonTutorial.TutorialClick();

    /// <summary>From now on the window is that of the coming level's difficulty. Each is made once.</summary>
    StartLevelWindow TakeWindowOfLevel()
    {
        var difficulty = GetDifficulty();
        var isNew = !_startLevelWindows.TryGetValue(difficulty, out var window);
        if (isNew)
            window = new BehaviourFactory<StartLevelWindow>(m_Windows.GetValueOrDefault(difficulty) ?? m_DefaultWindow, m_StartLevelParent).Create();
        if (window == null)
            return null;
        _startLevelWindows[difficulty] = _startLevelWindow = window;
        levelsGoalView = window.LevelsGoalView;
        if (!isNew)
            return window;

        window.PlayButton.OnClick.Add(StartLevel);
        window.RewardButton.OnClick.Add(WatchRewardAndStartLevel);
        window.Window.AddListener(CallbackType.OnClose, () => m_TagParent.SceneObject.Active = false);
        foreach (var (index, button) in window.BoosterButtons.Index())
            button.AddListener(() => UseBooster(index));
        OnAddWindow?.Invoke(window);
        OnChangeWindow?.Invoke();
        return window;
    }

    void PushDiffSettings()
    {
        var (window, difficulty) = (_startLevelWindow, GetDifficulty());
        if (m_PanelSkins.TryGetValue(difficulty, out var skin))
            (window.PanelFillDiffImage.Color, window.PanelLabelImage.Color) = skin;
        var hasName = m_DiffStrings.TryGetValue(difficulty, out var name);
        window.PanelLabelImage.SceneObject.Active = hasName;
        if (hasName)
            window.DifficultyText.Content = name.ToUpper();
    }

    // ---- boosters

    /// <summary>Chooses the booster or puts it back; offers it when none is left.</summary>
    public void UseBooster(int index)
    {
        if (isLeaving || Profile.Boosters.IsBoosterInfinite(index))
            return;
        if (Profile.Boosters.GetBoosterCount(index) < 1)
        {
            BoosterShop.OpenPopupWithType(index);
            return;
        }
        UseBoosters[index] = !UseBoosters[index];
        ActualityBButtonIcon();
        if (!UseBoosters[index])
            return;
        Profile.Boosters.SetUseTutorialShown(index);
        DataManager<Repository>.Save();
    }

    public void ActualityBButtonIcon()
    {
        if (_startLevelWindow != null)
            _startLevelWindow.ShowBoosters(UseBoosters, ActualityBButtonIcon);
    }

    // ---- into the level

    public void StartLevel()
    {
        if (isLeaving)
            return;
        isLeaving = true;
        foreach (var (index, isChosen) in UseBoosters.Index())
            Profile.Boosters.SetBoosterStatus(index, isChosen);
        DataManager<Repository>.Save();
        _onStartLevel(m_GameSceneIndex, TowerFloor.IsPlayed ? m_TowerOfChampionsSceneLoader : null);
    }

    public void WatchRewardAndStartLevel()
    {
        if (!isLeaving)
            StartLevelWindow.WatchForBooster(this, StartLevel);
    }

    protected override void OnStarted()
    {
        BoosterShopController.UpdateInfoDelegate += ActualityBButtonIcon;
        levels = LevelManager.Data;
        levels.OnInitializationCompleted += OnLevelsChanged;
        levels.OnTestUpdateCompleted += OnLevelsChanged;
        InitPlayButton();
    }

    protected override void OnDestroyed()
    {
        BoosterShopController.UpdateInfoDelegate -= ActualityBButtonIcon;
        levels?.OnInitializationCompleted -= OnLevelsChanged;
        levels?.OnTestUpdateCompleted -= OnLevelsChanged;
    }

    void OnLevelsChanged(bool success)
    {
        ActualityBButtonIcon();
        InitPlayButton();
    }
}
