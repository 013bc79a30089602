namespace Engine;

/// <summary>Lent copies that went, by template, until they are lent again.</summary>
sealed class RestingCopies(World world)
{
    /// <summary>Seconds of game time. Whoever still referred to a copy when it went has let go by then, and never meets its next life.</summary>
    const double Rest = 10;

    readonly Dictionary<SceneObject, Queue<(SceneObject Copy, double Since)>> copies = [];

    public void Add(SceneObject template, SceneObject copy)
    {
        if (!copies.TryGetValue(template, out var resting))
            copies.Add(template, resting = []);
        resting.Enqueue((copy, world.Time.Now));
    }

    public SceneObject? Take(SceneObject template) =>
        copies.TryGetValue(template, out var resting) && resting.TryPeek(out var first) && world.Time.Now - first.Since >= Rest
            ? resting.Dequeue().Copy
            : null;

    public void EndAll()
    {
        foreach (var resting in copies.Values)
            foreach (var (copy, _) in resting)
                copy.EndForGood();
        copies.Clear();
    }
}
