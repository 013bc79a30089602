using System;
using Engine;

namespace DataManagement;

/// <summary>The live data set of one kind. Whoever changes it saves it; nothing is saved by itself.</summary>
[Serializable]
public abstract class DataManager<T> : DataBase where T : DataManager<T>, new()
{
    static T m_Data;

    static DataManager() => World.OnNewWorld(() => m_Data = null);

    protected DataManager() { }
    protected DataManager(FieldDataRepository record) : base(record) { }

    static DataSetKind Kind => DataSetKind.Of(typeof(T));

    public static string DataPath => $"pl_data_{typeof(T).FullName}.gd";
    public string ManagerDataPath => DataPath;
    public static bool IsTestBuild => false;

    /// <summary>For tools that show the set.</summary>
    public int[] InspectorComartionValue => ComparstionValues();

    /// <summary>The live set, loaded when it is first asked for.</summary>
    public static T Data => m_Data ??= GetData();

    /// <summary>
    /// Loads a new set from its file. When that fails, gives the live one, which is the best copy left; without one, what could be
    /// recovered goes live.
    /// </summary>
    public static T GetData()
    {
        var loaded = new T();
        if (Saving.Load(Kind, loaded))
            return loaded;
        m_Data ??= loaded;
        m_Data.SaveUnmarked();
        return m_Data;
    }

    public static void Load() => _ = Data;
    public static void Reload() => m_Data = GetData();

    public static void Save()
    {
        Data.MarkAsModified();
        Data.SaveUnmarked();
    }

    public override void SaveUnmarked() => Saving.Save(Kind);

    /// <summary>Begins anew; the file stays until the next save.</summary>
    public static void Clear() => m_Data = new T();

    public static void Delete()
    {
        Clear();
        Saving.Delete(Kind);
    }

    public static bool Exists() => Saving.Has(Kind);

    public static void SetData(T newData) => m_Data = newData;

    public static bool SetDataAsBase(DataBase newData)
    {
        if (newData is not T data)
            return false;
        EngineLog.Info($"SetDataAsBase to: {typeof(T).FullName}");
        m_Data = data;
        return true;
    }

    internal override bool MakeLive() => SetDataAsBase(this);

    public static FieldDataRepository GetFieldsData() => GetFieldsData(Data);

    public static bool operator <(DataManager<T> a, DataManager<T> b) => DeepComparstion(a, b) < 0;
    public static bool operator >(DataManager<T> a, DataManager<T> b) => DeepComparstion(a, b) > 0;
}
