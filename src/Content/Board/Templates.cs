using System.Numerics;
using Engine;
using GameCore;

namespace Content.Board;

/// <summary>What the templates of element kinds have in common.</summary>
static class Templates
{
    /// <summary>Is all there at a "_Fade" of 0, and melts away in blotches towards 1.</summary>
    public static Material Dissolving() => new(dissolve);

    static readonly Shader dissolve = new("Dissolve", """
        uniform shader _MainTex;
        uniform float4 _Region;
        uniform float _Fade;

        half4 main(float2 texel) {
            float2 at = (texel - _Region.xy) / _Region.zw * 14;
            float blotch = 0.5 + 0.25 * (sin(at.x + 1.7 * sin(at.y * 0.7)) + sin(at.y + 1.3 * sin(at.x * 0.9)));
            return _MainTex.eval(texel) * half(saturate((blotch + 0.25 - _Fade * 1.25) * 4));
        }
        """);

    /// <summary>Of the drawings of what fills a cell, which are 128 pixels wide.</summary>
    public const float PixelsPerUnit = 85;

    /// <summary>A figure that fills a cell, to be put together from parts of its drawing.</summary>
    public static SkeletonBuilder Figure(string name) => new(name, 128, 128, PixelsPerUnit);

    /// <summary>The view of an element: one picture, or none.</summary>
    public static T View<T>(Sprite? sprite = null) where T : RealAttribute, new()
    {
        var view = new SceneObject(sprite?.Name ?? typeof(T).Name);
        if (sprite is not null)
            view.Add(new SpriteRenderer { Sprite = sprite, Layer = GameDefines.AttributesLayer });
        return view.Add<T>();
    }

    /// <summary>Adds a picture to a view, as an object of its own. Without an order it lies over those that were added before.</summary>
    public static SpriteRenderer Part(this SceneObject view, string name, Sprite? sprite, int? order = null, float scale = 1)
    {
        var part = view.AddChild(name);
        part.Transform.LocalScale = new(scale);
        return part.Add(new SpriteRenderer { Sprite = sprite, Layer = GameDefines.AttributesLayer, Order = order ?? view.Children.Count });
    }

    /// <summary>The part is there, but clear until it is faded in.</summary>
    public static SpriteRenderer Unseen(this SpriteRenderer part)
    {
        part.Color = Color.White.WithAlpha(0);
        return part;
    }

    /// <summary>Adds a number to a view; its size is in hundredths of a unit.</summary>
    public static TextMesh Number(this SceneObject view, float size, Color color, int order)
    {
        var number = view.AddChild("Number").Add(new TextMesh { Color = color, Layer = GameDefines.AttributesLayer, Order = order });
        number.Settings = number.Settings with { FontSize = (int)size, Style = FontStyle.Bold };
        return number;
    }

    /// <summary>A place in a drawing, in its pixels from the upper left, against its middle in units.</summary>
    public static Vector3 At(Sprite drawing, float x, float y) => new Vector3(x - drawing.Size.X / 2, drawing.Size.Y / 2 - y, 0) / drawing.PixelsPerUnit;

    /// <summary>Gives the object the clips that it answers with, by their names.</summary>
    public static T Plays<T>(this SceneObject body, params Clip[] clips) where T : AnimatedBlocker, new() =>
        body.Add(new T { m_Animation = body.Add(new ClipPlayer { States = [.. clips.Select(clip => new ClipState { Clip = clip })] }) });

    /// <summary>The answer to a hand that tries to move what can't be moved.</summary>
    public static Clip Rattle(string path = "") => new("Block", 0.3f,
        ClipTrack.Of((Transform body) => body.LocalAngles.Z, Curve.Through((0, 0), (0.05f, 6), (0.12f, -5), (0.19f, 3), (0.25f, -1.5f), (0.3f, 0)), path));

    /// <summary>Gives way under a hit, is at its largest after 0.13 seconds, and settles.</summary>
    public static Clip Squash(string path = "") => new("Break", 0.3f,
        ClipTrack.Of((Transform body) => body.LocalScale.X, Curve.Through((0, 1), (0.06f, 1.14f), (0.13f, 1.08f), (0.21f, 0.97f), (0.3f, 1)), path),
        ClipTrack.Of((Transform body) => body.LocalScale.Y, Curve.Through((0, 1), (0.06f, 0.82f), (0.13f, 1.2f), (0.21f, 0.96f), (0.3f, 1)), path));
}
