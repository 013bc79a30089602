using System;
using System.Linq;
using System.Numerics;
using Engine;

namespace UiEffect;

/// <summary>Fades all pictures on and below its object towards its left and right edges.</summary>
public sealed class GradientAlphaGroup : Component
{
    [Stored] float m_alphaLeft = 1;
    [Stored] float m_alphaRight = 1;

    readonly RectBorder border = new();
    AlphaGradient[] alphas;
    bool inited;

    public Rectangle mainRect { get; set; }

    public float alphaLeft { get => m_alphaLeft; set => Change(ref m_alphaLeft, value); }

    public float alphaRight { get => m_alphaRight; set => Change(ref m_alphaRight, value); }

    void Change(ref float alpha, float value)
    {
        if (alpha == value)
            return;
        alpha = Math.Clamp(value, 0, 1);
        Refresh();
    }

    protected override void OnCreated() => Init();

    protected override void OnFrame() => Refresh();

    public void Init()
    {
        if (inited)
            return;
        inited = true;
        var graphics = SceneObject.FindAll<Graphic>().ToArray();
        alphas = Array.ConvertAll(graphics, graphic => graphic.SceneObject.GetOrAdd<AlphaGradient>());
        mainRect = Rectangle;
    }

    public void Refresh()
    {
        Init();
        foreach (var alpha in alphas)
            if (alpha != null)
                (alpha.Left, alpha.Right) = border.Interpolate(mainRect, alpha.Rectangle, m_alphaLeft, m_alphaRight);
    }

    public void RectAlphaToZero(float leftVal, float rightVal, float time) { }
}

public sealed class RectBorder
{
    public float rightBorder, leftBorder, topBorder, bottomBorder;

    /// <summary>The opacities at the left and the right edge of a rectangle within the main one.</summary>
    public (float Left, float Right) Interpolate(Rectangle mainRect, Rectangle rect, float alphaMainLeft, float alphaMainRight)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.GetCorners(corners);
        var width = mainRect.Width;
        if (width <= 0)
            return (alphaMainLeft, alphaMainRight);
        var toLeft = Math.Clamp(0.5f - mainRect.PointToLocal(corners[0]).X / width, 0, 1);
        var toRight = Math.Clamp(0.5f + mainRect.PointToLocal(corners[2]).X / width, 0, 1);
        return (Fade(alphaMainLeft, alphaMainRight, toLeft), Fade(alphaMainRight, alphaMainLeft, toRight));
    }

    static float Fade(float near, float far, float way) => Math.Clamp(float.Lerp(1, near, way) * float.Lerp(far, near, way), 0, 1);
}
