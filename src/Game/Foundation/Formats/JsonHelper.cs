using System;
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
    public static T Decoding<T>(string json) => EngineJson.Read<Wrapper<T>>(json).array;
}

/// <summary>Marks a text that holds JSON.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class JsonAttribute : Attribute;
