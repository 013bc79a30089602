using System;
using System.Threading.Tasks;
using Engine;

namespace OvellPlugins.ContentManagement;

/// <summary>
/// Gives a template or another asset, and takes it back. What can't be loaded is logged, never thrown: callers hear false
/// and get nothing.
/// </summary>
public interface IContentLoader
{
    bool Load(out object content);
    void LoadAsync(Action<object, bool> onComplete);

    /// <param name="handler">Runs the load: when its object goes, nobody is called back.</param>
    void LoadAsync(Component handler, Action<object, bool> onComplete);

    /// <summary>Also destroys the object when it is a copy made from the content.</summary>
    void Unload(object content);
}

public interface IContentValidator
{
    /// <summary>Says in the log what is wrong with content that it rejects.</summary>
    bool Validate(object content);
}

/// <summary>Makes copies of a template. Disposing it lets go of the template; copies stay.</summary>
public interface IAsyncSceneObjectLoader : IDisposable
{
    Task<SceneObject> InstantiateAsync(Transform parent);
    void ReleaseInstance(SceneObject instance);
}

public interface IAsyncAssetLoader : IDisposable
{
    /// <summary>Nothing before <see cref="Load"/> has ended.</summary>
    EngineObject Asset { get; }

    Task Load();
}
