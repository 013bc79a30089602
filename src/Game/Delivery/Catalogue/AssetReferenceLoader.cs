using System;
using Engine;

namespace Game.Delivery;

public interface IAsyncAssetLoader<T> : IDisposable
{
    void LoadAsync(Action<T> onComplete);
}

/// <summary>Loads a template of the catalogue and puts a copy into the scene. Disposing it lets go of the template; copies stay.</summary>
public sealed class AssetReferenceLoader<T>(ContentReference _asset = null, Transform _parent = null) : IAsyncAssetLoader<T> where T : class
{
    /// <param name="onComplete">Not called when there is no template, or the parent has gone meanwhile.</param>
    public void LoadAsync(Action<T> onComplete) => _asset?.Load<SceneObject>().WhenDone(load =>
    {
        if (load.Result is not SceneObject template || _parent is { IsDestroyed: true })
            return;
        var copy = template.Clone(_parent?.SceneObject);
        onComplete?.Invoke(copy.Get<T>());
    });

    public void Dispose()
    {
        if (_asset is not { IsSet: true })
            return;
        EngineLog.Info($"ReleaseAsset {_asset.Key}");
        _asset.Release();
    }
}
