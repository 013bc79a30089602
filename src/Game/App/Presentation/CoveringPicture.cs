using System;
using Engine;

namespace Game.App;

/// <summary>Enlarges its rectangle as far as is needed to leave nothing of its parent's uncovered.</summary>
public sealed class CoveringPicture : Component
{
    Rectangle covered;

    protected override void OnEnabled()
    {
        covered = SceneObject.Parent.Rectangle;
        covered.SizeChanged += Fit;
        Fit();
    }

    protected override void OnDisabled() => covered.SizeChanged -= Fit;

    void Fit()
    {
        var needed = covered.Size / Rectangle.Size;
        Transform.LocalScale = new(Math.Max(1, Math.Max(needed.X, needed.Y)));
    }
}
