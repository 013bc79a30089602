using System.Collections;
using Engine;

namespace Tests;

public class SceneChangeTests
{
    readonly List<string> log = [];

    sealed class House : ISceneSource
    {
        public int Count => 2;
        public string NameOf(int index) => index == 0 ? "hall" : "kitchen";
        public IReadOnlyList<SceneObject> Build(int index) =>
            [new SceneObject("second music").Add<Twin>().SceneObject, new("table"), new($"keeper of {NameOf(index)}") { SurvivesScenes = true }];
    }

    class Twin : Component
    {
        protected internal override void OnCreated() => SceneObject.DestroyNow();
    }

    class Guide : Component
    {
        public int Frames;
        protected internal override void OnFrame() => Frames++;
    }

    [Fact]
    public void AWorldMayBeEmptyBetweenTwoScenes()
    {
        var world = new World { SceneSource = new House() };
        var first = world.LoadScene(0);
        world.StepUntil(() => first.IsDone);
        Assert.Equal(["table"], world.ActiveScene.Roots.Select(root => root.Name));
        var guide = world.Create("guide").Add<Guide>();
        world.Keep(guide.SceneObject);

        var change = guide.StartRoutine(Change(world));
        world.StepUntil(() => !change.IsRunning);
        Assert.Equal(["Empty without table", "held back", "entered kitchen"], log);
        Assert.Equal(["table"], world.ActiveScene.Roots.Select(root => root.Name));
        Assert.Equal(["keeper of hall", "guide", "keeper of kitchen"], world.Kept.Roots.Select(root => root.Name));
        Assert.InRange(guide.Frames, 4, int.MaxValue);
    }

    IEnumerator Change(World world)
    {
        yield return world.UnloadScene(world.ActiveScene);
        log.Add($"{world.ActiveScene.Name} {(world.FindObject("table") is null ? "without" : "with")} table");

        var next = world.LoadScene(1);
        next.AllowActivation = false;
        yield return Wait.Until(() => next.Progress >= 0.9f);
        yield return null;
        if (!next.IsDone && world.FindScene(1) is null)
            log.Add("held back");

        next.AllowActivation = true;
        yield return next;
        log.Add($"entered {world.ActiveScene.Name}");
    }

    sealed class Ruin : ISceneSource
    {
        public int Count => 1;
        public string NameOf(int index) => "ruin";
        public IReadOnlyList<SceneObject> Build(int index) => throw new ContentException("fallen in");
    }

    [Fact]
    public void WhoWaitsForASceneOrARoutineThatFailsIsTold()
    {
        var world = new World { SceneSource = new Ruin() };
        var (hall, host) = (world.Enter("hall"), world.Create("host").Add<Guide>());
        var (scene, routine) = (world.LoadScene(0), host.StartRoutine(Fall()));
        host.StartRoutine(Wait());
        world.StepUntil(() => log.Count == 2);
        Assert.Equal(["fallen in", "fallen down"], log);
        Assert.Same(hall, world.ActiveScene);

        world.Fail(scene.Failure!);
        Assert.Throws<ContentException>(() => world.Step(0));

        IEnumerator Wait()
        {
            yield return scene;
            log.Add(scene.Failure!.Message);
            yield return routine;
            log.Add(routine.Failure!.Message);
        }

        static IEnumerator Fall()
        {
            yield return null;
            throw new InvalidOperationException("fallen down");
        }
    }

    class LastWill : Component
    {
        public Action Do = null!;
        protected internal override void OnDestroyed() => Do();
    }

    [Fact]
    public void WhatASceneDoesAsItEndsLastsInTheNextOne()
    {
        var world = new World();
        var (hall, kitchen) = (world.Enter("hall"), new SceneObject("cook"));
        world.Create("host").Add(new LastWill { Do = () => world.Create("heir").Add<Guide>() });
        world.Enter("kitchen", kitchen);
        world.Step(0.1f);
        Assert.Equal(1, world.Find<Guide>()?.Frames);

        world.Create("host").Add(new LastWill { Do = () => world.Create("next heir").Add<Guide>() });
        world.UnloadScene(world.ActiveScene);
        world.Run(0.2f, 0.1f);
        Assert.Equal("next heir", Assert.Single(world.FindAll<Guide>()).Name);
        Assert.Equal(1, world.Find<Guide>()?.Frames);
    }

    [Fact]
    public void ASceneThatIsLeftMayTakeAnotherAlong()
    {
        var world = new World { SceneSource = new House() };
        var (first, second) = (world.LoadScene(0, adds: true), world.LoadScene(1, adds: true));
        world.StepUntil(() => first.IsDone && second.IsDone);
        var (hall, kitchen) = (world.FindScene(0)!, world.FindScene(1)!);
        hall.Add(new SceneObject("host")).Add(new LastWill { Do = () => world.UnloadScene(kitchen) });
        world.UnloadScene(hall);
        world.Run(0.2f, 0.1f);
        Assert.DoesNotContain(hall, world.Scenes);
        Assert.DoesNotContain(kitchen, world.Scenes);
    }

    [Fact]
    public void AwaitedWorkGoesOnOnTheWorldsThread()
    {
        var (world, before) = (new World(), SynchronizationContext.Current);
        world.TakeThread();
        var threads = new List<int>();
        Work();
        SynchronizationContext.SetSynchronizationContext(before);
        world.StepUntil(() => threads.Count == 2);
        Assert.Equal(Environment.CurrentManagedThreadId, threads[1]);

        async void Work()
        {
            await Task.Run(() => threads.Add(0));
            threads.Add(Environment.CurrentManagedThreadId);
        }
    }
}
