using System;
using System.Collections;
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
using Meta.Rooms;
using Rewards;
using RorirIzido;
using static Game.Ui.WindowManager.Window;

namespace GameCore;

/// <summary>How a level ends: won, lost or left.</summary>
partial class MainController
{
    public const string _abilityKey = "right.interface.abilities";

    public LocalizedString m_RewardTitle;
    public Meta.Hud.CurrencyIconsAsset m_CurrencyIconsAsset;
    public GameFundSetupWizard m_FundSetupWizard;
    public RewardAdsGameWizard m_RewardAdsGameWizard;
    public AnalyticsEvent m_AnalyticsEvent = new();

    /// <summary>What the blasts at the end have brought.</summary>
    int earnedCurrency;

    /// <summary>When the goals were reached.</summary>
    int turnsLeft;

    bool forceWin, isCollecting, isLeaving;

    /// <summary>The goals are reached, and the board's last show runs.</summary>
    public bool levelFinished { get; private set; }

    /// <summary>Won and paid, lost, or left.</summary>
    public bool gameFinished { get; private set; }

    LevelDifficulty Difficulty => m_CurrentLevel.Difficulty;

    bool Pays => Difficulty != LevelDifficulty.Replay;

    static int GoldPower => DataManager<CurrencyDataManager>.Data.GetCurrency<Currency.Gold>().Multiplier.Power;

    /// <summary>All that the level pays, as things stand.</summary>
    int Gold
    {
        get
        {
            GameRewardJsonData.Data.GetGoldReward(Difficulty, out var reward);
            return Pays ? earnedCurrency + reward * GoldPower : 0;
        }
    }

    IEnumerable<GameEventController> ActiveEvents => GameEvents.Where(static one => one.EventIsActive);

    // ---- from the goals to the reward

    /// <summary>At every turn's end, once the goals are reached.</summary>
    public void LevelDone()
    {
        if (!levelFinished)
        {
            LevelFinished();
            return;
        }
        if (!real_table.IsFiring || real_table.HasPowerups)
            return;
        real_table.StopFiring();
        if (Pays && real_table.CreateBoosterTurnBoosters(Difficulty))
            return;
        real_table.HideSkipAnimationLabel();
        StartRoutine(WinAfterCoinsFly());
    }

