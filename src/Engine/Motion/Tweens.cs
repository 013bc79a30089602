namespace Engine;

/// <summary>All running tweens of a world, in the order in which they were made.</summary>
public sealed class Tweens
{
    readonly World world;
    readonly List<RunningTween> running = [];

    internal Tweens(World world) => this.world = world;

    public int Count => running.Count;

    internal void Add(RunningTween tween) => running.Add(tween);

    internal void Advance()
    {
        // Those made while this runs begin with the next frame.
        var count = running.Count;
        for (var i = 0; i < count; i++)
            if (running[i] is { IsActive: true, Parent: null } tween)
                tween.Advance(SecondsFor(tween));
        // A member is moved by its sequence.
        running.RemoveAll(static tween => !tween.IsActive || tween.Parent is not null);
    }

    // The time of this frame had passed before anything was made in it.
    float SecondsFor(RunningTween tween) =>
        tween.MadeInFrame == world.Time.Frame ? 0 : tween.InRealTime ? world.Time.RealDelta : world.Time.Delta;

    /// <summary>Ends all tweens of that object, members of sequences too; the sequences keep their length and go on.</summary>
    public void KillOf(EngineObject target) => Tell(target, static tween => tween.Kill());

    public void CompleteOf(EngineObject target) => Tell(target, static tween => tween.Complete());

    void Tell(EngineObject target, Action<RunningTween> news)
    {
        // Those that the told ones start are not meant.
        var count = running.Count;
        for (var i = 0; i < count; i++)
            if (running[i].Parent is null)
                running[i].Tell(target, news);
    }

    /// <summary>Ends everything where it is, as at a change of scenes.</summary>
    public void KillAll()
    {
        var count = running.Count;
        for (var i = 0; i < count; i++)
            if (running[i].Parent is null)
                running[i].Kill();
    }

    /// <summary>Whether a tween changes that object now, or waits to in a sequence.</summary>
    public bool AnyOf(EngineObject target)
    {
        foreach (var tween in running)
            if (tween.Parent is null && tween.Moves(target))
                return true;
        return false;
    }
}
