using System.Diagnostics;
using System.Reflection;
using Bench;
using DataManagement;
using Engine;
using Game.Foundation;
using Meta.Rooms;

namespace Game.Tests.Data;

/// <summary>What the player has reached survives whatever happens to the game and its files.</summary>
public class SavingTests
{
    readonly Storage storage = Storage.Temporary();

    public SavingTests() => Restart();

    void Restart() => _ = new World { Storage = storage };

    string PathOf<T>() where T : DataManager<T>, new() => Path.Combine(storage.Folder, DataManager<T>.DataPath);

    static void SaveLevel(int level)
    {
        DataManager<Repository>.Data.GameLevel = level;
        DataManager<Repository>.Save();
    }

    static int Level => DataManager<Repository>.Data.GameLevel;

    [Fact]
    public void Everything_that_a_player_owns_comes_back()
    {
        AdvancedPlayer.Play();
        using var log = new LogLines();
        AdvancedPlayer.Save();
        var saved = AllContent();
        Restart();

        Assert.Equal(saved, AllContent());
        Assert.DoesNotContain(log, line => line.StartsWith("Error") || line.StartsWith("Warning"));
        Assert.Equal("pl_data_DataManagement.CurrencyDataManager.gd", DataManager<CurrencyDataManager>.DataPath);
        Assert.True(DataBase.HasUncommitedChanges());
    }

    static string[] AllContent() => [.. new[]
    {
        DataManager<Repository>.GetFieldsData(), DataManager<FurnitureDataManager>.GetFieldsData(), DataManager<CurrencyDataManager>.GetFieldsData(),
        DataManager<PurchasingDataManager>.GetFieldsData(), DataManager<EventDataManager>.GetFieldsData(),
    }.Select(record => Convert.ToBase64String(ObjectGraph.Write(record)))];

    [Fact]
    public void A_new_player_writes_nothing_before_the_first_save()
    {
        using var log = new LogLines();
        Assert.Equal(0, Level);
        Assert.Contains(log, line => line.Contains("pl_data_Repository.gd doesn't exists"));
        Assert.False(DataManager<Repository>.Exists());

        SaveLevel(3);
        Assert.True(DataManager<Repository>.Exists());
        DataManager<Repository>.Delete();
        Restart();
        Assert.Equal(0, Level);
    }

    [Fact]
    public void A_save_of_another_version_gives_what_is_still_known()
    {
        var older = new FieldDataRepository([new("gone", typeof(int), 7), new("m_GameLevel", typeof(int), 12)], typeof(Repository));
        SafeFile.Write(PathOf<Repository>(), [.. ObjectGraph.Write(older), 1, 2, 3]);

        Assert.Equal((12, "organic"), (Level, DataManager<Repository>.Data.ConversionMediaSource));
    }

