/*
 * Checks the helpers for weighted draws, seeded shuffles, queues of random numbers, safe reads,
 * removal and grids. Random results are judged by their share, their set of values or their
 * repetition, not by single draws.
 */
using Engine;
using GlobalExtentions.Arrays;

namespace Game.Tests.Foundation;

public class CollectionsTests
{
    /// <summary>
    /// The test framework makes a new instance for each test, so every test begins with a world of
    /// the same seed, whatever ran before it.
    /// </summary>
    public CollectionsTests() => new World(seed: 5);

    record Weighted(string Name, float Weight) : IHasWeight
    {
        /// <summary>
        /// Declared by hand to have a setter; the property a record makes from its parameter can
        /// only be set at initialization.
        /// </summary>
        public float Weight { get; set; } = Weight;
    }

    [Fact]
    public void Heavier_items_are_drawn_more_often_and_weightless_ones_never()
    {
        Weighted[] items = [new("none", 0), new("one", 1), new("three", 3), new("nothing", 0)];
        var drawn = Enumerable.Range(0, 4000)
            .Select(_ => WeigthUtility.SelectItemFromWeightGroup(items).Name)
            .CountBy(name => name).ToDictionary();
        Assert.Equal(["one", "three"], drawn.Keys.Order());
        // Weight 3 of 4 in all makes 3000 of the 4000 draws likely; the range leaves 200 either
        // way.
        Assert.InRange(drawn["three"], 2800, 3200);
    }

    [Fact]
    public void Without_any_weight_all_items_are_alike()
    {
        Weighted[] items = [new("a", 0), new("b", 0)];
        var drawn = Enumerable.Range(0, 100).Select(_ => WeigthUtility.SelectItemFromWeightGroup(items).Name);
        Assert.Equal(["a", "b"], drawn.Distinct().Order());
        Assert.Equal("a", WeigthUtility.SelectItemFromWeightGroup(items[..1]).Name);
        Assert.Null(WeigthUtility.SelectItemFromWeightGroup(new List<Weighted>()));
    }

    [Fact]
    public void A_seed_repeats_an_order()
    {
        var numbers = Enumerable.Range(0, 50).ToArray();
        var order = LinqExtention.Shuffle(numbers, 7).ToArray();
        // Both helpers must give the same order for the same seed.
        Assert.Equal(order, numbers.mix2DArray(7));
        Assert.NotEqual(numbers, order);
        Assert.Equal(numbers, order.Order());
    }

    [Fact]
    public void A_random_queue_hands_out_every_number_once_a_round()
    {
        var queue = new QueueRandom(5, shuffleIfEnds: true);
        // Sorting removes the order within a round, so this checks that no number is missing or
        // repeated before the next round starts.
        for (var round = 0; round < 3; round++)
            Assert.Equal([0, 1, 2, 3, 4], Enumerable.Range(0, 5).Select(_ => queue.Next()).Order());

        // Without shuffling, the second round repeats the order of the first.
        var repeating = new QueueRandom(5, shuffleIfEnds: false);
        var first = Enumerable.Range(0, 5).Select(_ => repeating.Next()).ToArray();
        Assert.Equal(first, Enumerable.Range(0, 5).Select(_ => repeating.Next()));
    }

    [Fact]
    public void Reading_outside_a_sequence_gives_the_default()
    {
        int[] numbers = [4, 5];
        Assert.True(numbers.TryGetElement(1, out var inside));
        Assert.Equal(5, inside);
        Assert.False(numbers.TryGetElement(2, out var beyond));
        Assert.Equal(0, beyond);
        Assert.False(numbers.TryGetElement(-1, out _));
        Assert.False(((int[])null).TryGetElement(0, out _));
    }

    /// <summary>
    /// Removing b calls the action for c alone. If the item is not in the list, nothing is removed,
    /// yet the action runs for all three.
    /// </summary>
    [Theory]
    [InlineData("b", "c", "ac")]
    [InlineData("x", "abc", "abc")]
    public void Removing_an_item_tells_those_behind_it(string removed, string told, string left)
    {
        List<string> list = ["a", "b", "c"];
        var heard = "";
        list.RemoveAndDo(removed, item => heard += item);
        Assert.Equal(told, heard);
        Assert.Equal(left, string.Concat(list));
    }

    [Fact]
    public void A_grid_gives_its_rows_and_columns()
    {
        int[,] grid = { { 1, 2, 3 }, { 4, 5, 6 } };
        Assert.Equal([2, 5], grid.GetColumn(1));
        Assert.Equal([4, 5, 6], grid.GetRow(1));
    }
}
