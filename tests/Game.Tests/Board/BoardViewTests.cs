using System.Numerics;
using Content.Levels;
using Engine;
using GameCore;

namespace Game.Tests.Board;

/// <summary>What the player sees of his hand's work, move by move.</summary>
public class BoardViewTests
{
    // No match is ready; the blue gem in the middle makes one when it goes up.
    const string Small = """
        b g b r
        r b r g
        g r g b
        """;

    static ScenePlayer Play(string board) => new(new LevelText(1, 50, board).Build(), seed: 1);

    [Theory]
    [InlineData(0, 0, null), InlineData(15, 0, null), InlineData(30, 30, null), InlineData(10, -14, null)]
    [InlineData(16, 0, Direction.Right), InlineData(-40, 12, Direction.Left), InlineData(10, 20, Direction.Up), InlineData(0, -16, Direction.Down)]
    public void A_drag_has_a_direction_once_it_is_clear(int x, int y, Direction? expected)
    {
        _ = new World();
        var cell = new SceneObject("cell").Add<RealCell>();
        var found = new List<Direction>();
        cell.OnDragPerformed += (_, direction) => found.Add(direction);
        cell.OnBeginDrag(new PointerEvent { Position = new(100, 100) });
        cell.OnDrag(new PointerEvent { Position = new Vector2(100 + x, 100 + y) });
        cell.OnDrag(new PointerEvent { Position = new Vector2(100 + x, 100 + y) });
        Assert.Equal(expected is { } direction ? [direction] : [], found);
    }

    [Fact]
    public void A_swap_takes_the_gems_along_and_a_refused_one_brings_them_back()
    {
        var player = Play(Small);
        var (middle, above) = (player.Table[1, 1], player.Table[0, 1]);
        var (blue, green) = (middle.GetMovableAttribute(), above.GetMovableAttribute());

        player.Drag(new(1, 1), Point.Left);
        player.World.Run(0.15f);
        Assert.True(blue.Transform.Position.X < middle.Transform.Position.X - 0.5f);
        player.Settle(2);
        Assert.Same(blue, middle.GetMovableAttribute());
        Assert.Equal(middle.Transform.Position, blue.Transform.Position);

        player.Drag(new(1, 1), Point.Up);
        player.World.Run(0.25f);
        Assert.Same(green, middle.GetMovableAttribute());
        Assert.Equal(above.Transform.Position, blue.Transform.Position);
    }

    /// <param name="column">Of a gem in the upper row.</param>
    /// <param name="side">A match, no match, and the board's edge.</param>
    [Theory, InlineData(1, Direction.Down), InlineData(1, Direction.Right), InlineData(1, Direction.Up)]
    public void What_the_hand_moves_slows_down_before_it_halts(int column, Direction side)
    {
        var player = Play(Small);
        var gem = player.Table[0, column].GetMovableAttribute().Transform;
        var ways = new List<float>();
        var before = gem.Position;
        player.RunFrame += _ =>
        {
            ways.Add(Vector3.Distance(before, gem.Position));
            before = gem.Position;
        };
        player.Drag(new(0, column), Point.FromDirection(side));
        for (var frames = 0; frames < 40 && ways is not [.., > 0, 0]; frames++)
            player.Step();
        // The last way is only the rest of a frame's.
        Assert.InRange(ways[^3], 0, ways.Max() / 2);
    }

    /// <summary>The reds go, and what lies above them lands.</summary>
    [Theory]
    [InlineData("m o m o\nb g b g\ng b g b\nr r y r", 3, 1, Direction.Up, 2)]
    [InlineData("y o m o\ny g b g\ng y y b\nr r y r", 3, 1, Direction.Left, 1)] // It completes a match by its landing.
    public void What_has_just_landed_can_be_moved_on_at_once_unless_it_matches(string board, int row, int column, Direction side, int moves)
    {
        var player = Play(board);
        player.Drag(new(3, 3), Point.Left);
        // A landing presses it down.
        for (var frames = 0; player.Table[row, column].Movable.Transform.LocalPosition.Y > -0.01f; player.Step())
            Assert.True(++frames < 200);
        player.Drag(new(row, column), Point.FromDirection(side));
        Assert.Equal(50 - moves, LevelUIPanel.Instance.level_condition.Turns);
    }

