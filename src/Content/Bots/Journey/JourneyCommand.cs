using System.CommandLine;
using Engine;

namespace Content.Journeys;

static class JourneyCommand
{
    /// <summary>One win is mostly enough to enter, and every place has a prize: so the monkey often finds one that could be lost.</summary>
    const string OpenContest = """{ "contest": { "entry_points": 20, "rewarded": 30 } }""";

    static readonly string[] zones = ["UTC", "Pacific/Honolulu", "Asia/Tokyo", "America/New_York", "Europe/Berlin", "Pacific/Kiritimati", "Asia/Kolkata"];

    static readonly Option<int> goal = Options.Number("--to", 30, "The level that it plays to.");
    static readonly Option<int> chance = Options.Number("--seed", 1, "Lets all chance follow from it.");
    static readonly Option<float?> skill = Options.Skill("Play as somebody who finds the best move that often, and uses the game's help to get on.");
    static readonly Option<Hand> hand = new("--hand") { Description = "How the player clicks." };
    static readonly Option<string> language = Options.Language();
    static readonly Option<(int Width, int Height)> size = Options.Size();
    static readonly Option<string> service = new("--service") { HelpName = "none", Description = "Play without the service." };
    static readonly Option<string> data = new("--data") { HelpName = "DIR", Description = "Go on from this folder, and leave it to be played." };
    static readonly Option<string> pictures = new("--pictures") { HelpName = "DIR", Description = "Draw all that it sees." };
    static readonly Option<bool> monkey = new("--monkey") { Description = "Click wildly, pull the plug, and play with the calendar." };
    static readonly Option<bool> verbose = new("--verbose") { Description = "Tell each step." };

    public static Command Command()
    {
        var command = new Command("journey", "Plays the whole game by pointer, and fails at an error, a standstill or an event that it never met.")
        {
            goal, chance, skill, hand, language, size, service, data, pictures, monkey, verbose,
        };
        service.AcceptOnlyFromAmong("none");
        command.SetAction(Run);
        return command;
    }

    static void Run(ParseResult said)
    {
        var (seed, hasMonkey) = (said.GetValue(chance), said.GetValue(monkey));
        if (hasMonkey)
            LiveIn(zones[seed % zones.Length]);
        using var game = new HeadlessGame
        {
            Seed = (ulong)seed, Language = said.GetRequiredValue(language), Size = said.GetValue(size), Hand = said.GetValue(hand),
            Folder = FolderOf(data) ?? Storage.Temporary().Folder,
        };
        if (said.GetValue(service) is not null)
            game.Service = null;
        else if (hasMonkey)
            game.Service = world => world.WithService(OpenContest);
        var journey = new Journey(game)
        {
            Pictures = FolderOf(pictures), HasMonkey = hasMonkey, Tell = Console.WriteLine, IsVerbose = said.GetValue(verbose), Skill = said.GetValue(skill),
        };
        try
        {
            journey.PlayTo(said.GetValue(goal));
        }
        catch (GameFault fault)
        {
            Console.WriteLine(fault.Message);
            Environment.ExitCode = 1;
        }
        Console.WriteLine($"met: {string.Join(", ", journey.Met)}");
        Console.WriteLine(journey.Record);
        Console.WriteLine($"journey: level {Journey.LevelsWon}, {Journey.Pieces} pieces, {Math.Max(game.Errors.Count, Environment.ExitCode)} errors");

        string? FolderOf(Option<string> option) => said.GetValue(option) is { } folder ? Directory.CreateDirectory(folder).FullName : null;
    }

    /// <summary>Windows stays in its own zone.</summary>
    static void LiveIn(string zone)
    {
        Environment.SetEnvironmentVariable("TZ", zone);
        TimeZoneInfo.ClearCachedData();
        Console.WriteLine($"lives in {zone}");
    }
}
