using System.CommandLine;
using System.Globalization;
using Engine;
using Engine.Desktop;
using GameCore;

namespace Desktop;

/// <summary>What the command line asks for.</summary>
/// <param name="Data">The folder of saved data; null for the usual one.</param>
/// <param name="IsServiceBuiltIn">False with <paramref name="Web"/> null means no service at all.</param>
sealed record Options(string? Data, bool IsServiceBuiltIn, WebTransport? Web, int? Level, ulong? Seed, Snapshot? Snapshot)
{
    const int Mistake = 2;

    /// <summary>Answers --help, --version and mistakes itself; else gives what the game's run gives.</summary>
    public static int Run(string[] args, Func<Options, int> play)
    {
        var data = new Option<string>("--data") { HelpName = "DIR", Description = "Keep progress in this folder." };
        var service = new Option<string>("--service")
        {
            HelpName = "URL|none",
            Description = "Play with the service at this address in place of the built-in one, or with none.",
        };
        var level = new Option<string>("--level") { HelpName = "N", Description = "Try this level. Your progress is left alone." };
        var seed = new Option<string>("--seed") { HelpName = "N", Description = "Let all chance follow from this number." };
        var picture = new Option<string[]>("--picture")
        {
            HelpName = "FILE SECONDS", Arity = new(2, 2), AllowMultipleArgumentsPerToken = true,
            Description = "Write what the window shows that long after the scene has come as a PNG, and end. Without --data your progress is left alone.",
        };
        var command = new RootCommand("Ovell House: match three, and furnish a house. F11 switches to the full screen.") { data, service, level, seed, picture };
        command.SetAction(said =>
        {
            Options options;
            try
            {
                var folder = FolderOf(said.GetValue(data));
                var address = said.GetValue(service);
                var web = address is null or "none" ? null : WebTransport.Http(address);
                options = new(folder, IsServiceBuiltIn: address is null, web,
                    LevelOf(said.GetValue(level)), SeedOf(said.GetValue(seed)), SnapshotOf(said.GetValue(picture)));
            }
            catch (ArgumentException mistake)
            {
                return Refuse(mistake.Message);
            }
            return play(options);
        });
        var parsed = command.Parse(args, new() { ResponseFileTokenReplacer = null });
        // The window sees to signals and errors itself.
        return parsed.Errors is [var first, ..] ? Refuse($"{first.Message} See --help.")
            : parsed.Invoke(new() { EnableDefaultExceptionHandler = false, ProcessTerminationTimeout = null });
    }

    static string? FolderOf(string? text) => text is null ? null
        : text != "" ? Path.GetFullPath(text)
        : throw new ArgumentException("--data needs the name of a folder.");

    static int? LevelOf(string? text) => text is null ? null
        : int.TryParse(text, out var number) && LevelManager.IsShipped(number) ? number
        : throw new ArgumentException($"There is no level \"{text}\".");

    static ulong? SeedOf(string? text) => text is null ? null
        : ulong.TryParse(text, out var seed) ? seed
        : throw new ArgumentException($"--seed needs a whole number from 0 up, not \"{text}\".");

    static Snapshot? SnapshotOf(string[]? words) => words is not [var file, var text] ? null
        : double.TryParse(text, CultureInfo.InvariantCulture, out var seconds) && seconds is >= 0 and < double.PositiveInfinity ? new(file, seconds)
        : throw new ArgumentException($"--picture needs a number of seconds after its file, not \"{text}\".");

    static int Refuse(string sentence)
    {
        EngineLog.TryWriteLine(Console.Error, sentence);
        return Mistake;
    }
}
