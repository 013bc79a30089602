using System;
using Engine;

namespace OvellPlugins.ContentManagement;

/// <summary>Loads a picture, a record or another asset that ships with the game.</summary>
public class ResourceObjectLoader : ResourceLoader
{
    public Type m_ContentType = typeof(EngineObject);

    public ResourceObjectLoader() : this(new DefaultContentValidator()) { }

    public ResourceObjectLoader(IContentValidator contentValidator) : base(contentValidator) { }

    public ResourceObjectLoader(Type contentType) : base(new EngineObjectContentTypeValidator(contentType)) => m_ContentType = contentType;

    public override void Unload(object content)
    {
        if (content is EngineObject asset)
            World.Current.Resources.Unload(asset);
    }

    protected override bool LoadContent(out object content) => LoadContent(m_ContentType, out content);
}
