using System.Globalization;
using System.IO.Enumeration;
using System.Numerics;

namespace Content;

/// <summary>What a drawing can't say itself; see assets/pictures/facts.txt.</summary>
/// <param name="Border">Left, lower, right and upper, in pixels of the drawing.</param>
sealed record PictureFacts(float Density, float Unit, Vector4 Border, Vector2 Pivot, bool IsOutlined, bool IsWhole = false)
{
    static readonly PictureFacts unsaid = new(1, 100, default, new(0.5f, 0.5f), false);

    /// <summary>The facts of one picture, from the lines of the table.</summary>
    public static PictureFacts Of(string name, IEnumerable<string> table)
    {
        var facts = unsaid;
        foreach (var line in table)
        {
            var words = Words(line);
            if (!words.TryDequeue(out var names) || !IsAbout(names, name))
                continue;
            while (words.TryDequeue(out var fact))
                facts = facts.With(fact, words, line);
        }
        return facts;
    }

    /// <summary>The names that a line of the table is about, such as "ui/row*"; null if it says nothing.</summary>
    public static string? NamesIn(string line) => Words(line).TryDequeue(out var names) ? names : null;

    public static bool IsAbout(string names, string name) => FileSystemName.MatchesSimpleExpression(names, name, ignoreCase: false);

    static Queue<string> Words(string line) => new(line.Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries));

    PictureFacts With(string fact, Queue<string> words, string line)
    {
        float Next() => words.TryDequeue(out var word) && float.TryParse(word, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new FormatException($"A number is missing after \"{fact}\" in \"{line}\"");

        switch (fact)
        {
            case "density":
                return this with { Density = Next() };
            case "unit":
                return this with { Unit = Next() };
            case "pivot":
                return this with { Pivot = new(Next(), Next()) };
            case "outline":
                return this with { IsOutlined = true };
            case "whole":
                return this with { IsWhole = true };
            case "border":
                var (left, right, upper, lower) = (Next(), Next(), Next(), Next());
                return this with { Border = new(left, lower, right, upper) };
            default:
                throw new FormatException($"\"{fact}\" is no fact of a picture, in \"{line}\"");
        }
    }
}
