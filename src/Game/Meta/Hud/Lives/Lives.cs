using System;
using DataManagement;
using RorirIzido;

namespace Meta.Hud;

/// <summary>Gives the player the lives whose time has come. Only the stored date says which, so that no life is given twice by two who count down.</summary>
static class Lives
{
    public static Currency.Live Balance => Wallet.GetCurrency<Currency.Live>();

    public static bool AreOut => Balance.Count < 1;

    /// <summary>Tells how long it is to the next life; nothing when all are there.</summary>
    public static TimeSpan? Recover()
    {
        if (Balance.FollowClock())
            Wallet.SaveUnmarked();
        if (Balance.LivesIsRecovered())
            return null;
        var areFull = Balance.GetRemainingTimeToRecoverLive(out var toNext, out var recovered);
        // The date first: those who hear of the new lives may ask again.
        Balance.SetRecoveryNextLiveDate(toNext);
        if (recovered > 0)
            Balance.Earn(recovered, default);
        Wallet.SaveUnmarked();
        return areFull ? null : toNext;
    }

    public static void Earn(int count)
    {
        Balance.Earn(count, default);
        DataManager<CurrencyDataManager>.Save();
    }

    /// <summary>Starts a countdown to the next life, or to the end of unlimited ones, that tells its time as text.</summary>
    /// <param name="show">Gets the text.</param>
    /// <param name="onOver">Runs at the end.</param>
    public static CTween.RealTimer CountDown(Action<string> show, Action onOver)
    {
        var timer = new CTween.RealTimer((float)Balance.TimeToChange.TotalSeconds, 1) { OnComplete = onOver };
        timer.OnTimerTick += _ => show(TimeHelper.ToLocalizedString((int)Math.Round(Math.Max(Balance.TimeToChange.TotalSeconds, 0))));
        timer.Play();
        return timer;
    }
}
