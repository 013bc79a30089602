namespace Engine;

/// <summary>
/// A named place in the world that carries components and children. In a scene it lives: callbacks run, renderers draw.
/// Outside every scene it is a template: it can be called, changed and cloned, but nothing runs by itself.
/// </summary>
public sealed partial class SceneObject : EngineObject
{
    [Stored] bool active = true;

    /// <summary>For the root of a scene: it moves to the objects that survive scene changes as soon as its scene is entered.</summary>
    public bool SurvivesScenes;

    internal readonly List<SceneObject> ChildList = [];
    internal readonly List<Component> ComponentList = [];
    Scene? scene;

    /// <summary>Set from the call of <see cref="Destroy"/> on: the object still lives in this frame, its routines step no more.</summary>
    internal bool IsEnding;

    public SceneObject(string name = "", Transform? transform = null)
    {
        Name = name;
        Transform = transform ?? new Transform();
        Transform.SceneObject = this;
        ComponentList.Add(Transform);
    }

    public Transform Transform { get; }

    /// <summary>The transform of an interface object.</summary>
    public Rectangle Rectangle => Transform as Rectangle ?? throw new InvalidOperationException($"{this} is no interface object: it was made without a rectangle");

    public SceneObject? Parent { get; private set; }

    public Scene? Scene => scene;
    public World? World => scene?.World;
    public SceneObject Root => Parent?.Root ?? this;

    public IReadOnlyList<SceneObject> Children => ChildList;
    public IReadOnlyList<Component> Components => ComponentList;

    /// <summary>The object's own switch. It is in play only when its parents are on too: see <see cref="ActiveInScene"/>.</summary>
    [Operation]
    public bool Active
    {
        get => active;
        set
        {
            if (active == value)
                return;
            active = value;
            Refresh();
            NoteLayout();
        }
    }

    /// <summary>On, with all its parents, and in a loaded scene: callbacks run and renderers draw.</summary>
    public bool ActiveInScene { get; private set; }

    public int SiblingIndex
    {
        get => Siblings?.IndexOf(this) ?? 0;
        set
        {
            if (Siblings is not { } siblings)
                return;
            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            World?.NoteOrderChanged();
            NoteLayout();
        }
    }

    List<SceneObject>? Siblings => Parent?.ChildList ?? scene?.RootList;

    // ---- components

    public T Add<T>() where T : Component, new() => Add(new T());

    public T Add<T>(T component) where T : Component
    {
        if (component is Transform)
            throw new InvalidOperationException($"{this}: an object's transform is given to its constructor");
        component.SceneObject = this;
        ComponentList.Add(component);
        if (ActiveInScene)
        {
            component.Create();
            if (component is { Enabled: true, IsDestroyed: false } && ActiveInScene)
                component.SetRunning(true);
        }
        return component;
    }

    /// <summary>The first component of that kind in their order, or null; the kind may be an interface.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in ComponentList)
            if (component is T found)
                return found;
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    public IEnumerable<T> GetAll<T>() where T : class => ComponentList.OfType<T>();

    /// <summary>The first component of that kind on this object or below it, depth first.</summary>
    public T? Find<T>(bool inactiveToo = false) where T : class
    {
        if (!active && !inactiveToo)
            return null;
        if (Get<T>() is { } own)
            return own;
        foreach (var child in ChildList)
            if (child.Find<T>(inactiveToo) is { } found)
                return found;
        return null;
    }

    /// <summary>Every component of that kind on this object and below it, depth first.</summary>
    public IEnumerable<T> FindAll<T>(bool inactiveToo = false) where T : class
    {
        var found = new List<T>();
        Collect(found, inactiveToo);
        return found;
    }

    public void Collect<T>(List<T> into, bool inactiveToo = false) where T : class
    {
        if (!active && !inactiveToo)
            return;
        foreach (var component in ComponentList)
            if (component is T found)
                into.Add(found);
        foreach (var child in ChildList)
            child.Collect(into, inactiveToo);
    }

    internal void Remove(Component component)
    {
        component.End();
        ComponentList.Remove(component);
    }

    // ---- the tree

    /// <summary>Whether it is that object or lies anywhere below it.</summary>
    public bool IsWithin(SceneObject other) => ReferenceEquals(this, other) || Parent?.IsWithin(other) == true;

