namespace DataManagement;

/// <summary>A handle on one data set, for tools that inspect it.</summary>
public abstract class DataHandler<T> where T : DataManager<T>, new()
{
    public T Data => DataManager<T>.Data;

    public void Load() => DataManager<T>.Reload();
    public void Save() => Data.SaveUnmarked();
    public void Clear() => DataManager<T>.Clear();
    public void Delete() => DataManager<T>.Delete();
}

public sealed class RepositoryScriptableData : DataHandler<Repository>;
public sealed class CurrencyScriptableData : DataHandler<CurrencyDataManager>;
public sealed class EventsScriptableData : DataHandler<EventDataManager>;
public sealed class FurnitureScriptableData : DataHandler<FurnitureDataManager>;
public sealed class PurchasingScriptableData : DataHandler<PurchasingDataManager>;
