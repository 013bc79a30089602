using System.Collections.Concurrent;
using System.Runtime.ExceptionServices;

namespace Engine;

/// <summary>
/// One run of the game: its scenes, clocks, chance and all that steps with them. <see cref="Step"/> runs a frame;
/// the window's loop and a test call nothing else.
/// </summary>
public sealed partial class World
{
    // A class may be met first by a worker that reads a scene.
    static readonly ConcurrentQueue<Action> resets = [];

    readonly List<(EngineObject Thing, double At)> ending = [];
    readonly Scheduler scheduler = new();
    readonly List<Scene> scenes = [];
    Exception? failure;
    bool hasQuit;

    public World(IClock? clock = null, ulong seed = 1)
    {
        // What is read ahead of the first world is meant for it.
        if (Current is not null)
            Texture.FreeBundled();
        Current = this;
        WorksAtOnce = clock is null or SteppedClock;
        Time = new Time(clock ?? new SteppedClock());
        Random = new RandomSource(seed);
        Routines = new Routines(this);
        Tweens = new Tweens(this);
        Interaction = new Interaction(this);
        Kept = new Scene(this, "Kept", -1) { IsLoaded = true };
        scenes.Add(Kept);
        ActiveScene = EnterEmpty();
        foreach (var reset in resets.ToArray())
            reset();
    }

    /// <summary>The world that runs. A new one takes the place of the old.</summary>
    public static World Current { get; private set; } = null!;

    public Storage Storage { get; init; } = Storage.Temporary();
    public Resources Resources { get; init; } = new();
    public Catalogue Catalogue { get; init; } = new();

    public Time Time { get; }
    public Input Input { get; } = new();
    public RandomSource Random { get; }
    public Mixer Mixer { get; } = new();
    public Routines Routines { get; }
    public Tweens Tweens { get; }
    internal Callbacks Callbacks { get; } = new();

    /// <summary>Who the pointer and the keys meet.</summary>
    public Interaction Interaction { get; }

    /// <summary>Sizes and places of the interface.</summary>
    public Layouts Layouts { get; } = new();

    public Colliders Colliders { get; } = new();

    /// <summary>Grows when something that is drawn came, went or changed places: the order has to be worked out anew.</summary>
    public int OrderVersion { get; private set; }

    /// <summary>Registers what sets a static back to its beginning; it runs now and for every new world.</summary>
    public static void OnNewWorld(Action reset)
    {
        resets.Enqueue(reset);
        reset();
    }

    /// <summary>Runs one frame.</summary>
    public void Step(float seconds)
    {
        Current = this;
        Time.Advance(seconds);
        Input.Advance(Time.RealNow);
        Interaction.Advance();
        scheduler.Run();
        AdvanceRequests();
        Catalogue.Advance();
        Mixer.Advance(seconds);
        Callbacks.Advance();
        Routines.Advance();
        Tweens.Advance();
        Layouts.Update();
        Routines.EndFrame();
        EndObjects();
        ChangeScenes();
        if (failure is not null)
            ExceptionDispatchInfo.Throw(failure);
    }

    /// <summary>Runs frames of that length until the time is over.</summary>
    public void Run(float seconds, float frame = 1 / 60f)
    {
        for (var left = seconds; left > 1e-5f; left -= frame)
            Step(Math.Min(frame, left));
    }

    /// <summary>Runs the action on the world's thread, in the next frame; callable from any thread.</summary>
    public void Post(Action action) => scheduler.Post(static action => ((Action)action!)(), action);

    /// <summary>Work <see cref="Beside"/> the frames takes no time, so that a run is the same on every machine. So it is under a stepped clock.</summary>
    public bool WorksAtOnce { get; set; }

    /// <summary>Does slow work on another thread.</summary>
    public Task<T> Beside<T>(Func<T> work)
    {
        var task = new Task<T>(work);
        if (WorksAtOnce)
            task.RunSynchronously(TaskScheduler.Default);
        else
            task.Start(TaskScheduler.Default);
        return task;
    }

