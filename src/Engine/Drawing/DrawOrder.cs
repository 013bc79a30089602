namespace Engine;

/// <summary>What a world draws and in which order; worked out anew only when something that is drawn came, went or moved.</summary>
sealed class DrawOrder(World world)
{
    readonly List<DrawGroup> groups = [];
    int version = -1;

    public DrawList Outermost { get; } = new();

    /// <summary>Those that draw letters, wherever they are.</summary>
    public List<Renderer> Texts { get; } = [];

    /// <summary>In the order in which they draw; the plain one while the scenes have none.</summary>
    public List<Camera> Cameras { get; } = [];

    public Camera PlainCamera { get; } = new SceneObject("Camera").Add<Camera>();

    public void Update()
    {
        if (version == world.OrderVersion)
            return;
        version = world.OrderVersion;
        Outermost.Clear();
        Texts.Clear();
        groups.Clear();
        Cameras.Clear();
        for (var i = 0; i < world.Scenes.Count; i++)
            foreach (var root in world.Scenes[i].RootList)
                if (root.ActiveInScene)
                    Collect(root, Outermost);
        Outermost.Sort();
        foreach (var group in groups)
            group.Contents.Sort();
        if (Cameras.Count == 0)
            Cameras.Add(PlainCamera);
        Cameras.Sort(static (a, b) => a.Order.CompareTo(b.Order));
    }

    void Collect(SceneObject at, DrawList into)
    {
        // First the groups: they also hold the renderers beside them.
        foreach (var component in at.ComponentList)
            if (component is DrawGroup { IsRunning: true } group)
            {
                (group.StandsAlone ? Outermost : into).Add(group);
                groups.Add(group);
                into = group.Contents;
                into.Clear();
            }
        foreach (var component in at.ComponentList)
            if (component is Renderer { IsRunning: true } renderer)
            {
                into.Add(renderer);
                if (renderer is Text or TextMesh)
                    Texts.Add(renderer);
            }
            else if (component is Camera { IsRunning: true } camera)
                Cameras.Add(camera);
        foreach (var child in at.ChildList)
            if (child.ActiveInScene)
                Collect(child, into);
    }
}
