using System;
using Engine;

namespace OvellPlugins.ContentManagement;

/// <summary>Loads an object template that ships with the game.</summary>
public class ResourcesTemplateLoader : ResourceLoader
{
    public ResourcesTemplateLoader() : this(new DefaultContentValidator()) { }

    public ResourcesTemplateLoader(IContentValidator contentValidator) : base(contentValidator) { }

    /// <param name="contentType">A component that the template has to carry.</param>
    public ResourcesTemplateLoader(Type contentType) : base(new BehaviourContentTypeValidator(contentType)) { }

    public override void Unload(object content) => content.AsSceneObject()?.Destroy();

    protected override bool LoadContent(out object content)
    {
        if (!LoadContent(typeof(EngineObject), out content))
            return false;
        if (content is SceneObject)
            return true;

        EngineLog.Error($"There is a {content.GetType().Name} at {m_ResourcesPath}, not an object template!");
        content = null;
        return false;
    }
}
