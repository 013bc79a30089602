/*
 * ShowFlyAway builds a tween that activates the object, moves it along Direction while it fades,
 * and deactivates it again. Playing a new one ends the one before, which is tracked by m_ID.
 */
using System;
using System.Numerics;
using Engine;
using RorirIzido;
using RorirIzido.Extentions;

namespace Game.Ui;

/// <summary>A label that shows up at a point, drifts away and fades.</summary>
public class FlyAwayGroup : Component
{
    public CTweenEase OutEase = CTweenEase.EaseOutQuad;
    public float Distance = 1;
    public Curve TweenCurve = new();
    public Vector2 Direction = Vector2.UnitX;
    [NotStored] public CanvasGroup CanvasGroup;

    bool m_IsInited;
    Guid m_ID;

    public void Initialize()
    {
        if (m_IsInited)
            return;
        m_IsInited = true;
        CanvasGroup = SceneObject.GetOrAdd<CanvasGroup>();
    }

    public CTween ShowFlyAway(Vector2 at_position, float time)
    {
        Initialize();
        var queue = CTween.Queue();
        return queue
            .AppendCallback(() =>
            {
                // This must come before the activation below, because the last step of the earlier
                // tween hides the object.
                CTween.Destroy(m_ID, true);
                m_ID = queue.ID;
                SceneObject.Active = true;
                CanvasGroup.Alpha = 1;
            })
            .Append(CTween.Group(
                Transform.DOMove(new(at_position, 0), new(at_position + Direction * Distance, 0), time).SetEase(OutEase),
                CanvasGroup.DOFade(1, 0, time / 2).SetDelay(time / 2)))
            .AppendCallback(() => SceneObject.Active = false);
    }
}
