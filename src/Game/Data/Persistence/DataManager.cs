using System;
using Engine;

namespace DataManagement;

/// <summary>The live data set of one kind. Whoever changes it saves it; nothing is saved by itself.</summary>
[Serializable]
public abstract class DataManager<T> : DataBase where T : DataManager<T>, new()
{
    static T m_Data;
    static DataFile file;

    static DataManager() => World.OnNewWorld(() =>
    {
        m_Data = null;
        file = new DataFile(DataPath, () => Data, Reload);
    });

    protected DataManager() { }
    protected DataManager(FieldDataRepository record) : base(record) { }

    public static string DataPath => $"pl_data_{typeof(T).FullName}.gd";

    /// <summary>The live set, loaded when it is first asked for.</summary>
    public static T Data => m_Data ??= GetData();

    /// <summary>Loads a new set from its file. The live one stays, unless the file was bad: then it is the new one.</summary>
    public static T GetData()
    {
        var loaded = file.Load<T>(out var isRecovered);
        if (!isRecovered) return loaded;
        m_Data = loaded;
        loaded.SaveUnmarked();
        return loaded;
    }

    public static void Load() => _ = Data;
    public static void Reload() => m_Data = GetData();

    public static void Save()
    {
        Data.MarkAsModified();
        Data.SaveUnmarked();
    }

    public override void SaveUnmarked() => DataFiles.Save(file);

    /// <summary>Begins anew; the file stays until the next save.</summary>
    public static void Clear() => m_Data = new T();

    public static void Delete()
    {
        file.Delete();
        Clear();
    }

    public static bool Exists() => file.Exists;

    public static void SetData(T newData) => m_Data = newData;

    public static bool SetDataAsBase(DataBase newData)
    {
        if (newData is not T data) return false;
        EngineLog.Info($"SetDataAsBase to: {typeof(T).FullName}");
        m_Data = data;
        return true;
    }

    private protected override bool MakeLive() => SetDataAsBase(this);

    public static FieldDataRepository GetFieldsData() => GetFieldsData(Data);

    public static bool operator <(DataManager<T> a, DataManager<T> b) => DeepComparstion(a, b) < 0;
    public static bool operator >(DataManager<T> a, DataManager<T> b) => DeepComparstion(a, b) > 0;
}
