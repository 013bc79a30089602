using System.Globalization;
using System.Numerics;
using System.Xml;
using Engine;

namespace Content;

/// <summary>Pieces of a room are drawn at their place on a screen of 1280 x 720, which their view box tells.</summary>
static class Places
{
    static readonly Vector2 screen = new(1280, 720);

    /// <summary>The place of the picture's pivot in units from the middle of the screen, y up.</summary>
    public static Vector2 Of(Sprite picture)
    {
        using var svg = XmlReader.Create(Path.Combine(Folders.Pictures, picture.Name + ".svg"));
        svg.MoveToContent();
        var box = svg.GetAttribute("viewBox") ?? throw new FormatException($"{picture.Name} has no view box");
        var numbers = box.Split(' ').Select(number => float.Parse(number, CultureInfo.InvariantCulture)).ToArray();
        var pivot = new Vector2(numbers[0], numbers[1]) + new Vector2(picture.Pivot.X, 1 - picture.Pivot.Y) * picture.Size;
        return (pivot - screen / 2) * new Vector2(1, -1) / picture.PixelsPerUnit;
    }
}
