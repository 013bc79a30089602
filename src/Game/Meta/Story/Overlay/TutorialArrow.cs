using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Game.Foundation;
using RorirIzido;

namespace Meta.Story;

/// <summary>Bounces towards a point. Unturned it points to the right, with its tip at its place.</summary>
public class TutorialArrow : InitializableBehavior
{
    public CanvasGroup m_CanvasGroup;
    public SpriteRenderer m_SpriteRenderer;

    /// <summary>The child that moves, squashes and turns.</summary>
    public Transform m_BounceAnchor;

    /// <summary>Seconds of one bounce.</summary>
    public float Time = 0.7f;

    /// <summary>How far it draws back, in hundreds.</summary>
    public float MovePow = 0.5f;

    Guid move_tween_id;
    Guid fade_tween_id;
    CTween showing;

    /// <summary>Where it points to while it is there.</summary>
    Vector2? pointing;

    public float Alpha
    {
        get => m_CanvasGroup != null ? m_CanvasGroup.Alpha : m_SpriteRenderer.GetFade();
        set
        {
            if (m_CanvasGroup != null)
                m_CanvasGroup.Alpha = value;
            else
                m_SpriteRenderer.SetFade(value);
        }
    }

    public static Vector3 GetEulersFromDirection(Vector2 direction) => new(0, 0, CTween.GetAngleFromDirection(direction));

    public override void Initialize() => Reset();

    public void Reset()
    {
        if (Transform is Rectangle)
            m_CanvasGroup = SceneObject.GetOrAdd<CanvasGroup>();
        else
            m_SpriteRenderer = m_SpriteRenderer.IfAlive() ?? SceneObject.GetOrAdd<SpriteRenderer>();
        Alpha = 0;
    }

    public CTween ShowArrow(Vector3 point, Vector2 direction) => ShowArrowTween(point, direction, Time);

    public void ShowArrow(Vector3 point, Vector2 direction, float time)
    {
        showing = ShowArrowTween(point, direction, time);
        showing.Play();
    }

    /// <summary>Lasts that time; the arrow is there sooner, and bounces on.</summary>
    public CTween ShowArrowTween(Vector3 point, Vector2 direction, float time) => CTween.Interval(time).AddListenerOnStart(() =>
    {
        StartInitialization();
        Follower.Tie(this, leader: null);
        Transform.Position = point;
        PlayBounceTween(direction, time);
        FadeTo(1, time * 0.3f).Play();
    });

    public void HideArrow(float time) => HideArrowTween(time).Play();
    [Operation] public void HideArrowTest() => HideArrow(0.2f);

    public CTween HideArrowTween(float time) => CTween.Interval(time).AddListenerOnStart(() =>
    {
        StartInitialization();
        pointing = null;
        FadeTo(0, time).AddListenerOnComplete(() => CTween.Destroy(move_tween_id, true)).Play();
    });

    public void PlayBounceTween(Vector2 direction, float time)
    {
        CTween.Destroy(move_tween_id, true);
        pointing = direction == Vector2.Zero ? Vector2.UnitX : Vector2.Normalize(direction);
        var back = direction == Vector2.Zero ? Vector3.Zero : new Vector3(Vector2.Normalize(direction) * MovePow * -100, 0);
        m_BounceAnchor.LocalAngles = GetEulersFromDirection(direction);
        var bounce = CTween.Group(
            CTween.Do(back, Vector3.Zero, time, place => m_BounceAnchor.LocalPosition = place).SetEase(CTweenEase.EaseInQuad).SetLoopType(CTweenLoop.PingPong),
            CTween.Do(Vector3.One, new(0.8f, 1.1f, 1), time, scale => m_BounceAnchor.LocalScale = scale).SetEase(CTweenEase.EaseInExpo).SetLoopType(CTweenLoop.PingPong));
        move_tween_id = bounce.ID;
        bounce.Play();
    }

    /// <summary>Adds the place in the world over which it bounces, if it does.</summary>
    public void AddReach(List<Rect> places)
    {
        if (pointing is not { } way || m_BounceAnchor.SceneObject.Find<Image>()?.Rectangle is not { } picture)
            return;
        var back = way * (picture.Width / 2 - picture.AnchoredPosition.X + MovePow * 100);
        var aside = new Vector2(-way.Y, way.X) * picture.Height / 2;
        Vector2 World(Vector2 local) => Transform.PointToWorld(new(local, 0)).AsVector2();
        places.Add(Rect.Around([World(aside), World(-aside), World(aside - back), World(-aside - back)]));
    }

    protected override void OnDestroyed()
    {
        showing?.Destroy(complete: false);
        CTween.Destroy(move_tween_id, false);
        CTween.Destroy(fade_tween_id, false);
    }

    // An arrow that is shown again while it fades out stays.
    CTween FadeTo(float alpha, float time)
    {
        CTween.Destroy(fade_tween_id, false);
        var fade = CTween.Do(Alpha, alpha, time, value => Alpha = value);
        fade_tween_id = fade.ID;
        return fade;
    }
}
