using System.Numerics;
using Engine;

namespace Meta.Story;

/// <summary>Keeps what points at an object over it, also when the object moves or the window changes its size.</summary>
public sealed class Follower : Component
{
    Transform leader;
    Vector3 offset;

    /// <param name="pointer">Its object is moved.</param>
    /// <param name="leader">Nothing lets go.</param>
    /// <param name="offset">In the world.</param>
    public static void Tie(Component pointer, Transform leader, Vector3 offset = default)
    {
        var follower = pointer.SceneObject.GetOrAdd<Follower>();
        (follower.leader, follower.offset) = (leader, offset);
        follower.OnFrame();
    }

    protected override void OnFrame()
    {
        if (leader != null)
            Transform.Position = leader.Position + offset;
    }
}
