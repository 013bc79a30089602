using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Game.Ui;

namespace Game.Delivery;

/// <summary>Asks the player before an event's bundles are downloaded, and shows how far they are.</summary>
public sealed class BundlesReloadingManager : Component
{
    public BundlesReloadingWindow _reloadingWindow;

    bool _isBusy;
    BundleInfo[] _bundlesToLoad = [];
    Action<bool> _completeCallback;

    /// <param name="bundles">For the next press of the button.</param>
    /// <param name="completeReload">Called once: when a download has succeeded, or when the player leaves it at a failure or doesn't begin one.</param>
    public void ReloadBundles(IEnumerable<BundleInfo> bundles, Action<bool> completeReload)
    {
        _bundlesToLoad = [.. bundles];
        _completeCallback += completeReload;
        _reloadingWindow.Init(DownloadBundles);
        if (!_isBusy)
            _reloadingWindow.SetInteractableMode();
        if (!_reloadingWindow.IsActive)
            _reloadingWindow.OpenWindow();
    }

    protected override void OnStarted() => _reloadingWindow.AddListener(WindowManager.Window.CallbackType.OnClose, GiveUp);

    void DownloadBundles()
    {
        if (!_isBusy)
            StartRoutine(StartLoad());
    }

    IEnumerator StartLoad()
    {
        _isBusy = true;
        _reloadingWindow.SetDownloadingMode();
        var (bundles, count) = (AssetBundleManager.Instance, _bundlesToLoad.Length);
        var queue = new LoadingQueueStrict<IDownloadingOperation>(bundles);
        queue.EnqueueRange(_bundlesToLoad.Select(info => new RemoteBundleLoadingOperation(bundles, info)));
        for (queue.Run(); !queue.IsDone;)
        {
            _reloadingWindow.SetProgress((count - queue.Lenght - 1 + queue.Progress) / count);
            yield return null;
        }
        var hasSucceeded = queue.Status != LoadingStatus.Failed;
        if (hasSucceeded)
            _reloadingWindow.SetProgress(1);
        yield return Wait.Seconds(1);

        _isBusy = false;
        // The window offers another try: how that ends is what counts.
        if (!hasSucceeded && _reloadingWindow.IsActive)
        {
            _reloadingWindow.SetInteractableMode();
            yield break;
        }
        var callback = TakeCallback();
        if (_reloadingWindow.IsActive)
            _reloadingWindow.CloseWindow();
        callback?.Invoke(hasSucceeded);
    }

    /// <summary>The window was closed. A download that runs goes on without it, and has the last word.</summary>
    void GiveUp()
    {
        if (!_isBusy)
            TakeCallback()?.Invoke(false);
    }

    Action<bool> TakeCallback()
    {
        var callback = _completeCallback;
        _completeCallback = null;
        return callback;
    }
}

public sealed class BundlesReloadingWindow : DirectionWindow
{
    public Button _downloadBundleButton;
    public Slider _slider;
    public SceneObject _buttonRoot;
    public SceneObject _loadingRoot;

    Action _downloadClickCallback;

    public void Init(Action callback)
    {
        _downloadClickCallback = callback;
        _downloadBundleButton.OnClick.Remove(ClickDownload);
        _downloadBundleButton.OnClick.Add(ClickDownload);
    }

    public void SetDownloadingMode()
    {
        (_loadingRoot.Active, _buttonRoot.Active) = (true, false);
        SetProgress(0);
    }

    public void SetInteractableMode() => (_loadingRoot.Active, _buttonRoot.Active) = (false, true);
    public void SetProgress(float progress) => _slider.SetWithoutNotice(progress);

    void ClickDownload() => _downloadClickCallback?.Invoke();
}
