/*
 * Plays a whole scene by pointer and checks that what is drawn agrees with the logic. One test
 * makes a move, waits for the board to rest and compares, 200 times over. The other taps and drags
 * at random with uneven frames, not waiting for rest, and compares once at the end. AssertShown
 * does the comparing, and needs a board at rest, since it checks the place and size of each view.
 */
using Content.Levels;
using GameCore;
using Attribute = GameCore.Attribute;

namespace Game.Tests.Board;

/// <summary>The real scene, played with a pointer on a stepped clock.</summary>
public class PlayTests
{
    /// <summary>
    /// Far more than any test here uses up, so the level doesn't end for want of moves.
    /// </summary>
    const int Moves = 100_000;
    const float LongestTurn = 30;

    const string Rounded = """
        # . . . . . . . #
        . . . . * . . . .
        . . . . . . . . .
        . . 2 3 . . . . .
        . . . . # . . . .
        . . . . . . 1 4 .
        . . . . . . . . .
        . . . * * . . . .
        # . . . . . . . #
        """;

    [Theory, InlineData(1)]
    public void Every_turn_comes_to_rest_and_shows_what_the_rules_say(int seed)
    {
        var player = new ScenePlayer(new LevelText(5, Moves, Rounded).Build(), (ulong)seed);
        for (var turn = 1; turn <= 200; turn++)
        {
            player.BeginAny();
            var where = $"seed {seed}, turn {turn}";
            // Settle returns the time it took, so reaching the limit means that the board was
            // still busy.
            Assert.True(player.Settle(LongestTurn) < LongestTurn, $"The board doesn't come to rest: {where}");
            AssertShown(player, where);
        }
    }

    [Theory, InlineData(1), InlineData(2), InlineData(3), InlineData(4)]
    public void Nothing_sticks_under_a_wild_hand_nor_on_a_stuttering_machine(int seed)
    {
        var player = new ScenePlayer(new LevelText(5, Moves, Rounded).Build(), (ulong)seed);
        // Of ten frames, one on average is very long, two are long and seven are short.
        player.RunFrame = world => world.Step(world.Random.Range(0, 10) switch { 0 => 0.25f, 1 or 2 => 0.06f, _ => 0.007f });
        var random = player.World.Random;
        var sides = new[] { Point.Up, Point.Right, Point.Down, Point.Left };
        for (var gesture = 0; gesture < 1500; gesture++)
        {
            var cell = new Point(random.Range(0, 9), random.Range(0, 9));
            if (random.Range(0, 3) == 0)
                player.Tap(cell);
            else
                player.Drag(cell, sides[random.Range(0, 4)]);
            // Waits 0 to 19 frames, so many gestures come while the board is still moving.
            for (var frames = random.Range(0, 20); frames > 0; frames--)
                player.Step();
        }
        // The turns count down, so this asks for more than 50 moves spent. Otherwise the test
        // could pass with nearly all gestures ignored.
        Assert.True(LevelUIPanel.Instance.level_condition.Turns < Moves - 50, $"Hardly a gesture counts as a move: seed {seed}");
        player.World.Run(LongestTurn);
        Assert.True(player.IsAtRest && !player.Logic.Collapsable(), $"The board sticks: seed {seed}");
        AssertShown(player, $"seed {seed}");
    }

    static void AssertShown(ScenePlayer player, string where)
    {
        player.Table.SetTipActive(false);
        foreach (var cell in player.Logic.listed_table)
        {
            var shown = player.Table[cell.coordinates];
            // Only floating elements are compared, because the views looked at are those of the
            // cell's movable part. Their order has to agree as well as their names.
            var meant = cell.attribute_group.attributes.FindAll(element => element.data.floating_attribute).ConvertAll(NameOf);
            Assert.True(meant.SequenceEqual(shown.Movable.attributes.ConvertAll(view => view.Name)),
                $"{cell.coordinates} shows {string.Join(", ", shown.Movable.attributes)} for {string.Join(", ", meant)}: {where}");
            foreach (var view in shown.Movable.attributes)
                Assert.True((view.Transform.Position - shown.Transform.Position).Length() < 0.01f && view.SceneObject.ActiveInScene
                    && Math.Abs(view.Transform.Scale.X - 1) < 0.01f && (view.Renderer == null || view.Renderer.Color.A > 0.99f),
                    $"{cell.coordinates} shows {view.Name} in the wrong place or size: {where}");
        }

        string NameOf(Attribute element)
        {
            var views = player.Table.GetModule(element.type).attribute_prefabs;
            // A subtype past the last prefab uses the last one: with three prefabs, subtype 5
            // gives number 2. The suffix is part of the name that a view made from a prefab bears.
            return views[Math.Min(element.subtype, views.Length - 1)].Name + "(Clone)";
        }
    }
}
