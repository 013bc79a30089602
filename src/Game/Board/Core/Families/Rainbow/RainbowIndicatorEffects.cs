using System;
using System.Numerics;
using Engine;
using Game.Foundation;
using RorirIzido;

namespace GameCore;

/// <summary>Shows how full the meter is, 0 to 1.</summary>
public abstract class RainbowIndicatorEffectBase : Component
{
    const float tolerance = 1e-5f;

    [Stored] protected float m_Range;

    /// <summary>Raised with each new fill.</summary>
    public SceneEvent<float> m_OnValueChange = new();

    public float FillingValue { get => m_Range; set => SetFillingValue(value); }
    public float GetFillingValue() => m_Range;

    public void SetFillingValue(float value)
    {
        if (AreAlike(value, m_Range))
            return;
        m_Range = value;
        UpdateVisualisation(value);
        m_OnValueChange.Raise(m_Range);
    }

    protected abstract void UpdateVisualisation(float value);

    /// <summary>Empties the full meter.</summary>
    public virtual Sequence Fade(float duration) => new Sequence()
        .Append(Tween.Value(1, 0, duration, SetFillingValue));

    protected static bool AreAlike(float one, float other) => Math.Abs(one - other) < tolerance;

    /// <param name="range">The property when full (x) and when empty (y).</param>
    protected static void SetProperty(MaterialProperty property, Vector2 range, float fill) =>
        property.Material.Parameters.Set(property, float.Lerp(range.Y, range.X, Math.Clamp(fill, 0, 1)));

    protected static void SetAlpha(Renderer glow, float alpha)
    {
        if (glow != null)
            glow.SetFade(alpha);
    }
}

/// <summary>A meter of sprites.</summary>
public sealed class RainbowOrbEffect : RainbowIndicatorEffectBase
{
    public MaterialProperty m_FadeProperty;

    /// <summary>The property when full (x) and when empty (y).</summary>
    public Vector2 m_FadeValueRange = new(1, 0);

    // May be missing.
    public SpriteRenderer m_InnerGlow;
    public SpriteRenderer m_OutGlow;

    protected override void UpdateVisualisation(float value)
    {
        SetProperty(m_FadeProperty, m_FadeValueRange, value);
        SetAlpha(m_InnerGlow, value);
        SetAlpha(m_OutGlow, value);
    }
}

/// <summary>A meter on a canvas, which is locked until the player has come far enough for rainbows.</summary>
public sealed class PaletteIndicatorEffect : RainbowIndicatorEffectBase
{
    public MaterialProperty m_PaletteFadeProperty;

    /// <summary>The property when full (x) and when empty (y).</summary>
    public Vector2 m_PaletteFadeValueRange = new(1, 0);

    /// <summary>A colour, whose alpha shows the paint.</summary>
    public MaterialProperty m_PaletteColorProperty;

    public Image m_RainbowIcon;
    public Sprite m_SpriteRainbow;
    public Sprite m_SpriteRainbowLock;

    /// <summary>Shown while there are no rainbows yet.</summary>
    public SceneObject Lock;

    // May be missing.
    public Image m_PaletteBackGlow;
    public Image m_PaletteGlow;

    /// <summary>How the glows follow the fill.</summary>
    public CTweenEase m_Ease;

    /// <summary>Plays when the full meter empties; may be missing.</summary>
    public Particles m_Blast;

    [Stored] float m_PaintingsColor = 1;

    CTween.EaseTypeAction ease;

    public static bool RainbowActive => LevelFacts.GameLevel() >= Modules.RainbowImagineModule.FirstLevelWithMeter;

    protected override void OnStarted()
    {
        SetFillingValue(0);
        AvtiveView(RainbowActive);
    }

    protected override void OnDestroyed() => SetFillingValue(0);

    public void AvtiveView(bool active)
    {
        m_RainbowIcon.Sprite = active ? m_SpriteRainbow : m_SpriteRainbowLock;
        Lock.Active = !active;
    }

    protected override void UpdateVisualisation(float value)
    {
        SetProperty(m_PaletteFadeProperty, m_PaletteFadeValueRange, value);
        ease ??= CTween.GetEasedMethod(m_Ease, 2, 0.3f);
        SetGlow(ease(value));
    }

    void SetGlow(float alpha)
    {
        SetAlpha(m_PaletteBackGlow, alpha);
        SetAlpha(m_PaletteGlow, alpha);
    }

    public float GetPaintingsColor() => m_PaintingsColor;

    public void SetPaintingslFade(float value)
    {
        if (AreAlike(value, m_PaintingsColor))
            return;
        m_PaintingsColor = value;
        m_PaletteColorProperty.Material.Parameters.Set(m_PaletteColorProperty, Color.White.WithAlpha(value));
    }

    /// <summary>The paint fades as a whole, and is back for the next fill.</summary>
    public override Sequence Fade(float duration) => new Sequence()
        .AppendCallback(() =>
        {
            if (m_Blast != null)
                m_Blast.Play();
        })
        .Append(Tween.Value(1, 0, duration, paint =>
        {
            SetPaintingslFade(paint);
            SetGlow(paint);
        }))
        .AppendCallback(() =>
        {
            SetFillingValue(0);
            SetPaintingslFade(1);
        });
}
