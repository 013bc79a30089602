/*
 * Opens a shared dialog window, cloning it from a resource at the first Open and reusing it
 * afterwards.
 */
using System.Linq;
using Engine;
using Game.Ui;

namespace Game.Shop;

/// <summary>Shows the one window which says that something is out of reach: the service, or an advert.</summary>
public sealed class IAPConnectionPresenter
{
    public const string Path = "Windows/Connection";

    DialogWindow view;

    /// <summary>
    /// Each new world gets a new presenter, so a window cloned into an earlier world isn't reused.
    /// </summary>
    static IAPConnectionPresenter() => World.OnNewWorld(() => Instance = new());

    public static IAPConnectionPresenter Instance { get; private set; }

    public void Open()
    {
        // After a failed Create the field is still null, so the next Open tries again.
        if (view == null)
            view = Create();
        view.IfAlive()?.OpenWindow();
    }

    static DialogWindow Create()
    {
        if (World.Current.FindAll<WindowManager>().FirstOrDefault() is not { } windows || World.Current.Resources.Load<SceneObject>(Path) is not { } template)
        {
            EngineLog.Warning("There is no connection, and no window to say so in");
            return null;
        }
        return template.Clone(windows.SceneObject).Get<DialogWindow>();
    }
}
