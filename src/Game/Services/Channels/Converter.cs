using System;
using System.Linq;
using System.Reflection;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;
using Engine;

namespace Game.Services;

public interface IJsonConverter
{
    string Serialize(object value);

    /// <exception cref="JsonException">The text holds no such thing.</exception>
    object Deserialize(string json, Type type);
}

public static class Converter
{
    public static IJsonConverter Engine { get; } = new EngineJsonConverter();
    public static IJsonConverter Extended { get; } = new ExtendedJsonConverter();
}

/// <summary>Stored fields only, and no dictionaries.</summary>
public class EngineJsonConverter : IJsonConverter
{
    public string Serialize(object value) => EngineJson.Write(value, indent: true);
    public object Deserialize(string json, Type type) => EngineJson.Read(json, type);
}

/// <summary>Stored fields, properties that can be set, dictionaries and anonymous records; it heeds the JSON library's attributes.</summary>
public class ExtendedJsonConverter : IJsonConverter
{
    public static JsonSerializerOptions Compact { get; } = new()
    {
        IncludeFields = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        NumberHandling = JsonNumberHandling.AllowReadingFromString,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { ShowState } },
    };

    static readonly JsonSerializerOptions indented = new(Compact) { WriteIndented = true };

    public string Serialize(object value) => JsonSerializer.Serialize(value, indented);
    public object Deserialize(string json, Type type) => JsonSerializer.Deserialize(json, type, Compact);

    // What a record only works out stays off the wire; what it keeps to itself but stores goes on it.
    static void ShowState(JsonTypeInfo info)
    {
        if (info.Kind != JsonTypeInfoKind.Object)
            return;
        foreach (var view in info.Properties.Where(member => member is { AttributeProvider: PropertyInfo, Set: null, AssociatedParameter: null }).ToArray())
            info.Properties.Remove(view);
        foreach (var field in StoredType.Of(info.Type).Fields.Where(field => !field.IsPublic && !field.IsDefined(typeof(JsonIncludeAttribute))))
        {
            if (info.Properties.Any(member => member.Name == StoredType.NameOf(field)))
                continue;
            var hidden = info.CreateJsonPropertyInfo(field.FieldType, StoredType.NameOf(field));
            (hidden.Get, hidden.Set) = (field.GetValue, field.SetValue);
            info.Properties.Add(hidden);
        }
    }
}
