using System.Threading.Tasks;
using Engine;

namespace OvellPlugins.ContentManagement;

/// <summary>Content that a catalogue knows, kept as its key.</summary>
[Stored]
public abstract class AddressableAsyncLoader
{
    public string m_AssetGuid = "";

    ContentReference _assetReference;

    protected ContentReference Reference => _assetReference ??= new(m_AssetGuid);

    /// <summary>Nothing without a key, or when the loader was disposed meanwhile.</summary>
    protected async Task<object> LoadAsset()
    {
        if (m_AssetGuid == "")
            return null;
        var load = Reference.Load<EngineObject>();
        await load;
        if (load.Error is { } error)
            throw new ContentException(error.Message, error);
        return load.IsValid ? load.Result : null;
    }

    public void Dispose() => Reference.Release();
}

[Stored]
public class AddressableAsyncAssetsLoader : AddressableAsyncLoader, IAsyncAssetLoader
{
    public EngineObject Asset => Reference.Asset as EngineObject;

    public Task Load() => LoadAsset();
}

[Stored]
public class AddressableAsyncSceneObjectLoader : AddressableAsyncLoader, IAsyncSceneObjectLoader
{
    public async Task<SceneObject> InstantiateAsync(Transform parent) =>
        (await LoadAsset()).AsSceneObject()?.Clone(parent.AsSceneObject());

    public void ReleaseInstance(SceneObject instance) => instance.Destroy();
}
