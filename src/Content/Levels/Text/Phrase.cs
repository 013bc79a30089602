using System.Globalization;
using Content.Board;
using GameCore;
using Attribute = GameCore.Attribute;

namespace Content.Levels;

/// <summary>
/// A few words about one kind: "block 2 gold". Each question takes its words out, wherever they stand; what is left in the end is a fault.
/// Ask for named numbers before plain ones.
/// </summary>
sealed class Phrase
{
    /// <summary>By <see cref="PureGemColors"/>.</summary>
    public static readonly string[] ColorWords = ["red", "green", "blue", "yellow", "orange", "magenta", "garden"];

    /// <summary>By <see cref="Direction"/>.</summary>
    public static readonly string[] SideWords = ["up", "right", "down", "left"];

    readonly string text;
    readonly List<string> left;

    public Phrase(string text)
    {
        this.text = text;
        left = [.. text.Split(' ', LevelDraft.Tidy)];
        Word = left[0];
        left.RemoveAt(0);
        Kind = Kind.All.FirstOrDefault(kind => kind.Words.Contains(Word)) ?? throw Fault($"no kind is called {Word}");
    }

    /// <summary>The first word: one of the kind's.</summary>
    public string Word { get; }

    public Kind Kind { get; }

    public bool Has(string word) => left.Remove(word);

    /// <summary>The next number.</summary>
    public int? Number() => (int?)TakeNumber(left.FindIndex(IsNumber));

    /// <summary>The number behind a word: "chance 0.3". A word without one gives <paramref name="alone"/>.</summary>
    public float? Number(string name, float? alone = null)
    {
        var place = left.IndexOf(name);
        if (place < 0)
            return null;
        left.RemoveAt(place);
        return TakeNumber(place) ?? alone ?? throw Fault($"a number is to follow {name}");
    }

    /// <summary>The next number, or 1; at most so many, unless that is 0.</summary>
    public int Layers(int most) =>
        (Number() ?? 1) is var layers && layers >= 1 && (layers <= most || most == 0) ? layers : throw Fault($"it can't have {layers} layers");

    /// <summary>The place among the choices of the next word that is one.</summary>
    public int? Choice(params string[] choices) => left.Find(choices.Contains) is { } word && Has(word) ? Array.IndexOf(choices, word) : null;

    /// <summary>The same for all such words, in their order.</summary>
    public List<int> Choices(params string[] choices)
    {
        var chosen = new List<int>();
        while (Choice(choices) is { } one)
            chosen.Add(one);
        return chosen;
    }

    public PureGemColors? Color() => (PureGemColors?)Choice(ColorWords);

    public List<PureGemColors> Colors() => Choices(ColorWords).ConvertAll(color => (PureGemColors)color);

    /// <summary>Gives an element the colour that is named, with the mark that it keeps it. Without one, its rules choose.</summary>
    public Attribute Dye(Attribute element)
    {
        if (Color() is { } color)
            (element.ColorSubtype, element.SpecialBool) = (color, true);
        return element;
    }

    public Direction Side() => (Direction?)Choice(SideWords) ?? throw Fault("which side?");

    public List<Direction> Sides() => Choices(SideWords).ConvertAll(side => (Direction)side);

    /// <summary>All further words, each with the number behind it if there is one: "red 5 blue 8", "vial cube 3".</summary>
    public List<(string Word, float? Number)> Pairs()
    {
        var pairs = new List<(string, float?)>();
        while (left is [var word, ..] && Has(word))
            pairs.Add((word, TakeNumber(0)));
        return pairs;
    }

    public FormatException Fault(string what) => new($"\"{text}\": {what}");

    public void End()
    {
        if (left.Count > 0)
            throw Fault($"{left[0]} means nothing here");
    }

    float? TakeNumber(int place)
    {
        if (place < 0 || place >= left.Count || !IsNumber(left[place]))
            return null;
        var number = float.Parse(left[place], CultureInfo.InvariantCulture);
        left.RemoveAt(place);
        return number;
    }

    static bool IsNumber(string word) => char.IsAsciiDigit(word[0]) && float.TryParse(word, CultureInfo.InvariantCulture, out _);
}
