using Engine;

public interface IInitializable
{
    bool Initialized { get; }
    void Initialize();
}

/// <summary>A component that is set up once: when it starts, or earlier when a caller needs it.</summary>
public abstract class InitializableBehavior : Component, IInitializable
{
    public bool Initialized { get; private set; }

    /// <summary>Does nothing the second time, nor from within <see cref="Initialize"/>.</summary>
    public void StartInitialization()
    {
        if (Initialized)
            return;
        Initialized = true;
        Initialize();
    }

    /// <summary>The set-up itself; callers use <see cref="StartInitialization"/>.</summary>
    public abstract void Initialize();

    protected override void OnStarted() => StartInitialization();
}
