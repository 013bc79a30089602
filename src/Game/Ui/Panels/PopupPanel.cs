using System;
using Engine;
using RorirIzido;

namespace Game.Ui;

/// <summary>
/// A panel that opens and closes by itself, outside the stack of windows. A new request never waits: it brings the running
/// transition to its end at once.
/// </summary>
public abstract class PopupPanel : InitializableBehavior, ILeaving
{
    public bool m_IsActive;

    /// <summary>Its transitions survive a change of scenes. Those of a panel that does so itself always do.</summary>
    public bool m_DontDestoryTweensWhileActive;
    public SceneEvent m_OnOpened = new();

    Guid m_CurrentTweenID;

    /// <summary>The very end of every close.</summary>
    public event Action Closed;

    /// <summary>What was asked for last, whether the panel is there yet or not.</summary>
    [Operation] public new bool IsActive => m_IsActive;

    public bool IsChanging => CTween.IsInProgress(m_CurrentTweenID);
    public bool IsLeaving => !m_IsActive && IsChanging;

    [Operation] public void OpenPanel() => OpenPanel(null);
    [Operation] public void ClosePanel() => ClosePanel(null);

    public virtual void OpenPanel(Action on_complete) => Change(true, on_complete);
    public virtual void ClosePanel(Action on_complete) => Change(false, on_complete);

    /// <summary>Opens or closes as part of another tween; nothing changes before it is played.</summary>
    public CTween ActivationTween(bool value)
    {
        StartInitialization();
        var queue = CTween.Queue();
        return queue
            .AppendCallback(() =>
            {
                DestroyTween();
                (m_CurrentTweenID, m_IsActive) = (queue.ID, value);
            })
            .Append(value ? Opening() : Closing());
    }

    public void SetDontDestoryTweens(bool value) => m_DontDestoryTweensWhileActive = value;

    /// <summary>Brings the running transition to its end.</summary>
    public void DestroyTween() => CTween.Destroy(m_CurrentTweenID, true);

    protected virtual void OnOpen() { }
    protected virtual void OnOpened() { }
    protected abstract CTween OnOpenEffects();
    protected virtual void OnClose() { }
    protected virtual void OnClosed() { }
    protected abstract CTween OnCloseEffects();

    protected override void OnStarted()
    {
        base.OnStarted();
        SceneObject.Active = m_IsActive;
    }

    protected override void OnDestroyed() => CTween.Destroy(m_CurrentTweenID, false);

    void Change(bool opens, Action onComplete)
    {
        StartInitialization();
        m_IsActive = opens;
        DestroyTween();

        var queue = CTween.Queue();
        if (m_DontDestoryTweensWhileActive || SceneObject.Scene == World.Kept)
            queue.SetDontDestoryOnLoad();
        m_CurrentTweenID = queue.ID;
        queue.Append(opens ? Opening() : Closing());
        if (onComplete is not null)
            queue.AppendCallback(onComplete);
        queue.Play();
    }

    CTween Opening() => CTween.Queue()
        .AppendCallback(() =>
        {
            SceneObject.Active = true;
            OnOpen();
        })
        .Append(OnOpenEffects())
        .AppendCallback(OnOpened)
        .AppendCallback(() => m_OnOpened?.Raise());

    CTween Closing() => CTween.Queue()
        .AppendCallback(OnClose)
        .Append(OnCloseEffects())
        .AppendCallback(OnClosed)
        .AppendCallback(() =>
        {
            if (!IsDestroyed)
                SceneObject.Active = false;
            Closed?.Invoke();
        });
}
