/*
 * Checks that progress survives damaged, missing, locked or foreign files, full disks, exceptions
 * and a killed process. Each data set has its own file, and a further file holds all sets, so
 * either can stand in for the other. Most tests save, harm one or both copies, call Restart to
 * drop what is in memory, and read again, which loads a set on first use. Joint saves through
 * DataBase.SaveTogether must take effect as a whole or not at all. The last tests run this
 * assembly as a second process and kill it while it saves.
 */
using System.Diagnostics;
using System.Reflection;
using DataManagement;
using Engine;
using Game.Foundation;
using Meta.Rooms;

namespace Game.Tests.Data;

/// <summary>What the player has reached survives whatever happens to the game and its files.</summary>
public class SavingTests
{
    Storage storage = Storage.Temporary();

    public SavingTests() => Restart();

    /// <summary>
    /// A new Storage over the same folder makes sure that nothing is carried over but the files.
    /// </summary>
    void Restart() => _ = new World { Storage = storage = new Storage(storage.Folder) };

    /// <summary>
    /// The second copy of the sets, as a map from names to bytes. Tests that want a set's own file
    /// to be the one source delete or damage this one.
    /// </summary>
    string AllSets => Path.Combine(storage.Folder, "pl_data_all.gd");

    string PathOf<T>() where T : DataManager<T>, new() => Path.Combine(storage.Folder, DataManager<T>.DataPath);

    /// <summary>
    /// Changes the level in memory and asks for a save. Within SaveTogether the file is not yet
    /// written when this returns.
    /// </summary>
    static void SaveLevel(int level)
    {
        Profile.GameLevel = level;
        DataManager<Repository>.Save();
    }

