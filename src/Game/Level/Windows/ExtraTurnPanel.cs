using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using DataManagement;
using Engine;
using Game.Delivery;
using Game.Events;
using Game.Services;
using Game.Shop;
using Game.Ui;
using MatchAudio;
using Meta.Story;
using OvellPlugins.Tweens.Views;

namespace GameCore;

/// <summary>Offers more moves for crystals, or once for an advert. Each purchase in a level leads to a richer and dearer one.</summary>
public sealed class ExtraTurnPanel : DialogDirectionWindow
{
    public const string EXTRA_TURN_PANEL_MESSAGE = "extra_turns_panel";

    /// <summary>Up to this level the offer stays at its first step.</summary>
    const int LastGentleLevel = 3;

    public event Action<ExtraBonus> OnContinued;

    /// <summary>The player has declined for good.</summary>
    public event Action OnCanceled = () => { };

    public List<ExtraBonus> allExtraBonuses = [];
    public ExtraBonus m_RewardAdsExtraBonus;

    public Text costLabel, rewardButtonCostLabel;
    public Text extraTurnsLabel, anotherExtraTurnsLabel, extraClockTurnsLabel, m_RewardExtraTurnsLabel;
    public Text titleLabel, titleСontinue;
    public LocalizedString alarmString, outString, firstСontinueString, continueString, alarmContinueString;
    public SoundController DangerSound;

    /// <summary>One for each number of icons.</summary>
    public List<ExtraBonusHolder> m_ExtraBonusHolders = [];

    public SceneObject m_BonusesParent, m_PlusIcon;
    public Sprite m_VacuumCleanerIcon;
    public Image m_ExtraTurnsImage, m_RewardAdsTurnsImage;

    /// <summary>What an advert gives is shown as moves, or as time for the clocks.</summary>
    public Sprite m_TurnsIcon, m_ClockIcon;
    public SceneObject m_TurnHolder, m_TurnHolderClock, m_RewardAdsTurnHolder;
    public LayoutGroup m_TurnsHorizontalGroup;
    public List<TargetViews> conditionViews = [];
    public CTweenImageFadeView m_ImageFadeView;
    public ShowTablePanel m_ShowTablePanel;
    public LocalizedString m_TapGoBackString;
    public GameWarning m_GameWarning;

    /// <summary>Takes the place of the one button while an advert is on offer too.</summary>
    public SceneObject m_RewardLayout;

    public Button m_BuyButtonOnRewardLayout, m_RewardButton;
    public HorizontalLayoutGroup m_BonusHolderLayout;
    public float _bonusHolderLayoutRewardSpacing = 215;

    int currentStep;
    float? _bonusHolderLayoutOldSpacing;
    bool _continuationCancelled;

    /// <summary>From then on there is no advert on offer. What is shown changes when it opens, not while it leaves.</summary>
    bool hasContinued;

    ExtraBonus Bonus
    {
        get
        {
            var step = allExtraBonuses[currentStep];
            if (step.VacuumCleaner == 0 || LevelUIPanel.Instance.GetBoosterStatus((int)SpecialActionType.Hammer))
                return step;
            // The player couldn't use the hammers yet.
            var bombs = Enumerable.Range(0, step.VacuumCleaner).Select(_ => new Attribute(AttributeType.BangPowerup, BangType.Bomb));
            return new() { Cost = step.Cost, turns = step.turns, attributes = [.. step.attributes, .. bombs] };
        }
    }

    static Currency Crystals => Wallet.GetCurrency<Currency.Cristal>();

    public Button BuyButton => m_RewardLayout.Active ? m_BuyButtonOnRewardLayout : m_ApplyButton;

    public bool IsEnoughAmount => Crystals.Count >= Bonus.Cost;

    /// <summary>A second click, or an advert that ends late, finds the offer gone.</summary>
    bool IsOnOffer => IsActive && !_continuationCancelled;

    public override void Initialize()
    {
        base.Initialize();
        SelectBonus();
        m_RewardButton.OnClick.Add(WatchAdsAndAddTurns);
        Bind(m_BuyButtonOnRewardLayout, Apply);
    }

    public void AddGameEventWarning(IGameEventWarning item) => m_GameWarning.AddWarning(item);

    // ---- what it shows

    /// <param name="init">A death clock has run out, not the moves.</param>
    public void InitClockTurns(bool init)
    {
        titleLabel.Content = init ? alarmString : outString;
        ClockActive(init);
    }

    public void ClockActive(bool active)
    {
        (m_TurnHolderClock.Active, m_TurnHolder.Active) = (active, !active);
        m_RewardAdsTurnsImage.Sprite = active ? m_ClockIcon : m_TurnsIcon;
    }

    public void UpdateExtraTurnPanelLevelAndUI()
    {
        SelectBonus();
        UpdateLevelTargets();
        DangerSound.PlayIfAny();
    }

