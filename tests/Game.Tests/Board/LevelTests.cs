/*
 * Plays whole levels with a bot and checks the data they are made of. Random boards are played
 * turn by turn, and after each turn the table has to be full, without a match and with a move
 * left. Other tests compare a packed level with the designed one, and check the attribute
 * catalogue and the choice of a layout. The last two damage a level or the bytes of its pack:
 * LevelCheck has to find the fault, or the level must be fit to begin.
 */
using System.Security.Cryptography;
using Content.Levels;
using Engine;
using GameCore;

namespace Game.Tests.Board;

public class LevelTests
{
    public LevelTests() => TestBoard.NewWorld();

    /// <summary>Boards of every size and shape, with holes anywhere.</summary>
    [Fact]
    public void Boards_of_every_shape_come_to_rest_full_unmatched_and_playable()
    {
        const int boards = 250, turnsOfEach = 40;
        for (var seed = 1; seed <= boards; seed++)
        {
            var bot = PlayRandomBoard(seed, turnsOfEach, bot => AssertSettled(bot.Table, bot.IsStuck, $"seed {seed}, turn {bot.Turns}\n{bot.Table.Text()}"));
            // Every tenth board is played again from the same seed and has to end with the same
            // text, which fails if anything but the seed decides the play.
            if (seed % 10 == 0)
                Assert.Equal(bot.Table.Text(), PlayRandomBoard(seed, turnsOfEach, _ => { }).Table.Text());
        }
    }

    static LevelBot PlayRandomBoard(int seed, int turns, Action<LevelBot> afterTurn)
    {
        // The seed is set on a new world before anything is drawn, so it decides the board's shape
        // as well as the play. The upper bounds are exclusive: 4 to 9 rows and columns, and 0 to
        // 19 holes in a hundred cells.
        var random = TestBoard.NewWorld().Random;
        random.Seed = (ulong)seed;
        LevelFacts.GameLevel = () => 10;
        var rows = random.Range(4, 10);
        var columns = random.Range(4, 10);
        var holes = random.Range(0, 20);
        var board = string.Join('\n', Enumerable.Range(0, rows).Select(_ =>
            string.Concat(Enumerable.Range(0, columns).Select(_ => random.Range(0, 100) < holes ? '#' : '.'))));
        var bot = new LevelBot(new LevelText(seed, turns, board).Build());
        while (bot.Turns < turns)
        {
            bot.PlayTurn(bot.AnyMove());
            afterTurn(bot);
        }
        return bot;
    }

    static void AssertSettled(ImagineTable table, bool isStuck, string where)
    {
        Assert.False(isStuck, $"No move is left: {where}");
        Assert.False(table.Collapsable(), $"A match is left: {where}");
        // An empty cell is accepted only where no gem could reach it, as under a hole whose
        // neighbours give nothing.
        Assert.True(table.listed_table.TrueForAll(cell => !cell.attribute_group.IsEmpty || !CanFill(cell)), $"A cell is left empty: {where}");
    }

    /// <summary>Whether gems can come to the cell: from above or, round a hole, from the side.</summary>
    static bool CanFill(ImagineCell cell) => cell.attribute_group.HasAttribute(AttributeType.Spawner)
        || cell.Up != null && (Holds(cell.Up) || Holds(cell.Up.Left) || Holds(cell.Up.Right));

    /// <summary>
    /// A missing neighbour gives nothing, and neither does one that is empty or whose contents
    /// can't fall.
    /// </summary>
    static bool Holds(ImagineCell cell) => cell != null && !cell.attribute_group.IsEmpty && !cell.attribute_group.BlockFall;

    [Fact]
    public void A_level_from_its_pack_plays_like_the_designed_one()
    {
        var pack = Bundle.Open(Game.Delivery.BundleNames.ShippedPath(LevelManager.GetBundleName(1)));
        // The list counts from zero, so its entry 11 is the level packed as "Level 12".
        Assert.Equal(Played(HouseLevels.All[11].Build()), Played(pack.Load<LevelData>("Level 12")));
    }

    static string Played(LevelData level)
    {
        // Both levels are played in one world, one after the other. Without a new seed the second
        // would go on from where the first left the random numbers, and the boards would differ.
        World.Current.Random.Seed = 3;
        var bot = new LevelBot(level);
        bot.Play();
        return bot.Table.Text();
    }

