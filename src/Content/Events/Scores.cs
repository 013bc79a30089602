using Engine;
using Game.Foundation;
using GameCore;

namespace Content;

/// <summary>How events show what the player has just gained.</summary>
static class Scores
{
    /// <summary>The template of the "+3" that rises from the board.</summary>
    public static T Rising<T>(T view, Sprite picture) where T : RisingScore
    {
        const int order = RealAttribute.FlyingOrder;
        var marker = new SceneObject("Score");
        var (icon, count) = (marker.AddChild("Icon"), marker.AddChild("Count"));
        icon.Transform.LocalPosition = new(-0.6f, 0, 0);
        icon.Transform.LocalScale = new(1.05f / picture.Area.Width);
        count.Transform.LocalPosition = new(-0.05f, 0, 0);
        view.m_Renderer = icon.Add(new SpriteRenderer { Sprite = picture, Layer = "GameAttributes", Order = order });
        view.m_Text = count.Add(new TextMesh
        {
            Content = "+3", Layer = "GameAttributes", Order = order, Color = Kit.Cream,
            Settings = new()
            {
                FontSize = 105,
                Style = FontStyle.Bold,
                Anchor = TextAnchor.MiddleLeft,
                HorizontalOverflow = HorizontalOverflow.Overflow,
                VerticalOverflow = VerticalOverflow.Overflow,
            },
            Rim = new() { OutlineColor = Kit.Ink, OutlineWidth = 0.11f, ShadowColor = new(0, 0, 0, 0.3f), ShadowOffset = new(0, -0.08f) },
        });
        return marker.Add(view);
    }

    /// <summary>A number that shows beside an event's button and then slips into it.</summary>
    /// <param name="button">The whole, as it stands in its column.</param>
    /// <param name="told">Tells the number.</param>
    /// <param name="side">1 for its right, -1 for its left.</param>
    public static ClipPlayer Beside(SceneObject button, TextEvent told, int side)
    {
        const float seconds = 1.7f;
        var score = button.Box("Score", 0, 0, side * 110);
        score.Add(new CanvasGroup { Alpha = 0, BlocksPointer = false });
        score.Add(new LayoutElement { IgnoresLayout = true });
        told.Bind(score.Title("", 46, 130, 60, y: 10, rim: Kit.Ink), nameof(Text.Content));
        return score.Add(new ClipPlayer
        {
            Clip = new("Score", seconds,
                ClipTrack.Of<CanvasGroup>(group => group.Alpha, Curve.Through((0, 0), (0.15f, 1), (0.3f, 1), (1.3f, 1), (1.45f, 1), (seconds, 0))),
                ClipTrack.Of<Rectangle>(box => box.AnchoredPosition.X, Curve.Through((0, side * 150), (0.3f, side * 116), (1.35f, side * 108), (seconds, side * 20)))),
        });
    }
}
