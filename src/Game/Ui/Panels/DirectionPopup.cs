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

    protected override CTween OnOpenEffects() => CTween.Group(
        CTween.Do(() => StartPosition - Direction * Distance, Place, StartPosition, InTime).Of(this).SetEase(InEase),
        CTween.Do(0, 1, InTime, alpha => Alpha = alpha).Of(this));

    protected override CTween OnCloseEffects() => CTween.Group(
        CTween.Do(() => StartPosition, Place, StartPosition + Direction * (m_MoveBackOnClose ? -Distance : Distance), OutTime).Of(this).SetEase(OutEase),
        CTween.Do(1, 0, OutTime, alpha => Alpha = alpha).Of(this));

    void Place(Vector2 at) => Slide.Put(Transform, at);
}
