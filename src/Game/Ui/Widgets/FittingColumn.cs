using System;
using Engine;

namespace Game.Ui;

/// <summary>Makes its object smaller, as a whole, when that grows higher than the screen has room for.</summary>
public sealed class FittingColumn : Component
{
    /// <summary>What stands above and below it takes so much of the screen's height.</summary>
    public float m_Taken;

    Rectangle screen;

    protected override void OnEnabled()
    {
        screen = Canvas.OutermostAbove(SceneObject).Rectangle;
        screen.SizeChanged += Fit;
        Rectangle.SizeChanged += Fit;
        Fit();
    }

    protected override void OnDisabled()
    {
        screen.SizeChanged -= Fit;
        Rectangle.SizeChanged -= Fit;
    }

    void Fit() => Transform.LocalScale = new(Math.Min(1, (screen.Height - m_Taken) / Math.Max(Rectangle.Height, 1)));
}