    public void SelectBonus()
    {
        costLabel.Content = rewardButtonCostLabel.Content = Bonus.Cost.ToString(CultureInfo.InvariantCulture);
        foreach (var label in new[] { extraTurnsLabel, anotherExtraTurnsLabel, extraClockTurnsLabel })
            label?.Content = $"+{Bonus.turns}";
        var elements = Bonus.attributes.Select(element => element.data.presentation_image[element.subtype]);
        List<Sprite> icons = [.. elements, .. Enumerable.Repeat(m_VacuumCleanerIcon, Bonus.VacuumCleaner)];
        m_BonusesParent.Active = m_PlusIcon.Active = icons.Count > 0;
        titleСontinue.Content = m_TurnHolderClock.Active ? alarmContinueString : icons.Count == 0 ? firstСontinueString : continueString;
        m_ExtraBonusHolders.ForEach(holder => holder.UpdateInfo(icons));
    }

    public void UpdateLevelTargets()
    {
        var goals = LevelUIPanel.Instance.level_condition.win_condition_views.Take(LevelCondition.ConditionsCalculator.nodes.Count).ToList();
        foreach (var (i, view) in conditionViews.Index())
            view.SceneObject.Active = i < goals.Count;
        foreach (var (view, goal) in conditionViews.Zip(goals))
        {
            view.targetIcon.Sprite = goal.condition_icon.Sprite;
            view.targetLabel.Content = goal.Remaining.ToString(CultureInfo.InvariantCulture);
            view.targetLabel.Enabled = !goal.Completed;
            view.doneIcon.Enabled = goal.Completed;
        }
    }

    protected override void OnOpen()
    {
        if (hasContinued)
            TurnOffRewardMode();
        ActivateApplyButton(true);
        m_GameWarning.Init();
    }

    protected override void OnOpened()
    {
        if (m_ImageFadeView != null)
            m_ImageFadeView.Play();
        m_ShowTablePanel.Open();
    }

    protected override void OnClosed() => m_GameWarning.Close();

    /// <summary>Lets the player look at the board; a tap there brings the offer back.</summary>
    [Operation]
    public void HideWindow()
    {
        if (IsOnOffer && TryCloseWindow())
            MainController.instance.real_table.ShowTable(m_TapGoBackString);
    }

    // ---- buying

    public override void Apply() => TryContinue();

    public void PayExtraTurn() => TryContinue();

    public void TryContinue()
    {
        var bonus = Bonus;
        var spending = new CurrencySpendArgs { Scene = "Game", Target = "ExtraTurn", Amount = bonus.Cost, Message = EXTRA_TURN_PANEL_MESSAGE };
        // The hammers that come with it are saved together with what they cost.
        DataBase.SaveTogether(() =>
        {
            if (!IsOnOffer || !Crystals.Spend(bonus.Cost, spending))
                return;
            DataManager<CurrencyDataManager>.Save();
            Give(bonus, stepsOn: Profile.GameLevel > LastGentleLevel);
            IAPShopPresenter.Close();
        });
    }

    void Give(ExtraBonus bonus, bool stepsOn)
    {
        if (stepsOn)
            currentStep = Math.Min(currentStep + 1, allExtraBonuses.Count - 1);
        hasContinued = true;
        OnContinued?.Invoke(bonus);
        CloseWindow();
        ExtraMovesTutorialController.CheckPayExtraTurn();
    }

    // ---- an advert in the place of crystals

    public void EnableRewardMode(int turnsCount)
    {
        m_RewardAdsExtraBonus.turns = turnsCount;
        m_RewardExtraTurnsLabel.Content = $"+{turnsCount}";
        _bonusHolderLayoutOldSpacing ??= m_BonusHolderLayout.Spacing;
        ShowRewardMode(true, _bonusHolderLayoutRewardSpacing);
    }

    public void TurnOffRewardMode() => ShowRewardMode(false, _bonusHolderLayoutOldSpacing ?? m_BonusHolderLayout.Spacing);

    void ShowRewardMode(bool isOn, float spacing)
    {
        m_RewardLayout.Active = m_RewardAdsTurnHolder.Active = isOn;
        m_ApplyButton.SceneObject.Active = !isOn;
        m_BonusHolderLayout.Spacing = spacing;
    }

    public void WatchAdsAndAddTurns() => AdvertisingManager.ShowRewarded(this, "out_of_moves", $"extra_turn_{m_RewardAdsExtraBonus.turns}", OnAdsCompleted);

    void OnAdsCompleted()
    {
        if (!IsOnOffer)
            return;
        AdvertisingManager.RewardAdsCountInSession++;
        Give(m_RewardAdsExtraBonus, stepsOn: true);
    }

    // ---- declining

    /// <summary>First tells what is at stake, if anything is.</summary>
    public override void Cancel()
    {
        if (!IsOnOffer || m_GameWarning.IsChanging)
            return;
        m_ShowTablePanel.Close();
        if (m_GameWarning.Available())
        {
            m_GameWarning.Show();
            // A second click would give up before the warning is read.
            m_CancelButton.BeginAnew();
            return;
        }
        _continuationCancelled = true;
        m_GameWarning.Close();
        OnCanceled();
    }
}
