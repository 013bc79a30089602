using System;
using System.Collections;
using Engine;

namespace OvellPlugins.ContentManagement;

/// <summary>Loads what a catalogue knows, wherever it lies.</summary>
public class AddressableContentLoader : ContentLoader
{
    public ContentReference m_AssetReference = new();

    public AddressableContentLoader() : this((IContentValidator)null) { }

    public AddressableContentLoader(IContentValidator contentValidator) : base(contentValidator) { }

    public AddressableContentLoader(Type contentType) : base(new ContentTypeValidator(contentType)) { }

    /// <summary>Runs without a host, and without the validator.</summary>
    public override void LoadAsync(Action<object, bool> onComplete) =>
        m_AssetReference.Load<EngineObject>().WhenDone(load => onComplete?.Invoke(load.Result, Alive.Is(load.Result)));

    public override IEnumerator LoadRoutine(Action<object, bool> onComplete)
    {
        var load = m_AssetReference.Load<EngineObject>();
        yield return load;
        onComplete?.Invoke(load.Result, Alive.Is(load.Result));
    }

    public override void Unload(object content)
    {
        m_AssetReference.Release();
        content.AsSceneObject()?.Destroy();
    }

    /// <summary>Holds the game until the content is there.</summary>
    protected override bool LoadContent(out object content)
    {
        content = m_AssetReference.Load<EngineObject>().WaitNow();
        return Alive.Is(content);
    }
}
