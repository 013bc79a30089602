namespace Engine;

/// <summary>Plays clips by name on its object.</summary>
public sealed class ClipPlayer : Component
{
    /// <summary>What plays when no name is said.</summary>
    public Clip? Clip;

    public List<ClipState> States = [];

    /// <summary>Plays the clip above as soon as it starts.</summary>
    public bool PlaysOnStart;

    ClipState? current;

    public bool IsPlaying => current is not null;

    /// <summary>How that clip plays, or null when there is none of that name.</summary>
    public ClipState? this[string name]
    {
        get
        {
            foreach (var state in States)
                if (state.Clip?.Name == name)
                    return state;
            return null;
        }
    }

    [Operation]
    public void Play()
    {
        if (Clip is null)
            return;
        if (this[Clip.Name] is null)
            States.Add(new ClipState { Clip = Clip });
        Play(Clip.Name);
    }

    /// <summary>Plays from where that clip's state stands: its beginning, unless something else was set.</summary>
    [Operation]
    public void Play(string name)
    {
        if (this[name] is not { } state)
        {
            EngineLog.Warning($"{this} has no clip \"{name}\"");
            return;
        }
        if (current != state)
            Stop();
        current = state;
        // Events at 0 count as well.
        state.Before = state.Time == 0 ? -1 : state.Time;
        state.Clip!.Pose(SceneObject, state.Time);
    }

    /// <summary>Stops where the pose is; the next time the clip plays from its beginning.</summary>
    [Operation]
    public void Stop()
    {
        if (current is not null)
            current.Time = 0;
        current = null;
    }

    protected internal override void OnStarted()
    {
        if (PlaysOnStart && current is null)
            Play();
    }

    protected internal override void OnFrame()
    {
        if (current is not { Clip: { } clip } state)
            return;
        var time = state.Time + World.Time.Delta * state.Speed;
        var isOver = !state.Loops && (state.Speed < 0 ? time <= 0 : time >= clip.Length);
        if (state.Loops && clip.Length > 0 && (time < 0 || time > clip.Length))
        {
            clip.RaiseEvents(SceneObject, state.Before, state.Speed > 0 ? clip.Length : -1);
            time -= MathF.Floor(time / clip.Length) * clip.Length;
            state.Before = -1;
        }
        state.Time = Math.Clamp(time, 0, clip.Length);
        clip.Pose(SceneObject, state.Time);
        var before = state.Before;
        state.Before = state.Time;
        if (state.Speed > 0)
            clip.RaiseEvents(SceneObject, before, state.Time);
        // An event may have begun another clip.
        if (isOver && current == state)
            Stop();
    }
}

/// <summary>How a player plays one of its clips.</summary>
public sealed class ClipState
{
    public Clip? Clip;

    /// <summary>Below 0 it plays backwards.</summary>
    public float Speed = 1;

    public bool Loops;

    [NotStored] public float Time;
    internal float Before;

    /// <summary>0 at the beginning, 1 at the end.</summary>
    public float NormalizedTime
    {
        get => Clip is { Length: > 0 } clip ? Time / clip.Length : 0;
        set => Time = value * (Clip?.Length ?? 0);
    }
}