    [Fact]
    public void Two_taps_swap_as_a_drag_does()
    {
        var player = Play(Small);
        player.Tap(new(1, 1));
        player.Tap(new(0, 1));
        Assert.Equal(49, LevelUIPanel.Instance.level_condition.Turns);
    }

    [Fact]
    public void An_idle_player_is_shown_a_move_until_he_does_something()
    {
        var player = Play(Small);
        var gem = player.Table[1, 1].Movable.Transform;
        player.World.Run(5.25f);
        Assert.NotEqual(Vector3.Zero, gem.LocalPosition);
        player.Drag(new(2, 3), Point.Down);
        Assert.Equal(Vector3.Zero, gem.LocalPosition);
        player.World.Run(4.5f);
        Assert.Equal(Vector3.Zero, gem.LocalPosition);
        player.World.Run(0.9f);
        Assert.NotEqual(Vector3.Zero, gem.LocalPosition);
    }

    [Fact]
    public void A_hint_nudges_what_is_to_be_dragged_and_lets_swell_what_is_to_be_tapped()
    {
        var player = Play(Small.Replace("r b r g", "r 1 r g"));
        player.Table.SetTipActive(false);
        var powerup = player.Table[1, 1].Movable.Transform;
        var moves = player.Logic.BuildPossibleChainsMap().FindAll(move => move.to_move == new Point(1, 1));
        Assert.Equal((1, 4), (moves.Count(move => move.Click), moves.Count(move => !move.Click)));
        foreach (var move in moves)
        {
            player.Table.ShowMove(move);
            player.World.Run(0.3f);
            Assert.Equal(move.Click, powerup.LocalScale.X > 1.1f);
            Assert.Equal(move.Click, powerup.LocalPosition.Length() < 0.1f);
            player.World.Run(1);
            Assert.Equal((Vector3.One, Vector3.Zero), (powerup.LocalScale, powerup.LocalPosition));
        }
    }

    [Fact]
    public void A_board_without_moves_is_shuffled_three_times_and_then_lost()
    {
        var player = Play("r g\nb y");
        var (lost, ended) = (0, 0);
        player.Table.NoPossibleMoves += () => lost++;
        player.Table.OnTurnEnd += () => ended++;
        player.Table.TurnEnds();
        // Each shuffle takes three seconds.
        player.World.Run(8.5f);
        Assert.Equal(0, lost);
        player.World.Run(0.6f);
        Assert.Equal((1, 0), (lost, ended));
    }

    [Fact]
    public void The_word_of_a_shuffle_stands_until_the_gems_have_their_new_places()
    {
        var player = Play("r g\nb y");
        player.Table.TurnEnds();
        var (moving, isHeard) = (0, false);
        for (var end = player.World.Time.Now + 3; player.World.Time.Now < end; player.Step())
            if (player.Table.ListedTable.Exists(cell => cell.GetMovableAttribute() is { } gem && Vector3.Distance(gem.Transform.Position, cell.Transform.Position) > 0.1f))
            {
                moving++;
                Assert.True(player.Table.rebuilding is { SceneObject.Active: true, Color.A: 1 });
                isHeard |= player.Table.m_ShuffleSound.IsPlaying();
            }
        Assert.InRange(moving, 5, 60);
        Assert.True(isHeard);
    }

