/*
 * Opens a window for a player who has run out of levels, and can queue a download of more. The
 * wizard makes the presenter with a factory of views, and Open creates the view when it is first
 * needed. Download doesn't touch the view; it works on the shared bundle queue.
 */
using System;
using Engine;
using Game.Delivery;
using Game.Ui;
using GameCore;
using OvellPlugins.Patterns.Factory;

namespace Game.App;

public interface INoLevelsView
{
    void Open();
}

/// <summary>Tells the player that no level is left.</summary>
public sealed class NoLevelsPresenter(IFactory<INoLevelsView> _viewFactory)
{
    INoLevelsView _view;

    public void Open()
    {
        // Creates the view again if the one kept is no longer alive.
        if (!Alive.Is(_view))
            _view = _viewFactory.Create();
        _view?.Open();
    }

    /// <summary>Runs the operation, then takes the player's pack of levels into use.</summary>
    public void Download(IDownloadingOperation operation)
    {
        if (operation is null)
            return;
        var bundles = AssetBundleManager.Instance;
        bundles.DownloadQueue.Enqueue(operation);
        // Queued behind the download, because it loads the pack from a bundle.
        var levels = new LoadCurrentLevelPackFromBundleOperation(bundles, LevelManager.Data);
        bundles.DownloadQueue.Enqueue(new DownloadOperation<IWithIdLoadingOperation>(levels, 100));
        bundles.DownloadQueue.Run();
    }
}

public sealed class NoLevelsView : Component, INoLevelsView
{
    public WindowManager.Window m_Window;

    public event Action OnOpen;

    public void Open() => m_Window.IfAlive()?.OpenWindow();

    /// <summary>
    /// The event is read when the window opens, so handlers added after this point are called too.
    /// </summary>
    protected override void OnCreated() => m_Window.IfAlive()?.AddListener(WindowManager.Window.CallbackType.OnOpen, () => OnOpen?.Invoke());
}

public sealed class NoLevelsWizard : ModuleWizard<NoLevelsPresenter, INoLevelsView>
{
    protected override NoLevelsPresenter CreatePresenter(IFactory<INoLevelsView> factory) => new(factory);
}
