/*
 * Makes the options and arguments that several commands share, along with the checks on them. Each
 * call gives a new one, which the command both lists and later reads the value with. A value that
 * doesn't fit is never thrown: parsers and validators add an error to the result, and the library
 * reports it instead of running the command. What a parser returns beside an error is only a
 * filler.
 */
using System.CommandLine;
using System.CommandLine.Parsing;
using System.Globalization;
using Content.Levels;
using Game.Delivery;

namespace Content;

/// <summary>What more than one command can be told.</summary>
static class Options
{
    public static Option<int> Number(string name, int usual, string description) =>
        new Option<int>(name) { DefaultValueFactory = _ => usual, Description = description }.Checked(number => number > 0, "a whole number from 1 up");

    /// <summary>
    /// Without a usual value it stays null when it isn't said, so a command can choose its own
    /// default; LevelReport takes 1.
    /// </summary>
    public static Option<float?> Skill(string description) =>
        new Option<float?>("--skill") { Description = description, CustomParser = said => Fraction(said) }.Checked(skill => skill is > 0 and <= 1, "more than 0 and at most 1");

    public static Option<float> Seconds(string name, float usual, string description) =>
        new(name) { DefaultValueFactory = _ => usual, Description = description, CustomParser = Fraction };

    public static Option<string> Language() => new Option<string>("--language") { DefaultValueFactory = _ => "en", Description = "What the game speaks." }
        .Checked(code => LanguageConvertor.TryParse(code, out _), "a language of the game's, such as \"de\"");

    public static Option<(int Width, int Height)> Size() => new("--size")
    {
        DefaultValueFactory = _ => (1280, 720), HelpName = "1024x768", Description = "Of the window, in pixels.",
        CustomParser = said => Pair(said, said.Tokens[0], 'x'),
    };

    /// <summary>With a point in every language: the library would read 0.6 as the system does, in German as 6.</summary>
    static float Fraction(ArgumentResult said)
    {
        // This style allows no separators for thousands, so "0,6" is refused rather than read as
        // 6.
        if (float.TryParse(said.Tokens[0].Value, NumberStyles.Float, CultureInfo.InvariantCulture, out var number))
            return number;
        said.AddError($"\"{said.Tokens[0].Value}\" has to be a number such as 0.6.");
        return default;
    }

    /// <summary>Two whole numbers, such as "1024x768".</summary>
    public static (int, int) Pair(ArgumentResult said, Token words, char divider)
    {
        // Reading as ushort keeps both numbers within 0 to 65535, so a minus sign or a larger
        // number is refused. There have to be exactly two parts: "1024x768" gives 1024 and 768,
        // while "1x2x3" is an error.
        if (words.Value.Split(divider) is [var first, var second] && ushort.TryParse(first, out var x) && ushort.TryParse(second, out var y))
            return (x, y);
        said.AddError($"\"{words.Value}\" has to be two numbers with \"{divider}\" between them.");
        return default;
    }

    /// <summary>Where a command draws to. The ending tells a forgotten file from what comes after it.</summary>
    public static Argument<string> PictureFile()
    {
        var file = new Argument<string>("FILE.png");
        file.Validators.Add(said =>
        {
            // Looks only at a name that is there; a missing one is the library's to report.
            if (said.Tokens is [var name] && !name.Value.EndsWith(".png", StringComparison.OrdinalIgnoreCase))
                said.AddError($"\"{name.Value}\" has to be a file that ends in .png.");
        });
        return file;
    }

    public static Argument<List<Course>> Levels() => new("LEVELS")
    {
        HelpName = "FROM TO | LEVEL,LEVEL,...", Description = "All, if none are said. The floors of the tower follow the last level.", Arity = new(0, 2),
        CustomParser = said =>
        {
            // A word that is no number becomes 0, which the check of the range below refuses, so
            // one message covers both mistakes.
            var numbers = said.Tokens.SelectMany(words => words.Value.Split(',')).Select(word => int.TryParse(word, out var number) ? number : 0).ToList();
            // Only two separate words make a range: "3 7" gives 3, 4, 5, 6 and 7, but "3,7" just
            // those two. "7 3" is no range either, and stays 7 and then 3.
            if (said.Tokens.Count == 2 && numbers is [var from, var to] && from <= to)
                numbers = [.. Enumerable.Range(from, to - from + 1)];
            // Levels are counted from 1 and the list from 0. A single number outside the range
            // refuses the whole choice.
            if (numbers.TrueForAll(number => number > 0 && number <= Course.All.Count))
                return numbers.ConvertAll(number => Course.All[number - 1]);
            said.AddError($"The levels are 1 to {Course.All.Count}.");
            return [];
        },
    };

    /// <summary>Where none are said, the library gives an empty list.</summary>
    public static IReadOnlyList<Course> LevelsIn(ParseResult said, Argument<List<Course>> levels) => said.GetValue(levels) is [_, ..] some ? some : Course.All;

    /// <summary>
    /// Gives back the same option, so a check can be added right where the option is made. The wish
    /// completes a sentence after the option's name, as in "--games is a whole number from 1 up."
    /// </summary>
    static Option<T> Checked<T>(this Option<T> option, Predicate<T> isFine, string wanted)
    {
        option.Validators.Add(said =>
        {
            if (!isFine(said.GetValueOrDefault<T>()!))
                said.AddError($"{option.Name} is {wanted}.");
        });
        return option;
    }
}
