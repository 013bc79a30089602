namespace Engine;

/// <summary>A set of root objects that is loaded and left as one.</summary>
public sealed class Scene
{
    internal readonly List<SceneObject> RootList = [];
    readonly double entered;

    internal Scene(World world, string name, int index)
    {
        World = world;
        Name = name;
        Index = index;
        entered = world.Time.RealNow;
    }

    public World World { get; }
    public string Name { get; }

    /// <summary>The scene's number in the list of scenes; -1 for the one of objects that survive scene changes.</summary>
    public int Index { get; }

    /// <summary>Real seconds since the scene was entered.</summary>
    public double Age => World.Time.RealNow - entered;

    public bool IsLoaded { get; internal set; }

    public IReadOnlyList<SceneObject> Roots => RootList;

    /// <summary>Puts an object, with all below it, at the top of this scene.</summary>
    public SceneObject Add(SceneObject root)
    {
        root.Attach(null, this);
        return root;
    }

    public override string ToString() => $"{Name} (scene {Index})";

    /// <summary>All creation callbacks run before anything is enabled, and nothing starts before the whole scene stands.</summary>
    internal void Activate(IReadOnlyList<SceneObject> roots)
    {
        foreach (var root in roots)
            root.Attach(null, this);
        IsLoaded = true;
        // What the scene before made as it ended waits here too.
        roots = [.. RootList];
        foreach (var root in roots)
            root.Mark(true);
        foreach (var root in roots)
            root.CreateAll();
        foreach (var root in roots)
            root.RunAll();
        foreach (var root in roots)
            if (root.SurvivesScenes && !root.IsDestroyed)
                World.Keep(root);
    }

    internal void Unload()
    {
        foreach (var root in RootList.ToArray())
            root.DestroyNow();
        IsLoaded = false;
    }
}
