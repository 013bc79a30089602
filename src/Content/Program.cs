/*
 * Runs the content tool's command line: a root command whose subcommands do the jobs, with build
 * and check declared here and the rest taken from their own classes. The chosen command runs
 * inside one try, so that a failure ends as lines on the error stream and exit code 1. Build hands
 * a single BuiltFiles from step to step to collect the results, and only a build without faults
 * gets as far as the list and the removal of leftovers.
 */
using System.CommandLine;
using System.Text;
using Content;
using Content.Journeys;
using Content.Levels;
using Content.Story;
using Engine;

var build = new Command("build", "Draws the pictures, and builds rooms, levels and all else that changed.");
build.SetAction(_ => Build());
var check = new Command("check", "Opens all content, and says what is missing or broken.");
check.SetAction(_ => Check.Run());
var said = new RootCommand("Builds, shows, checks and plays what players see.")
{
    build, check, ContactSheet.Command(), Drawn.Command(), Film.Command(), JourneyCommand.Command(), LevelReport.Command(), Look.Command(), Play.Command(), Publish.Command(),
}.Parse(args, new() { ResponseFileTokenReplacer = null });
try
{
    // The library's own exception handler is switched off, so that exceptions reach the catch
    // below.
    var code = said.Invoke(new() { EnableDefaultExceptionHandler = false, ProcessTerminationTimeout = null });
    // A command can also fail without throwing, by setting Environment.ExitCode; that value counts
    // only when Invoke itself returns 0.
    return code == 0 ? Environment.ExitCode : code;
}
catch (Exception e)
{
    // Flattening gives each inner failure a line of its own. The kinds listed here print just
    // their message, others the whole exception with its stack trace.
    foreach (var cause in e is AggregateException all ? all.Flatten().InnerExceptions : [e])
        Console.Error.WriteLine($"{said.CommandResult.Command.Name}: {(cause is ArgumentException or FormatException or IOException or ContentException ? cause.Message : cause)}");
    return 1;
}

static void Build()
{
    if (!Directory.Exists(Folders.Built))
        TellTheTerminal("Drawing the game's pictures and building its rooms and levels. That takes half a minute to a minute, this once.");
    using var built = new BuiltFiles(Folders.Built);
    PictureBuild.Run(built);
    SoundBuild.Run(built);
    foreach (var path in Directory.GetFiles(Folders.Texts).Where(path => !path.EndsWith(".md")))
        built.Add($"texts/{Path.GetFileName(path)}", "", [path, .. Folders.Code], () => Encoding.UTF8.GetBytes(Script.Completed(path)));
    _ = new World();
    ObjectBuild.Run(built, typeof(Made).Assembly);
    BundleBuild.Run(built);
    var optional = BundleBuild.PictureFolders.Concat(["sounds", "music"]).Select(folder => $"assets/{folder}{BundleFolder.Ending}").ToHashSet();
    // Thrown ahead of the two calls below, so a faulty build neither adds a list nor removes other
    // files.
    if (built.HasFaults)
        throw new ContentException("the files that something was said against are not built");
    built.AddList(name => optional.Contains(name) || name.StartsWith(Game.Delivery.Utility.GetPlatformName()));
    built.RemoveOthers();
}

// "dotnet run" shows nothing of what a build prints.
static void TellTheTerminal(string line)
{
    try
    {
        // Opening the console device gets past a redirected standard output. Where that is
        // refused, the line goes to standard output after all.
        using var terminal = new StreamWriter(new FileStream(OperatingSystem.IsWindows() ? "CONOUT$" : "/dev/tty", FileMode.Open, FileAccess.Write, FileShare.ReadWrite));
        terminal.WriteLine(line);
    }
    catch (Exception exception) when (SafeFile.IsRefusal(exception))
    {
        Console.WriteLine(line);
    }
}
