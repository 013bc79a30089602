using System;
using System.Collections;
using Engine;
using Game.App;

namespace GameCore;

/// <summary>The course of a level, from the end of a turn to the next scene.</summary>
/// <remarks>
/// <code>
/// Opening → Playing ⇄ Deciding → Show → Collecting → Paid: the rewards, and home
///                     Deciding → Lost: another try, or home
/// </code>
/// Who closes the game or leaves a level that isn't over skips what lies between: see <see cref="Settle"/>.
/// </remarks>
partial class MainController
{
    enum Phase
    {
        /// <summary>Tutorials, gifts and the boosters taken along. The player moves only as a tutorial asks, and no move counts.</summary>
        Opening,
        Playing,

        /// <summary>The goals are reached, or the moves used up. What still falls may change either, and so do bought moves.</summary>
        Deciding,

        /// <summary>The level is won. Power-ups go off and throw coins.</summary>
        Show,

        /// <summary>The last coins land, and the fund has its share.</summary>
        Collecting,
        Paid,
        Lost,

        /// <summary>Before the first move: nothing is won or lost.</summary>
        Left,
    }

    Phase entered;

    /// <summary>Where the level is. Whether it is being decided, nobody has to remember: its goals and moves tell.</summary>
    Phase Now => entered == Phase.Playing && (Condition.AreGoalsReached || Condition.CheckLose()) ? Phase.Deciding : entered;

    /// <summary>The goals are reached, and the board's last show runs or is over.</summary>
    public bool levelFinished => entered is Phase.Show or Phase.Collecting or Phase.Paid;

    /// <summary>Won and paid, lost, or left.</summary>
    public bool gameFinished => entered >= Phase.Paid;

    /// <summary>A turn that may yet decide the level is still playing, or has decided it.</summary>
    public bool IsDeciding => Now > Phase.Deciding || Now == Phase.Deciding && real_table.IsTurnPlaying;

    bool IsWon => levelFinished || Condition.AreGoalsReached;

    /// <summary>The only way on. False when the level is past that point: a second win, loss or click changes nothing.</summary>
    bool Enter(Phase next)
    {
        var follows = next switch
        {
            Phase.Playing => entered == Phase.Opening,
            Phase.Show => entered <= Phase.Playing,
            Phase.Lost or Phase.Left => entered <= Phase.Playing && !Condition.AreGoalsReached,
            Phase.Collecting => entered == Phase.Show,
            Phase.Paid => entered < Phase.Paid,
            _ => false,
        };
        if (follows)
            entered = next;
        return follows;
    }

    /// <summary>The board is at rest. During the show, too: each of its blasts is a turn.</summary>
    public void TurnEnded()
    {
        Imagine.EndTurn();
        turns.Clear();
        countEnd = null;
        if (gameFinished)
            return;
        if (IsWon)
            LevelDone();
        else if (Condition.CheckLose())
            // Offers more moves. The player buys them and plays on, or declines and has lost.
            interfaceController.TryExit();
    }

    // ---- won

    public void LevelDone()
    {
        if (Enter(Phase.Show))
        {
            LevelFinished();
            return;
        }
        if (!real_table.IsFiring || real_table.HasPowerups)
            return;
        real_table.StopFiring();
        // The moves that are left become power-ups, and there is more to see.
        if (Pays && real_table.CreateBoosterTurnBoosters(Difficulty))
            return;
        real_table.HideSkipAnimationLabel();
        StartRoutine(WinAfterCoinsFly());
    }

    /// <summary>The player has skipped the rest of the show.</summary>
    public void OnSkip()
    {
        earnedCurrency = Math.Max(earnedCurrency, real_table.GetSkipGoldValue());
        AddCurrencyToLabel(0);
        StartRoutine(WinAfterCoinsFly());
    }

    public IEnumerator WinAfterCoinsFly()
    {
        if (!Enter(Phase.Collecting))
            yield break;
        yield return Wait.While(() => real_table.AreCoinsFlying);
        real_table.HideTable();
        ShowOnHud(m_AfterRewardInterfaceKeys);
        if (!Guard.Run("the fund", () => FillFund(GameWin)))
            GameWin();
    }

    /// <summary>Pays, and shows it. Whatever fails, the player gets home, and what is unpaid then is paid on the way.</summary>
    public void GameWin()
    {
        if (!gameFinished && !Guard.Run("the reward window", PayInWindow))
            GoHome();
    }

    // ---- lost

    /// <param name="spendLive">False when it is the board that has no move left: events don't hold that against the player.</param>
    public void GameLose(bool spendLive)
    {
        EngineLog.Info("Game lose");
        if (!Enter(Phase.Lost))
            return;
        Item_OnCancel();
        real_table.SetTipActive(false);
        RegisterGameLoosed(spendLive);
        ShowOnHud(m_AfterFinishInterfaceKeys);
        NextStepAfterLose();
    }

    // ---- left

    void GoHome() => LoadScene(m_SceneController.MetaIndex);

    public void Restart() => LoadScene(m_SceneController.GameIndex);

    public void LoadScene(int sceneIndex)
    {
        if (BaseSceneController.IsChangingScene)
            return;
        Settle();
        StopAllRoutines();
        World.Tweens.KillAll();
        AttributeManager.Data.SetAttributeList(LevelManager.HasLevel ? LevelManager.Data.currentLevel : m_CurrentLevel);
        m_SceneController.LoadAsync(sceneIndex);
    }

    protected override void OnQuit() => Settle();

    protected override void OnDestroyed() => Settle();

    /// <summary>Whoever leaves with the goals reached has won, and whoever leaves after the first move has lost.</summary>
    void Settle()
    {
        if (!gameFinished && IsWon)
            Guard.Run("the pay of a level that is left", PayWithoutShow);
        else if (!Condition.isGameStarted)
            Enter(Phase.Left);
        else if (Enter(Phase.Lost))
            RegisterGameLoosed(spendLive: true);
    }
}
