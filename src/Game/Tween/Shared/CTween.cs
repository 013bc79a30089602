using System;
using System.Collections;
using System.Collections.Generic;
using Engine;

#if PLUGINS
namespace OvellPlugins.Tweens;
#else
namespace RorirIzido;
#endif

/// <summary>
/// An animation that makes one step a frame: on a host object of its own once it is played, or within the composite
/// or routine that holds it.
/// </summary>
public abstract partial class CTween : IEnumerator
{
    /// <summary>All tweens that may still run. Whoever keeps only an <see cref="ID"/> finds its tween here.</summary>
    protected static readonly Dictionary<Guid, CTween> Tweens = [];

    /// <summary>Whether completed tweens are forgotten, where <see cref="SetDestroyOnComplete"/> says nothing else.</summary>
    public static bool DestroyTweensOnComplete = true;

    /// <summary>Reports calls that come to nothing.</summary>
    public static bool LogTweens;

    CTweener _owner;
    Routine _routine;
    List<CTween> Adjacents;
    bool? DestroyOnComplete;
    bool _Began;

    // Completed or destroyed since the last reset; already true while the completion callbacks run.
    bool _ended;

    static CTween() => World.OnNewWorld(Tweens.Clear);

    protected CTween()
    {
        ID = Guid.NewGuid();
        Tweens.Add(ID, this);
    }

    public Guid ID { get; protected set; }

    /// <summary>Still false while <see cref="OnComplete"/> runs.</summary>
    public bool IsCompleted { get; protected set; }
    public bool IsTweening { get; protected set; }
    public bool IsDestroyed { get; protected set; }
    public bool IsPaused { get; private set; }

    public Action OnStart;
    public Action OnComplete;

    public object Current => null;

    /// <summary>The component that the tween runs on, made when first needed; none once the tween is destroyed.</summary>
    protected CTweener Owner
    {
        get
        {
            if (IsDestroyed)
                return null;
            if (_owner == null)
                _owner = World.Current.Create(HostName).Add(new CTweener { Guest = this });
            return _owner;
        }
    }

    /// <summary>Seconds; NaN when nobody can know.</summary>
    public virtual float Duration() => float.NaN;

    /// <summary>Runs before the first <see cref="Validate"/>, and again after a reset.</summary>
    protected virtual void Start() { }

    /// <summary>Does one frame's work and says whether the tween goes on.</summary>
    protected abstract bool Validate();

    /// <summary>Runs once at the end, before <see cref="OnComplete"/>.</summary>
    protected virtual void Complete() { }

    /// <summary>Makes one step; false when the tween has come to its end.</summary>
    public bool MoveNext()
    {
        if (_ended)
            return false;
        if (IsPaused)
            return true;
        if (!_Began)
        {
            Begin();
            IsTweening = true;
        }
        if (IsCompleted || _ended)
            return false;

        var goesOn = Validate();
        if (_ended)
            return false;
        if (!goesOn)
        {
            End();
            return false;
        }
        for (var i = 0; i < Adjacents?.Count; i++)
            Adjacents[i].MoveNext();
        return true;
    }

    /// <summary>Starts the tween, with its first step inside this call, or resumes it.</summary>
    public void Play()
    {
        if (IsTweening)
            return;
        if (IsDestroyed)
        {
            if (LogTweens)
                EngineLog.Error("Tween is destroyed!");
            return;
        }
        IsTweening = true;
        if (IsPaused)
        {
            IsPaused = false;
            return;
        }
        _routine?.Stop();
        _routine = Owner.StartRoutine(this);
    }

    public void Pause()
    {
        if (IsPaused)
            return;
        IsPaused = true;
        IsTweening = false;
    }

    /// <summary>Makes the tween run from its start when it is played or stepped next.</summary>
    public virtual void Reset()
    {
        _Began = false;
        _ended = false;
        IsCompleted = false;
        IsTweening = false;
        IsPaused = false;
    }

    /// <summary>Ends the tween for good; with <paramref name="complete"/> it first goes to its goal and runs its callbacks.</summary>
    public virtual void Destroy(bool complete)
    {
        if (IsDestroyed)
            return;
        IsDestroyed = true;
        var hadEnded = _ended;
        _ended = true;
        if (complete && !hadEnded)
        {
            if (BeginsToComplete && !_Began)
                Begin();
            IsCompleted = true;
            Complete();
            OnComplete?.Invoke();
        }
        Leave();
    }

    /// <summary>A queue of a pause and this tween.</summary>
    public CTweenQueue SetDelay(float delay)
    {
        NoteDelay(delay);
        return new CTweenQueue(new CTweenDelay(delay), this);
    }

    /// <summary>Steps the other tween along with this one, for as long as this one runs.</summary>
    public CTween Merge(CTween target)
    {
        (Adjacents ??= []).Add(target);
        return this;
    }

    public void SetDontDestoryOnLoad() => World.Current.Keep(Owner.SceneObject);

    public void SetOnStart(Action onStart) => OnStart = onStart;

    public void SetOnComplete(Action onComplete) => OnComplete = onComplete;

    public CTween AddListenerOnStart(Action onStart)
    {
        OnStart += onStart;
        return this;
    }

    public CTween AddListenerOnComplete(Action onComplete)
    {
        OnComplete += onComplete;
        return this;
    }

    public CTween RemoveAllListenersOnStart()
    {
        OnStart = null;
        return this;
    }

    public CTween RemoveAllListenersComplete()
    {
        OnComplete = null;
        return this;
    }

    /// <summary>True destroys the tween when it completes; false keeps it, with its host, until it is destroyed.</summary>
    public CTween SetDestroyOnComplete(bool destroyOnComplete)
    {
        DestroyOnComplete = destroyOnComplete;
        return this;
    }

    /// <summary>Finds a tween; in place of a missing one stands an empty one, so that calls can go on.</summary>
    public static bool GetTween(Guid id, out CTween tween)
    {
        tween = Find(id);
        if (tween != null)
            return true;
        tween = Empty;
        Tweens.Remove(tween.ID);
        return false;
    }

    public static CTween Play(Guid id)
    {
        if (GetTween(id, out var tween))
            tween.Play();
        return tween;
    }

    public static CTween Pause(Guid id)
    {
        if (GetTween(id, out var tween))
            tween.Pause();
        return tween;
    }

    /// <summary>Nobody finds it by its <see cref="ID"/> any more, until it runs again.</summary>
    internal virtual void Forget() => Tweens.Remove(ID);

    public static void Destroy(Guid id, bool complete) => Find(id)?.Destroy(complete);

    static CTween Find(Guid id)
    {
        if (Tweens.TryGetValue(id, out var tween))
            return tween;
        if (LogTweens)
            EngineLog.Error($"Tween with id:{id} doesn't exists");
        return null;
    }

    partial void NoteDelay(float delay);

    void Begin()
    {
        _Began = true;
        // A tween that had completed comes back with its next run.
        if (!IsDestroyed)
            Tweens.TryAdd(ID, this);
        Start();
        OnStart?.Invoke();
    }

    void End()
    {
        _ended = true;
        Complete();
        OnComplete?.Invoke();
        // A callback may have reset it, for another run.
        if (!_ended)
            return;

        IsCompleted = true;
        IsTweening = false;
        if (DestroyOnComplete == true)
            Destroy(false);
        else if (DestroyOnComplete ?? DestroyTweensOnComplete)
            Leave();
    }

    void Leave()
    {
        Tweens.Remove(ID);
        if (_owner != null)
        {
            _owner.Guest = null;
            _owner.SceneObject.Destroy();
        }
        _owner = null;
    }
}
