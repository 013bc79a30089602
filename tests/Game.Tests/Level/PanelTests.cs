using System.Numerics;
using Content;
using Content.Levels;
using Engine;
using Game.Ui;
using GameCore;
using MatchAudio;

namespace Game.Tests.Level;

public class PanelTests : LevelTest
{
    [Fact]
    public void A_reached_goal_stops_neither_its_sister_nor_another_kind()
    {
        player = new(new LevelText(1, 200, "i i . . . .\n" + Open + "\n\ni = ice 2\ngoal: red 1, green 12, ice").Build(), seed: 1);
        Assert.True(player.Play());
        player.World.Run(1.5f);
        Assert.Equal([true, true, true, false], Panel.win_condition_views.Select(goal => goal.SceneObject.Active && goal.m_CheckMarkImage.SceneObject.Active));
    }

    [Fact]
    public void Progress_that_no_goal_asks_for_is_left_out()
    {
        _ = new World();
        using var log = new LogLines();
        var goals = new ConditionCalculator();
        goals.Progress(new WinConditionKey(AttributeType.Ice, 3), 2);
        Assert.Equal(0, goals.CompletePercent);
        Assert.Contains(log, line => line.Contains("No goal asks for Ice"));
    }

    [Fact]
    public void What_flies_to_a_goal_reaches_it_also_when_the_window_changes_on_the_way()
    {
        Start(Hopeless(9));
        var goal = Panel.win_condition_views[0];
        SpriteRenderer[] flying = [.. Enumerable.Range(0, 3).Select(_ => game.World.Create("Piece").Add<SpriteRenderer>())];
        flying[0].SceneObject.FlyToGoal(goal, 1);
        flying[1].SceneObject.SwoopToGoal(goal, 1, dip: 2);
        flying[2].FlyInLine(0, goal, Made.By(global::Content.Board.Tuning.Flights), size: 1, arrival: null);
        game.Run(0.5f);
        game.World.Resize(1680, 720);
        var left = new float[flying.Length];
        for (; Array.Exists(flying, piece => piece != null); game.Step())
            foreach (var (i, piece) in flying.Index().Where(one => one.Item != null))
                left[i] = Vector3.Distance(piece.Transform.Position, goal.fly_point.Position);
        Assert.All(left, distance => Assert.InRange(distance, 0, 1));
    }

    [Theory]
    [InlineData(1024, 768, 9), InlineData(1280, 720, 9), InlineData(Stage.Widest, 720, 9), InlineData(1024, 768, 11), InlineData(1280, 720, 11)]
    public void The_largest_board_covers_no_panel(int width, int height, int cells)
    {
        var board = string.Join('\n', Enumerable.Repeat(new string('.', cells), cells));
        player = new(new LevelText(1, 20, board + "\n\ngoal: red 9, green 9, blue 9, yellow 9").Build(), seed: 1);
        player.World.Resize(width, height);
        player.World.Run(0.5f);

        var frame = player.Table.TableBoreder.BoredersTransform.Select(border => Pixels(border.Get<SpriteRenderer>().Bounds)).ToList();
        Assert.All(frame, part => Assert.True(part.Min is { X: >= 0, Y: >= 0 } && part.Max.X <= width && part.Max.Y <= height));
        foreach (var picture in player.World.FindAll<InterfaceElement>().SelectMany(element => element.SceneObject.FindAll<Image>()))
        {
            var (min, max) = Pixels(Bounds.Around(picture.Rectangle.LocalRect, picture.Rectangle));
            Assert.False(frame.Exists(part => min.X < part.Max.X && max.X > part.Min.X && min.Y < part.Max.Y && max.Y > part.Min.Y), picture.Name);
        }

        (Vector2 Min, Vector2 Max) Pixels(Bounds area) => (player.World.Camera.WorldToScreen(area.Min), player.World.Camera.WorldToScreen(area.Max));
    }

    [Fact]
    public void The_settings_switch_sound_and_music_and_go_at_a_press_elsewhere()
    {
        Start(Hopeless(9));
        var settings = Main.interfaceController.options;
        game.Tap(settings.m_OpenButton);
        game.Tap(settings.m_MusicToggle);
        Assert.Equal((true, false), (AudioManager.Sound.Unmuted, AudioManager.Music.Unmuted));
        game.Tap(settings.m_SoundToggle);
        game.Tap(settings.m_MusicToggle);
        Assert.Equal((false, true), (AudioManager.Sound.Unmuted, AudioManager.Music.Unmuted));
        player.Tap(new(0, 0));
        game.Run(0.5f);
        Assert.False(game.CanTap(settings.m_ExitButton.SceneObject));
    }

    [Fact]
    public void The_settings_turn_round_on_the_way()
    {
        Start(Hopeless(9));
        var settings = Main.interfaceController.options;
        for (var click = 0; click < 4; click++)
        {
            var before = settings.m_ButtonRect.AnchoredPosition;
            settings.SwitchButtonStatement();
            Assert.Equal(before, settings.m_ButtonRect.AnchoredPosition);
            game.Run(0.1f);
        }
    }

    sealed class Source(Task<Sprite> picture) : IBackgroundSource
    {
        public int Asked { get; private set; }

        public Task<Sprite> GetSprite()
        {
            Asked++;
            return picture;
        }

        public Color GetColor() => Color.White;
    }

    [Fact]
    public void A_new_shape_of_the_window_shows_nothing_beside_the_background_not_even_for_a_frame()
    {
        Start(Hopeless(9));
        var picture = game.WaitFor<GameBackgroundController>().m_BackTransform;
        foreach (var (width, height) in ((int, int)[])[(Stage.Widest, 720), (1024, 768), (1280, 720)])
        {
            game.World.Resize(width, height);
            game.Step();
            Assert.True(Vector2.GreaterThanOrEqualAll(picture.Size + new Vector2(0.01f), ((Rectangle)picture.Parent).Size));
        }
    }

    [Fact]
    public void The_first_source_that_has_a_background_gives_it_however_slow_it_is()
    {
        var world = new World { Resources = ContentFolder.Open() };
        var slow = new TaskCompletionSource<Sprite>();
        var picture = world.Resources.Load<Sprite>("ui/icon-coin");
        Source[] sources = [new(Task.FromResult<Sprite>(null)), new(Task.FromException<Sprite>(new IOException())), new(slow.Task), new(Task.FromResult(picture))];
        var shown = new List<Sprite>();
        world.Create("Background").Add(new GameBackgroundController
        {
            m_SpriteSources = [.. sources[..^1].Select(source => new BackgroundInfo("", source))], m_DefaultBackgroundSource = sources[^1],
        }).m_SetBackground.Add(shown.Add);

        world.Run(0.2f);
        Assert.Empty(shown);
        slow.SetResult(picture);
        world.Run(0.2f);
        Assert.Equal([picture], shown);
        Assert.Equal([1, 1, 1, 0], sources.Select(source => source.Asked));
    }
}
