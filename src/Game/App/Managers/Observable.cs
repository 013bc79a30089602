/*
 * Gives the app two ways to keep observers: a single slot, or a list without duplicates that is
 * called in the order of attachment.
 */
using System;
using System.Collections;
using System.Collections.Generic;

namespace Game.App;

public interface IObserver;

public interface IObservable<T>
{
    void Attach(T observer);
    void Detach(T observer);
}

/// <summary>The first who comes stays.</summary>
public sealed class ObservableWithSingleObserver<T> : IObservable<T> where T : class
{
    public T Observer { get; private set; }

    public void Attach(T observer) => Observer ??= observer;
    public void Detach(T observer) => Observer = null;
}

public sealed class Observable<T> : IObservable<T>, IEnumerable<T>
{
    readonly List<T> _observers = [];

    public void Attach(T observer)
    {
        if (!_observers.Contains(observer))
            _observers.Add(observer);
    }

    public void Detach(T observer) => _observers.Remove(observer);

    public void NotifyAll(Action<T> action)
    {
        // Walks a copy, so that an observer may attach or detach during its call; one removed
        // midway is still called in this round.
        foreach (var observer in _observers.ToArray())
            action?.Invoke(observer);
    }

    public IEnumerator<T> GetEnumerator() => _observers.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
