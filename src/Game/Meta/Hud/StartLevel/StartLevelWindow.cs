using System;
using System.Linq;
using Engine;
using Game.Services;
using Game.Ui;
using GameCore;

namespace Meta.Hud;

/// <summary>Shows a level before it is played: at home, and again when it was lost. Whoever opens it fills it and binds its buttons.</summary>
public class StartLevelWindow : Component
{
    public WindowManager.Window m_Window;
    public LevelGoalView[] levelsGoalView = [];

    /// <summary>Each stands for the booster of the same index.</summary>
    public BButtonController[] BButtons = [];

    /// <summary>The button that a tutorial presses.</summary>
    public PressScaleElement m_BoosterButtonTutorial;

    public Button m_CloseButton;
    public Image m_PanelFillDiffImage;

    /// <summary>The ribbon that names the difficulty.</summary>
    public Image m_PanelLabelImage;

    public Text m_DifficultyText;
    public Text m_TitleSelectBoosters;
    public Text m_TitleName;
    public Button m_PlayButton;

    /// <summary>Plays after an advert, which brings the booster in <see cref="RewardButtonImage"/>.</summary>
    public Button m_RewardButton;

    public Image RewardButtonImage;
    public Text m_RewardButtonCount;

    /// <summary>Sits beside the window.</summary>
    public Image m_Cat;

    public Rectangle m_TagParent;

    IPriorityObject _currentTag;

    public WindowManager.Window Window => m_Window;
    public LevelGoalView[] LevelsGoalView => levelsGoalView;
    public BButtonController[] BoosterButtons => BButtons;
    public PressScaleElement BoosterButtonTutorial => m_BoosterButtonTutorial;
    public SceneEvent CloseButtonClickEvent => m_CloseButton.OnClick;
    public Image PanelFillDiffImage => m_PanelFillDiffImage;
    public Image PanelLabelImage => m_PanelLabelImage;
    public Text DifficultyText => m_DifficultyText;
    public Text TitleSelectBoosters => m_TitleSelectBoosters;
    public Text TitleName => m_TitleName;
    public Button PlayButton => m_PlayButton;
    public Button RewardButton => m_RewardButton;
    public Rectangle TagParent => m_TagParent;

    /// <summary>Shows the tag with the lowest number; of two equal ones, the later.</summary>
    public void PushTag(IPriorityObject tag) => _currentTag = Prefer(_currentTag, tag);

    internal static IPriorityObject Prefer(IPriorityObject current, IPriorityObject tag)
    {
        if (Alive.Is(current) && current.Priority < tag.Priority)
        {
            tag.SetActive(false);
            return current;
        }
        if (Alive.Is(current))
            current.SetActive(false);
        tag.SetActive(true);
        return tag;
    }

    public static bool IsUnlocked(int booster) => Profile.GameLevel >= Repository.boosterUnlockLevel[booster];

    /// <summary>Lets each button show its lock, count and choice.</summary>
    /// <param name="chosen">By booster. One that is free for a time is put in, one that is used up is taken out.</param>
    /// <param name="onFreeTimeOver">The buttons need showing again then.</param>
    public void ShowBoosters(bool[] chosen, Action onFreeTimeOver)
    {
        foreach (var (i, button) in BButtons.Index())
        {
            button.SetBoosterActive(IsUnlocked(i));
            if (Profile.TimeLimitedManager.TryGetItem(Profile.Boosters.GetBooster(i).Name, out var item) && item.TryGetItemDuration(out var left))
            {
                chosen[i] = IsUnlocked(i);
                button.State = BButtonState.Unlimited;
                button.StartTimerTicks((int)Math.Ceiling(left.TotalSeconds), () =>
                {
                    chosen[i] = false;
                    onFreeTimeOver();
                });
                continue;
            }
            button.Count = Profile.Boosters.GetBoosterCount(i);
            chosen[i] &= button.Count > 0;
            button.State = button.Count < 1 ? BButtonState.Empty : chosen[i] ? BButtonState.Active : BButtonState.Inactive;
        }
        m_TitleSelectBoosters.SceneObject.Active = Enumerable.Range(0, BButtons.Length).All(IsUnlocked);
    }

    /// <summary>Shows an advert; if it is watched to its end, the level starts with the advert's booster.</summary>
    public static void WatchForBooster(Component owner, Action startLevel) =>
        AdvertisingManager.ShowRewarded(owner, "start_lvl", Profile.Boosters.AdsBooster.ToShortString(), () =>
        {
            Profile.Boosters.AdsBooster.SetRewardBoosterAvailable();
            AdvertisingManager.RewardAdsCountInSession++;
            startLevel();
        });
}
