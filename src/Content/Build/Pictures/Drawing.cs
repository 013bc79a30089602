using System.Numerics;
using Engine;
using SkiaSharp;
using Svg;
using Svg.Model.Services;
using Svg.Skia;

namespace Content;

/// <summary>An SVG file, drawn at the density that its facts ask for.</summary>
sealed class Drawing : IDisposable
{
    readonly SKImage image;
    readonly Vector2 size;
    readonly PictureFacts facts;
    readonly Vector2[][] outline;

    public Drawing(string name, string path, PictureFacts facts)
    {
        Name = name;
        this.facts = facts;
        // Names of gradients repeat between files, so each has a document of its own.
        using var svg = new SKSvg();
        var picture = svg.FromSvgDocument(Open(path)) ?? throw new FormatException($"{path} can't be drawn");
        size = new(picture.CullRect.Width, picture.CullRect.Height);
        image = Draw(picture, facts.Density);
        Used = facts.IsWhole ? image.Info.Rect : FindUsed(image);
        outline = facts.IsOutlined ? Outline.Trace(picture, facts) : [];
    }

    public string Name { get; }

    public bool IsFine => facts.Density >= 2;

    /// <summary>The part that isn't empty, in pixels of the density drawn, from the upper left.</summary>
    public SKRectI Used { get; }

    /// <summary>Puts the used part on a page, its outermost pixels repeated around it so that a neighbour never shines in.</summary>
    public void DrawOn(SKCanvas page, SKPointI at, int margin)
    {
        using var part = image.Subset(Used);
        using var repeated = part.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, SKSamplingOptions.Default, SKMatrix.CreateTranslation(at.X, at.Y));
        using var paint = new SKPaint { Shader = repeated, BlendMode = SKBlendMode.Src };
        page.DrawRect(SKRect.Create(at.X - margin, at.Y - margin, part.Width + 2 * margin, part.Height + 2 * margin), paint);
    }

    public Sprite ToSprite(Texture page, SKPointI at) => new(Name, page, new(at.X, at.Y, Used.Width, Used.Height), facts.Pivot)
    {
        Size = size,
        Trimmed = new(new Vector2(Used.Left, size.Y * facts.Density - Used.Bottom) / facts.Density, new Vector2(Used.Width, Used.Height) / facts.Density),
        PixelsPerUnit = facts.Unit,
        Border = facts.Border,
        Outline = outline,
    };

    public void Dispose() => image.Dispose();

    /// <summary>
    /// A shape's own opacity takes a layer, for a level or upright line one as large as the picture. Where there is nothing
    /// but a line, the line's opacity gives the same.
    /// </summary>
    static SvgDocument? Open(string path)
    {
        var document = SvgService.Open(path);
        foreach (var shape in document?.Descendants().OfType<SvgPathBasedElement>() ?? [])
        {
            if (shape.Opacity == 1 || shape.Fill != SvgPaintServer.None || shape.Children.Count > 0)
                continue;
            shape.StrokeOpacity *= shape.Opacity;
            shape.Opacity = 1;
        }
        return document;
    }

    static SKImage Draw(SKPicture picture, float density)
    {
        var bounds = picture.CullRect;
        var (width, height) = ((int)MathF.Ceiling(bounds.Width * density), (int)MathF.Ceiling(bounds.Height * density));
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Scale(density);
        surface.Canvas.Translate(-bounds.Left, -bounds.Top);
        surface.Canvas.DrawPicture(picture);
        return surface.Snapshot();
    }

    static SKRectI FindUsed(SKImage image)
    {
        using var pixels = image.PeekPixels();
        var used = SKRectI.Empty;
        for (var y = 0; y < image.Height; y++)
        {
            var row = pixels.GetPixelSpan<uint>(0, y)[..image.Width];
            var first = row.IndexOfAnyExcept(0u);
            if (first < 0)
                continue;
            var line = new SKRectI(first, y, row.LastIndexOfAnyExcept(0u) + 1, y + 1);
            used = used.IsEmpty ? line : SKRectI.Union(used, line);
        }
        if (used.IsEmpty)
            return new(0, 0, 1, 1);
        // One empty pixel stays around, where there is one: soft edges fade into it.
        used.Inflate(1, 1);
        return SKRectI.Intersect(used, new(0, 0, image.Width, image.Height));
    }
}
