using DataManagement;
using Engine;
using Testing.Extentions;

namespace Game.Services;

/// <summary>Says whose game it is, on a platform that reports crashes.</summary>
public static class CrashReportInitializer
{
    public static void Initialize()
    {
        if (World.Current.Outside.CrashReports is not { } reports)
            return;
        Guard.Run("the metadata of crash reports", () =>
        {
            reports.SetMetadata("velm_user_id", UserProfile.UserId);
            reports.SetMetadata("velm_player_id", UserProfile.PlayerId);
            reports.SetMetadata("velm_current_level", $"{Profile.GameLevel}");
            reports.SetMetadata("velm_is_cheats_enabled", $"{Utils.PasswordIsActual()}");
        });
    }
}
