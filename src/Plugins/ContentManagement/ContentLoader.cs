using System;
using System.Collections;
using Engine;

namespace OvellPlugins.ContentManagement;

/// <summary>A loader that is set up in content, as a field of what needs it.</summary>
[Stored]
public abstract class ContentLoader(IContentValidator contentValidator) : IContentLoader
{
    readonly IContentValidator _contentValidator = contentValidator;

    /// <summary>Content that the validator rejects is handed out all the same, with a complaint in the log.</summary>
    public bool Load(out object content)
    {
        var result = LoadContent(out content);
        if (result)
            _contentValidator?.Validate(content);
        return result;
    }

    /// <summary>Unlike <see cref="Load"/>, counts content that the validator rejects as failed.</summary>
    public void LoadAsync(Component handler, Action<object, bool> onComplete) => LoadContentAsync(handler, (content, result) =>
        onComplete?.Invoke(content, result && _contentValidator?.Validate(content) != false));

    public virtual void LoadAsync(Action<object, bool> onComplete) => LoadAsync(Routiner.Instance, onComplete);

    /// <summary>The load as a routine for the caller to run, without the validator.</summary>
    public abstract IEnumerator LoadRoutine(Action<object, bool> onComplete);

    public abstract void Unload(object content);

    protected abstract bool LoadContent(out object content);

    protected virtual void LoadContentAsync(Component handler, Action<object, bool> onComplete) => handler.StartRoutine(LoadRoutine(onComplete));
}
