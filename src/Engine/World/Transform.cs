using System.Numerics;

namespace Engine;

/// <summary>Where an object stands: position, rotation and scale against its parent, and what follows from them in the world. x points right, y up.</summary>
public class Transform : Component
{
    [Stored] Vector3 localPosition;
    [Stored] Quaternion localRotation = Quaternion.Identity;
    [Stored] Vector3 localScale = Vector3.One;

    Matrix4x4 toWorld;
    bool isCurrent;

    /// <summary>Grows whenever the place in the world may have changed, so that whoever draws can keep what it worked out.</summary>
    public int Version { get; private set; }

    public Transform? Parent => SceneObject?.Parent?.Transform;

    public virtual Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            if (localPosition == value)
                return;
            localPosition = value;
            Invalidate();
        }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            localRotation = value;
            Invalidate();
        }
    }

    [Operation]
    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            if (localScale == value)
                return;
            localScale = value;
            Invalidate();
        }
    }

    /// <summary>Degrees about x, y and z, read back as 0 to 360.</summary>
    public Vector3 LocalAngles
    {
        get => Angles.FromRotation(localRotation);
        set => LocalRotation = Angles.ToRotation(value);
    }

    public Vector3 WorldAngles => Angles.FromRotation(Rotation);

    public Vector3 Position
    {
        get => ToWorld.Translation;
        set => LocalPosition = Parent is { } parent ? parent.PointToLocal(value) : value;
    }

    public Quaternion Rotation
    {
        get => Parent is { } parent ? parent.Rotation * localRotation : localRotation;
        set => LocalRotation = Parent is { } parent ? Quaternion.Normalize(Quaternion.Inverse(parent.Rotation) * value) : value;
    }

    /// <summary>The scale in the world, as exact as a turned and stretched parent allows.</summary>
    public Vector3 Scale => Parent is { } parent ? parent.Scale * localScale : localScale;

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    public ref readonly Matrix4x4 ToWorld
    {
        get
        {
            if (!isCurrent)
            {
                toWorld = LocalMatrix();
                if (Parent is { } parent)
                    toWorld *= parent.ToWorld;
                isCurrent = true;
            }
            return ref toWorld;
        }
    }

    public Vector3 PointToWorld(Vector3 local) => Vector3.Transform(local, ToWorld);

    /// <summary>The inverse of <see cref="PointToWorld"/>; an axis with scale 0 gives 0, never infinity.</summary>
    public Vector3 PointToLocal(Vector3 world)
    {
        if (Parent is { } parent)
            world = parent.PointToLocal(world);
        var turned = Vector3.Transform(world - LocalPosition, Quaternion.Inverse(localRotation));
        return new(Divide(turned.X, localScale.X), Divide(turned.Y, localScale.Y), Divide(turned.Z, localScale.Z));
    }

    /// <summary>A flat point of the world as seen from the object, whatever the depth; false when the object is flattened to a line.</summary>
    public bool TryToLocal(Vector2 point, out Vector2 local)
    {
        ref readonly var m = ref ToWorld;
        var area = m.M11 * m.M22 - m.M12 * m.M21;
        var (x, y) = (point.X - m.M41, point.Y - m.M42);
        local = new Vector2(x * m.M22 - y * m.M21, y * m.M11 - x * m.M12) / area;
        return area != 0;
    }

    /// <summary>Marks the place in the world of this object and all below it as to be worked out anew.</summary>
    protected internal void Invalidate()
    {
        if (!isCurrent && Version > 0)
            return;
        isCurrent = false;
        Version++;
        if (SceneObject is null)
            return;
        foreach (var child in SceneObject.ChildList)
            child.Transform.Invalidate();
    }

    internal virtual void OnParentChanged()
    {
        isCurrent = true;
        Invalidate();
    }

    /// <summary>Copies the placement against the parent.</summary>
    public void CopyLocalFrom(Transform other)
    {
        LocalPosition = other.LocalPosition;
        LocalRotation = other.localRotation;
        LocalScale = other.localScale;
    }

    /// <summary>Copies the placement in the world.</summary>
    public void CopyWorldFrom(Transform other) => SetWorld(other.Position, other.Rotation, other.Scale);

    internal void SetWorld(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        var parentScale = Parent?.Scale ?? Vector3.One;
        LocalScale = new(Divide(scale.X, parentScale.X), Divide(scale.Y, parentScale.Y), Divide(scale.Z, parentScale.Z));
        Rotation = rotation;
        Position = position;
    }

    Matrix4x4 LocalMatrix()
    {
        var matrix = Matrix4x4.CreateFromQuaternion(localRotation);
        matrix.X *= localScale.X;
        matrix.Y *= localScale.Y;
        matrix.Z *= localScale.Z;
        matrix.Translation = LocalPosition;
        return matrix;
    }

    static float Divide(float value, float by) => by == 0 ? 0 : value / by;
}
