/*
 * Lets any code reach the waiting window through a static presenter. The component builds it when
 * created, with a factory that has the scene's loader and parent; the presenter opens and closes
 * the view, which passes this on to its window.
 */
using Engine;
using OvellPlugins.ContentManagement;
using OvellPlugins.Patterns.Factory;
using OvellPlugins.Patterns.Factory.Scene;

namespace Game.Ui;

/// <summary>Gives its scene the window that says that the game waits for the server.</summary>
public class WaitForConnection : Component
{
    public ContentLoader m_ContentLoader;
    public Transform m_Parent;

    /// <summary>
    /// The presenter is tied to the loader and parent of its scene, so it is dropped with the old
    /// world; until a component is created again, Presenter is null.
    /// </summary>
    static WaitForConnection() => World.OnNewWorld(() => Presenter = null);

    public static WaitForConnectionPresenter Presenter { get; private set; }

    protected override void OnCreated() => Presenter = new(new BehaviourFactory<IWaitForConnectionView>(m_ContentLoader, m_Parent));
}

public interface IWaitForConnectionView
{
    void Open();
    void Close();
}

public class WaitForConnectionPresenter(IFactory<IWaitForConnectionView> viewFactory) : LazyPresenter<IWaitForConnectionView>(viewFactory)
{
    protected override void Open(IWaitForConnectionView view) => view.Open();
    protected override void Close(IWaitForConnectionView view) => view.Close();
}

public class WaitForConnectionView : Component, IWaitForConnectionView
{
    public WindowManager.Window m_Window;

    public void Open() => m_Window.OpenWindow();
    public void Close() => m_Window.CloseWindow();
}
