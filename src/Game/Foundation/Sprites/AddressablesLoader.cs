using Engine;

namespace GlobalExtentions;

/// <summary>Gives a component an asset that a catalogue knows, as long as it is shown.</summary>
public abstract class AddressablesLoader<TAsset, TComp> : Component where TAsset : EngineObject where TComp : Component
{
    public ContentReference m_AssetReference = new();
    public TComp m_Component;
    public bool m_AutoLoading = true;

    public void Load() => m_AssetReference.Load<TAsset>().WhenDone(load =>
    {
        if (load.IsValid && m_Component != null)
            SetObjectToComponent(load.Result as TAsset);
    });

    /// <param name="asset">Nothing when there is none.</param>
    protected abstract void SetObjectToComponent(TAsset asset);

    protected override void OnEnabled()
    {
        if (m_AutoLoading)
            Load();
    }

    protected override void OnDisabled() => m_AssetReference.Release();
}
