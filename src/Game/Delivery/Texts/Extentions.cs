using System;
using System.IO;
using Engine;

namespace Game.Delivery;

public static class Extentions
{
    /// <summary>The parser for a file with that ending; none for an unknown one.</summary>
    public static IParser CreateParserForPath(string filePath) => Path.GetExtension(filePath) switch
    {
        ".csv" => new CSVParser(),
        ".xml" => new XMLParser(),
        ".json" => new JsonParser(),
        _ => null,
    };

    /// <summary>What sets the text of a label of any kind; nothing for a component that is none.</summary>
    public static Action<string> GetSetTextMethod(this Component textComp) =>
        textComp.GetType().GetProperty(nameof(Text.Content), typeof(string))?.GetSetMethod()?.CreateDelegate<Action<string>>(textComp);
}
