using System;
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
        if (leader != null) Transform.Position = leader.Position + offset;
    }
}

public static class Triggers
{
    static readonly Vector2 sizeOverSprites = new(200);

    /// <summary>Lays the trigger over an object, in its size, to hear one kind of event.</summary>
    public static void Cover(this EventTrigger trigger, Transform anchor, PointerEventKind kind, Action touched)
    {
        (trigger.Rectangle.Pivot, trigger.Rectangle.Size) = anchor is Rectangle box ? (box.Pivot, box.Size) : (new Vector2(0.5f), sizeOverSprites);
        trigger.Entries.Clear();
        trigger.Add(kind, _ => touched());
        trigger.SceneObject.Active = true;
        Follower.Tie(trigger, anchor);
    }
}
