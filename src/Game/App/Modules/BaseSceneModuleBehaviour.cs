using Engine;

namespace Game.App;

public interface ISceneModuleObserver : IObserver
{
    void PopModule();
    void ChangeScene(int sceneIndex);
}

public interface ISceneModule : IObservable<ISceneModuleObserver>
{
    string Key { get; }
    bool Initialized { get; }

    void Initialize();
    void PopModule();
    void Activate();
    void ViewModuleOnGameStart();
    bool NeedViewModule();
    void NotifySceneChange(int builtInSceneIndex);
}

/// <summary>Something that a scene may show when the player arrives: a reward, a tutorial, an announcement. They take turns.</summary>
public abstract class BaseSceneModuleBehaviour : Component, ISceneModule
{
    readonly Observable<ISceneModuleObserver> _observable = new();

    /// <summary>Its name in the home scene's order. One without can stand in other scenes only.</summary>
    public virtual string Key => null;

    public bool Initialized { get; private set; }

    public virtual void Initialize()
    {
        if (Initialized)
            return;
        Initialized = true;
        OnInitialize();
    }

    /// <summary>Asked again at every turn.</summary>
    public abstract bool NeedViewModule();

    /// <summary>Ends in one call of <see cref="PopModule"/> or <see cref="NotifySceneChange"/>, also when nothing can be shown: see <see cref="PopUnless"/>.</summary>
    public abstract void ViewModuleOnGameStart();

    /// <summary>Gives the turn to the next module, perhaps inside this call.</summary>
    public virtual void PopModule() => _observable.NotifyAll(observer => observer.PopModule());

    /// <summary>Each time that no module has anything left to show.</summary>
    public virtual void Activate() { }

    public virtual void NotifySceneChange(int builtInSceneIndex) => _observable.NotifyAll(observer => observer.ChangeScene(builtInSceneIndex));
    public virtual void Attach(ISceneModuleObserver observer) => _observable.Attach(observer);
    public virtual void Detach(ISceneModuleObserver observer) => _observable.Detach(observer);

    protected virtual void OnInitialize() { }

    /// <summary>A module that could show nothing must not hold up the scene: <c>PopUnless(window.TryOpenWindow())</c>.</summary>
    protected void PopUnless(bool isShown)
    {
        if (!isShown)
            PopModule();
    }
}
