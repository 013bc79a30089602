using Game.Services;

namespace Game.Ui;

/// <summary>Asks whether the game may send reminders, and reports the answer. Agreeing doesn't close it.</summary>
public class NotificationsDialogPanel : DialogDirectionWindow
{
    public AnalyticsEvent m_AnalyticsEvent = new();

    public override void Apply()
    {
        Report("true");
        base.Apply();
    }

    public override void Cancel()
    {
        TryCloseWindow();
        Report("false");
    }

    void Report(string status) => m_AnalyticsEvent.Log(new("pushagreement", new()
    {
        ["Level: "] = Profile.GameLevel, ["Time : "] = World.Time.LocalNow, ["Status: "] = status,
    }));
}
