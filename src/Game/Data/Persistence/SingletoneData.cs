using Engine;
using Game.Foundation;

namespace OvellPlugins.DataManagement;

/// <summary>One record of a kind, whose marked fields are kept in a file of their own.</summary>
public abstract class SingletoneData<T> where T : SingletoneData<T>, new()
{
    static T _data;

    static SingletoneData() => World.OnNewWorld(() => _data = null);

    static string FileName => $"data_{typeof(T).FullName}.gd";

    public static T Data => _data ??= Load();

    public static void Save() => BinarySerializer.SavePreferences(FileName, StoredDataBehavior.GetData(Data));

    static T Load()
    {
        var data = new T();
        if (BinarySerializer.BinaryDeserialize<FieldDataRepository>(FileName) is { Fields: not null } record)
            StoredDataBehavior.SetData(data, record);
        return data;
    }
}
