using System.Reflection;

namespace Engine;

/// <summary>A typeface in its normal and its bold weight. What it lacks comes from the fonts of the system.</summary>
public sealed class Font : EngineObject
{
    static Font? standard;

    [Stored] readonly byte[] normalFile = [];
    [Stored] readonly byte[] boldFile = [];

    FontFace? normal;
    FontFace? bold;

    Font() { }

    /// <summary>Takes the contents of font files; without a bold one, bold letters are thickened normal ones.</summary>
    public Font(string name, byte[] normalFile, byte[]? boldFile = null)
    {
        Name = name;
        this.normalFile = normalFile;
        this.boldFile = boldFile ?? [];
    }

    /// <summary>The game's own typeface: bold for texts, extra bold (as the bold weight) for headlines, numbers and buttons.</summary>
    public static Font Default => standard ??= new("Ovell Rounded", BuiltIn("OvellRounded-Bold.ttf"), BuiltIn("OvellRounded-ExtraBold.ttf"));

    /// <summary>Whether it draws the character itself.</summary>
    public bool Has(int character) => Normal.Has(character);

    internal FontFace Normal => normal ??= FontFace.Open(normalFile);

    /// <summary>The bold weight, or null when there is none.</summary>
    internal FontFace? Bold => boldFile.Length == 0 ? null : bold ??= FontFace.Open(boldFile);

    static byte[] BuiltIn(string name)
    {
        using var file = Assembly.GetExecutingAssembly().GetManifestResourceStream(name)!;
        var bytes = new byte[file.Length];
        file.ReadExactly(bytes);
        return bytes;
    }
}
