using System.Numerics;
using Engine;

namespace Bench;

struct TurningQuad
{
    public Vector2 Place;
    public float Angle, Size;
    public uint Color;

    public static TurningQuad Any(RandomSource chance) => new()
    {
        Place = new(chance.Range(-6f, 6f), chance.Range(-3.3f, 3.3f)),
        Angle = chance.Range(0f, 6f),
        Size = chance.Range(0.2f, 0.5f),
        Color = new Color(chance.Value, chance.Value, chance.Value, 0.8f).Argb,
    };

    /// <summary>Lower left, upper left, upper right, lower right.</summary>
    public readonly void Corners(Span<Vector2> into)
    {
        var (sin, cos) = MathF.SinCos(Angle);
        var (right, up) = (new Vector2(cos, sin) * (Size / 2), new Vector2(-sin, cos) * (Size / 2));
        into[0] = Place - right - up;
        into[1] = Place - right + up;
        into[2] = Place + right + up;
        into[3] = Place + right - up;
    }
}
