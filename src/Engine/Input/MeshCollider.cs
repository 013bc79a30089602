using System.Numerics;

namespace Engine;

/// <summary>A way of sight. Cameras show things however near they are, so what lies before its origin counts too.</summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 At(float distance) => Origin + Direction * distance;
}

/// <param name="PicturePoint">Place in the mesh's picture, 0 to 1 from the lower left corner.</param>
public readonly record struct RayHit(MeshCollider Collider, Vector3 Point, float Distance, Vector2 PicturePoint);

/// <summary>Lets rays meet the object's mesh, from both sides. Pointer events go to flat colliders only.</summary>
public sealed class MeshCollider : Component
{
    /// <summary>Stands in for the mesh that the object shows.</summary>
    public Mesh? Mesh;

    /// <inheritdoc cref="Collider.Layer"/>
    public int Layer;

    /// <summary>Gives the nearest point of the mesh that lies on the ray.</summary>
    public bool Meets(Ray ray, out RayHit hit)
    {
        hit = default;
        if ((Mesh ?? Get<MeshRenderer>()?.Mesh) is not { } mesh)
            return false;
        var nearest = float.PositiveInfinity;
        for (var i = 0; i < mesh.Indices.Length; i += 3)
        {
            var (a, b, c) = (mesh.Indices[i], mesh.Indices[i + 1], mesh.Indices[i + 2]);
            var corner = Transform.PointToWorld(mesh.Points[a]);
            var (toB, toC) = (Transform.PointToWorld(mesh.Points[b]) - corner, Transform.PointToWorld(mesh.Points[c]) - corner);
            if (!Meets(ray, corner, toB, toC, out var distance, out var shareB, out var shareC) || distance >= nearest)
                continue;
            nearest = distance;
            var picture = mesh.PicturePoints;
            hit = new(this, ray.At(distance), distance, picture[a] + (picture[b] - picture[a]) * shareB + (picture[c] - picture[a]) * shareC);
        }
        return hit.Collider is not null;
    }

    protected internal override void OnEnabled() => World.Colliders.Add(this);
    protected internal override void OnDisabled() => World.Colliders.Remove(this);

    /// <summary>The shares say how far the point lies along the two edges from the corner.</summary>
    static bool Meets(Ray ray, Vector3 corner, Vector3 toB, Vector3 toC, out float distance, out float shareB, out float shareC)
    {
        var across = Vector3.Cross(ray.Direction, toC);
        var volume = Vector3.Dot(toB, across);
        var away = ray.Origin - corner;
        var around = Vector3.Cross(away, toB);
        // A triangle seen from its edge has no volume: the shares are then no numbers, and fit nowhere.
        shareB = Vector3.Dot(away, across) / volume;
        shareC = Vector3.Dot(ray.Direction, around) / volume;
        distance = Vector3.Dot(toC, around) / volume;
        return shareB >= 0 && shareC >= 0 && shareB + shareC <= 1;
    }
}
