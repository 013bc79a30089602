using System;
using System.Net.Http;
using System.Text;
using System.Text.Json;
using Engine;
using Game.Services;
using Testing.Extentions;

/// <summary>The game's clock, the server's, and how dates and durations are written.</summary>
public static partial class TimeHelper
{
    const string LocalTimeKey = "useLocalTimeAsNetTime";

    public class ActualTimeJsonHolder : DefaultServerResponseJson<long>;

    static DateTime _netTime;
    static TimeSpan _localOffset;

    static TimeHelper() => World.OnNewWorld(() =>
    {
        (_netTime, _localOffset) = (default, default);
        TesterOffset = () => Utils.PasswordIsActual() ? TimeSpan.FromSeconds(Profile.TimeHelperOffset) : null;
    });

    /// <summary>The page of the backend that tells the time.</summary>
    public const string NET_TIME_URL = "api/time";

    /// <summary>How far testers have moved the clock; nothing while their tools are locked.</summary>
    public static Func<TimeSpan?> TesterOffset { get; set; }

    /// <summary>The device's date and time.</summary>
    public static DateTime Now => World.Current.Time.LocalNow + (TesterOffset() ?? default);

    /// <summary>The same moment in UTC.</summary>
    public static DateTime UtcNow => World.Current.Time.UtcNow + (TesterOffset() ?? default);

    /// <summary>The server's date and time, by the difference that it last told in this run; until then the device's.</summary>
    public static DateTime NetNow => UseLocalTimeAsNetTime ? Now : Now - _localOffset;

    /// <summary>How long it is until a date of the device's calendar, also across a change of summer time. Not above zero once it has come.</summary>
    public static TimeSpan TimeUntil(DateTime date) => date.ToUniversalTime() - UtcNow;

    public static DateTime Today => World.Current.Time.LocalNow.Date + (TesterOffset() ?? default);

    /// <summary>Lets the device's clock stand in for the server's, while the testers' tools are open.</summary>
    public static bool UseLocalTimeAsNetTime
    {
        get => TesterOffset() is not null && World.Current.Storage.Values.GetInt(LocalTimeKey) == 1;
        set
        {
            if (TesterOffset() is null)
                return;
            World.Current.Storage.Values.Set(LocalTimeKey, value ? 1 : 0);
            World.Current.Storage.Values.Save();
        }
    }

    /// <summary>Asks the server for the time and keeps it. Calls back with it in the device's time zone, or with false.</summary>
    public static void UpdateNetTime(Action<DateTime, bool> onComplete = null) => GetServerTime((time, isKnown) =>
    {
        if (isKnown)
        {
            time = time.ToLocalTime();
            SetNetTime(time);
        }
        onComplete?.Invoke(time, isKnown);
    });

    /// <summary>Asks the server for the time. Calls back with it as UTC, or with false.</summary>
    public static void GetServerTime(Action<DateTime, bool> onComplete)
    {
        var body = new StringContent("POST", Encoding.UTF8, "application/x-www-form-urlencoded");
        var request = new WebRequest(HttpMethod.Post, NET_TIME_URL, body) { TimeLimit = 15 };
        request.Completed += _ =>
        {
            var time = TimeIn(request, out var error);
            EngineLog.Info($"Net time updateted with result: {time.HasValue}!");
            if (time is null)
                EngineLog.Warning($"TIME HELPER LOG: Can't get net time! Error: [{error}]");
            onComplete?.Invoke(time.GetValueOrDefault(), time.HasValue);
        };
        request.Send();
    }

    public static void SetNetTime(DateTime newNetTime)
    {
        EngineLog.Info($"TIME HELPER LOG: Setup net time: {newNetTime.ToInvariantCulture()}; Local time: {Now.ToInvariantCulture()}");
        _netTime = newNetTime;
        _localOffset = Now - newNetTime;
    }

    /// <summary>
    /// The server's time when it was last asked for. True while that can be trusted: asked less than 3 minutes ago, and the
    /// service can be reached.
    /// </summary>
    public static bool StoredNetTime(out DateTime dateTime)
    {
        dateTime = default;
        if (!World.Current.IsOnline)
            return false;
        dateTime = UseLocalTimeAsNetTime ? Now : _netTime;
        return UseLocalTimeAsNetTime || Now - (_netTime + _localOffset) < TimeSpan.FromMinutes(3);
    }

    /// <summary>Null when the answer holds no time; the error then says why.</summary>
    static DateTime? TimeIn(WebRequest request, out string error)
    {
        error = request.Error;
        if (request.Result != WebResult.Success)
            return null;
        try
        {
            var answer = EngineJson.Read<ActualTimeJsonHolder>(request.Text);
            if (answer is { error: null or "", data: > 0 })
                return UnixTimeStampToUtcDateTime(answer.data);
            error = answer?.error is { Length: > 0 } told ? told : "there is no time in the answer";
        }
        catch (Exception exception) when (exception is JsonException or ArgumentOutOfRangeException)
        {
            error = exception.Message;
        }
        return null;
    }
}
