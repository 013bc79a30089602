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
        file = new DataFile(DataPath, () => Data, Reopen);
    });

    protected DataManager() { }
    protected DataManager(FieldDataRepository record) : base(record) { }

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
        var loaded = file.Load<T>(out var state);
        if (state == DataFile.State.Good) return loaded;
        if (m_Data is null)
        {
            m_Data = loaded;
            file.IsUnread = state == DataFile.State.Unread;
        }
        if (state == DataFile.State.Damaged) m_Data.SaveUnmarked();
        return m_Data;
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

    // The game began without the file. If it can be opened by now, whichever progress is ahead counts, and the other file is kept.
    static void Reopen()
    {
        var earlier = file.Load<T>(out var state);
        file.IsUnread = state == DataFile.State.Unread;
        if (file.IsUnread || !file.Exists) return;
        if (DeepComparstion(m_Data, earlier) > 0) file.PutAside();
        else m_Data = earlier;
    }

    public static FieldDataRepository GetFieldsData() => GetFieldsData(Data);

    public static bool operator <(DataManager<T> a, DataManager<T> b) => DeepComparstion(a, b) < 0;
    public static bool operator >(DataManager<T> a, DataManager<T> b) => DeepComparstion(a, b) > 0;
}
