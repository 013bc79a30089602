/*
 * Checks the smaller stores against real files: the reward data, a SaveBase with plain fields, the
 * build text and BinarySerializer. Most of the checks write a value, read it back and compare.
 * Some then damage what was written, or hand over something unfit, to pin down what the reader
 * gives instead. xunit makes a new StoreTests for each test, so each one begins with its own
 * World.
 */
using DataManagement.JsonData;
using Engine;
using Game.Services;
using GameCore;
using OvellPlugins.Building;
using OvellPlugins.DataManagement;

namespace Game.Tests.Data;

/// <summary>The smaller ways in which the game keeps and sends things.</summary>
public class StoreTests
{
    readonly World world = new();

    [Fact]
    public void What_levels_give_is_kept_in_a_file_of_its_own()
    {
        var rewards = GameRewardJsonData.Data;
        Assert.True(rewards.GetCrystalReward(LevelDifficulty.VeryHard, out var crystals));
        Assert.Equal(10, crystals);
        var path = Path.Combine(world.Storage.Folder, "GameRewardJsonData.json");
        Assert.False(File.Exists(path));

        rewards.info.rewards[0].GoldValue = 50;
        GameRewardJsonData.Save();
        Assert.Equal(50, GameRewardJsonData.GetData().info.GetGoldValue(LevelDifficulty.Normal));
        // Twenty characters are too few for whole JSON, and the ".copy" beside the file has to go
        // as well. With neither to read, the gold for Normal is 700 again and not the saved 50.
        File.WriteAllText(path, File.ReadAllText(path)[..20]);
        File.Delete(path + ".copy");
        Assert.Equal(700, GameRewardJsonData.GetData().info.GetGoldValue(LevelDifficulty.Normal));
    }

    class Notes : SaveBase { public int count; public string name = ""; }

    [Fact]
    public void Plain_fields_come_back_from_their_lines()
    {
        new Notes { count = 3, name = "Tamsin" }.Save();
        var notes = new Notes();
        notes.Load();
        Assert.Equal((3, "Tamsin"), (notes.count, notes.name));
    }

    [Fact]
    public void A_build_is_found_by_its_platform_whatever_types_the_text_names()
    {
        // The "$type" entries name a real class and a meaningless one. Neither may decide what is
        // built: the current platform must still give build 9, which is the Android entry.
        var builds = BuildInfo.CreateSettingsFromText("""{"$type":"System.IO.FileInfo","iOS":{"m_BuildNumber":"8"},"Android":{"$type":"x","m_BuildNumber":"9","m_IsProduction":true}}""");
        Assert.Equal(("9", true), (builds[BuildInfo.GetApplicationPlatform()].GetBuildNumber(), builds[ApplicationPlatform.Android].IsProduction()));
    }

    [Fact]
    public void Bytes_are_packed_described_and_read()
    {
        // Dividing by 100 gives fifty runs of a hundred equal bytes, from 0 to 49.
        byte[] bytes = [.. Enumerable.Range(0, 5000).Select(i => (byte)(i / 100))];
        Assert.Equal(bytes, BinarySerializer.DecompressString(BinarySerializer.CompressBytes(bytes)));
        // Units are decimal, and 500,000 bytes is the last size told in KB. One byte more gives
        // 500,001 / 1,000,000 = 0.500001MB.
        Assert.Equal(["250KB", "500KB", "0.500001MB"], ((int[])[250_000, 500_000, 500_001]).Select(size => BinarySerializer.GetBytesSizeDescr(new byte[size])));

        var written = BinarySerializer.SerializeToString(new FieldDataRepository([], typeof(Repository)));
        Assert.True(BinarySerializer.DeserializeFromString(written, out FieldDataRepository record));
        Assert.Equal(typeof(Repository), record.ObjectType);
        Assert.False(BinarySerializer.DeserializeFromBytes(BinarySerializer.SerializeToBytes(new ABTest()), out record));
        Assert.False(BinarySerializer.DeserializeFromBytes([1, 2], out record));

        BinarySerializer.SavePreferences("list", new List<int> { 1, 2 });
        // This second save must leave the first in place, as the next line still reads 1 and 2.
        BinarySerializer.SavePreferences("list", new object[] { new Version(1, 0) });
        Assert.Equal([1, 2], BinarySerializer.LoadPreferences<List<int>>("list"));
        File.WriteAllBytes(BinarySerializer.GetFullPath("list"), [1, 2]);
        Assert.Empty(BinarySerializer.LoadPreferences<List<int>>("list"));
        // The last call to set record was the failed read of two bytes, so a failure too must hand
        // out an object.
        Assert.NotNull(record);
    }
}
