namespace Engine;

public enum AdvertEvent { Loaded, LoadFailed, Displayed, DisplayFailed, Clicked, Rewarded, RevenuePaid, Hidden }

/// <param name="Revenue">In US dollars.</param>
public sealed record AdvertInfo(string UnitId, string Network = "", string Format = "", double Revenue = 0, string ErrorCode = "", string ErrorMessage = "");

/// <summary>Loads and shows adverts. A unit is one kind of them, known by its id.</summary>
public interface IAdverts
{
    /// <summary>Whether it succeeded; raised after each <see cref="Initialize"/>.</summary>
    event Action<bool>? Initialized;

    event Action<AdvertEvent, AdvertInfo>? Happened;

    string Name { get; }
    bool NeedsKey { get; }
    bool HasOwnSound => true;
    bool HasUserConsent { set; }

    void Initialize(string key);
    void Load(string unitId);
    bool IsReady(string unitId);
    void Show(string unitId);
    void ShowDebugger() { }
}