    [Fact]
    public void Lists_that_an_older_version_did_not_know_are_empty()
    {
        var hall = new RoomData("hall");
        var attempts = DataManager<Repository>.Data.AnaliticsConteiner;
        foreach (var (owner, list) in new (object, string)[] { (hall, "m_Variants"), (hall, "m_Furniture"), (attempts, "m_LevelAttempts") })
            owner.GetType().GetField(list, BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(owner, null);
        DataManager<FurnitureDataManager>.Data.GetRoomsData(RoomType.Story).Add("hall", hall);
        DataManager<FurnitureDataManager>.Save();
        DataManager<Repository>.Save();
        Restart();

        hall = DataManager<FurnitureDataManager>.Data.GetRoomsData(RoomType.Story, 0);
        Assert.Equal((0, null, true), (hall.GetCompletedTasksCount(), hall.SelectedVariant(0), hall.EnabledVariant("sofa")));
        attempts = DataManager<Repository>.Data.AnaliticsConteiner;
        Assert.Equal((0, 0), (attempts.AttemptsCount, attempts.GetCurrentTrying.ShuffleCount));
    }

    [Serializable]
    class LaterCoin : Currency;

    [Fact]
    public void A_save_that_names_unknown_types_loses_only_those()
    {
        var wallet = DataManager<CurrencyDataManager>.Data;
        wallet.GetCurrency<Currency.Gold>().SetCount(50);
        wallet.Currencies.Add(typeof(LaterCoin), new LaterCoin());
        var later = new FieldDataRepository([new("later", typeof(LaterCoin), new LaterCoin()), .. DataManager<CurrencyDataManager>.GetFieldsData().Fields], typeof(CurrencyDataManager));
        SafeFile.Write(PathOf<CurrencyDataManager>(), ObjectGraph.Write(later, new GraphTypes(typeof(Currency).Assembly, typeof(LaterCoin).Assembly)));
        Restart();

        Assert.Equal((50, 3), (Gold, DataManager<CurrencyDataManager>.Data.Currencies.Count));
        Assert.False(DataBase.ProgressWasLost);
    }

    public static TheoryData<string> Damages => ["half", "nothing", "noise", "another set", "another type"];

    [Theory]
    [MemberData(nameof(Damages))]
    public void A_damaged_save_is_kept_aside_and_the_one_before_counts(string damage)
    {
        SaveLevel(7);
        SaveLevel(8);
        Damage(PathOf<Repository>(), damage);
        Restart();

        using var log = new LogLines();
        Assert.Equal(7, Level);
        Assert.Contains(log, line => line.StartsWith("Warning: [Data Manager]: Something goes wrong!"));
        Assert.Single(Directory.GetFiles(storage.Folder, "*.aside-*"));
        Assert.False(DataBase.ProgressWasLost);

        Restart();
        log.Clear();
        Assert.Equal(7, Level);
        Assert.Empty(log);
    }

    [Fact]
    public void Without_an_earlier_save_the_player_begins_anew_and_the_cloud_is_safe()
    {
        SaveLevel(7);
        Damage(PathOf<Repository>(), "another type");
        Restart();

        Assert.Equal((0, 5, 6), (Level, DataManager<Repository>.Data.LevelTryCount, DataManager<Repository>.Data.LevelCompletedCount));
        Assert.True(DataBase.ProgressWasLost);
        Assert.False(DataBase.HasUncommitedChanges());
        Assert.Single(Directory.GetFiles(storage.Folder, "*.aside-*"));
    }

    static void Damage(string path, string damage)
    {
        var content = File.ReadAllBytes(path);
        File.WriteAllBytes(path, damage switch
        {
            "half" => content[..(content.Length / 2)],
            "nothing" => [],
            "noise" => [.. content.Select((value, i) => (byte)(value ^ i))],
            "another set" => ObjectGraph.Write(new FieldDataRepository([], typeof(EventDataManager))),
            _ => ObjectGraph.Write(new FieldDataRepository([new("levelsTryCount", typeof(int), 5), new("m_GameLevel", typeof(string), "7"), new("levelsCompletedCount", typeof(int), 6)], typeof(Repository))),
        });
    }

    [Fact]
    public void A_save_that_is_damaged_while_the_player_plays_costs_nothing()
    {
        SaveLevel(7);
        SaveLevel(8);
        Damage(PathOf<Repository>(), "half");

        DataBase.HasUncommitedChanges();
        Assert.Equal(8, Level);
        Restart();
        Assert.Equal(8, Level);
    }

    [Theory]
    [InlineData(7, 1, 7)]
    [InlineData(2, 9, 9)]
    public void Of_a_locked_save_and_what_was_played_without_it_the_one_ahead_counts(int saved, int played, int expected)
    {
        SaveLevel(saved);
        Restart();
        using var log = new LogLines();
        using (new FileStream(PathOf<Repository>(), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            Assert.Equal(0, Level);
            SaveLevel(played);
            DataManager<CurrencyDataManager>.Data.GetCurrency<Currency.Gold>().SetCount(50);
            DataManager<CurrencyDataManager>.Save();
            Assert.Contains(log, line => line.StartsWith("Error") && line.Contains("can't be opened"));
            Assert.Contains(log, line => line.StartsWith("Error") && line.Contains("part of the progress isn't saved"));
        }

        Assert.Equal(50, DataManager<CurrencyDataManager>.GetData().GetCurrencyCount<Currency.Gold>());
        World.Current.Run(20, frame: 1);
        Assert.Equal(expected, Level);
        Restart();
        Assert.Equal(expected, Level);
    }

    [Fact]
    public void A_full_disk_costs_nothing_and_the_save_is_made_up_for()
    {
        Assert.SkipUnless(File.Exists("/dev/full"), "needs a device that is always full");
        SaveLevel(7);
        var beside = PathOf<Repository>() + ".new";
        File.CreateSymbolicLink(beside, "/dev/full");

        using var log = new LogLines();
        SaveLevel(8);

        Assert.Contains(log, line => line.StartsWith("Error") && line.Contains("the progress can't be saved"));
        Assert.Equal(8, Level);
        Assert.Equal(7, SavedLevel());

        File.Delete(beside);
        World.Current.Quit();
        Assert.Equal(8, SavedLevel());
    }

    static int SavedLevel() => DataManager<Repository>.GetData().GameLevel;

    [Fact]
    public void A_folder_that_takes_no_files_stops_nothing()
    {
        // Not even the administrator can write there.
        Assert.SkipUnless(Directory.Exists("/sys/kernel"), "needs such a folder");
        _ = new World { Storage = new Storage("/sys/kernel") };
        using var log = new LogLines();

        SaveLevel(8);
        DataManager<Repository>.Save();

        Assert.Equal(8, Level);
        Assert.Equal(2, log.Count(line => line.StartsWith("Error") && line.Contains("the progress can't be saved")));
    }

    [Fact]
    public void A_reward_and_its_mark_reach_the_disk_together()
    {
        Assert.SkipUnless(File.Exists("/dev/full"), "needs a device that is always full");
        GiveGold(level: 1);
        Assert.Equal((50, 1), (Gold, Level));

        // The disk fills up between the two files.
        var beside = PathOf<CurrencyDataManager>() + ".new";
        File.CreateSymbolicLink(beside, "/dev/full");
        GiveGold(level: 2);
        File.Delete(beside);
        Restart();
        Assert.Equal((100, 2), (Gold, Level));

        GiveGold(level: 3);
        Damage(PathOf<CurrencyDataManager>(), "half");
        File.WriteAllBytes(Path.Combine(storage.Folder, "pl_data_together.gd"), [0, 1, 2]);
        Restart();
        Assert.Equal((100, 3), (Gold, Level));
    }

    static int Gold => DataManager<CurrencyDataManager>.Data.GetCurrencyCount<Currency.Gold>();

    static void GiveGold(int level)
    {
        using var together = DataBase.SaveTogether();
        SaveLevel(level);
        DataManager<CurrencyDataManager>.Data.GetCurrency<Currency.Gold>().Earn(50, default);
        DataManager<CurrencyDataManager>.Save();
        Assert.NotEqual(level, SavedLevel());
    }

    // ---- killed

    const int Saves = 1000;
    const int JointStep = 10;
    const string KilledFolder = "OVELL_SAVES_TO";

    [Fact]
    public async Task A_killed_game_leaves_the_last_save_or_the_one_before()
    {
        var seed = Environment.TickCount;
        var random = new Random(seed);
        // Every other one in the midst of a joint save, as far as a process can be aimed at.
        var games = Enumerable.Range(0, 8)
            .Select(i => KillOne(int.IsEvenInteger(i) ? random.Next(JointStep, Saves) : random.Next(1, Saves / JointStep) * JointStep + JointStep - 1, random.Next(0, 10_000)))
            .ToArray();
        foreach (var (folder, last) in await Task.WhenAll(games))
        {
            using var log = new LogLines();
            _ = new World { Storage = new Storage(folder) };

            Assert.True(Level == Gold, $"Level {Level} with {Gold} gold, seed {seed}");
            Assert.InRange(Level, last / JointStep * JointStep, last + 1);
            Assert.Contains(DataManager<FurnitureDataManager>.Data.GetRoomsCount(default), (int[])[RoomsOf(last), RoomsOf(last + 1)]);
            Assert.Empty(log);
            Directory.Delete(folder, recursive: true);
        }
    }

    // The set grows and shrinks, so that parts of an older file would show.
    static int RoomsOf(int save) => save % 40;

    /// <returns>Its folder, and the last save that it told of.</returns>
    static async Task<(string Folder, int Last)> KillOne(int after, int microseconds)
    {
        var folder = Directory.CreateTempSubdirectory("ovell-killed-").FullName;
        var start = new ProcessStartInfo("dotnet", [typeof(SavingTests).Assembly.Location, "-explicit", "only", "-method", $"*.{nameof(Saves_until_it_is_killed)}"])
        {
            RedirectStandardOutput = true, Environment = { [KilledFolder] = folder },
        };
        using var game = Process.Start(start)!;
        var last = 0;
        while (await game.StandardOutput.ReadLineAsync() is { } line)
        {
            if (!line.StartsWith("saved ")) continue;
            last = int.Parse(line[6..]);
            if (last != after) continue;
            var watch = Stopwatch.StartNew();
            while (watch.Elapsed.TotalMicroseconds < microseconds) { }
            game.Kill();
        }
        await game.WaitForExitAsync();
        Assert.True(last >= after, $"The game ended after {last} saves");
        return (folder, last);
    }

    [Fact(Explicit = true)]
    public void Saves_until_it_is_killed()
    {
        _ = new World { Storage = new Storage(Environment.GetEnvironmentVariable(KilledFolder) ?? storage.Folder) };
        using var output = new StreamWriter(Console.OpenStandardOutput()) { AutoFlush = true };
        for (var i = 1; i <= Saves; i++)
        {
            DataManager<FurnitureDataManager>.Clear();
            for (var room = 0; room < RoomsOf(i); room++) DataManager<FurnitureDataManager>.Data.StartRoom(default, new Guid(room, 0, 0, new byte[8]), "room");
            DataManager<FurnitureDataManager>.Save();
            if (i % JointStep == 0)
                using (DataBase.SaveTogether())
                {
                    SaveLevel(i);
                    DataManager<CurrencyDataManager>.Data.GetCurrency<Currency.Gold>().SetCount(i);
                    DataManager<CurrencyDataManager>.Save();
                }
            output.WriteLine($"saved {i}");
        }
    }
}