    [Fact]
    public void A_new_power_up_takes_its_sparkles_along_when_it_falls()
    {
        // It comes at the corner, and falls where the gems below it have gone.
        var player = Play("g b y g\nm m b m\ng b m y\nb g m g\ny g b y");
        player.Drag(new(1, 3), Point.Left);
        var seen = 0;
        for (var end = player.World.Time.Now + 1.5; player.World.Time.Now < end; player.Step())
            foreach (var sparkles in player.World.FindAll<Particles>().Where(particles => particles.Name is "Appears(Clone)" or "Power-up comes(Clone)"))
                if (player.Table.ListedTable.Find(cell => cell.GetMovableAttribute()?.Type == AttributeType.BangPowerup) is { } cell)
                {
                    Assert.True(Vector3.Distance(sparkles.Transform.Position, cell.MoveTrans.Position) < 0.1f);
                    seen++;
                }
        Assert.True(seen > 20);
    }

    [Fact]
    public void Boosters_act_on_the_cells_that_are_tapped()
    {
        var player = Play(Small);
        var gem = player.Table[2, 0].GetMovableAttribute();
        player.Table.SpecialAction = SpecialActionType.Hammer;
        player.Tap(new(2, 0));
        player.World.Run(5);
        Assert.True(gem.IsDestroyed);

        var (first, second) = (player.Table[0, 2].GetMovableAttribute(), player.Table[0, 1].GetMovableAttribute());
        player.Table.SpecialAction = SpecialActionType.Swap;
        player.Tap(new(0, 2));
        player.Tap(new(0, 1));
        player.World.Run(player.Table.m_SwapGlove.m_FlightTime + 0.3f);
        Assert.Same(first, player.Table[0, 1].GetMovableAttribute());
        Assert.Same(second, player.Table[0, 2].GetMovableAttribute());
        Assert.Equal(50, LevelUIPanel.Instance.level_condition.Turns);
    }

    [Fact]
    public void A_step_never_begins_inside_another()
    {
        var player = Play(Small);
        player.Logic.Set("r r r r\ng b g b\nb g b g");
        player.Table.ForceUpdate();
        var shown = player.Table.Collapse(new CollapseResult()).Value.AppendInterval(1);
        player.Logic.AddTween(new TweenCell(default, AnimationType.Collapse, shown));
        var ends = 0;
        player.Table.OnCollapseEnd += _ => ends++;

        Assert.Equal(4, player.Logic.PureColorSModule.FindAllChines().Single().Length);
        Assert.Equal(0, ends);
        player.Step();
        Assert.Equal(1, ends);
    }

    [Fact]
    public void A_cell_that_is_shown_anew_gets_the_views_that_it_lacks_and_keeps_no_old_gem()
    {
        var player = Play("# g b\nr b r");
        var (hole, gem) = (player.Table[0, 0], player.Table[1, 1].GetMovableAttribute());
        player.Logic[0, 0].attribute_group.AddAttribute(new GameCore.Attribute(AttributeType.Void));
        player.Table.ForceUpdate();
        player.Table.ForceUpdate();
        player.Step();
        Assert.Equal(2, hole.GetAttributes(AttributeType.Void).Count);
        Assert.True(gem.IsDestroyed);
    }

    [Fact]
    public void While_the_end_is_skipped_nothing_is_shown()
    {
        var table = Play(Small).Table;
        table.skipTweenStarted = true;
        Assert.Null(table.Collapse(new CollapseResult()));
        Assert.Null(table.PlayFall([]));
    }

    /// <summary>Straight pieces that show, and corners.</summary>
    [Theory]
    [InlineData("...\n...\n...", 12, 4)]
    [InlineData("...\n.#.\n...", 12, 8)]
    [InlineData(".#.\n...\n...", 13, 8)]
    public void The_frame_follows_the_edges(string board, int edges, int corners)
    {
        var frame = Play(board).Table.TableBoreder;
        var shown = frame.BoredersTransform.Select(piece => piece.Get<SpriteRenderer>()).Where(piece => piece.Order > 0 && piece.SceneObject.Active).ToList();
        Assert.Equal((edges, corners), (shown.Count(piece => piece.Sprite == frame.border_sprite), shown.Count(piece => piece.Sprite != frame.border_sprite)));
    }
}
