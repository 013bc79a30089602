using Engine;
using OvellPlugins.ContentManagement;

namespace GlobalExtentions;

/// <summary>Gives a component an asset that ships with the game when it is shown, and takes it away with the object.</summary>
public abstract class ResourcesLoader<TAsset, TComp> : Component where TAsset : EngineObject where TComp : Component
{
    public string m_ResourcesPathes = "";
    public TComp m_TComp;
    public bool m_Autoloading = true;

    Routine loading;

    public void Load()
    {
        if (!NeedToLoad())
            return;
        var loader = new ResourceObjectLoader(typeof(TAsset)) { m_ResourcesPath = m_ResourcesPathes };
        loading = StartRoutine(loader.LoadRoutine((asset, _) => SetObjectToComponent(asset as TAsset)));
    }

    protected abstract bool NeedToLoad();

    /// <param name="asset">Nothing when there is none.</param>
    protected abstract void SetObjectToComponent(TAsset asset);

    protected abstract void Unload();

    protected override void OnEnabled()
    {
        if (m_Autoloading)
            Load();
    }

    protected override void OnDisabled() => loading?.Stop();
    protected override void OnDestroyed() => Unload();
}
