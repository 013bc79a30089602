using System;
using System.Numerics;
using Engine;

namespace Meta.Story;

public static class TriggerCover
{
    static readonly Vector2 sizeOverSprites = new(200);

    /// <summary>Lays the trigger over an object, in its size, to hear one kind of event.</summary>
    public static void Cover(this EventTrigger trigger, Transform anchor, PointerEventKind kind, Action touched)
    {
        (trigger.Rectangle.Pivot, trigger.Rectangle.Size) = anchor is Rectangle box ? (box.Pivot, box.Size) : (new Vector2(0.5f), sizeOverSprites);
        trigger.Entries.Clear();
        trigger.Add(kind, pointer =>
        {
            // What the object wouldn't take yet, because it costs something, the trigger doesn't take in its place.
            if (trigger.World.Interaction.Counts(anchor.SceneObject, pointer.Position))
                touched();
        });
        trigger.SceneObject.Active = true;
        Follower.Tie(trigger, anchor);
    }
}