    [Fact]
    public void The_catalogue_forgets_the_kinds_that_a_level_doesnt_use_and_loads_them_again()
    {
        var catalogue = AttributeManager.Data;
        var hole = catalogue.GetData(AttributeType.Void);
        catalogue.GetData(AttributeType.PureColor);
        // The hole and the gem were both fetched above, so there is something to forget. Only the
        // gem's kind is in the level's modules and stays; the hole is loaded anew when it is next
        // asked for.
        catalogue.SetAttributeList(new LevelData { modules = [new(AttributeType.PureColor, "")] });
        Assert.Equal([(int)AttributeType.PureColor], catalogue.AvailableAttributes.Keys);
        Assert.Equal(hole.title, catalogue.GetData(AttributeType.Void).title);
        Assert.Null(catalogue.GetData(AttributeType.Shell));
    }

    [Fact]
    public void A_layout_is_chosen_by_its_weight()
    {
        var level = new LevelData { TableList = [new() { Probability = 30 }, new() { Probability = 70 }] };
        var first = Enumerable.Range(0, 2000).Count(_ =>
        {
            level.GetIndex();
            return level.TargetTableIndex == 0;
        });
        // A weight of 30 in 100 makes about 600 of 2000 choices. The standard deviation is about
        // 20, so a correct choice practically never leaves this range.
        Assert.InRange(first, 500, 700);
    }

    [Fact]
    public void A_level_that_the_board_cannot_play_is_refused_as_a_whole()
    {
        static LevelData Good() => HouseLevels.All[3].Build();
        Assert.Null(LevelCheck.FindFault(Good()));

        // Builds a new level for each damage, so that one fault can't hide or cause another.
        static string FaultAfter(Action<LevelData> damage)
        {
            var level = Good();
            damage(level);
            return LevelCheck.FindFault(level);
        }
        Assert.Contains("cells", FaultAfter(level => level.SerrializedTable.listed_table.RemoveAt(0)));
        Assert.Contains("[0,0]", FaultAfter(level => level.SerrializedTable.listed_table[0].attribute_group.attributes[0].subtype = 9));
        Assert.Contains("[0,0]", FaultAfter(level => level.SerrializedTable.listed_table[0].attribute_group.attributes[0].type = AttributeType.Shell));
        Assert.Contains("PureColor", FaultAfter(level => level.modules[0].splitted_data = ["no rules"]));
        Assert.Contains("Shell", FaultAfter(level => level.modules.Add(new(AttributeType.Shell, ""))));
    }

    /// <summary>A pack can be damaged before its hash is taken.</summary>
    [Fact]
    public void A_level_from_a_damaged_pack_is_refused_or_can_be_begun()
    {
        // The hash takes bytes 4 to 19 and covers everything from byte 20 on, which is also where
        // the damage begins.
        const int head = 20, hashPlace = 4, hashSize = 16;
        var faults = new List<string>();
        for (var seed = 0; seed < Rounds.Of(300, 20_000); seed++)
        {
            var chance = new Random(seed);
            var file = new Freezer().Add("Level 1", HouseLevels.All[chance.Next(HouseLevels.All.Count)].Build()).Write();
            // Changes one to three bytes. Half of the new values are 0 to 2 and the rest can be
            // any byte, so small values come up far more often than by plain chance.
            for (var i = chance.Next(1, 4); i > 0; i--)
                file[chance.Next(head, file.Length)] = (byte)chance.Next(chance.Next(2) == 0 ? 3 : 256);
            // This has to follow the damage: the hash then agrees with the changed bytes, and it
            // is left to the reading and the level check to notice them.
            SHA256.HashData(file.AsSpan(head)).AsSpan(0, hashSize).CopyTo(file.AsSpan(hashPlace));
            LevelData level;
            try
            {
                level = Bundle.Open("damaged", file).Load<LevelData>("Level 1");
            }
            catch (ContentException)
            {
                // Refusing the pack is a good outcome. Only this kind of exception counts as a
                // refusal; another one thrown while loading fails the test at once.
                continue;
            }
            try
            {
                // A level that passes the check must be one that a bot can begin. Exceptions are
                // gathered with their seeds, so one run shows them all and each can be repeated.
                if (level != null && LevelCheck.FindFault(level) == null)
                    _ = new LevelBot(level);
            }
            catch (Exception exception)
            {
                faults.Add($"{seed}: {exception}");
            }
        }
        Assert.True(faults is [], string.Join('\n', faults));
    }
}
