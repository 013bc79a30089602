using System;
using Engine;
using OvellPlugins.ContentManagement;

namespace OvellPlugins.Patterns.Factory.Scene;

/// <summary>Says under which object the copy goes; at the top of the scene without one.</summary>
public readonly struct BehaviourFactoryArgs(Transform parent) : IFactoryArgs
{
    public Transform Parent { get; } = parent;
}

/// <summary>
/// Copies a template that a loader gives, and hands out the copy's <typeparamref name="T"/>, which may be an interface.
/// When the template can't be had, the log says so and the caller gets nothing, asynchronously too.
/// </summary>
public class BehaviourFactory<T>(IContentLoader contentLoader, Transform parent = null) : IFactory<T> where T : class
{
    readonly IContentLoader _contentLoader = contentLoader;
    readonly IContentValidator _contentValidator = new BehaviourContentTypeValidator(typeof(T));
    readonly Transform _parent = parent;

    public virtual T Create() => CreateUnder(_parent);

    public virtual T Create(IFactoryArgs args) => args is BehaviourFactoryArgs given ? CreateUnder(given.Parent) : Create();

    public void CreateAsync(Action<T, bool> onCreate) => CreateUnder(_parent, onCreate);

    public void CreateAsync(IFactoryArgs args, Action<T, bool> onCreate) =>
        CreateUnder(args is BehaviourFactoryArgs given ? given.Parent : _parent, onCreate);

    public void ReleaseInstance(object instance) => _contentLoader.Unload(instance);

    T CreateUnder(Transform parent) => Copy(_contentLoader.Load(out var content), content, parent);

    void CreateUnder(Transform parent, Action<T, bool> onCreate) => _contentLoader.LoadAsync((content, isLoaded) =>
    {
        var made = Copy(isLoaded, content, parent);
        onCreate?.Invoke(made, Alive.Is(made));
    });

    T Copy(bool isLoaded, object content, Transform parent)
    {
        if (!isLoaded)
        {
            EngineLog.Error("Can't load content!");
            return null;
        }
        if (!_contentValidator.Validate(content))
        {
            EngineLog.Error($"The given content [{content}] is not a scene object with a {typeof(T).Name}!");
            return null;
        }
        return content.AsSceneObject().Clone(parent.AsSceneObject()).Get<T>();
    }
}
