/*
 * Plays the game from the command line up to a level and prints how it went. Run turns the words
 * into options, sets up a HeadlessGame and a Journey with them, and plays; a GameFault ends the
 * play but not the report. Words that it can't use throw an ArgumentException with the usage.
 */
using Content.Levels;
using Engine;
using Game.Delivery;

namespace Content.Journeys;

static class JourneyCommand
{
    const string Usage = "journey [--to LEVEL] [--seed N] [--skill P] [--hand slow] [--language de] [--size 1024x768] [--service none] [--data DIR] [--pictures DIR] [--monkey] [--verbose]";

    /// <summary>One win is mostly enough to enter, and every place has a prize: so the monkey often finds one that could be lost.</summary>
    const string OpenContest = """{ "contest": { "entry_points": 20, "rewarded": 30 } }""";

    /// <summary>
    /// The seed picks one for the monkey: 1 gives Pacific/Honolulu, and 7 gives UTC, as 7 % 7 is 0.
    /// </summary>
    static readonly string[] zones = ["UTC", "Pacific/Honolulu", "Asia/Tokyo", "America/New_York", "Europe/Berlin", "Pacific/Kiritimati", "Asia/Kolkata"];

    public static void Run(string[] args)
    {
        var (goal, seed, language, size, hasService, hasMonkey, isVerbose) = (30, 1, "en", (1280, 720), true, false, false);
        float? skill = null;
        var hand = Hand.Precise;
        string? data = null, pictures = null;
        // Each round takes an option and its value. The two flags take none, and an option at the
        // very end gets null, which no { } pattern matches, so it falls through to the usage.
        for (var words = new Queue<string>(args); words.TryDequeue(out var option);)
            switch (option, option is "--monkey" or "--verbose" || words.Count == 0 ? null : words.Dequeue())
            {
                case ("--monkey", _):
                    hasMonkey = true;
                    break;
                case ("--verbose", _):
                    isVerbose = true;
                    break;
                case ("--to", { } number):
                    goal = Number(number);
                    break;
                case ("--seed", { } number):
                    seed = Number(number);
                    break;
                case ("--skill", { } share):
                    skill = LevelReport.Skill(share);
                    break;
                // TryParse also accepts numbers, so IsDefined is needed to turn down "9".
                case ("--hand", { } name) when Enum.TryParse(name, ignoreCase: true, out hand) && Enum.IsDefined(hand):
                    break;
                case ("--language", { } code) when LanguageConvertor.TryParse(code, out _):
                    language = code;
                    break;
                // Needs exactly two sides: "1024x768" fits, "1024" and "1x2x3" end in the usage.
                case ("--size", { } sides) when sides.Split('x') is [var width, var height]:
                    size = (Number(width), Number(height));
                    break;
                case ("--service", "none"):
                    hasService = false;
                    break;
                case ("--data", { } folder):
                    data = Directory.CreateDirectory(folder).FullName;
                    break;
                case ("--pictures", { } folder):
                    pictures = Directory.CreateDirectory(folder).FullName;
                    break;
                default:
                    throw new ArgumentException(Usage);
            }

        // Comes before the game is made, so that it starts in that zone.
        if (hasMonkey)
            LiveIn(zones[seed % zones.Length]);
        using var game = new HeadlessGame { Seed = (ulong)seed, Language = language, Size = size, Hand = hand, Folder = data ?? Storage.Temporary().Folder };
        // "--service none" wins over the monkey's contest. With neither, the game keeps the
        // service it has by default.
        if (!hasService)
            game.Service = null;
        else if (hasMonkey)
            game.Service = world => world.WithService(OpenContest);
        var journey = new Journey(game) { Pictures = pictures, HasMonkey = hasMonkey, Tell = Console.WriteLine, IsVerbose = isVerbose, Skill = skill };
        try
        {
            journey.PlayTo(goal);
        }
        catch (GameFault fault)
        {
            // Only a GameFault is caught; other exceptions end the command without the lines
            // below.
            Console.WriteLine(fault.Message);
            Environment.ExitCode = 1;
        }
        Console.WriteLine($"met: {string.Join(", ", journey.Met)}");
        Console.WriteLine(journey.Record);
        // A fault counts as at least one error: with none logged, the exit code of 1 is shown
        // instead.
        Console.WriteLine($"journey: level {Journey.LevelsWon}, {Journey.Pieces} pieces, {Math.Max(game.Errors.Count, Environment.ExitCode)} errors");
    }

    /// <summary>Windows stays in its own zone.</summary>
    static void LiveIn(string zone)
    {
        // The local zone is cached by .NET, so the variable would have no effect on a zone already
        // read without the clearing.
        Environment.SetEnvironmentVariable("TZ", zone);
        TimeZoneInfo.ClearCachedData();
        Console.WriteLine($"lives in {zone}");
    }

    /// <summary>
    /// Zero and negative numbers are turned down too, which keeps the index into the zones in
    /// range.
    /// </summary>
    static int Number(string text) => int.TryParse(text, out var number) && number > 0 ? number : throw new ArgumentException(Usage);
}
