using Content.Levels;
using Engine;
using Game.Delivery;
using Game.Tests.Delivery;
using GameCore;

namespace Game.Tests.Level;

public sealed class PackTests
{
    readonly World world = new() { Resources = ContentFolder.Open() };

    static LevelManager Levels => LevelManager.Data;

    static byte[] Pack(int moves, params int[] numbers) => numbers
        .Aggregate(new Freezer(), (pack, number) => pack.Add($"Level {number}", new LevelText(number, moves, ". . . .\n. . . .\n. . . .\n\ngoal: red 3").Build()))
        .Write();

    // From the service, as the pack of the player's cohort.
    ScriptedShelf Fetch(string pack, byte[] offered, Func<HttpResponseMessage> answer = null)
    {
        var file = LevelManager.Cohort.FullBundleName(LevelManager.Cohort.Current, pack);
        var manifest = new OvellAssetBundleManifest { ["levels"] = new() { ["key"] = new() { name = BundleNames.Cut(file), file = file, hash = BundleFile.HashOf(offered) } } };
        OvellAssetBundleManifest.InitManifest(manifest);
        AssetBundleManager.Instance.SetManifest(manifest);
        var shelf = new ScriptedShelf(answer ?? ScriptedShelf.File(offered));
        world.Web = new WebTransport(shelf) { IsInStep = true };
        bool? isRead = null;
        Levels.GetNextLevelBundle(pack, AssetBundleManager.Instance, manifest, result => isRead = result);
        for (var frame = 0; frame < 6000 && isRead is null; frame++)
            world.Step(1 / 60f);
        Assert.True(isRead);
        return shelf;
    }

    [Theory]
    [InlineData(1, "0-100"), InlineData(100, "0-100"), InlineData(101, "101-200"), InlineData(200, "101-200"), InlineData(1201, "1201-1300")]
    public void A_pack_holds_a_hundred(int level, string pack) => Assert.Equal($"levels/{pack}", LevelManager.GetBundleName(level));

    [Fact]
    public void The_services_pack_takes_the_place_of_the_shipped_one_unless_it_fails_to_come()
    {
        (Profile.LevelCohortCount, Profile.GameLevel) = (3, 2);
        Fetch("levels/0-100", Pack(77, 1, 2, 3), ScriptedShelf.Code(500));
        Assert.Equal(LevelManager.Load(2).lose_condition.value, Levels.currentLevel.lose_condition.value);

        var shelf = Fetch("levels/0-100", Pack(77, 3, 1, 2));
        Assert.Contains("level_cohorts/", shelf.Asked.Single());
        Assert.Equal((2, 77), (Levels.currentLevel.levelId, Levels.currentLevel.lose_condition.value));
    }

    [Fact]
    public void The_player_steps_into_the_next_pack_and_stops_behind_the_last_level()
    {
        (Profile.LevelCohortCount, Profile.GameLevel) = (901, 900);
        Fetch("levels/801-900", Pack(8, 899, 900));
        Fetch("levels/901-1000", Pack(9, 901));
        Assert.Equal(900, Levels.currentLevel.levelId);

        Levels.SetNextLevel();
        Assert.Equal((901, true), (Levels.currentLevel.levelId, Levels.CanGetNextLevel()));
        Levels.SetNextLevel();
        Levels.SetNextLevel();
        Assert.Equal((902, false), (LevelManager.LevelId, Levels.CanGetNextLevel()));
    }

    [Fact]
    public void A_downloaded_pack_without_the_players_level_gives_way_to_the_shipped_one()
    {
        (Profile.LevelCohortCount, Profile.GameLevel) = (100, 12);
        foreach (var useless in (byte[][])[Pack(77, 1, 2), new Freezer().Add("Level 12", new TextAsset("Level 12", "")).Write()])
        {
            Fetch("levels/0-100", useless);
            Assert.Equal(LevelManager.Load(12).lose_condition.value, Levels.currentLevel?.lose_condition.value);
        }
    }

    [Theory]
    [InlineData("levels/0-100", true, false)]
    [InlineData("levels/0-100", false, true)]
    [InlineData("levels/801-900", true, true)]
    public void A_downloaded_pack_counts_until_a_manifest_lists_it_no_more_if_the_game_has_its_own(string pack, bool hasManifest, bool counts)
    {
        var level = pack.EndsWith("900") ? 801 : 1;
        (Profile.LevelCohortCount, Profile.GameLevel) = (900, level);
        Fetch(pack, Pack(77, level));
        var manifest = Path.Combine(world.Storage.Folder, OvellAssetBundleManifest.MANIFEST_NAME);
        if (hasManifest)
            File.WriteAllText(manifest, "{}");
        else
            File.Delete(manifest);

        var next = new World { Storage = world.Storage, Resources = ContentFolder.Open() };
        (Profile.LevelCohortCount, Profile.GameLevel) = (900, level);
        AssetBundleManager.Instance.StartRoutine(Levels.LoadAndInit(AssetBundleManager.Instance, pack, addToCurrent: false, null));
        next.StepUntil(() => Levels.currentLevel != null);
        Assert.Equal(counts, Levels.currentLevel.lose_condition.value == 77);
    }
}
