namespace Engine;

/// <summary>Plays the clips of states by name and moves between them when triggers are set.</summary>
public sealed class Animator : Component
{
    /// <summary>It begins in the first one.</summary>
    public AnimatorState[] States = [];

    public AnimatorChange[] Changes = [];
    public float Speed = 1;

    readonly List<string> triggers = [];
    float time;
    float before = -1;

    /// <summary>The state that plays; null when there is none.</summary>
    public AnimatorState? State { get; private set; }

    /// <summary>1 at the end of the state's clip. It goes on from there: looped clips count their rounds.</summary>
    public float NormalizedTime => State?.Clip is { Length: > 0 } clip ? time / clip.Length : 1;

    /// <summary>Plays a state from its beginning.</summary>
    [Operation]
    public void Play(string state)
    {
        if (Array.Find(States, one => one.Name == state) is not { } found)
        {
            EngineLog.Warning($"{this} has no state \"{state}\"");
            return;
        }
        State = found;
        time = 0;
        before = -1;
        found.Clip?.Pose(SceneObject, 0);
    }

    /// <summary>Stays set until a state that it leads out of takes it.</summary>
    [Operation]
    public void SetTrigger(string trigger)
    {
        if (!triggers.Contains(trigger))
            triggers.Add(trigger);
    }

    protected internal override void OnEnabled()
    {
        if (State is null && States is [var first, ..])
            Play(first.Name);
    }

    protected internal override void OnFrame()
    {
        if (State is null)
            return;
        if (!TakeTrigger() && NormalizedTime >= 1 && State.Next != "")
            Play(State.Next);

        time += World.Time.Delta * Speed * State!.Speed;
        if (State.Clip is not { Length: > 0 } clip)
            return;
        var shown = State.Loops ? time % clip.Length : Math.Min(time, clip.Length);
        clip.Pose(SceneObject, shown);
        var last = before;
        before = shown;
        if (shown >= last)
        {
            clip.RaiseEvents(SceneObject, last, shown);
            return;
        }
        clip.RaiseEvents(SceneObject, last, clip.Length);
        clip.RaiseEvents(SceneObject, -1, shown);
    }

    bool TakeTrigger()
    {
        foreach (var change in Changes)
            if ((change.From == "" || change.From == State!.Name) && triggers.Remove(change.Trigger))
            {
                Play(change.To);
                return true;
            }
        return false;
    }
}

public sealed class AnimatorState
{
    public string Name = "";

    /// <summary>What kind of state it is, for those who wait for one.</summary>
    public string Tag = "";

    public Clip? Clip;
    public float Speed = 1;
    public bool Loops;

    /// <summary>The state that follows by itself; none when empty.</summary>
    public string Next = "";
}

/// <summary>A trigger that leads from one state to another; from any when that is empty.</summary>
public sealed class AnimatorChange
{
    public string Trigger = "", From = "", To = "";

    public AnimatorChange() { }

    public AnimatorChange(string trigger, string from, string to) => (Trigger, From, To) = (trigger, from, to);
}
