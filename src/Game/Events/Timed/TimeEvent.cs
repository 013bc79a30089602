using DataManagement;
using Meta.Core;

namespace Game.Events;

/// <param name="result">False: there is no record to go by.</param>
public delegate void EventJsonCallback<in T>(T eventInfo, bool result);

/// <summary>The saved data of an event that the service schedules.</summary>
public interface IServerEventData<T> where T : TimeEventInfoJson
{
    void UpdateEventInfo();

    /// <summary>Calls back at once with a fresh record, else when the service has answered.</summary>
    void GetOrDownloadEventInfo(EventJsonCallback<T> eventInfo);

    EventStatement GetEventStatement();
    T GetInfoObjectOrDefault();
}

/// <summary>An event whose dates come from the service.</summary>
public abstract class TimeEvent<TServerInfo, TLocalData> : TimeEventBase
    where TServerInfo : TimeEventInfoJson where TLocalData : IServerEventData<TServerInfo>
{
    public abstract TLocalData EventData { get; }

    public override void Initialize()
    {
        if (!ValidateVersion())
            OvellLog.VersionMismatch(this);
        if (!ValidateVersion() || InitStarted)
            return;
        InitStarted = true;
        EventData.GetOrDownloadEventInfo(CreateTimerAndCompleteInitialization);
    }

    public override void UpdateEventParameters() => EventData.GetOrDownloadEventInfo(UpdateTimerAndEventParameters);

    protected abstract void InitializeWithInfo(TServerInfo eventInfo, bool result, out double totalTimerSeconds);
    protected abstract void UpdateEventParameters(TServerInfo eventInfo, bool result);

    protected override void OnFocus(bool focused)
    {
        if (!focused || EventData is null || EventData.GetEventStatement() == EventStatement.NotAvailable)
            return;
        if (EventData.GetInfoObjectOrDefault()?.InfoIsOutOfDate() == true)
            EventData.UpdateEventInfo();
    }

    void CreateTimerAndCompleteInitialization(TServerInfo eventInfo, bool result)
    {
        if (InitCompleted)
            return;
        InitCompleted = result;
        InitializeWithInfo(eventInfo, result, out var seconds);
        if (result)
            RestartTimer(seconds);
        InvokeInitializationCompleted(result);
    }

    void UpdateTimerAndEventParameters(TServerInfo eventInfo, bool result)
    {
        if (Timer is { IsPaused: true })
            Timer.Destory(false);
        UpdateEventParameters(eventInfo, result);
        if (result)
            RestartTimer((eventInfo.EventFinish - eventInfo.CalcCurrentTime()).TotalSeconds);
    }
}