    /// <summary>Makes awaited tasks go on on this thread, one frame's step at a time.</summary>
    public void TakeThread() => SynchronizationContext.SetSynchronizationContext(scheduler);

    internal void NoteOrderChanged() => OrderVersion++;

    // ---- the end of objects

    internal void DestroyLater(EngineObject thing, float after)
    {
        if (after <= 0 && thing is SceneObject ended)
            ended.IsEnding = true;
        ending.Add((thing, after <= 0 ? double.NegativeInfinity : Time.Now + after));
    }

    void EndObjects()
    {
        for (var i = 0; i < ending.Count; i++)
        {
            var (thing, at) = ending[i];
            if (at > Time.Now)
                continue;
            ending[i] = default;
            thing.DestroyNow();
        }
        ending.RemoveAll(static entry => entry.Thing is null);
    }

    // ---- the application

    /// <summary>The machine that the game runs on.</summary>
    public IDevice Device { get; init; } = new ScriptedDevice();

    public OutsideServices Outside { get; init; } = new();

    /// <summary>Frames a second that are enough; a faster display shows only every second or third of its own. 0 for all.</summary>
    public float TargetFrameRate { get; set; }

    /// <summary>Loading goes before drawing: between its pictures the window runs further frames, of no length, so that no step waits for the display.</summary>
    public bool IsHurrying { get; set; }

    public bool IsFocused { get; private set; } = true;
    public bool IsPaused { get; private set; }

    public void SetFocus(bool focused)
    {
        if (IsFocused == focused)
            return;
        IsFocused = focused;
        if (!focused)
            Input.CancelAll();
        Tell(component => component.OnFocus(focused));
    }

    public void SetPaused(bool paused)
    {
        if (IsPaused == paused)
            return;
        IsPaused = paused;
        if (paused)
            Input.CancelAll();
        Tell(component => component.OnPause(paused));
    }

    /// <summary>Set when the game asks to end; whoever steps the world then calls <see cref="Quit"/>.</summary>
    public bool IsQuitting { get; private set; }

    public void RequestQuit() => IsQuitting = true;

    /// <summary>For what nobody can go round: whoever steps the world gets the error at the end of the frame.</summary>
    public void Fail(Exception error) => failure ??= error;

    /// <summary>Tells every component that the game ends, then leaves all scenes; once, whoever asks for it again.</summary>
    public void Quit()
    {
        if (hasQuit)
            return;
        IsQuitting = hasQuit = true;
        Tell(component => component.OnQuit());
        // What survives scenes goes last: the others may still turn to it as they end.
        foreach (var scene in scenes.Where(scene => scene != Kept).Reverse().ToArray())
            scene.Unload();
        FinishRequests();
        Kept.Unload();
        Mixer.Close();
        Storage.Values.Save();
    }

    void Tell(Action<Component> news)
    {
        foreach (var component in FindAll<Component>())
            if (!component.IsDestroyed)
                Guard.Run(component, news);
    }

    /// <summary>Holds what other threads and awaited tasks want done until the next frame.</summary>
    sealed class Scheduler : SynchronizationContext
    {
        readonly ConcurrentQueue<(SendOrPostCallback Action, object? State)> queue = [];

        public bool IsEmpty => queue.IsEmpty;

        public override void Post(SendOrPostCallback action, object? state) => queue.Enqueue((action, state));
        public override void Send(SendOrPostCallback action, object? state) => action(state);
        public override SynchronizationContext CreateCopy() => this;

        // What is posted meanwhile waits for the next frame, so that a loop of tasks can't hold one up.
        public void Run()
        {
            for (var left = queue.Count; left > 0 && queue.TryDequeue(out var work); left--)
                Guard.Run("posted work", work, static work => work.Action(work.State));
        }
    }
}
