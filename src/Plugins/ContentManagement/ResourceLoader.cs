using System;
using System.Collections;
using Engine;

namespace OvellPlugins.ContentManagement;

/// <summary>Loads what ships with the game, by its path.</summary>
public abstract class ResourceLoader(IContentValidator contentValidator) : ContentLoader(contentValidator)
{
    /// <summary>"Windows/Lose"; a file's extension does no harm.</summary>
    public string m_ResourcesPath = "";

    public override IEnumerator LoadRoutine(Action<object, bool> onComplete)
    {
        yield return null;
        var result = LoadContent(out var content);
        onComplete?.Invoke(content, result);
    }

    protected bool LoadContent(Type type, out object content)
    {
        content = Find(type);
        if (content is null)
            EngineLog.Error($"Can't find file at path: {m_ResourcesPath};");
        return content is not null;
    }

    EngineObject Find(Type type)
    {
        try
        {
            return World.Current.Resources.Load(type, m_ResourcesPath);
        }
        catch (ContentException exception)
        {
            EngineLog.Exception(exception, m_ResourcesPath);
            return null;
        }
    }
}
