using System.Numerics;
using Engine;
using RorirIzido;

namespace Meta.Story;

/// <summary>Darkens the screen around an object, or lifts the darkness.</summary>
public class VignetteFrame : TargetedFrame
{
    const float LiftTime = 0.3f;

    public Vignette m_Vignette;
    public bool m_Activate;

    /// <summary>The circle is clear at once; only the screen fades.</summary>
    public bool m_FadeCircleInstant;
    public string m_CirclePositionObjectPath = "";
    public float m_CircleRadius = 1;
    public bool m_IsRegexPath;

    /// <summary>The movie goes on while the darkness lifts.</summary>
    public bool m_DontIncludeDisableEffectDuration;

    /// <summary>The darkness lets the pointer through.</summary>
    public bool m_DisableRaycast;

    /// <summary>Around the middle of the object's picture, not around its place.</summary>
    public bool m_UseSpirteCenter;
    public Vector2 m_Offset;
    public float m_Time = 0.3f;
    public CTweenEase m_Ease = CTweenEase.EaseOutCirc;

    public override string TargetPath { get => m_CirclePositionObjectPath; protected set => m_CirclePositionObjectPath = value; }
    protected override bool IsPattern => m_IsRegexPath;

    public override CTween GetFrame() =>
        m_Activate ? CTween.Queue().AppendCallback(PlaceCircle).Append(CTween.DoValue(m_Time, Darken).SetEase(m_Ease))
        : m_DontIncludeDisableEffectDuration ? CTween.Action(() => m_Vignette.Lift(m_Time).Play())
        : m_Vignette.Lift(LiftTime);

    public override string GetName() => $"[Vignette: {OnOff(m_Activate)}]";
    public override string FindFault() => m_Vignette == null ? "it has no vignette" : null;

    void Darken(float power) => (m_Vignette.ScreenFadePower, m_Vignette.CircleScreenFadePower) = (power, m_FadeCircleInstant ? 1 : power);

    void PlaceCircle()
    {
        if (FindTarget() is not { } target)
            return;
        m_Vignette.RaycastTarget(!m_DisableRaycast);
        m_Vignette.Encircle(target, () => CenterOf(target).AsVector2() + m_Offset, m_CircleRadius);
    }

    Vector3 CenterOf(SceneObject target) =>
        !m_UseSpirteCenter ? target.Transform.Position
        : target.Find<SpriteRenderer>() is { } picture ? picture.Bounds.Center
        : target.Transform is Rectangle box ? box.PointToWorld(new(box.LocalRect.Center, 0))
        : target.Transform.Position;
}
