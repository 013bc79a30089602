using System;
using Engine;

namespace Game.App;

public interface IMetaManagerObserver : IObserver
{
    bool PushManager(MetaManager manager);
    void RemoveManager(MetaManager metaManager);
    void PopManager();
}

public interface IMetaManagerObservable : IObservable<IMetaManagerObserver>
{
    bool SendPushManagerCall(MetaManager metaManager);
    void SendPopManagerCall();
    void SendRemoveManagerCall(MetaManager metaManager);
}

/// <summary>A lasting feature of a scene. While it shows something modal it holds the focus: the others rest, and the HUD shows what it names.</summary>
public abstract class MetaManager : Component, IMetaManagerObservable
{
    readonly ObservableWithSingleObserver<IMetaManagerObserver> _observable = new();

    /// <summary>Until it is raised, nobody else gets the focus.</summary>
    public event Action<MetaManager> OnFocused;

    /// <summary>Asks for the focus. Where no scene controller listens, nobody competes for it.</summary>
    public virtual bool SendPushManagerCall(MetaManager metaManager) => _observable.Observer?.PushManager(metaManager) ?? true;

    public virtual void SendPopManagerCall() => _observable.Observer?.PopManager();
    public virtual void SendRemoveManagerCall(MetaManager metaManager) => _observable.Observer?.RemoveManager(metaManager);
    public virtual void Attach(IMetaManagerObserver observer) => _observable.Attach(observer);
    public virtual void Detach(IMetaManagerObserver observer) => _observable.Detach(observer);

    /// <summary>The kinds of HUD elements to show while it has the focus; asked only when it names no keys.</summary>
    public virtual Type[] GetInterfaces() => [];

    public virtual string[] GetInterfaceKeys() => [];

    /// <summary>In the scene's second frame.</summary>
    public abstract void Initialize();

    public void Focus() => OnFocus();
    public void Unfocus() => OnUnfocus();
    [Operation] public void Activate() => OnActivate();
    public void Deactivate() => OnDeactivate();

    protected virtual void OnFocus() => OnFocused?.Invoke(this);
    protected virtual void OnUnfocus() { }
    protected virtual void OnActivate() { }
    protected virtual void OnDeactivate() { }
}
