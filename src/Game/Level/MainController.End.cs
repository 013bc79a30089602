/*
 * Runs the end of a level: the coin label during the last show, the pay, the records of a win or
 * loss, and the way on after a loss. A win that is watched goes from LevelFinished through the
 * fund to PayInWindow, and one that is left early goes to PayWithoutShow. Both end in Pay, which
 * saves everything together and then enters Phase.Paid. On the way, earnedCurrency and turnsLeft
 * carry the show's results to Pay, and eventsOfWin tells the later tweens which events took part.
 * A loss is recorded by RegisterGameLoosed, and NextStepAfterLose chooses between another try and
 * home.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using DataManagement;
using DataManagement.JsonData;
using Engine;
using Game.Delivery;
using Game.Events;
using Game.Services;
using Game.Shop;
using Interfaces.Game;
using MatchAudio;
using Meta.RemoveProfile;
using Meta.Rooms;
using Rewards;
using RorirIzido;
using static Game.Ui.WindowManager.Window;

namespace GameCore;

/// <summary>What the end of a level shows, pays and records.</summary>
partial class MainController
{
    public const string _abilityKey = "right.interface.abilities";

    public LocalizedString m_RewardTitle;
    public Meta.Hud.CurrencyIconsAsset m_CurrencyIconsAsset;
    public GameFundSetupWizard m_FundSetupWizard;
    public RewardAdsGameWizard m_RewardAdsGameWizard;
    public AnalyticsEvent m_AnalyticsEvent = new();
    public SoundController m_LeavingSound;

    /// <summary>What the blasts at the end have brought.</summary>
    int earnedCurrency;

    /// <summary>When the goals were reached.</summary>
    int turnsLeft;

    LevelDifficulty Difficulty => m_CurrentLevel.Difficulty;

    /// <summary>
    /// A replay brings no gold or crystals and doesn't move the player on, but events and the fund
    /// still get their part.
    /// </summary>
    bool Pays => Difficulty != LevelDifficulty.Replay;

    static int GoldPower => Wallet.GetCurrency<Currency.Gold>().Multiplier.Power;

    /// <summary>All that the level pays, as things stand.</summary>
    int Gold
    {
        get
        {
            GameRewardJsonData.Data.GetGoldReward(Difficulty, out var reward);
            // Only the level's own reward is multiplied here, since AddCurrencyToLabel has already
            // multiplied the coins of the blasts. With power 2, 15 coins from blasts and a reward
            // of 50 make 30 + 100 = 130.
            return Pays ? earnedCurrency + reward * GoldPower : 0;
        }
    }

    /// <summary>
    /// Evaluated anew at each pass, so an event that ends in between drops out; CollectRewards
    /// takes an array for that reason.
    /// </summary>
    IEnumerable<GameEventController> ActiveEvents => GameEvents.Where(static one => one.EventIsActive);

    // ---- the show

    public void LevelFinished()
    {
        // Taken before the show, which turns the remaining moves into power-ups; the report wants
        // the number at the win.
        turnsLeft = Condition.Turns;
        Item_OnCancel();
        ShowOnHud(m_AfterFinishInterfaceKeys);
        interfaceController.CloseWindows();
        if (m_InterfaceController.TryGetInterfaceElement(_abilityKey, out AbilitiesInterface boosters))
            boosters.CanvasGroup.Interactable = boosters.CanvasGroup.BlocksPointer = false;
        ui_panel.CurrencyIcon.Sprite = IconOf<Currency.Gold>();
        real_table.GoalsDone(Difficulty);
        // Adds nothing, but writes the label, which so starts with the level's own reward in it.
        AddCurrencyToLabel(0);
    }

    // Also for when the last window has closed.
    void ShowOnHud(string[] keys)
    {
        m_InterfaceController.SetDefaultStatement(keys);
        m_InterfaceController.DefaultStatement();
    }

    Sprite IconOf<T>() where T : Currency => m_CurrencyIconsAsset.TryGetSprite(typeof(T), out var icon) ? icon : null;

    public void AddCurrencyToLabel(int amount)
    {
        earnedCurrency += amount * GoldPower;
        ui_panel.goldText = Gold.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Then comes the win, also when there is no fund.</summary>
    void FillFund(Action then)
    {
        // If this throws, WinAfterCoinsFly calls GameWin itself; once the level is paid, a second
        // call does nothing.
        if (m_FundSetupWizard.IfAlive()?.Presenter is { } fund && fund.CheckEventStatement())
            fund.AddCrystals(FundCrystals(fund.Model.OfferInfo), then);
        else
            then();
    }

    /// <summary>
    /// Whole-number division comes before the factor: 130 gold at a coefficient of 50 gives 2, and
    /// on a very hard level 2 * 3 = 6. A coefficient of 0 gives none instead of dividing by it.
    /// </summary>
    int FundCrystals(FundOfferInfo offer) =>
        !Pays ? offer.LevelCrystalsCount
        : offer.CurrencyLevelCoefficient == 0 ? 0
        : Gold / offer.CurrencyLevelCoefficient * Difficulty switch { LevelDifficulty.Hard => 2, LevelDifficulty.VeryHard => 3, _ => 1 };

    // ---- the pay

    void PayInWindow()
    {
        var window = interfaceController.RewardWindow;
        // Has to come before the gifts are set, because they are given out at that moment.
        if (Difficulty is LevelDifficulty.Hard or LevelDifficulty.VeryHard && m_RewardAdsGameWizard.IfAlive()?.Presenter is { BonusCrystalsEnabled: true } adverts)
            window.SetupBonusCrystals(adverts.CrystalsModifier);
        // The window gives the rewards as soon as it gets them.
        Pay((rewards, why) => window.SetGifts(rewards, m_RewardTitle, m_InterfaceController, why));
        // Committed before the window opens, so what follows is only the showing.
        AfterLevelCompleteCommitChanges();

        m_InterfaceController.LockInterface(true);
        // Closing the window is the way home. LoadScene settles the level again on that way, but
        // finds it paid.
        window.AddListener(CallbackType.OnClosed, GoHome);
        // The tweens are gathered after Pay, which fills eventsOfWin; before that, an event that
        // ended with this win would be left out.
        window.AddRewardTween(EarnRewardsTweenQueue());
        window.AddCloseEventTween(CTween.Queue(CloseTweenGroup(), CTween.Action(() => SoundLeaving(window))));
        window.OpenWindow();
    }

    /// <summary>The window leaves its stack, and would sound, only when it has faded.</summary>
    void SoundLeaving(RewardController window)
    {
        window.DontPlaySound = true;
        m_LeavingSound.PlayIfAny();
    }

    /// <summary>A player who doesn't stay for the show gets what a skip would bring.</summary>
    void PayWithoutShow()
    {
        // Without the show, LevelFinished hasn't run, so the moves left and the value of a skip
        // are still to be taken.
        if (!levelFinished)
        {
            turnsLeft = Condition.Turns;
            real_table.CountSkipGold(Difficulty);
        }
        // The larger one counts, not the sum: 120 earned against a skip value of 100 stays 120.
        earnedCurrency = Math.Max(earnedCurrency, real_table.GetSkipGoldValue());
        Pay((rewards, why) =>
        {
            foreach (var reward in rewards)
                reward.EarnWithoutUpdate(why);
        });
    }

    /// <summary>
    /// Both ways of winning come here and differ only in how they hand the rewards over, which is
    /// what give does.
    /// </summary>
    void Pay(Action<RewardCollection, CurrencyEarnArgs> give)
    {
        // One save: with the coins on the disk but not the level's number, the level would pay again.
        DataBase.SaveTogether(() =>
        {
            // Boosters alone may have won it, without a move.
            if (!isRegistered)
                PayAttempt("level_start");
            // A win returns the life that the attempt cost.
            if (IsLifeSpent)
                Lives.Earn(1, default);
            // Read once, so the reward, its record and the analytics tell the same sum even if
            // giving the rewards changes the multiplier.
            var gold = Gold;
            give(CollectRewards(gold), new CurrencyEarnArgs
            {
                Scene = "Game", ReachType = "bonus", ReachValue = $"{m_CurrentLevel.levelId}", Reason = "level_complete", Amount = gold,
            });
            StepToNextLevel();
            SendLevelCompleteAnalytics(m_CurrentLevel, gold);
            Profile.LevelCompletedCount++;
            RemoveProfilePresenter.CancelIfPlayedOn();
            DataManager<CurrencyDataManager>.Save();
            DataManager<EventDataManager>.Save();
            DataManager<Repository>.Save();
        });
        // Only after the save has run through. If that throws, the phase stays unpaid, and Settle
        // tries again without the window on the way home.
        Enter(Phase.Paid);
        FurnitureCustomizationManager.ReadyToShowTutorialToOldUser = true;
        AdvertisingManager.PushWinEvent();
    }

    /// <summary>
    /// Gathers the level's gold and crystals, then lets each active event add its own. Events whose
    /// part went through stay in eventsOfWin.
    /// </summary>
    RewardCollection CollectRewards(int gold)
    {
        var rewards = new RewardCollection();
        GameRewardJsonData.Data.GetCrystalReward(Difficulty, out var crystals);
        if (Pays)
            rewards.Merge(GoldReward.Create(gold, IconOf<Currency.Gold>()));
        if (Pays && crystals > 0)
            rewards.Merge(CristalReward.Create(crystals, IconOf<Currency.Cristal>()));
        // An event may end with this very win, and still has its reward to give.
        eventsOfWin = Array.FindAll([.. ActiveEvents], gameEvent => Involve(gameEvent, () =>
        {
            // The win is counted before the event is asked for its rewards, so that a goal reached
            // by this win can already show in them.
            gameEvent.UpdateEventStatementOnWin(1);
            if (gameEvent.GetCollection() is { } own)
                rewards.Merge(own);
        }));
        return rewards;
    }

    void StepToNextLevel()
    {
        if (!Pays)
            return;
        LevelManager.Data.SetNextLevel();
        // After a paid win the number must be above 1. If it is still 1, it is raised to 2 and the
        // case is logged.
        if (Profile.GameLevel > 1)
            return;
        Profile.GameLevel++;
        EngineLog.Info($"BUILD LOG: SOMETHING GOES WRONG WITH LEVEL MANAGER! FORCE ADD PLUS ONE: {Profile.GameLevel}");
    }

    void SendLevelCompleteAnalytics(LevelData level, int gold)
    {
        Report(turnsLeft, gold, () =>
        {
            Profile.AnaliticsConteiner.PushLevelCompleteEvent(level.levelId, level.version, m_AnalyticsEvent);
            AnalyticsManager.SetUserProperty<ProductAnalyticsAdapter>(UserProperties.COMPLETED_LEVELS, level.levelId);
            MobileAttributionManager.Instance.TrackLevel(level.levelId);
        });
        // Has a guard of its own because it runs inside the save of Pay, which a failing network
        // must not break.
        if (level.levelId is 3 or 10 or 20 && World.Outside.SocialSignIn is { IsInitialized: true } network)
            Guard.Run("the social network's news of a level", () =>
                network.LogEvent("fb_mobile_level_achieved", new Dictionary<string, string> { ["fb_level"] = $"{level.levelId}" }));
    }

    /// <summary>Closes the attempt's record. A report that fails must not hold up the level's end.</summary>
    void Report(int remainingTurns, int coins, Action send)
    {
        var attempt = Profile.AnaliticsConteiner.GetCurrentTrying;
        attempt.RemainingTurn = remainingTurns;
        attempt.CoinReward = coins;
        attempt.SessionTime = (int)timer;
        // Merged before sending, so the event goes out after the record has its final numbers, and
        // a failed sending doesn't lose them.
        Profile.AnaliticsConteiner.MergeLevelAnalitics(attempt);
        try
        {
            send();
        }
        catch (Exception exception)
        {
            EngineLog.Warning($"BUILD LOG: Failed log event with ex: {exception}");
        }
    }

    public void AfterLevelCompleteCommitChanges() => DataBase.CommitChanges();

    // ---- events

    /// <summary>Those that had their part in the win.</summary>
    GameEventController[] eventsOfWin;

    /// <summary>An event that fails leaves nothing behind, and costs the player only its own part.</summary>
    static bool Involve(GameEventController gameEvent, Action work) => Guard.Run($"{gameEvent} at the end of a level", () => DataBase.SaveTogether(work));

    IEnumerable<CTween> TweensOf(Func<GameEventController, CTween> tweenOf)
    {
        // Before a win is paid there is no list yet, and the events active at the moment are
        // asked.
        foreach (var gameEvent in eventsOfWin ?? ActiveEvents)
        {
            CTween tween = null;
            Guard.Run(gameEvent, one => tween = tweenOf(one));
            // An event without a tween, or whose tween failed, is skipped, and the others still
            // play.
            if (tween is not null)
                yield return tween;
        }
    }

    public CTweenQueue EarnRewardsTweenQueue() => CTween.Queue(TweensOf(static one => one.EarnRewardQueueTween()));

    public CTweenGroup CloseTweenGroup() => CTween.Group(TweensOf(static one => one.CloseEventTween()));

    public CTweenQueue BeforeFinishTweenQueue() => CTween.Queue(TweensOf(static one => one.BeforeFinishTween()));

    public CTweenGroup OpenTweenGroup() => CTween.Group(TweensOf(static one => one.OpenEventTween()));

    public CTweenGroup EarnRewardsTweenGroup() => CTween.Group(TweensOf(static one => one.EarnRewardGroupTween()));

    // ---- losing

    public void ExtraTurnBought(ExtraBonus bonus)
    {
        real_table.ContinueGame(bonus);
        var attempt = Profile.AnaliticsConteiner.GetCurrentTrying;
        attempt.ExtraTurnBuy++;
        Profile.AnaliticsConteiner.MergeLevelAnalitics(attempt);
    }

    /// <summary>
    /// GameLose and Settle call this only after entering Phase.Lost, which works once, so a loss is
    /// recorded once. Moves and coins are reported as 0.
    /// </summary>
    public void RegisterGameLoosed(bool spendLive) => DataBase.SaveTogether(() =>
    {
        Report(0, 0, () => Profile.AnaliticsConteiner.PushLevelFailedEvent(m_CurrentLevel.levelId, m_CurrentLevel.version, m_AnalyticsEvent));
        UpdateEventProgressOnLose(spendLive);
        AdvertisingManager.PushLoseEvent();
        DataManager<EventDataManager>.Save();
        DataManager<Repository>.Save();
    });

    /// <summary>
    /// Each event is guarded alone, so one that fails doesn't keep the rest from hearing of the
    /// loss.
    /// </summary>
    public void UpdateEventProgressOnLose(bool spendLive) =>
        GameEvents.ForEach(gameEvent => Involve(gameEvent, () => gameEvent.UpdateEventStatementOnLose(spendLive)));

    public bool IsSafeTowerFloor() => TowerFloor.IsSafe;

    public void NextStepAfterLose()
    {
        // Comes first because the choice below depends on the lives there are now.
        Meta.Hud.Lives.Recover();
        var panel = interfaceController.LosePanel;
        if (Lives.CanSpend() && IsSafeTowerFloor())
        {
            // The next attempt may be at another floor.
            if (TowerFloor.IsPlayed)
            {
                panel.ClearWinCondition();
                panel.Initialize();
            }
            interfaceController.LosePanelOpen();
            return;
        }
        // Reached when no life can be spent or the tower floor isn't safe: there is no further
        // try, and the player goes home.
        Profile.AnaliticsConteiner.PushDeathEvent(m_CurrentLevel.levelId, m_AnalyticsEvent);
        interfaceController.CloseWindows();
        // The way home is handed to the panel, to follow the heart; without a spent life there is
        // no heart to show.
        if (IsLifeSpent)
            panel.ShowHeart(GoHome);
        else
            GoHome();
    }

    public void RestartWithBoosters()
    {
        // The flags are kept in the profile, so they are set before Restart leaves the scene.
        for (var id = 0; id < 3; id++)
            Profile.Boosters.SetBoosterStatus(id, true);
        Restart();
    }

    // ---- for developers

    [Operation]
    public void WinTheGame()
    {
        foreach (var goal in LevelCondition.ConditionsCalculator.nodes)
            goal.Current = goal.Condition.count;
        Decide();
    }

    [Operation]
    public void LoseTheGame()
    {
        RegistrateGameStart("dev_level_lose");
        // Moves are used up one by one as in play, and the loop watches the number left, not what
        // MoveNext returns.
        while (Condition.Turns > 0)
            Condition.MoveNext();
        Condition.UpdateTurnLableCount();
        Decide();
    }

    /// <summary>A turn that plays decides at its end.</summary>
    void Decide()
    {
        Item_OnCancel();
        // With the board at rest no end of a turn is coming, so the decision has to be set off
        // here.
        if (!real_table.IsTurnPlaying)
            real_table.NoMoves();
    }
}