    public void LevelFinished()
    {
        levelFinished = true;
        turnsLeft = Condition.Turns;
        BlockControl();
        ShowOnHud(m_AfterFinishInterfaceKeys);
        interfaceController.CloseWindows();
        if (m_InterfaceController.TryGetInterfaceElement(_abilityKey, out AbilitiesInterface boosters))
            boosters.CanvasGroup.Interactable = boosters.CanvasGroup.BlocksPointer = false;
        ui_panel.CurrencyIcon.Sprite = IconOf<Currency.Gold>();
        real_table.GoalsDone(Difficulty);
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

    public void OnSkip()
    {
        earnedCurrency = Math.Max(earnedCurrency, real_table.GetSkipGoldValue());
        AddCurrencyToLabel(0);
        StartRoutine(WinAfterCoinsFly());
    }

    public IEnumerator WinAfterCoinsFly()
    {
        if (isCollecting)
            yield break;
        isCollecting = true;
        yield return Wait.While(() => real_table.AreCoinsFlying);
        real_table.HideTable();
        ShowOnHud(m_AfterRewardInterfaceKeys);
        if (m_FundSetupWizard?.Presenter is { } fund && fund.CheckEventStatement())
            fund.AddCrystals(FundCrystals(fund.Model.OfferInfo), GameWin);
        else
            GameWin();
    }

    int FundCrystals(FundOfferInfo offer) =>
        !Pays ? offer.LevelCrystalsCount
        : offer.CurrencyLevelCoefficient == 0 ? 0
        : Gold / offer.CurrencyLevelCoefficient * Difficulty switch { LevelDifficulty.Hard => 2, LevelDifficulty.VeryHard => 3, _ => 1 };

    public void GameWin()
    {
        if (gameFinished)
            return;
        var window = interfaceController.RewardWindow;
        if (Difficulty is LevelDifficulty.Hard or LevelDifficulty.VeryHard && m_RewardAdsGameWizard?.Presenter is { BonusCrystalsEnabled: true } adverts)
            window.SetupBonusCrystals(adverts.CrystalsModifier);
        // The window gives the rewards as soon as it gets them.
        SaveWin((rewards, why) => window.SetGifts(rewards, m_RewardTitle, m_InterfaceController, why));
        AfterLevelCompleteCommitChanges();

        m_InterfaceController.LockInterface(true);
        window.AddListener(CallbackType.OnClosed, GoHome);
        window.AddRewardTween(EarnRewardsTweenQueue());
        window.AddCloseEventTween(CloseTweenGroup());
        window.OpenWindow();
    }

    void SaveWin(Action<RewardCollection, CurrencyEarnArgs> give)
    {
        // One save: with the coins on the disk but not the level's number, the level would pay again.
        DataBase.SaveTogether(() =>
        {
            // Boosters alone may have won it, without a move.
            RegistrateGameStart();
            if (isLifeSpent)
                Lives.Earn(1, default);
            var gold = Gold;
            give(CollectRewards(gold), new CurrencyEarnArgs
            {
                Scene = "Game", ReachType = "bonus", ReachValue = $"{m_CurrentLevel.levelId}", Reason = "level_complete", Amount = gold,
            });
            StepToNextLevel();
            SendLevelCompleteAnalytics(m_CurrentLevel, gold);
            Profile.LevelCompletedCount++;
            DataManager<CurrencyDataManager>.Save();
            DataManager<EventDataManager>.Save();
            DataManager<Repository>.Save();
        });
        gameFinished = true;
        FurnitureCustomizationManager.ReadyToShowTutorialToOldUser = true;
        AdvertisingManager.PushWinEvent();
    }

    RewardCollection CollectRewards(int gold)
    {
        var rewards = new RewardCollection();
        GameRewardJsonData.Data.GetCrystalReward(Difficulty, out var crystals);
        if (Pays)
            rewards.Merge(GoldReward.Create(gold, IconOf<Currency.Gold>()));
        if (Pays && crystals > 0)
            rewards.Merge(CristalReward.Create(crystals, IconOf<Currency.Cristal>()));
        // An event may end with this very win, and still has its reward to give. One that fails costs the player only its own.
        eventsOfWin = [.. ActiveEvents.ToArray().Where(gameEvent => Guard.Run($"a win's share for {gameEvent}", () => DataBase.SaveTogether(() =>
        {
            gameEvent.UpdateEventStatementOnWin(1);
            if (gameEvent.GetCollection() is { } own)
                rewards.Merge(own);
        })))];
        return rewards;
    }

    void StepToNextLevel()
    {
        if (!Pays)
            return;
        LevelManager.Data.SetNextLevel();
        if (Profile.GameLevel <= 1)
            EngineLog.Info($"BUILD LOG: SOMETHING GOES WRONG WITH LEVEL MANAGER! FORCE ADD PLUS ONE: {++Profile.GameLevel}");
    }

    void SendLevelCompleteAnalytics(LevelData level, int gold) => Report(turnsLeft, gold, () =>
    {
        Profile.AnaliticsConteiner.PushLevelCompleteEvent(level.levelId, level.version, m_AnalyticsEvent);
        AnalyticsManager.SetUserProperty<ProductAnalyticsAdapter>(UserProperties.COMPLETED_LEVELS, level.levelId);
        MobileAttributionManager.Instance.TrackLevel(level.levelId);
    });

    /// <summary>Closes the attempt's record. A report that fails must not hold up the level's end.</summary>
    void Report(int remainingTurns, int coins, Action send)
    {
        var attempt = Profile.AnaliticsConteiner.GetCurrentTrying;
        attempt.RemainingTurn = remainingTurns;
        attempt.CoinReward = coins;
        attempt.SessionTime = (int)timer;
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

    // ---- what the events show

    GameEventController[] eventsOfWin;

    IEnumerable<CTween> TweensOf(Func<GameEventController, CTween> tweenOf) => (eventsOfWin ?? ActiveEvents).Select(tweenOf).OfType<CTween>();

    public CTweenQueue EarnRewardsTweenQueue() => CTween.Queue(TweensOf(static one => one.EarnRewardQueueTween()));

    public CTweenGroup CloseTweenGroup() => CTween.Group(TweensOf(static one => one.CloseEventTween()));

    public CTweenQueue BeforeFinishTweenQueue() => CTween.Queue(TweensOf(static one => one.BeforeFinishTween()));

    public CTweenGroup OpenTweenGroup() => CTween.Group(TweensOf(static one => one.OpenEventTween()));

    public CTweenGroup EarnRewardsTweenGroup() => CTween.Group(TweensOf(static one => one.EarnRewardGroupTween()));

    // ---- losing

    public void ExtraTurnBought(ExtraBonus bonus)
    {
        real_table.ContinueGame(bonus);
        Continue();
        var attempt = Profile.AnaliticsConteiner.GetCurrentTrying;
        attempt.ExtraTurnBuy++;
        Profile.AnaliticsConteiner.MergeLevelAnalitics(attempt);
    }

    /// <param name="spendLive">False when it is the board that has no move left: events don't hold that against the player.</param>
    public void GameLose(bool spendLive)
    {
        EngineLog.Info("Game lose");
        if (gameFinished)
            return;
        BlockControl();
        RegisterGameLoosed(spendLive);
        ShowOnHud(m_AfterFinishInterfaceKeys);
        // The next attempt may be at a floor further down.
        if (TowerFloor.IsPlayed)
        {
            interfaceController.LosePanel.ClearWinCondition();
            interfaceController.LosePanel.Initialize();
        }
        NextStepAfterLose();
    }

    public void RegisterGameLoosed(bool spendLive)
    {
        gameFinished = true;
        DataBase.SaveTogether(() =>
        {
            Report(0, 0, () => Profile.AnaliticsConteiner.PushLevelFailedEvent(m_CurrentLevel.levelId, m_CurrentLevel.version, m_AnalyticsEvent));
            UpdateEventProgressOnLose(spendLive);
            AdvertisingManager.PushLoseEvent();
            DataManager<EventDataManager>.Save();
            DataManager<Repository>.Save();
        });
    }

    public void UpdateEventProgressOnLose(bool spendLive) => GameEvents.ForEach(gameEvent => gameEvent.UpdateEventStatementOnLose(spendLive));

    public bool IsSafeTowerFloor() => TowerFloor.IsSafe;

    public void NextStepAfterLose()
    {
        Meta.Hud.Lives.Recover();
        if (Lives.CanSpend() && IsSafeTowerFloor())
        {
            interfaceController.LosePanelOpen();
            return;
        }
        Profile.AnaliticsConteiner.PushDeathEvent(m_CurrentLevel.levelId, m_AnalyticsEvent);
        interfaceController.CloseWindows();
        if (Lives.IsUnlimited())
            GoHome();
        else
            interfaceController.LosePanel.ShowHeart(GoHome);
    }

    // ---- leaving

    void GoHome() => LoadScene(m_SceneController.MetaIndex);

    public void Restart() => LoadScene(m_SceneController.GameIndex);

    public void RestartWithBoosters()
    {
        for (var id = 0; id < 3; id++)
            Profile.Boosters.SetBoosterStatus(id, true);
        Restart();
    }

    public void LoadScene(int sceneIndex)
    {
        if (isLeaving)
            return;
        isLeaving = true;
        Abandon();
        StopAllRoutines();
        World.Tweens.KillAll();
        AttributeManager.Data.SetAttributeList(LevelManager.HasLevel ? LevelManager.Data.currentLevel : m_CurrentLevel);
        m_SceneController.LoadAsync(sceneIndex);
    }

    /// <summary>A level that is left after its first move is lost, and its life was spent then. Once the goals are reached, it is won.</summary>
    void Abandon()
    {
        if (gameFinished)
            return;
        if (IsWon())
            WinWithoutShow();
        else if (m_isGameStarted)
            RegisterGameLoosed(spendLive: true);
        gameFinished = true;
    }

    void WinWithoutShow()
    {
        if (!levelFinished)
        {
            turnsLeft = Condition.Turns;
            real_table.CountSkipGold(Difficulty);
        }
        earnedCurrency = Math.Max(earnedCurrency, real_table.GetSkipGoldValue());
        SaveWin((rewards, why) =>
        {
            foreach (var reward in rewards)
                reward.EarnWithoutUpdate(why);
        });
    }

    protected override void OnQuit() => Abandon();

    protected override void OnDestroyed() => Abandon();

    // ---- for developers

    [Operation]
    public void WinTheGame()
    {
        forceWin = true;
        Decide();
    }

    [Operation]
    public void LoseTheGame()
    {
        while (Condition.Turns > 0)
            Condition.MoveNext();
        Condition.UpdateTurnLableCount();
        RegistrateGameStart("dev_level_lose");
        Decide();
    }

    /// <summary>A turn that plays decides at its end.</summary>
    void Decide()
    {
        BlockControl();
        if (!real_table.IsTurnPlaying)
            real_table.NoMoves();
    }
}
