using System.Numerics;
using Content;
using Engine;
using Game.Ui;
using SkiaSharp;

#nullable disable

namespace Tests;

/// <summary>
/// Draws who takes a click at each place of a test's game, over a picture of the moment. What looks like one thing should have one colour;
/// grey keeps a click and does nothing, and what has no colour lets it through to the room.
/// </summary>
static class HitMap
{
    /// <summary>Pixels of the places that are asked.</summary>
    const int Side = 8;

    /// <param name="game">As it is now.</param>
    /// <param name="name">Of the file, which goes to the <see cref="Reel.Folder"/>.</param>
    public static void Save(HeadlessGame game, string name)
    {
        var size = game.World.ScreenSize;
        using var surface = SKSurface.Create(new SKImageInfo((int)size.X, (int)size.Y));
        game.World.Draw(surface.Canvas);
        using var paint = new SKPaint();
        var places = new Dictionary<SceneObject, List<Vector2>>();
        for (var x = Side / 2; x < size.X; x += Side)
            for (var y = Side / 2; y < size.Y; y += Side)
            {
                if (game.World.Interaction.HitsAt(new(x, y)) is not [{ Transform: Rectangle } top, ..])
                    continue;
                var taker = TakerAbove(top);
                if (taker is not null && !places.TryAdd(taker, [new(x, y)]))
                    places[taker].Add(new(x, y));
                paint.Color = (taker is null ? SKColors.Gray : SKColor.FromHsv(places.Keys.ToList().IndexOf(taker) * 83 % 360, 90, 90)).WithAlpha(150);
                surface.Canvas.DrawRect(x - Side / 2, size.Y - y - Side / 2, Side, Side, paint);
            }

        using var font = new SKFont(SKTypeface.Default, 12) { Embolden = true };
        paint.Color = SKColors.Black;
        foreach (var (taker, all) in places)
            surface.Canvas.DrawText(taker.Name, all.Average(place => place.X), size.Y - all.Average(place => place.Y), SKTextAlign.Center, font, paint);
        Directory.CreateDirectory(Reel.Folder);
        using var picture = surface.Snapshot();
        using var encoded = picture.Encode(SKEncodedImageFormat.Png, 90);
        File.WriteAllBytes(Path.Combine(Reel.Folder, $"{name}.png"), encoded.ToArray());
    }

    /// <summary>What the HUD shows at places where a click goes to something else.</summary>
    public static List<string> LetThrough(HeadlessGame game)
    {
        var hud = game.WaitFor<InterfaceController>().SceneObject;
        return [.. hud.FindAll<Graphic>().Where(graphic => IsVisible(graphic) && Places(graphic.Rectangle).Any(place => !IsMet(place))).Select(graphic => graphic.ToString())];

        bool IsMet(Vector2 pixel) => game.World.Interaction.HitsAt(pixel) is [var top, ..] && top.IsWithin(hud);

        IEnumerable<Vector2> Places(Rectangle box) =>
            from x in (float[])[0.1f, 0.5f, 0.9f]
            from y in (float[])[0.1f, 0.5f, 0.9f]
            select game.World.Camera.WorldToScreen(box.PointToWorld(new(box.LocalRect.Min + new Vector2(x, y) * box.Size, 0)));
    }

    static bool IsVisible(Graphic graphic)
    {
        for (var at = graphic.SceneObject; at is not null; at = at.Parent)
            if (at.Get<CanvasGroup>() is { Alpha: 0 })
                return false;
        return graphic is { Enabled: true, Color.A: > 0 };
    }

    static SceneObject TakerAbove(SceneObject at)
    {
        while (at is not null && at.Get<IClickable>() is null && at.Get<EventTrigger>() is null)
            at = at.Parent;
        return at;
    }
}
