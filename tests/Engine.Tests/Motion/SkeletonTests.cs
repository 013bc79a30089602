/*
 * Checks skeleton figures: where parts lie, how skins and animations change them, how queued
 * tracks follow each other, and how a collider follows a slot. Bird builds the figure in code from
 * pixel places, and Place puts it in the world with the red skin and "idle" running. The tests
 * then step the world by chosen times and compare the pose, the playing animation and the events
 * heard.
 */
using System.Numerics;
using Engine;

namespace Tests;

public class SkeletonTests
{
    readonly World world = new();

    /// <summary>
    /// Only "red" gets an outline, a box from 0.3 to 0.5 across and 0 to 0.2 up. The collider test
    /// relies on the other pictures having none.
    /// </summary>
    static Sprite Picture(string name) => new(name, Texture.White, new(0, 0, 4, 4))
    {
        Size = new(100, 100),
        Outline = name == "red" ? [[new(0.3f, 0), new(0.3f, 0.2f), new(0.5f, 0.2f), new(0.5f, 0)]] : [],
    };

    /// <summary>A bird of 100 pixels whose wing turns about a place 20 pixels right of and above the middle.</summary>
    static SkeletonData Bird() => new SkeletonBuilder("bird", 100, 100)
        .Bone("body", 50, 50).Bone("wing", 70, 30, "body")
        .Slot("trunk", "body").Slot("feathers", "wing").Slot("eye", "body", shows: "open")
        .Part("trunk", Picture("trunk")).Part("eye", Picture("open"), "open").Part("eye", Picture("shut"), "shut")
        .Skin("red", ("feathers", Picture("red"))).Skin("blue", ("feathers", Picture("blue")))
        .Animation("idle", 1, move => move.Turn("body", (0, 0), (0.5f, 10), (1, 0)))
        .Animation("beat", 0.5f, move => move.Turn("wing", (0, 0), (0.5f, 90)).Event(0.2f, "flap").Event(0.5f, "up"))
        .Animation("blink", 0.2f, move => move.Show("eye", (0, "shut"), (0.1f, "open")))
        .Build();

    Skeleton Place(SkeletonData data) => world.Create("bird").Add(new Skeleton { Data = data, StartSkin = "red", StartAnimation = "idle" });

    [Fact]
    public void PartsLieWhereTheyWereDrawnAndTurnAboutTheirBones()
    {
        var bird = Place(Bird());
        Assert.Equal("red", bird.PartOf("feathers", out var place)!.Sprite!.Name);
        // The wing's bone sits away from the middle, yet the unturned picture must still lie
        // centred, as drawn.
        Assert.True(Vector2.Transform(Vector2.Zero, place).Length() < 0.001f);
        bird.Play("beat");
        world.Step(0.5f);
        bird.PartOf("feathers", out place);
        // The middle of the picture swings about (0.2, 0.2) by a quarter turn to the left.
        Assert.True(Vector2.Distance(new(0.4f, 0), Vector2.Transform(Vector2.Zero, place)) < 0.001f);
        // A skin applies at once, without a step. The trunk belongs to no skin and keeps its
        // picture.
        bird.Skin = "blue";
        Assert.Equal("blue", bird.PartOf("feathers", out _)!.Sprite!.Name);
        Assert.Equal("trunk", bird.PartOf("trunk", out _)!.Sprite!.Name);
    }

    [Fact]
    public void WithoutAFigureThereIsNothingToSee()
    {
        var bird = Place(Bird());
        Assert.NotEqual(Vector3.Zero, bird.Bounds.Size);
        bird.Data = null;
        Assert.Equal(Vector3.Zero, bird.Bounds.Size);
        // The new data has an animation but no bones or slots, so stepping must cope with a figure
        // that has nothing to pose.
        bird.Data = new SkeletonBuilder("empty", 10, 10).Animation("idle", 1, _ => { }).Build();
        world.Step(0.1f);
        Assert.Equal(Vector3.Zero, bird.Bounds.Size);
    }

