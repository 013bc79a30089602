using System;
using System.Text;
using System.Text.Json;
using Engine;

namespace OvellPlugins.DataManagement;

/// <summary>One record of a kind, in a JSON file of its own.</summary>
public abstract class JsonData<T> where T : JsonData<T>, new()
{
    static T _data;

    static JsonData() => World.OnNewWorld(() => _data = null);

    static string FullPath => BinarySerializer.GetFullPath(typeof(T).Name, "json");

    public static T Data => _data ??= GetData();

    /// <summary>Reads the file anew; a new record when it can't be read.</summary>
    public static T GetData()
    {
        var file = TwinFile.Read(FullPath);
        if (file.State == CheckedFile.Finding.Missing)
            return new T();
        try
        {
            return EngineJson.Read<T>(Encoding.UTF8.GetString(file.Content)) ?? new T();
        }
        catch (JsonException exception)
        {
            EngineLog.Warning($"[Json Data Storage]: Trouble with parsing json from file {typeof(T).Name}.json, return clean file!");
            EngineLog.Warning($"[Json Data Storage]: {exception.Message}");
            return new T();
        }
    }

    public static void Save()
    {
        try
        {
            TwinFile.Write(FullPath, Encoding.UTF8.GetBytes(EngineJson.Write(Data, indent: true)));
        }
        catch (Exception exception) when (SafeFile.IsRefusal(exception))
        {
            EngineLog.Error($"[Json Data Storage]: {typeof(T).Name}.json can't be saved: {exception.Message}");
        }
    }
}
