using System.Numerics;
using Engine;
using Game.App;
using Game.Events;
using GameCore;
using Meta.Hud;

namespace Content.Journeys;

/// <summary>Gets in the player's way between any two frames: in fits, so that the journey still gets on.</summary>
/// <param name="game">The player's.</param>
/// <param name="note">Hears of what is about to happen.</param>
/// <param name="findDebt">What the game has still to give to the player, if there is something.</param>
sealed class Monkey(HeadlessGame game, Action<string> note, Func<string?> findDebt)
{
    /// <summary>The game is gone, in the middle of whatever the player was doing.</summary>
    public sealed class Crash : Exception;

    /// <summary>The player is gone for some time. It may be less than none: then the clock is set back.</summary>
    public sealed class Absence(TimeSpan time, bool closes) : Exception
    {
        public TimeSpan Time => time;

        /// <summary>The game; else it stays open.</summary>
        public bool Closes => closes;
    }

    static readonly (int Width, int Height)[] sizes = [(1280, 720), (1024, 768), (Stage.Widest, 720), (1920, 1080), (800, 600), (900, 900)];
    static readonly Key[] keys = [Key.Escape, Key.Escape, Key.Enter, Key.Space, Key.Tab, Key.Left, Key.Down];

    const int FramesOfWrongClock = 5000;

    readonly HashSet<string> debts = [];
    readonly Random chance = new(~(int)game.Seed);
    int framesOfFit, framesAway;
    readonly Queue<(int Frame, TimeSpan Change)> clock = new(WrongClocks(new Random((int)game.Seed)));
    int frame;
    Vector2 lastPress;

    World World => game.World;

    public void Meddle()
    {
        if (framesAway > 0 && --framesAway == 0)
            SetAway(false);
        foreach (var happened in World.Input.Events)
            if (happened.Kind == InputKind.Release && OneIn(12))
                Click(happened.Position, "clicks again");

        // What strikes has to be paid for, whatever the player reaches for meanwhile.
        if (MainController.instance is { real_table.IsStrikeComing: true } && OneIn(10) && World.FindAll<AbilityButton>() is [_, ..] boosters)
            Press(boosters[chance.Next(boosters.Count)]);

        // A level takes thousands of frames, and has to be got through; what lies between levels is over in hundreds.
        var isPlaying = game.Scene == BaseSceneController.GAME_SCENE_INDEX && MainController.instance is { levelFinished: false, gameFinished: false };
        if (framesOfFit == 0 && OneIn(isPlaying ? 1200 : 250))
            framesOfFit = chance.Next(5, 40);
        if (framesOfFit > 0 && --framesOfFit > 0 && OneIn(4))
            Misbehave();
        PlayWithCalendar(isPlaying);
        if (!OneIn(isPlaying ? 12000 : 1500))
            return;
        note("the monkey pulls the plug");
        framesAway = 0;
        throw new Crash();
    }

    void PlayWithCalendar(bool isPlaying)
    {
        if (clock.TryPeek(out var next) && ++frame >= next.Frame)
            throw Leave(clock.Dequeue().Change, closes: true);
        // The worst moments to go: something is about to be given, or the way leads into a level, past the contest's result.
        if (OneIn(50) && findDebt() is { } debt && debts.Add(debt))
            throw Leave(TimeSpan.FromDays(chance.Next(1, 9)), closes: OneIn(3));
        if (OneIn(150) && World.Find<StartLevelWindow>() != null && ContestsEnd is { } end)
            throw Leave(end, closes: false);
        if (!OneIn(isPlaying ? 20000 : 4000))
            return;
        throw chance.Next(6) switch
        {
            0 => Leave(TimeSpan.FromDays(chance.Next(7, 36)), closes: true),
            1 or 2 when ContestsEnd is { } time => Leave(time, closes: false),
            _ => Leave(TimeSpan.FromHours(chance.Next(6, 14)), closes: false),
        };
    }

    /// <summary>Half the players begin with a clock that is up to a year ahead. Later every clock is wrong once more, ahead or behind. Each time it is put right again.</summary>
    static IEnumerable<(int Frame, TimeSpan Change)> WrongClocks(Random chance)
    {
        var first = TimeSpan.FromHours(chance.Next(2) * chance.Next(365 * 24));
        var second = TimeSpan.FromHours(chance.Next(-40 * 24, 40 * 24));
        var later = chance.Next(2 * FramesOfWrongClock, 100_000);
        return [(1, first), (FramesOfWrongClock, -first), (later, second), (later + FramesOfWrongClock, -second)];
    }

    /// <summary>From now until after it, mostly into the next one. Null while the player takes part in none.</summary>
    TimeSpan? ContestsEnd => LeaderboardEventData.Stored.GetInfoObjectOrDefault() is { } contest && contest.Any() && contest.EventFinish > World.Time.UtcNow
        ? contest.EventFinish - World.Time.UtcNow + TimeSpan.FromMinutes(chance.Next(3 * 1440))
        : null;

    Absence Leave(TimeSpan time, bool closes)
    {
        framesAway = 0;
        return new(time, closes);
    }

    void Misbehave()
    {
        switch (chance.Next(20))
        {
            case < 6:
                Click(World.ScreenSize * new Vector2(chance.NextSingle(), chance.NextSingle()), "clicks");
                break;
            case < 13 when game.Buttons() is [_, ..] controls && controls[chance.Next(controls.Count)] is var control:
                Press(control);
                break;
            case < 16:
                Click(lastPress, "clicks again");
                break;
            case < 18:
                var key = keys[chance.Next(keys.Length)];
                note($"the monkey presses {key}");
                World.Input.KeyDown(key);
                World.Input.KeyUp(key);
                break;
            case 18:
                var (width, height) = sizes[chance.Next(sizes.Length)];
                note($"the monkey makes the window {width}x{height}");
                World.Resize(width, height);
                break;
            default:
                framesAway = chance.Next(1, 30);
                SetAway(true);
                break;
        }
    }

    void SetAway(bool isAway)
    {
        note(isAway ? "the monkey takes the focus away" : "the focus is back");
        World.SetFocus(!isAway);
        World.SetPaused(isAway && OneIn(2));
    }

    void Press(Component control)
    {
        if (game.PixelOf(control.SceneObject) is { } pixel)
            Click(pixel, $"clicks {control.Name}");
    }

    void Click(Vector2 pixel, string what)
    {
        lastPress = pixel;
        note($"the monkey {what} at {pixel:0}");
        World.Input.Move(pixel);
        World.Input.Press(pixel);
        World.Input.Release(pixel);
    }

    bool OneIn(int cases) => chance.Next(cases) == 0;
}
