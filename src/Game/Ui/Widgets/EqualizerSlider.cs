using System;
using System.Linq;
using System.Numerics;
using Engine;
using OvellPlugins.Tweens;

namespace OvellPlugins.UI;

public class SliderEvent : SceneEvent<float>;

/// <summary>A slider made of bars, which rise and widen around its value.</summary>
public class EqualizerSlider : Selectable, IDraggable
{
    /// <summary>0 to 1.</summary>
    public float m_Value;
    public Rectangle m_HandleRect;

    /// <summary>With it, a press leaves the value alone and a drag counts from there.</summary>
    public Rectangle m_HandleContainerRect;

    /// <summary>Its children are the bars.</summary>
    public Rectangle m_Content;

    /// <summary>The height of a bar far from the value, as a part of the whole.</summary>
    public float m_VerticalAmplitude = 1;
    public float m_HorizontalWeight = 1;

    /// <summary>The part of its width that the bar at the value has gained.</summary>
    public float m_MaxElementAdditionlPropotion;

    /// <summary>How far from the value bars are higher, and how far they are wider.</summary>
    public float m_AffectRange = 0.2f, m_AffectHorizontalRange = 0.2f;
    public CTweenEase m_Ease, m_HorizontalEase;
    public SliderEvent m_OnValueChanged = new();
    public bool m_DelayedUpdateVisuals = true;

    Vector2 m_Offset;

    public float value { get => m_Value; set => Set(value); }
    public SliderEvent onValueChanged { get => m_OnValueChanged; set => m_OnValueChanged = value; }
    public Rectangle content => m_Content;
    public Rectangle rectTransform => Rectangle;

    public virtual void Set(float input, bool sendCallback = true)
    {
        input = float.Clamp(input, 0, 1);
        if (input == m_Value)
            return;
        m_Value = input;
        UpdateVisuals();
        if (sendCallback)
            m_OnValueChanged.Raise(input);
    }

    public void OnPrepareDrag(PointerEvent pointer) => pointer.UsesDragThreshold = false;

    public override void OnPointerDown(PointerEvent pointer)
    {
        if (!IsUsable)
            return;
        base.OnPointerDown(pointer);
        m_Offset = Vector2.Zero;
        if (m_HandleContainerRect == null)
            OnDrag(pointer);
        else if (m_HandleContainerRect.TryToLocal(pointer.WorldPosition, out var local))
            m_Offset = local;
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (IsUsable && (m_HandleContainerRect.IfAlive() ?? m_Content) is { Width: > 0 } area && area.TryToLocal(pointer.WorldPosition, out var local))
            Set((local - area.LocalRect.Min - m_Offset).X / area.Width);
    }

    protected override void OnCreated() => Rectangle.SizeChanged += UpdateVisuals;

    protected override void OnFrame()
    {
        if (m_DelayedUpdateVisuals)
            UpdateVisuals();
    }

    void UpdateVisuals()
    {
        m_DelayedUpdateVisuals = false;
        if (m_Content.IfAlive()?.SceneObject.Children is not { Count: > 0 } bars)
            return;
        float Bump(int bar, float range, CTweenEase ease)
        {
            var place = (float)bar / int.Max(bars.Count - 1, 1);
            var nearness = float.Clamp(1 - MathF.Abs(place - m_Value) / range, 0, 1);
            return float.Clamp(CTween<float>.GetEasedMethod(ease)(nearness), 0, 1);
        }

        var widest = 1 / (1 - m_MaxElementAdditionlPropotion);
        var weights = bars.Select((_, i) => float.Lerp(1, widest, Bump(i, m_AffectHorizontalRange, m_HorizontalEase))).ToArray();
        var (x, whole) = (0f, weights.Sum());
        foreach (var (i, bar) in bars.Select(bar => bar.Rectangle).Index())
        {
            var size = m_Content.Size * new Vector2(weights[i] / whole, float.Lerp(m_VerticalAmplitude, 1, Bump(i, m_AffectRange, m_Ease)));
            bar.SetAnchors(Vector2.Zero, Vector2.Zero);
            (bar.Size, bar.AnchoredPosition) = (size, size / 2 + new Vector2(x, 0));
            x += size.X;
        }
    }
}
