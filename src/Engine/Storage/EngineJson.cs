using System.Collections;
using System.Reflection;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace Engine;

/// <summary>
/// Plain records as JSON: an object's stored fields under their own names, in declared order, enumerations as numbers.
/// Maps and references to engine objects are left out. What a text doesn't mention keeps what the constructor gave it.
/// </summary>
public static class EngineJson
{
    static readonly JsonSerializerOptions compact = new()
    {
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { ShowStoredFields } },
    };

    static readonly JsonSerializerOptions indented = new(compact) { WriteIndented = true };

    public static string Write(object value, bool indent = false) => JsonSerializer.Serialize(value, value.GetType(), indent ? indented : compact);

    /// <exception cref="JsonException">The text is no JSON, or holds something else.</exception>
    public static T? Read<T>(string json) => JsonSerializer.Deserialize<T>(json, compact);

    /// <inheritdoc cref="Read{T}"/>
    public static object? Read(string json, Type type) => JsonSerializer.Deserialize(json, type, compact);

    static void ShowStoredFields(JsonTypeInfo info)
    {
        if (info.Kind != JsonTypeInfoKind.Object)
            return;
        var type = StoredType.Of(info.Type);
        info.CreateObject = type.Create;
        info.Properties.Clear();
        foreach (var field in type.Fields)
            if (!typeof(IDictionary).IsAssignableFrom(field.FieldType) && !typeof(EngineObject).IsAssignableFrom(field.FieldType))
                info.Properties.Add(Property(info, field));
    }

    static JsonPropertyInfo Property(JsonTypeInfo owner, FieldInfo field)
    {
        var property = owner.CreateJsonPropertyInfo(field.FieldType, StoredType.NameOf(field));
        property.Get = field.GetValue;
        property.Set = field.SetValue;
        return property;
    }
}
