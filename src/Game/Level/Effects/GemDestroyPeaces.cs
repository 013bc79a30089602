using System.Linq;
using Engine;

namespace Animations;

/// <summary>The splinters of a gem. A clip moves them and calls their operations.</summary>
public sealed class GemDestroyPeaces : Component
{
    public float hide_time = 0.2f;
    public float bigger_radius = 1;
    public float smaller_radius = 0.75f;
    public SpriteRenderer[] big_peaces = [];
    public SpriteRenderer[] small_peaces = [];

    public void SetColor(Color col)
    {
        foreach (var piece in small_peaces.Concat(big_peaces))
            piece.Color = col;
    }

    [Operation]
    public void HideBig() => Hide(big_peaces);

    [Operation]
    public void HideSmall() => Hide(small_peaces);

    void Hide(SpriteRenderer[] pieces)
    {
        foreach (var piece in pieces)
            piece.FadeTo(0, hide_time);
    }

    /// <summary>Their fades end with them.</summary>
    [Operation]
    public void Destroy() => SceneObject.Destroy();
}
