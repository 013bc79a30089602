/*
 * Builds each movement as a queue of tweens, which Play starts and remembers by its ID in
 * movement. IsPlaying looks that ID up, and callers must ask it first, since Play doesn't stop an
 * earlier queue. A movement ends by clearing the ID and then calling back; disabling the component
 * destroys it.
 */
using System;
using System.Numerics;
using Engine;
using OvellPlugins.Tweens.Views;
using RorirIzido;
using RorirIzido.Extentions;

namespace Velmora.BirdCollect;

/// <summary>Moves the bird and what it has brought, one movement at a time. None calls back once the window has gone.</summary>
public sealed class BirdCollectionAnimation : Component
{
    public const string Hello = "Hello", Eat = "Eat", Fly = "Fly", Sit = "Sit";
    public const string HelloTrigger = "HelloTrigger", EatTrigger = "EatTrigger";

    public Animator m_BirdAnimator;
    public Transform m_CollectionItemView, m_PlaceToShowItem, m_BoxCollection;
    public float m_TimeGoToCenterShow, m_TimeShow, m_ScaleShow, m_TimeGoToBox;
    public CTweenMoveLocalView m_BirdFlyAway;
    public CTweenMoveFromTo m_BirdFlyArrive;

    const float AppearTime = 0.25f;

    Guid movement;

    public bool IsPlaying => CTween.IsInProgress(movement);

    /// <summary>Both rest at the origin of their parents.</summary>
    public void PutBack()
    {
        m_BirdFlyArrive.Transform.LocalPosition = m_CollectionItemView.LocalPosition = Vector3.Zero;
        m_CollectionItemView.LocalScale = Vector3.One;
    }

    /// <summary>
    /// Not started through Play, so IsPlaying doesn't count it and the window still takes clicks.
    /// </summary>
    public void ItemAppears() => m_CollectionItemView.DoScale(0, 1, AppearTime).SetEase(CTweenEase.EaseOutBack).Play();

    public void BirdArrive(Action callback) => Play(Flying(m_BirdFlyArrive.GetTween().SetEase(m_BirdFlyArrive.Ease)), callback);

    public void EatBirdAnimation(Action callback) => Play(Acting(EatTrigger, Eat), callback);

    public void FlyBirdFly(Action callback)
    {
        // The flight runs on its own and the queue only waits for it, so OnDisabled has to end it
        // separately.
        var flight = m_BirdFlyAway.CurrentTween;
        Play(Flying(CTween.Queue(CTween.Action(flight.Play), CTween.WaitWhile(() => flight.IsTweening))), callback);
    }

    /// <summary>
    /// The item's scale goes from 1 to m_ScaleShow and then to 0; PutBack restores it for the next
    /// item.
    /// </summary>
    public void NewItemAnimation(Action callback) => Play(CTween.Queue(
        Acting(HelloTrigger, Hello),
        CTween.Group(
            Carrying(m_CollectionItemView.Parent, m_PlaceToShowItem, 0, m_TimeGoToCenterShow),
            m_CollectionItemView.DoScale(1, m_ScaleShow, m_TimeShow).SetEase(CTweenEase.EaseInQuad)),
        CTween.Group(
            Carrying(m_PlaceToShowItem, m_BoxCollection, 2, m_TimeGoToBox),
            m_CollectionItemView.DoScale(m_ScaleShow, 0, m_TimeGoToBox).SetEase(CTweenEase.EaseInQuad))), callback);

    protected override void OnDisabled()
    {
        CTween.Destroy(movement, false);
        m_BirdFlyAway.DestroyTween();
    }

    void Play(CTween tween, Action callback)
    {
        // The ID is cleared before the callback, which may start the next movement, as after
        // eating, or call OpenCollectionBox, which refuses while busy.
        var queue = CTween.Queue(tween).AppendCallback(() => movement = default).AppendCallback(callback);
        movement = queue.ID;
        queue.Play();
    }

    CTween Flying(CTween way) => CTween.Queue(CTween.Action(() => m_BirdAnimator.Play(Fly)), way, CTween.Action(() => m_BirdAnimator.Play(Sit)));

    /// <summary>
    /// The tagged state is awaited first, because the second wait would otherwise end at once on
    /// the state before it. Then a NormalizedTime of 0.6 still waits, and 1 ends it.
    /// </summary>
    CTween Acting(string trigger, string tag) => CTween.Queue(
        CTween.Action(() => m_BirdAnimator.SetTrigger(trigger)),
        CTween.WaitUntil(() => m_BirdAnimator.State?.Tag == tag),
        CTween.WaitWhile(() => m_BirdAnimator.State?.Tag == tag && m_BirdAnimator.NormalizedTime < 1));

    /// <summary>
    /// From (0, 0) to (4, 3) the control point is (0, 3) plus the bend, so the item rises before it
    /// crosses. The bend is drawn once, while both ends are read at every step and may move.
    /// </summary>
    CTween Carrying(Transform from, Transform to, float radius, float time)
    {
        var bend = new Vector3(World.Random.InsideUnitCircle * radius, 0);
        return CTween.DoValue(time, part => m_CollectionItemView.Position =
                CTweenBezier3.CalculateBezierPoint(part, from.Position, new Vector3(from.Position.X, to.Position.Y, 0) + bend, to.Position))
            .SetEase(CTweenEase.EaseInOutQuad);
    }
}
