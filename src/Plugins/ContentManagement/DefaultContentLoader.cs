using System;
using Engine;

namespace OvellPlugins.ContentManagement;

/// <summary>Gives the object that it was made with.</summary>
public class DefaultContentLoader : IContentLoader
{
    readonly object content;

    public DefaultContentLoader(object content)
    {
        if (!Alive.Is(content))
            throw new ArgumentNullException(nameof(content));
        this.content = content;
    }

    public bool Load(out object content)
    {
        content = this.content;
        return Alive.Is(content);
    }

    public void LoadAsync(Action<object, bool> onComplete) => onComplete?.Invoke(content, Alive.Is(content));

    public void LoadAsync(Component handler, Action<object, bool> onComplete) => LoadAsync(onComplete);

    public void Unload(object content) { }
}
