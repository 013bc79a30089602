/*
 * Checks clips in three ways of use: posed directly at a time, played by name through a
 * ClipPlayer, and run as states of an Animator. Thing builds an object with a child "leaf" and a
 * Listener, and Door supplies the clip whose tracks and events act on them. The Listener records
 * the calls it gets, so a test can tell which events were raised and in what order.
 */
using Engine;

namespace Tests;

public class ClipTests
{
    readonly World world = new();

    /// <summary>
    /// Forbidden lacks the Operation attribute that the other methods carry, so an event naming it
    /// must leave nothing in Heard. Fill and IsOpen are driven by tracks instead of events.
    /// </summary>
    public class Listener : Component
    {
        public readonly List<string> Heard = [];
        public float Level;
        public void Forbidden() => Heard.Add("forbidden");
        public bool IsOpen;
        [Operation] public void Open() => Heard.Add("open");
        [Operation] public void Count(int count) => Heard.Add($"count {count}");
        [Operation] public void Say(string text) => Heard.Add($"say {text}");
        [Operation] public void Fill(float value) => Level = value;
    }

    static Clip Door() => new("door", 2,
        ClipTrack.Of((Transform t) => t.LocalAngles.Z, Curve.Through((0, 0), (2, 90)), "leaf"),
        ClipTrack.Of((SpriteRenderer r) => r.Color.A, Curve.Through((0, 1), (2, 0.5f)), "leaf"),
        ClipTrack.Of((Transform t) => t.LocalPosition.X, Curve.Through((0, 0), (1, 3), (2, 1))),
        new("", "Listener.Fill", Curve.Through((0, 0), (2, 10))),
        new("", "Listener.IsOpen", Curve.Through((0, 0), (2, 1))))
    {
        // The last two events name a method without the attribute and one that does not exist;
        // both must pass without an entry or an exception.
        Events = [new(0, "Open"), new(0.5f, "Count") { Int = 3 }, new(2, "Say") { Text = "shut" }, new(2, "Forbidden"), new(2, "Unknown")],
    };

    (SceneObject Object, Listener Listener) Thing()
    {
        var thing = world.Create("thing");
        thing.AddChild("leaf").Add<SpriteRenderer>();
        return (thing, thing.Add<Listener>());
    }

    [Fact]
    public void PosesAnObjectAsItIsAtThatTime()
    {
        var (thing, listener) = Thing();
        var clip = Door();
        var leaf = thing.Child("leaf")!;
        // Time 5 lies past the clip's 2 seconds, so the last keys hold: 90 degrees, alpha 0.5,
        // level 10, and a curve value of 1 read as true for the bool.
        clip.Pose(thing, 5);
        Assert.Equal(90, leaf.Transform.LocalAngles.Z, 0.01f);
        Assert.Equal(new Color(1, 1, 1, 0.5f), leaf.Get<SpriteRenderer>()!.Color);
        Assert.Equal((10, true), (listener.Level, listener.IsOpen));
        clip.Pose(thing, 1);
        Assert.Equal(45, leaf.Transform.LocalAngles.Z, 0.01f);
        Assert.Equal(3, thing.Transform.LocalPosition.X);
        // Posing sets values without raising events, although time 0 and the end were both
        // covered.
        Assert.Empty(listener.Heard);

        leaf.DestroyNow();
        // Two tracks aim at the destroyed leaf. They must be passed over while the track on the
        // thing itself still reaches its key of 1.
        clip.Pose(thing, 2);
        Assert.Equal(1, thing.Transform.LocalPosition.X);
        Assert.Equal(0, Garbage.Of(() => clip.Pose(thing, 1.5f)));
    }

    [Fact]
    public void PlayerPlaysByNameAndRaisesEventsOnceAndOnlyForwards()
    {
        var (thing, listener) = Thing();
        var player = thing.Add(new ClipPlayer { Clip = Door() });
        player.Play();
        world.Step(0.6f);
        Assert.Equal(["open", "count 3"], listener.Heard);
        world.Run(2);
        Assert.Equal(["open", "count 3", "say shut"], listener.Heard);
        Assert.False(player.IsPlaying);
        Assert.Equal(1, thing.Transform.LocalPosition.X);

        var state = player["door"]!;
        state.Speed = -1;
        // Play must keep the time set here. Starting from 2 seconds at speed -1, one second leads
        // to time 1, where the curve gives 3; a rewind to 0 would miss it.
        state.NormalizedTime = 1;
        player.Play("door");
        world.Step(1);
        Assert.Equal(3, thing.Transform.LocalPosition.X);
        world.Run(1.1f);
        Assert.Equal(0, thing.Transform.LocalPosition.X);
        Assert.False(player.IsPlaying);
        // The count is still the 3 from the forward run, since running backwards over the same
        // times raises nothing.
        Assert.Equal(3, listener.Heard.Count);
    }

    [Fact]
    public void AnimatorMovesBetweenStatesByTriggerAndByItself()
    {
        var (thing, _) = Thing();
        Clip Move(float to) => new("", 1, ClipTrack.Of((Transform t) => t.LocalPosition.Y, Curve.Line(0, to)));
        var animator = thing.Add(new Animator
        {
            States =
            [
                new() { Name = "Idle", Clip = Move(1), Loops = true },
                new() { Name = "Greets", Tag = "Hello", Clip = Move(5), Next = "Idle" },
            ],
            Changes = [new("HelloTrigger", "Idle", "Greets")],
        });
        world.Step(1.5f);
        // NormalizedTime counts finished rounds too, so 1.5 means halfway through the second
        // round, where the pose is 0.5.
        Assert.Equal((1.5f, 0.5f), (animator.NormalizedTime, thing.Transform.LocalPosition.Y));
        animator.SetTrigger("HelloTrigger");
        world.Step(0.5f);
        // The change happens at the start of the step and the new state gets the whole 0.5
        // seconds: 5 * 0.5 = 2.5.
        Assert.Equal(("Hello", 2.5f), (animator.State!.Tag, thing.Transform.LocalPosition.Y));
        // Whoever waits for the end sees it for a frame.
        world.Step(0.6f);
        Assert.Equal(("Hello", true), (animator.State!.Tag, animator.NormalizedTime >= 1));
        world.Step(0.1f);
        Assert.Equal("Idle", animator.State!.Name);
        animator.Play("Greets");
        Assert.Equal(0, animator.NormalizedTime);
    }
}
