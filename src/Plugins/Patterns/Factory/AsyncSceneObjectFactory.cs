using System;
using System.Threading.Tasks;
using Engine;
using OvellPlugins.ContentManagement;

namespace OvellPlugins.Patterns.Factory.Scene;

public interface IAsyncSceneObjectFactory<T> : IDisposable
{
    Task<T> InstantiateAsync(Transform parent);
    void ReleaseInstance(T instance);
}

/// <summary>Hands out a component of the copies that a loader makes. An error of the loader is one of the task.</summary>
public class AsyncSceneObjectFactory<T>(IAsyncSceneObjectLoader sceneObjectLoader) : IAsyncSceneObjectFactory<T> where T : class
{
    readonly IAsyncSceneObjectLoader _sceneObjectLoader = sceneObjectLoader;
    bool _disposed;

    public async Task<T> InstantiateAsync(Transform parent)
    {
        var made = await _sceneObjectLoader.InstantiateAsync(parent);
        return made as T ?? (made == null ? null : made.Get<T>());
    }

    public void ReleaseInstance(T instance)
    {
        if (instance.AsSceneObject() is { } made)
            _sceneObjectLoader.ReleaseInstance(made);
    }

    public void Dispose()
    {
        if (_disposed)
            return;
        _disposed = true;
        _sceneObjectLoader.Dispose();
    }
}
