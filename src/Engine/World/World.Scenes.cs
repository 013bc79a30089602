namespace Engine;

/// <summary>Gives the objects of a scene by its number.</summary>
public interface ISceneSource
{
    int Count { get; }
    string NameOf(int index);

    /// <summary>New objects each time, in no scene yet. May run on a worker thread.</summary>
    IReadOnlyList<SceneObject> Build(int index);
}

/// <summary>A scene on its way in or out. A routine can wait for it.</summary>
public sealed class SceneOperation : Wait
{
    internal Task<IReadOnlyList<SceneObject>>? Objects;
    internal int Index;
    internal bool Adds;

    /// <summary>0 to 1; it stops at 0.9 while activation is held back.</summary>
    public float Progress => IsDone ? 1 : Objects is { IsCompleted: true } ? 0.9f : 0;
    public bool IsDone { get; internal set; }

    /// <summary>Why the scene could not be read, once that is certain. It is not entered then, and what it was to replace stays.</summary>
    public Exception? Failure => Objects is { IsFaulted: true } ? Objects.Exception.GetBaseException() : null;

    /// <summary>While false, the loaded scene waits outside.</summary>
    public bool AllowActivation { get; set; } = true;

    protected internal override bool IsOver(Routine waiting) => IsDone;
}

public sealed partial class World
{
    readonly List<SceneOperation> loading = [];
    readonly List<(Scene Scene, SceneOperation Operation)> leaving = [];

    /// <summary>Where scenes come from when they are loaded by number.</summary>
    public ISceneSource? SceneSource { get; set; }

    public IReadOnlyList<Scene> Scenes => scenes;
    public Scene ActiveScene { get; private set; }

    /// <summary>Objects in it survive scene changes.</summary>
    public Scene Kept { get; }

    /// <summary>A new object at the top of the active scene, at the origin.</summary>
    public SceneObject Create(string name, Transform? transform = null) => ActiveScene.Add(new SceneObject(name, transform));

    /// <summary>Moves an object to those that survive scene changes, where it stands in the world.</summary>
    public void Keep(SceneObject thing)
    {
        thing.SetParent(null);
        Kept.Add(thing);
    }

    /// <summary>Loads a scene; it takes the place of all others, or joins them.</summary>
    public SceneOperation LoadScene(int index, bool adds = false)
    {
        if (SceneSource is not { } source || index < 0 || index >= source.Count)
            throw new ArgumentOutOfRangeException(nameof(index), $"There is no scene {index}");
        var operation = new SceneOperation { Index = index, Adds = adds };
        operation.Objects = Beside(() => source.Build(index));
        loading.Add(operation);
        return operation;
    }

    /// <summary>Leaves a scene at the end of the frame. The last one leaves an empty scene behind.</summary>
    public SceneOperation UnloadScene(Scene scene)
    {
        var operation = new SceneOperation();
        leaving.Add((scene, operation));
        return operation;
    }

    /// <summary>The scene of that number, if it is loaded.</summary>
    public Scene? FindScene(int index) => scenes.FindLast(scene => scene.Index == index && scene.Index >= 0);

    /// <summary>Enters a scene made by hand: for tests, tools and demonstrations.</summary>
    public Scene Enter(string name, params IReadOnlyList<SceneObject> roots) => Enter(name, 0, roots, adds: false);

    void ChangeScenes()
    {
        var before = ActiveScene;
        // What ends may ask for the end of further scenes.
        for (var i = 0; i < leaving.Count; i++)
        {
            Leave(leaving[i].Scene);
            leaving[i].Operation.IsDone = true;
        }
        leaving.Clear();

        for (var i = 0; i < loading.Count; i++)
        {
            var operation = loading[i];
            if (operation is not { AllowActivation: true, Objects.IsCompleted: true })
                continue;
            loading.RemoveAt(i--);
            if (operation.Failure is { } failure)
                EngineLog.Exception(failure, $"scene {operation.Index}");
            else
                Enter(SceneSource!.NameOf(operation.Index), operation.Index, operation.Objects.Result, operation.Adds);
            operation.IsDone = true;
        }
        // What stays on the screen has another camera before it now.
        if (ActiveScene != before)
            Layouts.Update();
    }

    Scene Enter(string name, int index, IReadOnlyList<SceneObject> roots, bool adds)
    {
        var old = scenes.Where(scene => scene != Kept).ToArray();
        var entered = new Scene(this, name, index);
        scenes.Add(entered);
        if (!adds)
        {
            ActiveScene = entered;
            foreach (var scene in old)
                Leave(scene);
        }
        entered.Activate(roots);
        return entered;
    }

    void Leave(Scene scene)
    {
        // What the scene makes as it ends goes into the next one.
        if (scene == ActiveScene)
            ActiveScene = scenes.FindLast(other => other != Kept && other != scene) ?? EnterEmpty();
        scene.Unload();
        scenes.Remove(scene);
        Texture.NoteSceneLeft();
    }

    Scene EnterEmpty()
    {
        var empty = new Scene(this, "Empty", -1) { IsLoaded = true };
        scenes.Add(empty);
        return empty;
    }

    // ---- looking for things

    /// <summary>The first component of that kind in the loaded scenes.</summary>
    public T? Find<T>(bool inactiveToo = false) where T : class
    {
        foreach (var scene in scenes)
            foreach (var root in scene.RootList)
                if (root.Find<T>(inactiveToo) is { } found)
                    return found;
        return null;
    }

    /// <summary>Every component of that kind in the loaded scenes.</summary>
    public List<T> FindAll<T>(bool inactiveToo = false) where T : class
    {
        var found = new List<T>();
        foreach (var scene in scenes)
            foreach (var root in scene.RootList)
                root.Collect(found, inactiveToo);
        return found;
    }

    /// <summary>The first active object of that name in the loaded scenes; "a/b/c" is a path from a root.</summary>
    public SceneObject? FindObject(string path)
    {
        var cut = path.IndexOf('/');
        foreach (var scene in scenes)
            foreach (var root in scene.RootList)
                if (FindFrom(root) is { ActiveInScene: true } found)
                    return found;
        return null;

        SceneObject? FindFrom(SceneObject root)
        {
            if (cut < 0)
                return Named(root, path);
            return root.Name == path[..cut] ? root.Child(path[(cut + 1)..]) : null;
        }
    }

    static SceneObject? Named(SceneObject at, string name)
    {
        if (!at.ActiveInScene)
            return null;
        if (at.Name == name)
            return at;
        foreach (var child in at.ChildList)
            if (Named(child, name) is { } found)
                return found;
        return null;
    }
}
