/*
 * Turns a picture into polygons for hit testing. Trace has the picture drawn small, joins its
 * solid pixels into a region and walks the region's boundary, one contour at a time. Contours that
 * enclose a positive area are thinned by Simplify and Thin, then moved from picture coordinates,
 * where y points down, to units around the pivot.
 */
using System.Numerics;
using SkiaSharp;

namespace Content;

/// <summary>Finds the outline of what is drawn solidly, for pictures that are tapped.</summary>
static class Outline
{
    /// <summary>Pixels of the drawing that one step of the outline spans.</summary>
    const int Step = 4;
    /// <summary>
    /// Out of 255, so about 63 percent: a half-transparent shadow at 128 stays outside.
    /// </summary>
    const byte Solid = 160;

    /// <summary>Closed paths around the pivot, in units; y points up.</summary>
    public static Vector2[][] Trace(SKPicture picture, PictureFacts facts)
    {
        using var solid = FindSolid(picture);
        using var path = solid.GetBoundaryPath();
        var size = new Vector2(picture.CullRect.Width, picture.CullRect.Height);
        var paths = new List<Vector2[]>();
        using var contours = path.CreateRawIterator();
        var points = new SKPoint[4];
        var contour = new List<Vector2>();
        for (var verb = contours.Next(points); verb != SKPathVerb.Done; verb = contours.Next(points))
        {
            if (verb == SKPathVerb.Close)
            {
                // Holes run the other way round; a finger should not fall through them.
                if (Area(contour) > 0 && Simplify(contour) is { Length: > 2 } simple)
                    paths.Add([.. simple.Select(point => (new Vector2(point.X, size.Y - point.Y) - facts.Pivot * size) / facts.Unit)]);
                contour.Clear();
                continue;
            }
            // A move has its point at index 0; a line has its start there and its end at 1. Step
            // scales the small drawing's pixels back to picture size.
            var last = points[verb == SKPathVerb.Move ? 0 : 1];
            contour.Add(new Vector2(last.X, last.Y) * Step);
        }
        return [.. paths];
    }

    /// <summary>
    /// The caller has to dispose the region.
    /// </summary>
    static SKRegion FindSolid(SKPicture picture)
    {
        var bounds = picture.CullRect;
        using var small = new SKBitmap((int)MathF.Ceiling(bounds.Width / Step), (int)MathF.Ceiling(bounds.Height / Step), SKColorType.Alpha8, SKAlphaType.Premul);
        using (var canvas = new SKCanvas(small))
        {
            canvas.Scale(1f / Step);
            canvas.Translate(-bounds.Left, -bounds.Top);
            canvas.DrawPicture(picture);
        }
        var region = new SKRegion();
        var alpha = small.GetPixelSpan();
        for (var y = 0; y < small.Height; y++)
        {
            // Rows may be padded, so they start RowBytes apart, not Width.
            var row = alpha.Slice(y * small.RowBytes, small.Width);
            for (var x = 0; x < row.Length; x++)
            {
                // Collects a run of solid pixels with its end exclusive: 0, 200, 200, 0 gives a
                // rectangle from 1 to 3.
                var start = x;
                while (x < row.Length && row[x] >= Solid)
                    x++;
                if (x > start)
                    region.Op(new SKRectI(start, y, x, y + 1), SKRegionOperation.Union);
            }
        }
        return region;
    }

    /// <summary>
    /// The sign tells the direction: (0,0), (4,0), (4,4), (0,4) gives 16, the reverse order -16.
    /// </summary>
    static float Area(List<Vector2> closed) =>
        closed.Select((point, i) => (point, next: closed[(i + 1) % closed.Count])).Sum(side => side.point.X * side.next.Y - side.next.X * side.point.Y) / 2;

    /// <summary>Leaves out points that lie within a step of the line between their neighbours.</summary>
    static Vector2[] Simplify(List<Vector2> closed)
    {
        if (closed.Count < 3)
            return [];
        // A closed path has no ends to thin between, so it is cut at its first point and the one
        // farthest from that. Each half drops its last point, with which the other begins.
        var far = closed.IndexOf(closed.MaxBy(point => Vector2.DistanceSquared(point, closed[0])));
        return [.. Thin(closed[..(far + 1)]).SkipLast(1), .. Thin([.. closed[far..], closed[0]]).SkipLast(1)];
    }

    static IEnumerable<Vector2> Thin(List<Vector2> line)
    {
        var (from, to) = (line[0], line[^1]);
        var normal = Vector2.Normalize(new(to.Y - from.Y, from.X - to.X));
        // Splits at the point farthest from the line until all lie within Step. Between (0,0) and
        // (40,0), a lone (20,3) goes and (20,8) stays.
        var far = Enumerable.Range(0, line.Count).MaxBy(i => MathF.Abs(Vector2.Dot(line[i] - from, normal)));
        return MathF.Abs(Vector2.Dot(line[far] - from, normal)) <= Step
            ? [from, to]
            : Thin(line[..(far + 1)]).SkipLast(1).Concat(Thin(line[far..]));
    }
}
