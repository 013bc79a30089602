using System.Numerics;

namespace Engine;

/// <summary>A body of triangles for a picture to lie on.</summary>
public sealed class Mesh : Record
{
    public Vector3[] Points = [];

    /// <summary>For each point its place in the picture, 0 to 1 from the lower left corner.</summary>
    public Vector2[] PicturePoints = [];

    /// <summary>Three to a triangle; clockwise where one looks at the front.</summary>
    public ushort[] Indices = [];

    /// <summary>Where in the indices each part begins; a renderer may draw every part in its own way.</summary>
    public int[] Parts = [0];

    public ReadOnlySpan<ushort> IndicesOf(int part) => Indices.AsSpan(Parts[part]..(part + 1 < Parts.Length ? Parts[part + 1] : Indices.Length));

    public static Mesh Quad(Vector2 size)
    {
        Vector2[] corners = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)];
        return new()
        {
            Name = "Quad",
            Points = Array.ConvertAll(corners, corner => new Vector3((corner - new Vector2(0.5f)) * size, 0)),
            PicturePoints = corners,
            Indices = [0, 1, 2, 0, 2, 3],
        };
    }

    /// <summary>The picture lies around it as on a globe, its left and right edges at the back.</summary>
    public static Mesh Ball(float radius, int rings = 16)
    {
        var columns = rings * 2;
        var points = new List<Vector3>();
        var picture = new List<Vector2>();
        var indices = new List<ushort>();
        for (var ring = 0; ring <= rings; ring++)
            for (var column = 0; column <= columns; column++)
            {
                var (sinUp, cosUp) = MathF.SinCos(MathF.PI * ring / rings);
                var (sinAround, cosAround) = MathF.SinCos(MathF.Tau * column / columns);
                points.Add(new Vector3(-sinAround * sinUp, -cosUp, cosAround * sinUp) * radius);
                picture.Add(new((float)column / columns, (float)ring / rings));
                if (ring == rings || column == columns)
                    continue;
                var at = ring * (columns + 1) + column;
                foreach (var corner in (ReadOnlySpan<int>)[at, at + columns + 1, at + columns + 2, at, at + columns + 2, at + 1])
                    indices.Add((ushort)corner);
            }
        return new() { Name = "Ball", Points = [.. points], PicturePoints = [.. picture], Indices = [.. indices] };
    }
}
