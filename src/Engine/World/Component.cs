using System.Collections;

namespace Engine;

/// <summary>A part of a scene object that gives it looks or behaviour.</summary>
public abstract class Component : EngineObject
{
    [Stored] bool enabled = true;

    internal bool IsCreated;
    internal bool IsRunning;
    internal bool IsStarted;

    // From the first of its last callbacks on: it is not told twice, whatever they do.
    bool isEnding;

    public SceneObject SceneObject { get; internal set; } = null!;

    public Transform Transform => SceneObject.Transform;

    /// <summary>The transform of an interface object.</summary>
    public Rectangle Rectangle => SceneObject.Rectangle;

    public World World => SceneObject?.World ?? World.Current;

    /// <summary>A component is named by its object.</summary>
    public override string Name
    {
        get => SceneObject is { } owner ? owner.Name : "";
        set => SceneObject.Name = value;
    }

    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value)
                return;
            enabled = value;
            if (SceneObject is { ActiveInScene: true } && IsCreated)
                SetRunning(value);
        }
    }

    /// <summary>Enabled, and its object is active in a scene.</summary>
    public bool IsActive => enabled && !IsDestroyed && SceneObject is { ActiveInScene: true };

    /// <summary>What is drawn, or in which order, depends on it.</summary>
    private protected virtual bool CountsForDrawing => false;

    /// <summary>Once, when the object first becomes active in a scene; runs inside that call.</summary>
    protected internal virtual void OnCreated() { }
    /// <summary>Each time the component becomes active; runs inside that call.</summary>
    protected internal virtual void OnEnabled() { }
    /// <summary>Once, in the first frame after it was created, before its first <see cref="OnFrame"/>.</summary>
    protected internal virtual void OnStarted() { }
    protected internal virtual void OnFrame() { }
    protected internal virtual void OnDisabled() { }
    protected internal virtual void OnDestroyed() { }

    protected internal virtual void OnFocus(bool focused) { }
    protected internal virtual void OnPause(bool paused) { }
    protected internal virtual void OnQuit() { }

    public T? Get<T>() where T : class => SceneObject.Get<T>();

    /// <summary>Starts a routine on this component's object: its first step runs inside the call, then one each frame.</summary>
    public Routine StartRoutine(IEnumerator steps) => World.Routines.Start(this, steps);

    public void StopAllRoutines() => World.Routines.StopAll(this);

    /// <summary>Removes the component at the end of the frame, or that many seconds of game time later.</summary>
    public void Destroy(float after = 0) => World.DestroyLater(this, after);

    public override void DestroyNow()
    {
        if (IsDestroyed)
            return;
        if (SceneObject is { } owner)
            owner.Remove(this);
        else
            IsDestroyed = true;
    }

    internal void Create()
    {
        if (IsCreated || isEnding)
            return;
        IsCreated = true;
        Guard.Run(this, static c => c.OnCreated());
    }

    internal void SetRunning(bool running)
    {
        if (IsRunning == running || running && isEnding)
            return;
        IsRunning = running;
        if (CountsForDrawing)
            World.NoteOrderChanged();
        World.Callbacks.Track(this, running);
        if (running)
            Guard.Run(this, static c => c.OnEnabled());
        else
            Guard.Run(this, static c => c.OnDisabled());
    }

    internal void End()
    {
        if (isEnding)
            return;
        isEnding = true;
        SetRunning(false);
        if (IsCreated)
            Guard.Run(this, static c => c.OnDestroyed());
        IsDestroyed = true;
    }
}
