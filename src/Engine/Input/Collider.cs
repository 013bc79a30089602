using System.Numerics;

namespace Engine;

/// <summary>An area of the world that the pointer meets on its object, and that can be asked for at a point.</summary>
public abstract class Collider : Component
{
    /// <summary>Moves the area against the object's origin.</summary>
    public Vector2 Offset;

    /// <summary>0 to 31: whoever looks for colliders may leave out some layers.</summary>
    public int Layer;

    /// <summary>The box around it, in the world; right also while inactive.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>Whether the area holds a point of the world; its depth doesn't matter.</summary>
    public bool Contains(Vector2 point) => Transform.TryToLocal(point, out var local) && ContainsLocal(local - Offset);

    protected abstract bool ContainsLocal(Vector2 point);

    protected internal override void OnEnabled() => World.Colliders.Add(this);
    protected internal override void OnDisabled() => World.Colliders.Remove(this);
}

public sealed class BoxCollider : Collider
{
    public Vector2 Size = Vector2.One;

    public override Bounds Bounds => Bounds.Around(new(Offset - Size / 2, Size), Transform);

    protected override bool ContainsLocal(Vector2 point) => Math.Abs(point.X) <= Size.X / 2 && Math.Abs(point.Y) <= Size.Y / 2;
}

public sealed class CircleCollider : Collider
{
    public float Radius = 0.5f;

    public override Bounds Bounds => Bounds.Around(new(Offset - new Vector2(Radius), new Vector2(Radius * 2)), Transform);

    protected override bool ContainsLocal(Vector2 point) => point.LengthSquared() <= Radius * Radius;
}

/// <summary>Closed paths; where two overlap there is a hole.</summary>
public sealed class PolygonCollider : Collider
{
    public Vector2[][] Paths = [];

    public override Bounds Bounds
    {
        get
        {
            var corners = Paths.SelectMany(path => path).Select(point => Transform.PointToWorld(new(point + Offset, 0))).ToArray();
            return corners is [] ? new(Transform.Position, Vector3.Zero) : Bounds.Around(corners);
        }
    }

    protected override bool ContainsLocal(Vector2 point)
    {
        var isInside = false;
        foreach (var path in Paths)
            for (var i = 0; i < path.Length; i++)
            {
                var (a, b) = (path[i], path[(i + 1) % path.Length]);
                if (a.Y > point.Y != b.Y > point.Y && point.X < a.X + (b.X - a.X) * (point.Y - a.Y) / (b.Y - a.Y))
                    isInside = !isInside;
            }
        return isInside;
    }
}

/// <summary>All active colliders of a world.</summary>
public sealed class Colliders
{
    /// <summary>A bit for each layer.</summary>
    public const int AllLayers = -1;

    readonly List<Collider> all = [];
    readonly List<MeshCollider> meshes = [];

    internal void Add(Collider collider) => all.Add(collider);
    internal void Remove(Collider collider) => all.Remove(collider);
    internal void Add(MeshCollider collider) => meshes.Add(collider);
    internal void Remove(MeshCollider collider) => meshes.Remove(collider);

    /// <summary>Adds every flat collider that holds the point, the latest first.</summary>
    public void At(Vector2 point, List<Collider> into, int layers = AllLayers)
    {
        for (var i = all.Count - 1; i >= 0; i--)
            if ((layers >> all[i].Layer & 1) != 0 && all[i].Contains(point))
                into.Add(all[i]);
    }

    /// <summary>Every flat collider that holds the point.</summary>
    public List<Collider> At(Vector2 point, int layers = AllLayers)
    {
        var found = new List<Collider>();
        At(point, found, layers);
        return found;
    }

    /// <summary>Where the ray meets meshes first, the nearest mesh first.</summary>
    public List<RayHit> Along(Ray ray, float length = float.PositiveInfinity, int layers = AllLayers)
    {
        var found = new List<RayHit>();
        foreach (var mesh in meshes)
            if ((layers >> mesh.Layer & 1) != 0 && mesh.Meets(ray, out var hit) && hit.Distance <= length)
                found.Add(hit);
        found.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        return found;
    }
}
