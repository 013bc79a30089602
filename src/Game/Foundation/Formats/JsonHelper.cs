using System;
using System.Text.Json;
using Engine;

/// <summary>Any value as JSON text, also a list, which can't stand alone there.</summary>
public static class JsonHelper
{
    /// <summary>Stored texts know the name of the field.</summary>
    [Serializable]
    public class Wrapper<T>
    {
        public T array;
    }

    public static string Encoding<T>(T array) => EngineJson.Write(new Wrapper<T> { array = array });

    /// <exception cref="System.Text.Json.JsonException">The text is none that <see cref="Encoding"/> writes.</exception>
    public static T Decoding<T>(string json) => EngineJson.Read<Wrapper<T>>(json) is { } wrapper ? wrapper.array : default;
}

/// <summary>The text holds JSON.</summary>
public sealed class JsonAttribute : FieldNoteAttribute
{
    public override string FaultIn(object value, World world)
    {
        try
        {
            if (value is string { Length: > 0 } text)
                JsonDocument.Parse(text).Dispose();
            return null;
        }
        catch (JsonException mistake)
        {
            return mistake.Message;
        }
    }
}
