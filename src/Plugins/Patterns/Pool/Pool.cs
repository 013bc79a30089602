using System;
using Engine;

namespace OvellPlugins.Patterns.Pool;

public interface IPool<T>
{
    T Get();
    void Return(T item);
}

/// <summary>Keeps returned items for their next use and makes new ones when it has none.</summary>
public class Pool<T> : IPool<T>
{
    readonly IdleItems<T> _objects = new();
    readonly Func<T> _objectGenerator;
    readonly Action<Action<T, bool>> _objectGeneratorAsync;

    /// <summary>Switches an item on or off.</summary>
    protected readonly Action<T, bool> _activateObject;

    public Pool(Func<T> objectGenerator, Action<T, bool> activateObject = null)
    {
        _objectGenerator = objectGenerator ?? throw new ArgumentNullException(nameof(objectGenerator));
        _activateObject = activateObject;
    }

    /// <summary>A pool that gives nothing while the item that it asked for is on its way; once made, it waits here.</summary>
    public Pool(Action<Action<T, bool>> objectGeneratorAsync, Action<T, bool> activateObject = null)
    {
        _objectGeneratorAsync = objectGeneratorAsync ?? throw new ArgumentNullException(nameof(objectGeneratorAsync));
        _activateObject = activateObject;
    }

    public virtual T Get()
    {
        if (!_objects.TryTake(out var item))
            item = Create();
        if (ValidateItem(item))
            ActivateItem(item);
        return item;
    }

    public virtual void Return(T item)
    {
        if (!ValidateItem(item))
        {
            EngineLog.Error("Item isn't valid: item");
            return;
        }
        if (_objects.Add(item))
            DeactivateItem(item);
    }

    protected virtual bool ValidateItem(T item) => Alive.Is(item);
    protected virtual void ActivateItem(T item) => _activateObject?.Invoke(item, true);
    protected virtual void DeactivateItem(T item) => _activateObject?.Invoke(item, false);

    protected T Create()
    {
        if (_objectGenerator is not null)
            return _objectGenerator();
        _objectGeneratorAsync((made, isMade) =>
        {
            if (isMade)
                Return(made);
        });
        _objects.TryTake(out var item);
        return item;
    }
}
