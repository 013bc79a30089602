using SkiaSharp;

namespace Engine;

/// <summary>Draws a world. What is drawn in which order is worked out anew only when objects came, went or moved.</summary>
sealed class Painter(World world)
{
    readonly DrawBatch batch = new();
    readonly DrawList outermost = new();
    readonly List<DrawGroup> groups = [];
    readonly List<Camera> cameras = [];
    readonly Camera plainCamera = new SceneObject("Camera").Add<Camera>();
    int orderVersion = -1;

    /// <summary>All that is drawn, from back to front.</summary>
    public DrawList Drawn
    {
        get
        {
            Update();
            return outermost;
        }
    }

    /// <summary>The first camera that draws.</summary>
    public Camera MainCamera
    {
        get
        {
            Update();
            return cameras is [var first, ..] ? first : plainCamera;
        }
    }

    public void Draw(SKCanvas canvas)
    {
        Update();
        foreach (var camera in cameras)
            Draw(canvas, camera);
        if (cameras.Count == 0)
            Draw(canvas, plainCamera);
    }

    void Draw(SKCanvas canvas, Camera camera)
    {
        canvas.Save();
        batch.Begin(canvas, camera.ToPixels());
        canvas.DrawColor(new SKColor(camera.Background.Argb));
        outermost.Draw(batch);
        batch.Flush();
        canvas.Restore();
    }

    // ---- order

    void Update()
    {
        if (orderVersion != world.OrderVersion)
            Collect();
    }

    void Collect()
    {
        outermost.Clear();
        groups.Clear();
        cameras.Clear();
        foreach (var scene in world.Scenes)
            foreach (var root in scene.RootList)
                if (root.ActiveInScene)
                    Collect(root, outermost);
        outermost.Sort();
        foreach (var group in groups)
            group.Contents.Sort();
        cameras.Sort(static (a, b) => a.Order.CompareTo(b.Order));
        orderVersion = world.OrderVersion;
    }

    void Collect(SceneObject at, DrawList into)
    {
        // First the groups: they also hold the renderers beside them.
        foreach (var component in at.ComponentList)
            if (component is DrawGroup { IsRunning: true } group)
            {
                (group.StandsAlone ? outermost : into).Add(group);
                groups.Add(group);
                into = group.Contents;
                into.Clear();
            }
        foreach (var component in at.ComponentList)
            if (component is Renderer { IsRunning: true } renderer)
                into.Add(renderer);
            else if (component is Camera { IsRunning: true } camera)
                cameras.Add(camera);
        foreach (var child in at.ChildList)
            if (child.ActiveInScene)
                Collect(child, into);
    }
}
