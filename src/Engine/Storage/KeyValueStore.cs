using System.Text.Json;

namespace Engine;

/// <summary>Small values by name that stay on the device. <see cref="Save"/> writes them; so does the end of the game.</summary>
public sealed class KeyValueStore
{
    static readonly JsonSerializerOptions indented = new() { WriteIndented = true };

    readonly string path;
    readonly Dictionary<string, JsonElement> values;
    bool hasChanges;

    /// <summary>The file is there but can't be opened. Until it can, it isn't written over.</summary>
    bool isUnread;

    internal KeyValueStore(string path)
    {
        this.path = path;
        values = Read(path, out isUnread) ?? Read(SafeFile.PreviousOf(path), out _) ?? [];
    }

    public bool Has(string key) => values.ContainsKey(key);

    public int GetInt(string key, int otherwise = 0) =>
        values.TryGetValue(key, out var value) && value.ValueKind == JsonValueKind.Number && value.TryGetInt32(out var number) ? number : otherwise;

    public float GetFloat(string key, float otherwise = 0) =>
        values.TryGetValue(key, out var value) && value.ValueKind == JsonValueKind.Number ? value.GetSingle() : otherwise;

    public string GetText(string key, string otherwise = "") =>
        values.TryGetValue(key, out var value) && value.ValueKind == JsonValueKind.String ? value.GetString()! : otherwise;

    public void Set(string key, int value) => Put(key, JsonSerializer.SerializeToElement(value));
    public void Set(string key, float value) => Put(key, JsonSerializer.SerializeToElement(value));
    public void Set(string key, string value) => Put(key, JsonSerializer.SerializeToElement(value));

    public void Delete(string key) => hasChanges |= values.Remove(key);

    public void DeleteAll()
    {
        hasChanges |= values.Count > 0;
        values.Clear();
    }

    /// <summary>Writes what changed. When the device refuses, the values stay in memory and the next call tries again.</summary>
    public void Save()
    {
        if (!hasChanges)
            return;
        if (isUnread)
            foreach (var (key, value) in Read(path, out isUnread) ?? [])
                values.TryAdd(key, value);
        if (isUnread)
            return;
        try
        {
            SafeFile.Write(path, JsonSerializer.SerializeToUtf8Bytes(values, indented), keepPrevious: true);
            hasChanges = false;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"the settings could not be saved to {path}: {exception.Message}");
        }
    }

    void Put(string key, JsonElement value)
    {
        if (values.TryGetValue(key, out var old) && JsonElement.DeepEquals(old, value))
            return;
        values[key] = value;
        hasChanges = true;
    }

    /// <summary>Null when there is nothing to be had.</summary>
    static Dictionary<string, JsonElement>? Read(string file, out bool isUnread)
    {
        isUnread = false;
        try
        {
            return File.Exists(file) ? JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(SafeFile.Read(file)) : null;
        }
        catch (Exception exception) when (exception is JsonException or IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"the settings in {file} can't be read: {exception.Message}");
            isUnread = exception is not JsonException;
            return null;
        }
    }
}
