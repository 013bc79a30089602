using System;
using System.Runtime.Serialization;
using Game.Foundation;

/// <summary>One field of a saved object. Saves store the names of this type and its fields, in this order.</summary>
[Serializable]
public struct FieldData
{
    public const string Format = "{0};{1};{2}";

    public string FieldName;
    public Type FieldType;
    public object Value;

    public FieldData(string f_name, Type f_type, object f_value)
    {
        FieldName = f_name;
        FieldType = f_type;
        Value = f_value;
    }

    /// <summary>One line, with the value as the current culture writes it.</summary>
    public override readonly string ToString() => string.Format(Format, FieldName, FieldType.FullName, Value);

    /// <summary>Reads such a line. Numbers, flags, texts and dates can be read back.</summary>
    /// <exception cref="FormatException">The line has too few parts, or the value is none of its type.</exception>
    /// <exception cref="SerializationException">The type is none that can be stored.</exception>
    public static FieldData FromString(string s)
    {
        if (s.Split(';') is not [var name, var typeName, var value, ..])
            throw new FormatException($"A field is written as \"name;type;value\", not as \"{s}\".");
        var type = GraphTypes.Game.Find(typeName);
        return new FieldData(name, type, Convert.ChangeType(value, type));
    }
}
