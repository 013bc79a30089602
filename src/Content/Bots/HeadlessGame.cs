using System.Globalization;
using System.Runtime.CompilerServices;
using Engine;
using Game.App;

namespace Content;

/// <summary>
/// The whole game from its first scene, without a window: <c>using var game = new HeadlessGame { Save = PreparedSave.AtLevel(30) }.Start();</c>
/// Time passes only when it is told to, and the game is touched only by pointer. A logged error ends it with a <see cref="GameFault"/>.
/// </summary>
public sealed partial class HeadlessGame : IDisposable
{
    public const float Frame = 1 / 60f;

    static int faults;

    readonly List<string> errors = [];
    bool isRunning;

    public HeadlessGame()
    {
        Pointer = new(() => World, () => Step());
        EngineLog.Written += Hear;
    }

    /// <summary>Of the saved data, which a restart finds again.</summary>
    public string Folder { get; init; } = Storage.Temporary().Folder;

    /// <summary>Set its time to let hours pass, also between two runs.</summary>
    public SteppedClock Clock { get; init; } = new();

    public ScriptedDevice Device { get; init; } = new();
    public ulong Seed { get; init; } = 1;
    public (int Width, int Height) Size { get; init; } = (1280, 720);
    public Hand Hand { get => Pointer.Hand; set => Pointer.Hand = value; }
    public string Language { init => Device.Culture = CultureInfo.GetCultureInfo(value); }

    /// <summary>Gives each new run its service: the built-in one unless something else is said, none for null.</summary>
    public Action<World>? Service { get; set; } = world => world.WithService();

    /// <summary>Changes the saved data before the next run begins, once. See <see cref="PreparedSave"/>.</summary>
    public Action? Save { get; set; }

    /// <summary>False only collects them in <see cref="Errors"/>.</summary>
    public bool FailsOnErrors { get; set; } = true;

    public Action? BeforeFrame { get; set; }

    /// <summary>Runs after every frame: for those who draw, measure or watch.</summary>
    public Action? AfterFrame { get; set; }

    public World World { get; private set; } = null!;

    public IReadOnlyList<string> Errors => errors;

    /// <summary>The number of the scene that is the player's; -1 on the way to one.</summary>
    public int Scene => BaseSceneController.IsChangingScene ? -1 : World.ActiveScene.Index;

    // ---- runs

    /// <summary>Begins a run; no frame has passed yet.</summary>
    /// <param name="destination">The scene to go to, without waiting for Play.</param>
    public HeadlessGame Launch(int? destination = null)
    {
        Quit();
        World = GameWorld.Create(Clock, Seed, Device, new Storage(Folder));
        World.Resize(Size.Width, Size.Height);
        Service?.Invoke(World);
        Save?.Invoke();
        (Save, isRunning) = (null, true);
        GameWorld.Start(World, destination);
        return this;
    }

    /// <summary>Begins a run, or a new one in place of the one before, and presses Play: the first scene is the player's then.</summary>
    public HeadlessGame Start()
    {
        Launch().Play();
        return this;
    }

    /// <summary>Waits for the start screen's button, presses it and goes in.</summary>
    public void Play(float limit = 120)
    {
        Tap(Until(() => World.Find<StartScreenView>(), "the start screen")._playButton, limit);
        WaitUntil(() => World.Find<FirstViewSceneController>() == null, "the first scene to hand over");
    }

    /// <summary>Ends the run as closing the window does.</summary>
    public void Quit()
    {
        if (isRunning)
            World.Quit();
        isRunning = false;
    }

    /// <summary>Ends the run without a word to the game, as a crash does.</summary>
    public void Drop() => isRunning = false;

    public void Dispose()
    {
        Quit();
        EngineLog.Written -= Hear;
    }

    // ---- time

    public void Step(float seconds = Frame)
    {
        BeforeFrame?.Invoke();
        World.Step(seconds);
        AfterFrame?.Invoke();
        if (FailsOnErrors && errors.Count > 0)
            throw Fault($"an error was logged: {string.Join('\n', errors)}");
    }

    public void Run(float seconds)
    {
        for (var end = World.Time.RealNow + seconds; World.Time.RealNow < end;)
            Step();
    }

    /// <summary>Moves the date on at one stroke.</summary>
    public void Skip(TimeSpan time)
    {
        Clock.UtcNow += time;
        Step();
    }

    /// <param name="holds">Asked before each frame.</param>
    /// <param name="what">For the message when it doesn't come.</param>
    /// <param name="limit">Seconds.</param>
    public void WaitUntil(Func<bool> holds, [CallerArgumentExpression(nameof(holds))] string what = "", float limit = 30)
    {
        for (var end = World.Time.RealNow + limit; !holds(); Step())
            if (World.Time.RealNow > end)
                throw Fault($"waited {limit} s for {what}");
    }

    /// <summary>Waits until there is something, and gives it.</summary>
    public T Until<T>(Func<T?> find, string what, float limit = 30) where T : class
    {
        T? found = null;
        WaitUntil(() => Alive.Is(found = find()), what, limit);
        return found!;
    }

    /// <summary>Waits for an active component of that kind.</summary>
    public T WaitFor<T>(float limit = 30) where T : class => Until(() => World.Find<T>(), $"a {typeof(T).Name}", limit);

    /// <summary>Waits until that scene is the player's.</summary>
    public void WaitForScene(int index, float limit = 30) => WaitUntil(() => Scene == index, $"scene {index}", limit);

    // ---- what went wrong

    public void SavePicture(string file)
    {
        using var picture = Picture.Of(World, (int)World.ScreenSize.X, (int)World.ScreenSize.Y);
        picture.Save(file);
    }

    /// <summary>With a picture of the moment, and what could be tapped.</summary>
    public GameFault Fault(string what)
    {
        // A run of tests can fail more than once.
        var file = Path.Combine(Path.GetTempPath(), $"ovell-fault-{Environment.ProcessId}-{Interlocked.Increment(ref faults)}.png");
        SavePicture(file);
        return new($"{what}\nin {World.ActiveScene}, seed {Seed}, after {World.Time.RealNow:0.0} s; see {file}\nwithin reach: {string.Join(", ", Buttons().Select(button => button.Name))}");
    }

    void Hear(string message, string trace, LogSeverity severity)
    {
        if (severity is LogSeverity.Log or LogSeverity.Warning)
            return;
        lock (errors)
            errors.Add(trace == "" ? message : $"{message}\n{trace}");
    }
}

public sealed class GameFault(string message) : Exception(message);
