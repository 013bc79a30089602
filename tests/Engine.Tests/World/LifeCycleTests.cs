using System.Collections;
using System.Numerics;
using Engine;

namespace Tests;

public class LifeCycleTests
{
    readonly World world = new();
    static readonly List<string> log = [];

    public LifeCycleTests() => log.Clear();

    class Teller : Component
    {
        public Component? Friend;
        public Component[] Friends = [];
        public int Plain;
        protected internal override void OnCreated() => log.Add($"{Name} created");
        protected internal override void OnEnabled() => log.Add($"{Name} enabled");
        protected internal override void OnStarted() => log.Add($"{Name} started");
        protected internal override void OnFrame() => log.Add($"{Name} frame");
        protected internal override void OnDisabled() => log.Add($"{Name} disabled");
        protected internal override void OnDestroyed() => log.Add($"{Name} destroyed");
    }

    static string[] Taken() => log.TakeAll();

    [Fact]
    public void CallbacksComeInOrderAndOnlyWhileInPlay()
    {
        var parent = new SceneObject("parent") { Active = false };
        parent.Add<Teller>();
        parent.AddChild("child").Add<Teller>();
        world.Step(0.1f);
        Assert.Empty(Taken());

        world.ActiveScene.Add(parent);
        Assert.Empty(Taken());
        parent.Active = true;
        Assert.Equal(["parent created", "child created", "parent enabled", "child enabled"], Taken());
        world.Step(0.1f);
        Assert.Equal(["parent started", "child started", "parent frame", "child frame"], Taken());

        parent.Active = false;
        Assert.Equal(["parent disabled", "child disabled"], Taken());
        parent.Active = true;
        world.Step(0.1f);
        Assert.Equal(["parent enabled", "child enabled", "parent frame", "child frame"], Taken());

        var child = parent.Child("child")!.Get<Teller>()!;
        parent.Destroy();
        Assert.True(child != null);
        world.Step(0.1f);
        Assert.Equal(["parent frame", "child frame", "parent disabled", "parent destroyed", "child disabled", "child destroyed"], Taken());
        Assert.True(child == null);
        Assert.False(Alive.Is((object?)child));
    }

    class Leaver : Component
    {
        protected internal override void OnCreated() => World.Keep(SceneObject);
    }

    [Fact]
    public void AnObjectThatLeavesItsParentAsItComesDoesNotHoldUpItsSiblings()
    {
        var parent = new SceneObject("parent");
        parent.AddChild("leaver").Add<Leaver>();
        parent.AddChild("sibling").Add<Teller>();
        world.Enter("scene", parent);
        Assert.Equal(["sibling created", "sibling enabled"], Taken());
        Assert.Equal("leaver", Assert.Single(world.Kept.Roots).Name);
    }

    [Fact]
    public void CopyPointsIntoItselfAndSharesTheOutside()
    {
        var outside = new SceneObject("outside").Add<Teller>();
        var template = new SceneObject("template");
        var teller = template.Add(new Teller { Plain = 7 });
        var child = template.AddChild("child");
        child.Transform.LocalPosition = new(1, 2, 3);
        teller.Friend = child.Add<Teller>();
        teller.Friends = [teller, outside];

        var copy = template.Clone();
        var copied = copy.Get<Teller>()!;
        Assert.Equal("template(Clone)", copy.Name);
        Assert.Equal(7, copied.Plain);
        Assert.Same(copy.Child("child")!.Get<Teller>(), copied.Friend);
        Assert.Same(copied, copied.Friends[0]);
        Assert.Same(outside, copied.Friends[1]);
        Assert.Equal(new(1, 2, 3), copy.Child("child")!.Transform.Position);
        Assert.Equal(["template(Clone) created", "child created", "template(Clone) enabled", "child enabled"], Taken());
    }

    IEnumerable Frames(int count, string name)
    {
        for (var i = 0; i < count; i++)
        {
            log.Add($"{name}{i}");
            yield return null;
        }
    }

    [Fact]
    public void RoutinesStepOnceAFrameAndWait()
    {
        var host = world.Create("host").Add<Teller>();
        Taken();
        IEnumerator Work()
        {
            yield return Frames(2, "inner").GetEnumerator();
            log.Add("after inner");
            yield return Wait.Seconds(0.2f);
            log.Add("waited");
            yield return Wait.Until(() => true);
            log.Add("at once");
        }
        var routine = host.StartRoutine(Work());
        Assert.Equal(["inner0"], Taken());
        host.Enabled = false;
        Taken();
        world.Step(0.1f);
        Assert.Equal(["inner1"], Taken());
        world.Step(0.1f);
        Assert.Equal(["after inner"], Taken());
        world.Step(0.1f);
        Assert.Empty(Taken());
        world.Step(0.1f);
        Assert.Equal(["waited", "at once"], Taken());
        Assert.False(routine.IsRunning);

        host.StartRoutine(Frames(9, "f").GetEnumerator());
        host.SceneObject.Destroy();
        world.Step(0.1f);
        Assert.Equal(["f0", "host destroyed"], Taken());
        Assert.Equal(0, world.Routines.Count);
    }

    [Fact]
    public void PlacesFollowParentsAndSurviveZeroScale()
    {
        var parent = world.Create("parent").Transform;
        var child = parent.SceneObject.AddChild("child").Transform;
        parent.LocalPosition = new(10, 0, 0);
        parent.LocalAngles = new(0, 0, 90);
        parent.LocalScale = new(2, 2, 2);
        child.LocalPosition = new(1, 0, 0);
        Near(new(10, 2, 0), child.Position);
        child.Position = new(10, 4, 0);
        Near(new(2, 0, 0), child.LocalPosition);
        Near(new(0, 0, 90), child.WorldAngles);

        child.SceneObject.SetParent(null);
        Near(new(10, 4, 0), child.Position);
        Near(new(2, 2, 2), child.LocalScale);
        parent.LocalScale = Vector3.Zero;
        child.SceneObject.SetParent(parent.SceneObject);
        Assert.True(float.IsFinite(child.Position.X) && float.IsFinite(child.LocalScale.X));

        parent.LocalAngles = new(330, 20, 350);
        Near(new(330, 20, 350), parent.LocalAngles);
    }

    static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.001f, $"expected {expected}, got {actual}");
}