    static int Level => Profile.GameLevel;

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
        // The file name contains the name of the type. Renaming or moving that type would change
        // it, and the game would look for existing saves under another name.
        Assert.Equal("pl_data_DataManagement.CurrencyDataManager.gd", DataManager<CurrencyDataManager>.DataPath);
        Assert.True(DataBase.HasUncommitedChanges());
    }

    /// <summary>
    /// The written bytes of five sets, as text that can be compared. Two states are equal here when
    /// they would be saved alike.
    /// </summary>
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
        // Since a lost file is otherwise restored from the file of all sets, a deletion has to
        // reach that copy too, or level 3 would be back after the restart.
        DataManager<Repository>.Delete();
        Restart();
        Assert.Equal(0, Level);
    }

    [Fact]
    public void A_save_of_another_version_gives_what_is_still_known()
    {
        // Holds one field that is no longer known and lacks most others, and three stray bytes
        // follow the graph. The known field is taken, the unknown one dropped, and the missing
        // ones keep their defaults. No Restart is needed, as no set has been read yet.
        var older = new FieldDataRepository([new("gone", typeof(int), 7), new("m_GameLevel", typeof(int), 12)], typeof(Repository));
        SafeFile.Write(PathOf<Repository>(), [.. ObjectGraph.Write(older), 1, 2, 3]);

        Assert.Equal((12, "organic"), (Level, Profile.ConversionMediaSource));
    }

    [Fact]
    public void Lists_that_an_older_version_did_not_know_are_empty()
    {
        var hall = new RoomData("hall");
        var attempts = Profile.AnaliticsConteiner;
        // Reflection puts null into the private lists, which is how a list looks when the save was
        // written without it. After loading, the methods must work as on empty lists.
        foreach (var (owner, list) in new (object, string)[] { (hall, "m_Variants"), (hall, "m_Furniture"), (attempts, "m_LevelAttempts") })
            owner.GetType().GetField(list, BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(owner, null);
        Progress.GetRoomsData(RoomType.Story).Add("hall", hall);
        DataManager<FurnitureDataManager>.Save();
        DataManager<Repository>.Save();
        Restart();

        hall = Progress.GetRoomsData(RoomType.Story, 0);
        Assert.Equal((0, null, true), (hall.GetCompletedTasksCount(), hall.SelectedVariant(0), hall.EnabledVariant("sofa")));
        attempts = Profile.AnaliticsConteiner;
        Assert.Equal((0, 0), (attempts.AttemptsCount, attempts.GetCurrentTrying.ShuffleCount));
    }

    [Serializable]
    class LaterCoin : Currency;

    [Fact]
    public void A_save_that_names_unknown_types_loses_only_those()
    {
        Wallet.GetCurrency<Currency.Gold>().SetCount(50);
        Wallet.Currencies.Add(typeof(LaterCoin), new LaterCoin());
        var known = DataManager<CurrencyDataManager>.GetFieldsData().Fields;
        var later = new FieldDataRepository([new("later", typeof(LaterCoin), new LaterCoin()), .. known], typeof(CurrencyDataManager));
        // Both assemblies must be named for the writer to accept the coin. It appears twice in the
        // data, as a field of its own and inside the wallet, so it has to be dropped in both
        // places without losing the gold.
        SafeFile.Write(PathOf<CurrencyDataManager>(), ObjectGraph.Write(later, new GraphTypes(typeof(Currency).Assembly, typeof(LaterCoin).Assembly)));
        Restart();

        Assert.Equal((50, 3), (Gold, Wallet.Currencies.Count));
        Assert.False(DataBase.ProgressWasLost);
    }

    [Fact]
    public void What_only_a_newer_version_knows_is_kept_aside_before_it_is_written_over()
    {
        SaveLevel(12);
        var newer = DataManager<Repository>.GetFieldsData();
        newer.Fields = [.. newer.Fields, new("m_Garden", typeof(int), 7)];
        CheckedFile.Write(PathOf<Repository>(), ObjectGraph.Write(newer));
        // Leaves the file with the extra field as the one copy, so that the next start has to read
        // it.
        File.Delete(AllSets);
        Restart();

        GiveGold(level: 13);
        SaveLevel(14);
        Restart();
        SaveLevel(15);

        // Several saves follow, yet one file is kept aside: the one with the field that this
        // version would drop. Latin1 turns each byte into one character, so a name can be searched
        // for in binary content.
        var aside = Assert.Single(Directory.GetFiles(storage.Folder, "*.aside-*"));
        Assert.Contains("m_Garden", System.Text.Encoding.Latin1.GetString(File.ReadAllBytes(aside)));
    }

    public static TheoryData<string> Damages => ["half", "one bit", "nothing", "noise", "another set", "another type"];

    [Theory]
    [MemberData(nameof(Damages))]
    public void A_damaged_file_is_kept_aside_and_made_anew(string damage)
    {
        // Two saves with different levels show that the newest one comes back, not just any.
        SaveLevel(7);
        SaveLevel(8);
        Damage(PathOf<Repository>(), damage);
        Restart();

        Assert.Equal(8, Level);
        Assert.Single(Directory.GetFiles(storage.Folder, "*.aside-*"));
        Assert.False(DataBase.ProgressWasLost);

        // Without the second copy the level can come only from the set's own file, so this proves
        // that the damaged file was written anew. The empty log shows that it is read without
        // complaint.
        File.Delete(AllSets);
        Restart();
        using var log = new LogLines();
        Assert.Equal(8, Level);
        Assert.Empty(log);
    }

    [Fact]
    public void Damage_to_any_one_file_or_its_loss_costs_nothing()
    {
        var random = new Random(Seed.Any());
        AdvancedPlayer.Play();
        AdvancedPlayer.Save();
        for (var round = 1; round <= Rounds.Of(150, 10_000); round++)
        {
            // The level differs in each round, as GiveGold needs, and gives each round a state of
            // its own to be recognised by.
            GiveGold(level: 1000 + round);
            storage.Values.Set("round", round);
            storage.Values.Save();
            var saved = AllContent();
            // Sorting makes the pick depend on the seed alone, since the order of a directory
            // listing is not guaranteed.
            var path = random.GetItems(Directory.GetFiles(storage.Folder).Order().ToArray(), 1)[0];
            var content = File.ReadAllBytes(path);
            content[random.Next(content.Length)] ^= (byte)(1 << random.Next(8));
            switch (random.Next(3))
            {
                case 0:
                    File.Delete(path);
                    break;
                case 1:
                    File.WriteAllBytes(path, content);
                    break;
                default:
                    // The upper bound is exclusive, so at least one byte is cut off, and none may
                    // remain. The flipped bit may be in the part that is kept.
                    File.WriteAllBytes(path, content[..random.Next(content.Length)]);
                    break;
            }
            Restart();

            Assert.True(saved.SequenceEqual(AllContent()) && storage.Values.GetInt("round") == round && !DataBase.ProgressWasLost, $"{path} in round {round}");
            // Files kept aside would otherwise be picked for damage in later rounds, which would
            // test nothing.
            Array.ForEach(Directory.GetFiles(storage.Folder, "*.aside-*"), File.Delete);
        }
    }

    [Theory]
    [InlineData("another type", 5)]
    [InlineData("one bit", 0)]
    public void With_both_copies_damaged_the_player_begins_anew_and_the_cloud_is_safe(string damage, int tries)
    {
        SaveLevel(7);
        Damage(PathOf<Repository>(), damage);
        Damage(AllSets, "half");
        Restart();

        // This reading loads the set and finds the damage, so the checks of the flags and of the
        // files kept aside have to follow it.
        Assert.Equal((0, tries), (Level, Profile.LevelTryCount));
        Assert.True(DataBase.ProgressWasLost);
        // An empty start must not count as a change to be uploaded, or it could replace the good
        // copy in the cloud.
        Assert.False(DataBase.HasUncommitedChanges());
        Assert.Equal(2, Directory.GetFiles(storage.Folder, "*.aside-*").Length);
    }

    [Fact]
    public void A_name_in_the_file_of_all_sets_leads_nowhere()
    {
        // Names in the map are data, not paths. One has a character that file names cannot hold
        // and the other points out of the folder; neither may stop the loading or create a file.
        CheckedFile.Write(AllSets, ObjectGraph.Write(new Dictionary<string, byte[]> { ["a\0b"] = [1], ["../outside"] = [2] }));
        SaveLevel(3);
        Restart();

        Assert.Equal(3, Level);
        Assert.False(File.Exists(Path.Combine(storage.Folder, "..", "outside")));
    }

    [Fact]
    public void Of_sets_that_are_saved_together_none_is_written_when_one_cannot_be()
    {
        GiveGold(level: 1);
        // This coin cannot be written, so the currency set fails. The level, which could be saved
        // by itself, must then stay at 1 along with the 50 gold.
        Wallet.Currencies.Add(typeof(LaterCoin), new LaterCoin());
        GiveGold(level: 2);
        Restart();

        Assert.Equal((50, 1), (Gold, Level));
    }

    [Fact]
    public void A_saved_nothing_takes_no_list_or_record_away()
    {
        var hollow = DataManager<Repository>.GetFieldsData();
        // Value types cannot be null and keep their values. Each list or record is saved as null,
        // and loading must leave a usable object in its place.
        hollow.Fields = [.. hollow.Fields.Select(field => field.FieldType.IsValueType ? field : field with { Value = null })];
        SafeFile.Write(PathOf<Repository>(), ObjectGraph.Write(hollow));
        Restart();
        Assert.Equal(0, Profile.AnaliticsConteiner.AttemptsCount);

        var gold = new Currency.Gold();
        var fields = typeof(Currency).GetFields(BindingFlags.Instance | BindingFlags.NonPublic);
        // Finds the field by its type rather than by its name, and Single fails if there is not
        // exactly one such field.
        fields.Single(field => field.FieldType == gold.Operations.GetType()).SetValue(gold, null);
        Assert.True(((Currency)ObjectGraph.Read(ObjectGraph.Write(gold), skipUnknown: true)).CanSpend(0));
    }

    [Fact]
    public void A_key_that_holds_itself_is_refused()
    {
        object key = new KeyValuePair<object, object>();
        // The key has to be in the map before it is made to hold itself. Hashing it afterwards
        // would call itself without end, which is also what a reader would run into when it
        // rebuilds the map.
        var map = new Dictionary<object, int> { [key] = 1 };
        // The pair is boxed as an object, so reflection changes the very instance that the map
        // holds and not a copy.
        key.GetType().GetField("key", BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(key, key);
        using var stream = new MemoryStream();
        new System.Runtime.Serialization.Formatters.Binary.BinaryFormatter().Serialize(stream, map);

        Assert.Contains("key of a map", Assert.Throws<System.Runtime.Serialization.SerializationException>(() => ObjectGraph.Read(stream.ToArray())).Message);
    }

    /// <summary>
    /// Overwrites a file with one kind of damage. Besides broken bytes there are two well-formed
    /// graphs: one of another set, and, for any name not listed, one whose level is a string. "one
    /// bit" needs a file of more than 200 bytes, and "noise" mixes each byte with its position.
    /// </summary>
    static void Damage(string path, string damage)
    {
        var content = File.ReadAllBytes(path);
        File.WriteAllBytes(path, damage switch
        {
            "half" => content[..(content.Length / 2)],
            "one bit" => [.. content[..200], (byte)(content[200] ^ 1), .. content[201..]],
            "nothing" => [],
            "noise" => [.. content.Select((value, i) => (byte)(value ^ i))],
            "another set" => ObjectGraph.Write(new FieldDataRepository([], typeof(EventDataManager))),
            _ => ObjectGraph.Write(new FieldDataRepository(
                [new("levelsTryCount", typeof(int), 5), new("m_GameLevel", typeof(string), "7"), new("levelsCompletedCount", typeof(int), 6)], typeof(Repository))),
        });
    }

    [Fact]
    public void A_save_that_is_damaged_while_the_player_plays_costs_nothing()
    {
        SaveLevel(7);
        SaveLevel(8);
        Damage(PathOf<Repository>(), "half");

        // Goes through the saved sets while one file is broken. The level in memory must neither
        // be replaced nor lost by that.
        DataBase.GetAllSavedManagers();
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
        // FileShare.None keeps both copies from being opened until the block ends, so the game
        // starts at level 0 without knowing why the files fail.
        using (new FileStream(PathOf<Repository>(), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        using (new FileStream(AllSets, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            Assert.Equal(0, Level);
            GiveGold(played);
            Assert.Contains(log, line => line.StartsWith("Error") && line.Contains("can't be opened"));
            Assert.Contains(log, line => line.StartsWith("Error") && line.Contains("the progress isn't saved"));
        }

        // Once the files are free, the running game settles which side is ahead. It takes one side
        // whole: 7 against 1 keeps the save and its 0 gold, while 2 against 9 keeps what was
        // played with its 50 gold.
        World.Current.Run(20, frame: 1);
        Assert.Equal(expected, Level);
        Restart();
        Assert.Equal((expected, expected == played ? 50 : 0), (Level, Gold));
    }

    public static TheoryData<string, Action<World>> LaterMoments => new()
    {
        { "by and by", world => world.Run(21, frame: 1) },
        { "when the window is left", world => world.SetPaused(true) },
        { "when the game ends", world => world.Quit() },
    };

    [Theory]
    [MemberData(nameof(LaterMoments))]
    public void A_full_disk_costs_nothing_and_the_save_is_made_up_for(string moment, Action<World> pass)
    {
        Assert.SkipUnless(File.Exists("/dev/full"), "needs a device that is always full");
        SaveLevel(5);
        // New content goes to a file beside the old one first. A link from that name to a device
        // that is always full makes each such write fail while the old file stays as it was.
        var beside = AllSets + ".new";
        using var log = new LogLines();
        // Refused, saved and refused again within a frame, as by a program that looks for viruses.
        File.CreateSymbolicLink(beside, "/dev/full");
        SaveLevel(6);
        File.Delete(beside);
        SaveLevel(7);
        File.CreateSymbolicLink(beside, "/dev/full");
        SaveLevel(8);

        Assert.Contains(log, line => line.StartsWith("Error") && line.Contains("the progress can't be saved"));
        // Memory has the refused level 8, while the disk still has 7 from the save between the two
        // refusals.
        Assert.Equal(8, Level);
        Assert.Equal(7, SavedLevel());

        // One frame passes with the disk still full. The space comes back only after it, so the
        // save that succeeds must come from the moment under test.
        World.Current.Step(0.02f);
        File.Delete(beside);
        pass(World.Current);
        Assert.True(SavedLevel() == 8, moment);
    }

    /// <summary>
    /// Reads the level from what is stored, in contrast to Level, which gives the one in memory.
    /// </summary>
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
        // Each of the two saves reports its failure, and neither throws.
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
        // The link must go before the restart, which may need to write this file. The gold of 100
        // then comes from the file of all sets, as the currency file was left with the older 50.
        File.Delete(beside);
        Restart();
        Assert.Equal((100, 2), (Gold, Level));

        GiveGold(level: 3);
        Damage(PathOf<CurrencyDataManager>(), "half");
        Restart();
        Assert.Equal((150, 3), (Gold, Level));
    }

    static int Gold => Wallet.GetCurrencyCount<Currency.Gold>();

    /// <summary>
    /// Raises the level and adds 50 gold in one joint save, so both must be found together later.
    /// The check inside shows that the save is put off until the action ends, and so the level must
    /// differ from the one already stored.
    /// </summary>
    static void GiveGold(int level) => DataBase.SaveTogether(() =>
    {
        SaveLevel(level);
        Wallet.GetCurrency<Currency.Gold>().Earn(50, default);
        DataManager<CurrencyDataManager>.Save();
        Assert.NotEqual(level, SavedLevel());
    });

    // ---- all or nothing

    [Fact]
    public void What_breaks_off_halfway_leaves_nothing_behind_and_takes_no_listener_away()
    {
        AdvancedPlayer.Play(isToday: true);
        AdvancedPlayer.Save();
        var (owned, sets) = (AllContent(), DataBase.SyncedSets);
        var coins = Wallet.GetCurrency<Currency.Gold>();
        var shown = coins.Count;
        // The listener copies each count it is told of. After the failure the copy must match the
        // restored count, so listeners have to hear of the way back too.
        coins.OnCurrencyCountChange += (_, count) => shown = count;

        Assert.Throws<IOException>(() => DataBase.SaveTogether(() =>
        {
            AdvancedPlayer.Play();
            AdvancedPlayer.Save();
            DataManager<FurnitureDataManager>.Clear();
            Profile.Boosters.AdsBooster.SetRewardBoosterAvailable();
            throw new IOException();
        }));

        Assert.Equal(owned, AllContent());
        Assert.Equal(sets, DataBase.SyncedSets);
        // The same object must remain, as whoever holds it or listens to it would otherwise be
        // left with one that the game no longer uses.
        Assert.Same(coins, Wallet.GetCurrency<Currency.Gold>());
        Assert.False(Profile.Boosters.AdsBooster.GetRewardBoosterAvailable());
        Assert.Equal(coins.Count, shown);
        coins.Earn(1, default);
        Assert.Equal(coins.Count, shown);

        // The coin earned above was not saved, so the files must give the state from before the
        // broken part.
        Restart();
        Assert.Equal(owned, AllContent());
    }

    [Fact]
    public void An_inner_part_that_breaks_off_takes_only_itself_back()
    {
        GiveGold(level: 1);
        DataBase.SaveTogether(() =>
        {
            GiveGold(level: 2);
            Assert.Throws<IOException>(() => DataBase.SaveTogether(() =>
            {
                GiveGold(level: 3);
                throw new IOException();
            }));
            // The third gift is undone, 150 gold and level 3 becoming 100 and 2. The disk still
            // has level 1, because the outer part has not ended.
            Assert.Equal((100, 2, 1), (Gold, Level, SavedLevel()));
        });
        Restart();
        Assert.Equal((100, 2), (Gold, Level));
    }

    // ---- killed

    const int Saves = 300;
    /// <summary>
    /// Each tenth save also stores level and gold together, so in the child process these two
    /// change in steps of ten.
    /// </summary>
    const int JointStep = 10;
    const string KilledFolder = "OVELL_SAVES_TO";

    [Fact]
    public async Task A_killed_game_leaves_the_last_save_or_the_one_before()
    {
        var random = new Random(Seed.Any());
        // Every other one in the midst of a joint save, as far as a process can be aimed at.
        var games = Enumerable.Range(0, 8).Select(i =>
        {
            // Even games stop anywhere from save 10 to 299. Odd ones stop after a number ending in
            // 9, from 19 to 299, so that the next save is a joint one.
            var save = int.IsEvenInteger(i) ? random.Next(JointStep, Saves) : random.Next(1, Saves / JointStep) * JointStep + JointStep - 1;
            return KillOne(save, random.Next(0, 10_000));
        }).ToArray();
        foreach (var (folder, last) in await Task.WhenAll(games))
        {
            using var log = new LogLines();
            _ = new World { Storage = new Storage(folder) };

            Assert.True(Level == Gold, $"Level {Level} with {Gold} gold");
            // For last = 19 the range is 10 to 20: the joint save of 20 may have been finished but
            // not yet told of.
            Assert.InRange(Level, last / JointStep * JointStep, last + 1);
            Assert.Contains(Progress.GetRoomsCount(default), (int[])[RoomsOf(last), RoomsOf(last + 1)]);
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
        // Runs this same assembly as a program of its own, with just the one explicit test, and
        // passes the folder through the environment.
        var start = new ProcessStartInfo("dotnet", [typeof(SavingTests).Assembly.Location, "-explicit", "only", "-method", $"*.{nameof(Saves_until_it_is_killed)}"])
        {
            RedirectStandardOutput = true, Environment = { [KilledFolder] = folder },
        };
        using var game = Process.Start(start)!;
        var last = 0;
        // Reading goes on after the kill until the output ends. Lines that were still on their way
        // raise the last number, so it can be greater than the one aimed at.
        while (await game.StandardOutput.ReadLineAsync() is { } line)
        {
            if (!line.StartsWith("saved "))
                continue;
            last = int.Parse(line[6..]);
            if (last != after)
                continue;
            // Waits in a loop, as a sleep is too coarse for delays of a few microseconds.
            var watch = Stopwatch.StartNew();
            while (watch.Elapsed.TotalMicroseconds < microseconds)
            { }
            game.Kill();
        }
        await game.WaitForExitAsync();
        // Fails if the child ended by itself too early, for then nothing was killed in the midst
        // of saving.
        Assert.True(last >= after, $"The game ended after {last} saves");
        return (folder, last);
    }

    /// <summary>
    /// Being explicit, it stays out of ordinary runs and is started by KillOne. Run by hand without
    /// the variable, it saves to the temporary folder.
    /// </summary>
    [Fact(Explicit = true)]
    public void Saves_until_it_is_killed()
    {
        _ = new World { Storage = new Storage(Environment.GetEnvironmentVariable(KilledFolder) ?? storage.Folder) };
        // AutoFlush sends each line off at once, since text left in a buffer would be lost with
        // the process.
        using var output = new StreamWriter(Console.OpenStandardOutput()) { AutoFlush = true };
        for (var i = 1; i <= Saves; i++)
        {
            DataManager<FurnitureDataManager>.Clear();
            for (var room = 0; room < RoomsOf(i); room++)
                Progress.StartRoom(default, new Guid(room, 0, 0, new byte[8]), "room");
            DataManager<FurnitureDataManager>.Save();
            if (i % JointStep == 0)
                DataBase.SaveTogether(() =>
                {
                    SaveLevel(i);
                    Wallet.GetCurrency<Currency.Gold>().SetCount(i);
                    DataManager<CurrencyDataManager>.Save();
                });
            // Told only after the saves of this round have returned, so the reader may count on
            // them.
            output.WriteLine($"saved {i}");
        }
    }
}
