using System;
using System.Numerics;
using Engine;
using Game.Foundation;
using RorirIzido;

namespace Game.Ui;

/// <summary>A panel, or a sprite, that slides a short way while it fades. It leaves onwards unless it is told to go back.</summary>
public class DirectionPopup : PopupPanel
{
    public CTweenEase InEase = CTweenEase.EaseOutCirc;
    public float InTime = 0.3f;
    public CTweenEase OutEase = CTweenEase.EaseInCirc;
    public float OutTime = 0.3f;
    public float Distance = 2;
    public Vector2 Direction = Vector2.UnitX;
    public bool m_MoveBackOnClose;

    /// <summary>Where it rests, against its anchors.</summary>
    [NotStored] public Vector2 StartPosition;

    protected CanvasGroup m_CanvasGroup;
    protected SpriteRenderer m_SpriteRenderer;

    /// <summary>Where it is, and how much of it is to be seen, when it turns round on its way.</summary>
    (Vector2 Place, float Alpha)? turning;

    public float Alpha
    {
        get => m_CanvasGroup != null ? m_CanvasGroup.Alpha : m_SpriteRenderer.Color.A;
        set
        {
            if (m_CanvasGroup != null)
                m_CanvasGroup.Alpha = value;
            else
                m_SpriteRenderer.SetAlpha(value);
        }
    }

    public override void Initialize()
    {
        StartPosition = Slide.PlaceOf(Transform);
        Reset();
    }

    public void Reset()
    {
        if (Transform is Rectangle)
            m_CanvasGroup = SceneObject.GetOrAdd<CanvasGroup>();
        else
            m_SpriteRenderer = SceneObject.GetOrAdd<SpriteRenderer>();
    }

    public override void OpenPanel(Action on_complete) => Turn(base.OpenPanel, on_complete);
    public override void ClosePanel(Action on_complete) => Turn(base.ClosePanel, on_complete);

    protected override CTween OnOpenEffects() => Effects(turning ?? (StartPosition - Direction * Distance, 0), StartPosition, 1, InTime, InEase);

    protected override CTween OnCloseEffects() =>
        Effects(turning ?? (StartPosition, 1), StartPosition + Direction * (m_MoveBackOnClose ? -Distance : Distance), 0, OutTime, OutEase);

    CTween Effects((Vector2 Place, float Alpha) from, Vector2 place, float alpha, float time, CTweenEase ease) => CTween.Group(
        CTween.Do(() => from.Place, at => Slide.Put(Transform, at), place, time).Of(this).SetEase(ease),
        CTween.Do(from.Alpha, alpha, time, shown => Alpha = shown).Of(this));

    void Turn(Action<Action> change, Action onComplete)
    {
        turning = IsChanging ? (Slide.PlaceOf(Transform), Alpha) : null;
        change(onComplete);
        turning = null;
    }
}
