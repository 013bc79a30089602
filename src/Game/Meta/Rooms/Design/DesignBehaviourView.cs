/*
 * Runs the button with which a player keeps a design: it moves in and out, shows whether the
 * design still has to be paid for, and raises onApply when clicked. The controller calls Initilize
 * first and then SetState with its own args. Subclasses supply the two tweens for the states and
 * may replace the movement. Movement and state run as separate tweens.
 */
using System;
using System.Numerics;
using Engine;
using Game.Ui;
using RorirIzido;
using RorirIzido.Extentions;

namespace Meta.Rooms;

public interface IDesignBehaviourView
{
    bool Initilized { get; }
    SceneEvent onApply { get; }

    /// <summary>What a tutorial points at.</summary>
    Rectangle TriggerRect { get; }

    void Initilize();
    void Show();
    void Hide();
    void ShowImmediatly();
    void HideImmediatly();
    void SetState(IDesignArgs designArgs, bool designWasBought);
    void ClearOnApplyListener();
}

/// <summary>The button that keeps a design, and shows what that costs.</summary>
public abstract class DesignBehaviourView<T> : Component, IDesignBehaviourView where T : struct, IDesignArgs
{
    const float StateTime = 0.1f;

    /// <summary>From the right edge of the view to the button that is out.</summary>
    const float Inset = 300;

    public Button m_ApplyButton;
    public float m_AnimationTime = 0.25f;
    public CTweenEase m_Ease = CTweenEase.EaseOutQuad;

    /// <summary>
    /// The look in the scene must match this starting value, because a first SetState with true
    /// returns without a tween.
    /// </summary>
    bool designWasBought = true;

    // Apart, so that a design that is tried early doesn't stop the button half-way out.
    Guid tweenID, stateID;

    public bool Initilized { get; private set; }
    public SceneEvent onApply { get; } = new();
    public virtual Rectangle TriggerRect => applyButtonRect;

    protected virtual Rectangle applyButtonRect => m_ApplyButton.Rectangle;

    public virtual void Initilize()
    {
        if (Initilized)
            return;
        Initilized = SceneObject.Active = true;
        OnInitilize();
        // The guard above keeps this to one handler, so a click raises onApply once.
        m_ApplyButton.OnClick.Add(ApplyButtonClick);
    }

    /// <summary>
    /// Clears the listeners of onApply, whoever added them; the button's own click handler stays.
    /// </summary>
    public virtual void ClearOnApplyListener() => onApply.RemoveAll();

    public virtual void Show() => Tweening.Replace(ref tweenID, () => ShowTween(m_AnimationTime));
    public virtual void Hide() => Tweening.Replace(ref tweenID, () => HideTween(m_AnimationTime));
    public virtual void ShowImmediatly() => applyButtonRect.AnchoredPosition = Vector2.Zero;
    public virtual void HideImmediatly() => applyButtonRect.AnchoredPosition = new(-applyButtonRect.Width, 0);

    public virtual void SetState(IDesignArgs designArgs, bool designWasBought)
    {
        // The tweens run on a change of state alone; the args of a repeated state aren't looked
        // at.
        if (this.designWasBought == designWasBought)
            return;
        this.designWasBought = designWasBought;
        // The args arrive boxed, and the cast throws unless they are this view's own type.
        Tweening.Replace(ref stateID, () => designWasBought ? SetAvailableStateTween((T)designArgs, StateTime) : SetUnavailableStateTween((T)designArgs, StateTime));
    }

    protected virtual void OnInitilize() => EngineLog.Info($"[{this}] OnInitilize not implemented!");
    /// <summary>
    /// A view 1080 wide moves the button to x = 540 - 300 = 240; HideTween brings it back to 0.
    /// </summary>
    protected virtual CTween ShowTween(float tweenTime) => applyButtonRect.DOAnchoredMove(new(Rectangle.Width / 2 - Inset, 0), tweenTime).SetEase(m_Ease);
    protected virtual CTween HideTween(float tweenTime) => applyButtonRect.DOAnchoredMove(Vector2.Zero, tweenTime).SetEase(m_Ease);
    protected abstract CTween SetAvailableStateTween(T designArgs, float tweenTime);
    protected abstract CTween SetUnavailableStateTween(T designArgs, float tweenTime);

    void ApplyButtonClick() => onApply.Raise();
}