    [Fact]
    public void QueuedAnimationsFollowAndEventsAreTold()
    {
        var bird = Place(Bird());
        var heard = new List<string>();
        bird.Happened += happening => heard.Add(happening.Name);
        Assert.Equal((0.5f, 0.2f), (bird.Data!.Find("beat")!.Duration, bird.Data.Find("beat")!.TimeOf("flap")));

        bird.Play("beat");
        bird.Queue("blink");
        bird.Queue("beat", loops: true, delay: 0.1f);
        world.Step(0.3f);
        Assert.Equal(["flap"], heard);
        world.Step(0.25f);
        Assert.Equal("blink", bird.AnimationName);
        // 0.3 + 0.25 = 0.55 seconds have passed, and the 0.05 beyond the end of "beat" is carried
        // into "blink".
        Assert.Equal(0.05f, bird.Track(0)!.Time, 0.001f);
        Assert.Equal("shut", bird.PartOf("eye", out _)!.Sprite!.Name);
        world.Step(0.2f);
        // "blink" has run 0.25 seconds, past its 0.2, but stays current because the next one waits
        // for a delay of 0.1. It gives way at 0.3.
        Assert.Equal("blink", bird.AnimationName);
        world.Step(0.1f);
        Assert.Equal("beat", bird.AnimationName);
        Assert.Equal("open", bird.PartOf("eye", out _)!.Sprite!.Name);
        bird.TimeScale = 2;
        world.Step(0.5f);
        // The looped "beat" stood at 0.05, and half a second at double speed brings it to 1.05.
        // That passes 0.2, 0.5, 0.7 and 1.0, which adds four events to the first two.
        Assert.Equal(["flap", "up", "flap", "up", "flap", "up"], heard);
    }

    [Fact]
    public void LoopedOnesGiveWayAtTheEndOfTheRoundAndNamesBeginAnew()
    {
        var bird = Place(Bird());
        Assert.Equal("idle", bird.AnimationName);
        world.Step(1.3f);
        bird.Queue("blink");
        world.Step(0.6f);
        // At 1.9 seconds the second round of "idle" is still running; it ends at 2.0, so at 2.1
        // "blink" has played 0.1.
        Assert.Equal("idle", bird.AnimationName);
        world.Step(0.2f);
        Assert.Equal("blink", bird.AnimationName);

        bird.AnimationName = "blink";
        // Assigning the name that is already playing leaves its time alone. After another value in
        // between, the same name starts from 0.
        Assert.Equal(0.1f, bird.Track(0)!.Time, 0.001f);
        bird.AnimationName = "";
        bird.AnimationName = "blink";
        Assert.Equal(0, bird.Track(0)!.Time);
        Assert.Null(bird.Play("unknown"));
        Assert.Equal("blink", bird.AnimationName);
    }

    /// <summary>The track that played serves again, while it still tells its event and another one waits behind it.</summary>
    [Fact]
    public void WhoHearsAnEventMayBeginTheSameAnew()
    {
        var bird = Place(Bird());
        bird.Play("beat");
        bird.Queue("blink");
        var heard = 0;
        bird.Happened += happening =>
        {
            // The counter rises for "up" alone, because the first test returns early for "flap".
            // The restart thus happens once; without this limit each "up" would begin "beat" again
            // and "blink" would never come.
            if (happening.Name != "up" || heard++ > 0)
                return;
            bird.Play("idle");
            bird.Play("beat");
            bird.Queue("blink");
        };
        world.Step(0.6f);
        // The track restarted by the handler stays at 0: the remaining 0.1 of this step is not
        // spent on it.
        Assert.Equal(("beat", 0), (bird.AnimationName, bird.Track(0)!.Time));
        world.Step(0.6f);
        Assert.Equal(("blink", 2), (bird.AnimationName, heard));
    }

    [Fact]
    public void ColliderFollowsTheOutlineOfASlot()
    {
        var bird = Place(Bird());
        var follower = bird.SceneObject.Add(new OutlineFollower { Slot = "feathers" });
        bird.Play("beat");
        Assert.True(follower.Area.Contains(new(0.4f, 0.1f)));
        world.Step(0.5f);
        Assert.False(follower.Area.Contains(new(0.4f, 0.1f)));
        // A quarter turn about (0.2, 0.2) moves the box to 0.2 to 0.4 across and 0.3 to 0.5 up,
        // with (0.3, 0.4) at its middle.
        Assert.True(follower.Area.Contains(new(0.3f, 0.4f)));
        follower.Slot = "trunk";
        // A step of zero length lets the follower take up the new slot without moving the
        // animation.
        world.Step(0);
        Assert.False(follower.Area.Contains(new(0.3f, 0.4f)));
    }
}