    /// <summary>Moves the object under another one, or to the top of its scene. It keeps its place in the world, or its values against the parent.</summary>
    public void SetParent(SceneObject? parent, bool keepWorld = true)
    {
        if (ReferenceEquals(parent, Parent))
            return;
        if (parent?.IsWithin(this) == true)
            throw new InvalidOperationException($"{this} can't become a child of its own child {parent}");

        var (position, rotation, scale) = keepWorld ? (Transform.Position, Transform.Rotation, Transform.Scale) : default;
        Attach(parent, parent is null ? scene : parent.scene);
        if (keepWorld)
            Transform.SetWorld(position, rotation, scale);
    }

    /// <summary>Adds the object as the last child; its values against the parent stay.</summary>
    public SceneObject AddChild(SceneObject child)
    {
        child.SetParent(this, keepWorld: false);
        return child;
    }

    /// <summary>Adds a new object; one of the interface is given its rectangle.</summary>
    public SceneObject AddChild(string name, Transform? transform = null) => AddChild(new SceneObject(name, transform));

    /// <summary>The first direct child of that name, inactive ones included; "a/b" goes down further.</summary>
    public SceneObject? Child(string path)
    {
        var at = this;
        foreach (var name in path.Split('/'))
        {
            at = at.ChildList.Find(child => child.Name == name);
            if (at is null)
                return null;
        }
        return at;
    }

    internal void Attach(SceneObject? parent, Scene? into)
    {
        Siblings?.Remove(this);
        NoteLayout();
        Parent = parent;
        (parent?.ChildList ?? into?.RootList)?.Add(this);
        if (!ReferenceEquals(scene, into))
            Enter(into);
        Transform.OnParentChanged();
        if (ActiveInScene)
            scene?.World.NoteOrderChanged();
        Refresh();
        NoteLayout();
        if (Transform is Rectangle)
            Layouts.Changed(Transform);
    }

    /// <summary>The group above has other children than before, or in another order.</summary>
    void NoteLayout()
    {
        if (Parent?.Transform is Rectangle group)
            Layouts.Changed(group);
    }

    void Enter(Scene? into)
    {
        scene = into;
        foreach (var child in ChildList)
            child.Enter(into);
    }

    // ---- life

    /// <summary>Brings the whole subtree in line with its switches: first all creation callbacks, then the others.</summary>
    internal void Refresh()
    {
        var was = ActiveInScene;
        var now = active && !IsDestroyed && scene is { IsLoaded: true } && (Parent?.ActiveInScene ?? true);
        if (!was && !now)
            return;
        Mark(Parent?.ActiveInScene ?? now);
        if (now)
            CreateAll();
        RunAll();
    }

    internal void Mark(bool parentActive)
    {
        ActiveInScene = parentActive && active;
        foreach (var child in ChildList)
            child.Mark(ActiveInScene);
    }

    internal void CreateAll()
    {
        Each(ComponentList, static component =>
        {
            if (component.SceneObject.ActiveInScene)
                component.Create();
        });
        Each(ChildList, static child => child.CreateAll());
    }

    internal void RunAll()
    {
        Each(ComponentList, static component =>
        {
            if (component.IsCreated)
                component.SetRunning(component.SceneObject.ActiveInScene && component.Enabled);
        });
        if (!ActiveInScene)
            scene?.World.Routines.StopAll(this);
        Each(ChildList, static child => child.RunAll());
    }

    /// <summary>Visits all, also when a visit adds, moves or removes some, the visited one among them.</summary>
    static void Each<T>(List<T> all, Action<T> visit) where T : EngineObject
    {
        for (var i = 0; i < all.Count;)
        {
            var one = all[i];
            visit(one);
            // The next one stands behind it, or in its place when it left.
            if (i >= all.Count || !ReferenceEquals(all[i], one))
                i = all.IndexOf(one) is >= 0 and var place ? place : i - 1;
            i++;
        }
    }

    /// <summary>Ends the object and all below it at the end of the frame, or that many seconds of game time later.</summary>
    public void Destroy(float after = 0)
    {
        if (scene is null)
            DestroyNow();
        else
            scene.World.DestroyLater(this, after);
    }

    public override void DestroyNow()
    {
        if (IsDestroyed)
            return;
        End();
        Siblings?.Remove(this);
        NoteLayout();
        Parent = null;
    }

    void End()
    {
        if (IsDestroyed)
            return;
        scene?.World.Routines.StopAll(this);
        Each(ComponentList, static component => component.End());
        Each(ChildList, static child => child.End());
        ActiveInScene = false;
        IsDestroyed = true;
    }
}
