using System;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Runtime.Serialization;
using System.Text;
using Engine;

namespace OvellPlugins.DataManagement;

/// <summary>An object whose public fields are kept as lines of text: numbers, flags, dates and texts of one line.</summary>
public abstract class SaveBase
{
    static string FullPath => BinarySerializer.GetFullPath("mini_m3_data", "txt");

    FieldInfo[] Fields => GetType().GetFields(BindingFlags.Instance | BindingFlags.Public);

    public void Save()
    {
        var lines = Fields.Select(field => new FieldData(field.Name, field.FieldType, field.GetValue(this)));
        SafeFile.Write(FullPath, Encoding.UTF8.GetBytes(string.Join('\n', lines)));
    }

    /// <summary>A line that can't be read leaves its field as it is.</summary>
    public void Load()
    {
        foreach (var line in File.Exists(FullPath) ? File.ReadAllLines(FullPath) : [])
        {
            try
            {
                var data = FieldData.FromString(line);
                Array.Find(Fields, field => field.Name == data.FieldName && field.FieldType == data.FieldType)?.SetValue(this, data.Value);
            }
            catch (Exception exception) when (exception is FormatException or OverflowException or InvalidCastException or SerializationException)
            {
                EngineLog.Warning($"A line of {FullPath} is left out: {exception.Message}");
            }
        }
    }
}
