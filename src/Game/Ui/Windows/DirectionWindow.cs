using System.Numerics;
using Engine;
using RorirIzido;

namespace Game.Ui;

/// <summary>Slides a short way while it fades. It closes the way it came, and goes on in its direction when another window covers it.</summary>
public abstract class SlidingWindow : WindowManager.Window
{
    public Button m_CloseButton;
    public CTweenEase InEase = CTweenEase.EaseOutCirc;
    public float InTime = 0.3f;
    public CTweenEase OutEase = CTweenEase.EaseInCirc;
    public float OutTime = 0.3f;
    public float Distance = 2;
    public Vector2 Direction = Vector2.UnitX;

    /// <summary>Where it rests, against its anchors.</summary>
    [NotStored] public Vector2 StartPosition;
    [NotStored] public CanvasGroup m_CanvasGroup;

    Vector2 Way => Direction * Distance;

    public override void Initialize()
    {
        StartPosition = Slide.PlaceOf(Transform);
        Reset();
    }

    public void Reset()
    {
        if (Transform is Rectangle)
            m_CanvasGroup = SceneObject.GetOrAdd<CanvasGroup>();
    }

    public float GetAlpha() => m_CanvasGroup != null ? m_CanvasGroup.Alpha : 0;

    public void SetAlpha(float value)
    {
        // To the last bit: what is only nearly opaque is drawn apart, and covers nothing.
        if (m_CanvasGroup != null)
            m_CanvasGroup.Alpha = value;
    }

    protected CTween MainEffect(Vector2 start_p, Vector2 end_p, CTweenEase ease, float start_f, float end_f, float time)
    {
        // What changes its mind on the way turns round there.
        if (IsChanging)
            (start_p, start_f) = (Slide.PlaceOf(Transform), GetAlpha());
        return Slide.Fading(Transform, start_p, end_p, ease, SetAlpha, start_f, end_f, time);
    }

    protected override CTween OnOpenEffects() => MainEffect(StartPosition - Way, StartPosition, InEase, 0, 1, InTime);
    protected override CTween OnCloseEffects() => MainEffect(StartPosition, StartPosition - Way, OutEase, 1, 0, OutTime);
    protected override CTween OnShowEffects() => MainEffect(StartPosition + Way, StartPosition, OutEase, 0, 1, InTime);
    protected override CTween OnHideEffects() => MainEffect(StartPosition, StartPosition + Way, InEase, 1, 0, OutTime);
}

/// <summary>A window that says something, and is closed.</summary>
public class DirectionWindow : SlidingWindow
{
    /// <summary>Stays as it is under another window.</summary>
    public bool m_HideDisabled;

    public static DirectionWindow AddWindow(SceneObject gameObject, CTweenEase in_ease, CTweenEase out_ease, float in_time, float out_time, float distance, Vector2 direction) =>
        gameObject.Add(new DirectionWindow { InEase = in_ease, OutEase = out_ease, InTime = in_time, OutTime = out_time, Distance = distance, Direction = direction });

    public override void Initialize()
    {
        base.Initialize();
        if (m_CloseButton != null)
            m_CloseButton.OnClick.Add(CloseWindow);
    }

    public override CTween VisibilityTween(bool value) => m_HideDisabled ? CTween.Empty : base.VisibilityTween(value);
}

/// <summary>Offers a download; who shows it wires the button.</summary>
public class WarningWindow : DirectionWindow
{
    public Button m_DawnloadButton;

    public Button DawnloadButton => m_DawnloadButton;
}

/// <summary>How a <see cref="DirectionWindow"/> slides, as a record of its own.</summary>
[Stored]
public class WindowTweenProperties
{
    public CTweenEase m_InEase = CTweenEase.EaseOutCirc;
    public float m_InTime = 0.3f;
    public CTweenEase m_OutEase = CTweenEase.EaseInCirc;
    public float m_OutTime = 0.3f;
    public float m_Distance = 2;
    public Vector2 m_Direction = Vector2.UnitX;

    public CTweenEase InEase => m_InEase;
    public float InTime => m_InTime;
    public CTweenEase OutEase => m_OutEase;
    public float OutTime => m_OutTime;
    public float Distance => m_Distance;
    public Vector2 Direction => m_Direction;
}

static class Slide
{
    /// <summary>The part of a slide that its fade takes.</summary>
    const float FadeShare = 0.7f;

    /// <summary>Against the anchors, where there are any: so a place holds also after the player has resized the game.</summary>
    public static Vector2 PlaceOf(Transform target) => target is Rectangle part ? part.AnchoredPosition : target.LocalPosition.AsVector2();

    /// <inheritdoc cref="PlaceOf"/>
    public static void Put(Transform target, Vector2 place)
    {
        if (target is Rectangle part)
            part.AnchoredPosition = place;
        else
            target.LocalPosition = new(place, 0);
    }

    public static CTween Fading(Transform target, Vector2 from, Vector2 to, CTweenEase ease, System.Action<float> setAlpha, float fromAlpha, float toAlpha, float time) =>
        CTween.Group(
            CTween.Do(() => from, place => Put(target, place), to, time).Of(target).SetEase(ease),
            // What leaves stays until what takes its place is there: else the dark room shines through both.
            toAlpha < fromAlpha
                ? CTween.Do(fromAlpha, toAlpha, time, setAlpha).SetEase(CTweenEase.EaseInSine)
                : CTween.Do(fromAlpha, toAlpha, FadeShare * time, setAlpha).SetEase(ease));
}
