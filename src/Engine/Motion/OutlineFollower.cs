using System.Numerics;

namespace Engine;

/// <summary>Keeps a collider on the outline of what a skeleton shows in one slot, however it moves.</summary>
public sealed class OutlineFollower : Component
{
    /// <summary>The one on the same object when none is given.</summary>
    public Skeleton? Skeleton;

    public string Slot = "";

    PolygonCollider? area;

    /// <summary>Follows the outline; made when it is first asked for.</summary>
    public PolygonCollider Area
    {
        get
        {
            if (area is not null)
                return area;
            area = SceneObject.Add<PolygonCollider>();
            Follow();
            return area;
        }
    }

    protected internal override void OnEnabled() => Area.Enabled = true;
    protected internal override void OnDisabled() => Area.Enabled = false;
    protected internal override void OnFrame() => Follow();

    void Follow()
    {
        var skeleton = Skeleton ?? Get<Skeleton>();
        var place = Matrix3x2.Identity;
        var outline = skeleton?.PartOf(Slot, out place)?.Sprite?.Outline ?? [];
        var paths = Area.Paths;
        if (paths.Length != outline.Length)
            Area.Paths = paths = new Vector2[outline.Length][];
        for (var i = 0; i < outline.Length; i++)
        {
            if (paths[i]?.Length != outline[i].Length)
                paths[i] = new Vector2[outline[i].Length];
            for (var j = 0; j < outline[i].Length; j++)
            {
                var point = Vector2.Transform(outline[i][j], place);
                if (skeleton!.Transform != Transform)
                {
                    var local = Transform.PointToLocal(skeleton.Transform.PointToWorld(new(point, 0)));
                    point = new(local.X, local.Y);
                }
                paths[i][j] = point;
            }
        }
    }
}
