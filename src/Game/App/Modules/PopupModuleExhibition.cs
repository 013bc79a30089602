/*
 * Plays a queue of popups, each shown once the one before has told of its end. Play keeps the
 * callback and shows the first popup, whose Show returns args that the exhibition attaches itself
 * to. Completing those args leads to NotifyOnCompleted, which shows the next popup or, with the
 * queue empty, runs the callback.
 */
using System;
using System.Collections.Generic;

namespace Game.App;

public interface IPopupModuleQueue : IReadOnlyCollection<IPopupModule>
{
    void Enqueue(IPopupModule popupModule);
    IPopupModule Dequeue();
}

public sealed class PopupModuleQueue : Queue<IPopupModule>, IPopupModuleQueue;

public interface IPopupModulePreviewObserver
{
    void NotifyOnCompleted();
}

public interface IPopupModuleObservableArgs : IObservable<IPopupModulePreviewObserver>;

/// <summary>What a shown popup hands back, to tell of its end.</summary>
public sealed class PopupModuleObservableArgs : IPopupModuleObservableArgs
{
    readonly Observable<IPopupModulePreviewObserver> observers = new();

    public void Attach(IPopupModulePreviewObserver observer) => observers.Attach(observer);
    public void Detach(IPopupModulePreviewObserver observer) => observers.Detach(observer);
    public void Complete() => observers.NotifyAll(observer => observer.NotifyOnCompleted());
}

public interface IPopupModuleExhibition : IPopupModulePreviewObserver
{
    IPopupModule CurrentExhibit { get; }
    int Count { get; }

    /// <summary>False, and no call back, when there is nothing to show.</summary>
    bool Play(Action onComplete);
}

/// <summary>Shows popups one after another.</summary>
public sealed class PopupModuleExhibition(IPopupModuleQueue popupModuleQueue) : IPopupModuleExhibition
{
    Action onComplete;
    IPopupModuleObservableArgs observableArgs;

    public IPopupModule CurrentExhibit { get; private set; }
    /// <summary>
    /// Counts the popups still waiting; the one on show has already left the queue.
    /// </summary>
    public int Count => popupModuleQueue.Count;

    public bool Play(Action onComplete)
    {
        this.onComplete = onComplete;
        return ShowNext();
    }

    public void NotifyOnCompleted()
    {
        // Detaches before going on, so that completing the same args twice can't skip a popup.
        observableArgs?.Detach(this);
        (observableArgs, CurrentExhibit) = (null, null);
        if (!ShowNext())
            AllCompleted();
    }

    public void AllCompleted() => onComplete?.Invoke();

    bool ShowNext()
    {
        if (Count == 0)
            return false;
        CurrentExhibit = popupModuleQueue.Dequeue();
        observableArgs = CurrentExhibit.Show();
        // Completion reaches only observers already attached, so a popup must not complete its
        // args inside Show, or the queue would stand still.
        observableArgs.Attach(this);
        return true;
    }
}
