namespace Engine;

/// <summary>
/// Finds a font for characters that the game's typeface lacks. Looks through the folders itself, since the drawing
/// library may come without a font manager; no file is opened before a character is missing.
/// </summary>
public sealed class SystemFonts(params IReadOnlyList<string> folders)
{
    static readonly string[] unfit = ["serif", "mono", "italic", "oblique", "condensed", "light", "thin", "math", "emoji", "symbol"];

    readonly List<FontFace> opened = [];
    readonly HashSet<int> missing = [];
    Queue<string>? unopened;

    public static SystemFonts Current { get; set; } = new(StandardFolders());

    public bool CanDraw(string letters) => letters.EnumerateRunes().All(letter => With(letter.Value) is not null);

    /// <summary>The first font that has the character; null, and one line in the log, when there is none.</summary>
    internal FontFace? With(int character)
    {
        if (missing.Contains(character))
            return null;
        foreach (var face in opened)
            if (face.Has(character))
                return face;
        unopened ??= new(folders.Where(Directory.Exists).SelectMany(FontFiles).OrderBy(Unfitness).ThenBy(path => path, StringComparer.Ordinal));
        while (unopened.TryDequeue(out var path))
            if (TryOpen(path) is { } face && face.Has(character))
                return face;
        missing.Add(character);
        EngineLog.Warning($"No font has the character U+{character:X4}");
        return null;
    }

    FontFace? TryOpen(string path)
    {
        try
        {
            var face = FontFace.Open(path);
            opened.Add(face);
            return face;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"The font {path} can't be read: {exception.Message}");
            return null;
        }
    }

    static IEnumerable<string> FontFiles(string folder) =>
        Directory.EnumerateFiles(folder, "*.?t?", new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true })
            .Where(path => IsFont(path) && !IsOfPictures(path));

    static bool IsFont(string path) => Path.GetExtension(path).ToLowerInvariant() is ".ttf" or ".otf" or ".ttc";

    // Fonts of coloured pictures have no outlines to draw.
    static bool IsOfPictures(string path) => Path.GetFileName(path).Contains("color", StringComparison.OrdinalIgnoreCase);

    // Bold and without serifs suits the game's typeface. The names of Windows end in "bd" or "b" for bold.
    static int Unfitness(string path)
    {
        var name = Path.GetFileNameWithoutExtension(path).ToLowerInvariant();
        // The Japanese font of macOS says its weight by a number. Others there have Chinese and Korean shapes for the same characters.
        if (name.StartsWith("ヒラ") && name.EndsWith("w6"))
            return -1;
        var isBold = name.Contains("bold") || name.EndsWith('b') || name.EndsWith("bd");
        return unfit.Count(name.Contains) * 2 + (isBold ? 0 : 1);
    }

    static string[] StandardFolders()
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        if (OperatingSystem.IsWindows())
            return [Environment.GetFolderPath(Environment.SpecialFolder.Fonts)];
        return OperatingSystem.IsMacOS()
            ? ["/System/Library/Fonts", "/Library/Fonts", Path.Combine(home, "Library/Fonts")]
            : ["/usr/share/fonts", "/usr/local/share/fonts", Path.Combine(home, ".local/share/fonts"), Path.Combine(home, ".fonts")];
    }
}
