using SkiaSharp;

namespace Engine;

/// <summary>Shows which control the keys have led to: a strong frame with white edges, which stands out from any ground.</summary>
static class SelectionFrame
{
    // Pixels of a picture that is 720 high.
    const float Gap = 6, Rounding = 16, Width = 5, EdgeWidth = 9;

    static readonly SKColor line = new(0xFF0B7285), edge = SKColors.White;

    public static void Draw(World world, SKCanvas canvas)
    {
        var interaction = world.Interaction;
        if (!interaction.ShowsSelection || interaction.Selected is not { ActiveInScene: true, Transform: Rectangle shown } selected)
            return;
        if (!interaction.IsInReach(selected))
            return;
        var scale = world.ScreenSize.Y / 720;
        var area = Bounds.Around(shown.LocalRect, shown);
        var (low, high) = (world.Camera.WorldToScreen(area.Min), world.Camera.WorldToScreen(area.Max));
        var frame = new SKRect(low.X, world.ScreenSize.Y - high.Y, high.X, world.ScreenSize.Y - low.Y);
        frame.Inflate(Gap * scale, Gap * scale);
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke };
        foreach (var (color, width) in new[] { (edge, EdgeWidth), (line, Width) })
        {
            (paint.Color, paint.StrokeWidth) = (color, width * scale);
            canvas.DrawRoundRect(frame, Rounding * scale, Rounding * scale, paint);
        }
    }
}
