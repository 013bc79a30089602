using System;
using DataManagement;
using RorirIzido;

namespace Meta.Hud;

/// <summary>Gives the player the lives whose time has come. Only the stored date says which, so that no life is given twice by two who count down.</summary>
static class Lives
{
    public static Currency.Live Balance => DataManager<CurrencyDataManager>.Data.GetCurrency<Currency.Live>();

    public static bool AreOut => Balance.Count < 1;

    /// <summary>Tells how long it is to the next life; nothing when all are there.</summary>
    public static TimeSpan? Recover()
    {
        if (Balance.LivesIsRecovered())
            return null;
        var areFull = Balance.GetRemainingTimeToRecoverLive(out var toNext, out var recovered);
        // The date first: those who hear of the new lives may ask again.
        Balance.SetRecoveryNextLiveDate(toNext);
        if (recovered > 0)
            Balance.Earn(recovered, default);
        // Also without a new life: after the clock was set back, the date is nearer than the one on the disk.
        DataManager<CurrencyDataManager>.Save();
        return areFull ? null : toNext;
    }

    public static void Earn(int count)
    {
        Balance.Earn(count, default);
        DataManager<CurrencyDataManager>.Save();
    }

    /// <summary>Starts a countdown on the device's clock that tells its time as text.</summary>
    /// <param name="span">To the next life, or to the end of unlimited ones.</param>
    /// <param name="show">Gets the text.</param>
    /// <param name="refresh">Runs at the end, and when the clock was set back.</param>
    public static CTween.RealTimer CountDown(TimeSpan span, Action<string> show, Action refresh)
    {
        var timer = new CTween.RealTimer((float)span.TotalSeconds, 1) { OnComplete = refresh };
        timer.OnClockSetBack += () =>
        {
            Balance.GoOnWaiting(TimeSpan.FromSeconds(timer.TimeLeft));
            DataManager<CurrencyDataManager>.Save();
            refresh();
        };
        timer.OnTimerTick += left => show(TimeHelper.ToLocalizedString((int)MathF.Round(Math.Max(left, 0))));
        timer.Play();
        return timer;
    }
}
