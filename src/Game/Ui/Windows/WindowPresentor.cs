using System;
using Engine;
using OvellPlugins.ContentManagement;
using OvellPlugins.Patterns.Factory;
using OvellPlugins.Patterns.Factory.Scene;

namespace Game.Ui;

public interface IWindowPresentor
{
    void Close();
    void Open();
}

/// <summary>Makes its view when it is first opened. While that takes time, the latest wish counts.</summary>
public abstract class LazyPresenter<TView>(IFactory<TView> factory) : IWindowPresentor, IDisposable where TView : class
{
    readonly IFactory<TView> _factory = factory;
    TView _view;
    bool isComing, isWanted;

    public void Open()
    {
        isWanted = true;
        if (Alive.Is(_view))
            Open(_view);
        else if (!isComing)
            Create();
    }

    public void Close()
    {
        isWanted = false;
        if (Alive.Is(_view))
            Close(_view);
    }

    public void Dispose()
    {
        isWanted = false;
        if (Alive.Is(_view))
            _factory.ReleaseInstance(_view);
        _view = null;
    }

    protected abstract void Open(TView view);
    protected abstract void Close(TView view);

    void Create()
    {
        isComing = true;
        _factory.CreateAsync((view, isMade) =>
        {
            (_view, isComing) = (view, false);
            if (isMade && isWanted)
                Open(view);
        });
    }
}

public class WindowPresentor(IFactory<IWindow> factory) : LazyPresenter<IWindow>(factory)
{
    protected override void Open(IWindow view) => view.OpenWindow();
    protected override void Close(IWindow view) => view.CloseWindow();
}

/// <summary>A window that is loaded when it is first opened, and used again from then on.</summary>
public class WindowModel : Record
{
    public ContentLoader m_WindowLoader;

    Transform _parent;
    WindowPresentor _windowPresenter;

    public void Initilize() => _windowPresenter ??= new(new BehaviourFactory<IWindow>(m_WindowLoader, _parent));

    /// <summary>Counts for a window that was not made yet, or went with its scene.</summary>
    [Operation]
    public void SetParent(Transform parent)
    {
        if (parent == null)
            return;
        if (_parent is { IsDestroyed: true })
            _windowPresenter = null;
        _parent = parent;
    }

    [Operation]
    public void OpenWindow()
    {
        Initilize();
        _windowPresenter.Open();
    }

    [Operation] public void CloseWindow() => _windowPresenter?.Close();
}
