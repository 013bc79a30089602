/*
 * Packs the used parts of drawings onto textures and gives back one sprite for each drawing. Place
 * first decides page and position for all of them, then Build paints page after page and cuts the
 * sprites from it. A position is the upper left of the used part; its margin lies outside.
 */
using Engine;
using SkiaSharp;

namespace Content;

/// <summary>Puts drawings on as few pages as they need.</summary>
static class Atlas
{
    const int PageSide = 2048;
    const int Margin = 4;

    /// <summary>Larger ones, such as the walls of a room, have a page of their own, which is read only when they are shown.</summary>
    const int LargestShared = PageSide * PageSide / 4;

    /// <summary>
    /// Pages are painted while the caller enumerates, so the drawings must not be disposed before
    /// the last sprite is taken.
    /// </summary>
    public static IEnumerable<Sprite> Build(string name, IReadOnlyList<Drawing> drawings)
    {
        foreach (var (number, placed) in Place(drawings).Index())
        {
            // A page shrinks to what it holds: a lone used part of 100 by 50 at (4, 4) gives 108
            // by 58 pixels.
            var width = placed.Max(one => one.At.X + one.Drawing.Used.Width + Margin);
            var height = placed.Max(one => one.At.Y + one.Drawing.Used.Height + Margin);
            using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
            foreach (var (drawing, at) in placed)
                drawing.DrawOn(surface.Canvas, at, Margin);
            var page = new Texture($"{name} {number + 1}", surface.Snapshot()) { IsFine = placed.All(one => one.Drawing.IsFine) };
            foreach (var (drawing, at) in placed)
                yield return drawing.ToSprite(page, at);
        }
    }

    /// <summary>Rows from the top down, the tallest first.</summary>
    static List<List<(Drawing Drawing, SKPointI At)>> Place(IReadOnlyList<Drawing> drawings)
    {
        static bool IsLarge(Drawing drawing) => drawing.Used.Width * drawing.Used.Height > LargestShared || drawing.Used.Width > PageSide - 2 * Margin;

        var pages = drawings.Where(IsLarge).Select(large => new List<(Drawing, SKPointI)> { (large, new(Margin, Margin)) }).ToList();
        var (x, y, row) = (Margin, Margin, 0);
        var page = new List<(Drawing, SKPointI)>();
        var shared = drawings.Where(drawing => !IsLarge(drawing));
        // Falling heights waste little of a row, and the name settles ties so that the order of
        // input doesn't change the page.
        foreach (var drawing in shared.OrderByDescending(drawing => drawing.Used.Height).ThenBy(drawing => drawing.Name, StringComparer.Ordinal))
        {
            // Both margins count here, but x already stands behind the left one, hence the
            // subtraction below. A part 100 wide at x = 4 reaches 108 with its margin, and the
            // next starts at 112.
            var (width, height) = (drawing.Used.Width + 2 * Margin, drawing.Used.Height + 2 * Margin);
            if (x + width - Margin > PageSide)
            {
                x = Margin;
                y += row;
                row = 0;
            }
            if (y + height - Margin > PageSide)
            {
                pages.Add(page);
                page = [];
                x = Margin;
                y = Margin;
                row = 0;
            }
            page.Add((drawing, new(x, y)));
            (x, row) = (x + width, Math.Max(row, height));
        }
        if (page.Count > 0)
            pages.Add(page);
        return pages;
    }
}
