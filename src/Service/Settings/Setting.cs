using System.Text.Json;
using System.Text.Json.Nodes;

namespace Service;

public sealed class SettingsException(string message) : Exception(message);

/// <summary>One value of the settings. It knows its key, so that whoever finds a mistake can say where.</summary>
public readonly record struct Setting(JsonNode? Node, string Key)
{
    public Setting this[string name] => new((Node as JsonObject)?[name], Key == "" ? name : $"{Key}.{name}");

    public bool Exists => Node is not null;
    public string Text => Node?.GetValueKind() == JsonValueKind.String ? (string)Node! : throw Mistake("has to be a text");

    public IEnumerable<Setting> Items
    {
        get
        {
            var key = Key;
            return (Node as JsonArray ?? throw Mistake("has to be a list")).Select((item, i) => new Setting(item, $"{key}[{i}]"));
        }
    }

    public IEnumerable<string> Names => (Node as JsonObject ?? throw Mistake("has to be an object")).Select(member => member.Key);

    public int Number(int least, int most = int.MaxValue) =>
        Node is JsonValue value && value.TryGetValue(out int number) && number >= least && number <= most
            ? number
            : throw Mistake($"has to be a whole number from {least}" + (most < int.MaxValue ? $" to {most}" : " on"));

    public SettingsException Mistake(string reason) => new($"{ServiceSettings.FileName}: \"{Key}\" {reason}");
}
