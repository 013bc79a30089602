namespace Engine;

/// <summary>Takes events whose values are whole numbers of 64 bits, doubles or texts.</summary>
public interface IEventAnalytics
{
    /// <summary>Answers on any thread: with null when all is there, else with what is wrong.</summary>
    void CheckDependencies(Action<string?> done);

    void EnableCollection(TimeSpan sessionTimeout);
    void LogEvent(string name, IReadOnlyList<KeyValuePair<string, object>> parameters);
    void SetUserProperty(string name, string value);
    void SetUserId(string id);
    void ResetData();
}

/// <summary>Takes events as they are, and properties that are numbers, truth values or texts.</summary>
public interface IProductAnalytics
{
    void Init(string key, string userId, bool writesLog, bool tracksSessions);
    void LogEvent(string name, IReadOnlyDictionary<string, object>? parameters);
    void SetUserProperty(string name, object value);
    void SetUserId(string id);
    void ClearUserProperties();
    void LogRevenue(string productId, int quantity, double price, string receipt, string receiptSignature);
}

public interface ICustomEvents
{
    void LogEvent(string name, IReadOnlyDictionary<string, object>? parameters);
}

/// <summary>Finds out which campaign brought the player.</summary>
public interface IAttribution
{
    string? Id { get; }

    void Start(string developerKey, string appId, bool isDebug, IAttributionListener listener);
    void SendEvent(string name, IReadOnlyDictionary<string, string> values);
    void LogAdRevenue(string network, string mediation, double revenue, string currency);
}

public interface IAttributionListener
{
    void OnConversionData(IReadOnlyDictionary<string, object?> data);
    void OnConversionDataFailed(string error);
    void OnAppOpenAttribution(IReadOnlyDictionary<string, object?> data);
    void OnAppOpenAttributionFailed(string error);
}
