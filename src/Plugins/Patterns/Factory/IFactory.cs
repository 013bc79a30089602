using System;

namespace OvellPlugins.Patterns.Factory;

/// <summary>Marks what a factory can be told about the thing to make.</summary>
public interface IFactoryArgs;

public interface IFactory<T>
{
    T Create();
    T Create(IFactoryArgs args);

    /// <summary>Calls back once in any case, with nothing and false when nothing could be made.</summary>
    void CreateAsync(Action<T, bool> onCreate);

    /// <inheritdoc cref="CreateAsync(Action{T, bool})"/>
    void CreateAsync(IFactoryArgs args, Action<T, bool> onCreate);

    void ReleaseInstance(object instance);
}
