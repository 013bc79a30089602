using System.Runtime.CompilerServices;
using Content;
using Content.Journeys;

namespace Game.Tests.Data;

/// <summary>What players saved with a published version, far into the game. Each stays here as it is; a new version adds its own.</summary>
public class EarlierSaveTests
{
    public static TheoryData<string> Saves => [.. Directory.GetFiles(SavesFolder(), "*.gd").Select(Path.GetFileName)];

    static string SavesFolder([CallerFilePath] string here = "") => Path.Combine(Path.GetDirectoryName(here)!, "Saves");

    [Theory]
    [MemberData(nameof(Saves))]
    public void A_save_of_an_earlier_version_is_read_whole_and_played_on(string save)
    {
        using var game = new HeadlessGame { Clock = new(new DateTime(2027, 2, 22, 6, 0, 0, DateTimeKind.Utc)) };
        Directory.CreateDirectory(game.Folder);
        File.Copy(Path.Combine(SavesFolder(), save), Path.Combine(game.Folder, "pl_data_all.gd"));
        using var log = new LogLines();
        game.Launch();
        new Journey(game).PlayTo(Journey.LevelsWon + 1);

        Assert.DoesNotContain(log, line => line.Contains("Left out of what was stored"));
    }
}
