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
        values = Read();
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
            foreach (var (key, value) in Read())
                values.TryAdd(key, value);
        if (isUnread)
            return;
        try
        {
            TwinFile.Write(path, JsonSerializer.SerializeToUtf8Bytes(values, indented));
            hasChanges = false;
        }
        catch (Exception exception) when (SafeFile.IsRefusal(exception))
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

    Dictionary<string, JsonElement> Read()
    {
        var file = TwinFile.Read(path);
        isUnread = file.State == CheckedFile.Finding.Locked;
        if (isUnread || file.State == CheckedFile.Finding.Missing)
            return [];
        try
        {
            var read = JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(file.Content) ?? [];
            // Texts are decoded only when they are asked for; one that is none shall fail now, and never again.
            foreach (var value in read.Values)
                _ = value.ToString();
            return read;
        }
        catch (Exception exception) when (exception is JsonException or InvalidOperationException)
        {
            EngineLog.Error($"the settings in {path} can't be read: {exception.Message}");
            return [];
        }
    }
}
