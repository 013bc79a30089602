using System.Numerics;

namespace Engine;

/// <summary>Fades its object and all below it, and says whether they can be used.</summary>
public sealed class CanvasGroup : DrawGroup
{
    /// <summary>Multiplied down the tree. Alone it stops no pointer: that is what <see cref="BlocksPointer"/> is for.</summary>
    [Stored, Operation] public float Alpha { get; set; } = 1;

    /// <summary>While false, the pointer meets what lies behind.</summary>
    [Stored, Operation] public bool BlocksPointer { get; set; } = true;

    [Stored] bool interactable = true;
    Color before;

    /// <summary>While false, controls below can't be used and show it.</summary>
    [Operation]
    public bool Interactable
    {
        get => interactable;
        set
        {
            if (interactable == value)
                return;
            interactable = value;
            foreach (var control in SceneObject?.FindAll<Selectable>() ?? [])
                control.UpdateState();
        }
    }

    internal override bool IsVisible => Alpha > 0;

    internal override bool Covers(Camera camera) => Alpha >= 1 && Contents.Covers(camera);

    internal override bool LetsPointerIn(Vector2 point) => BlocksPointer;

    protected internal override void Begin(DrawBatch batch)
    {
        before = batch.Tint;
        batch.Tint = before.WithAlpha(before.A * Math.Clamp(Alpha, 0, 1));
    }

    protected internal override void End(DrawBatch batch) => batch.Tint = before;

    /// <summary>What the groups on an object and above it make of it together; on the object itself only those before a component, if one is given.</summary>
    internal static (float Alpha, bool Interactable, bool BlocksPointer) At(SceneObject? at, Component? before = null)
    {
        var alpha = 1f;
        var interactable = true;
        var blocks = true;
        for (; at is not null; at = at.Parent)
            foreach (var component in at.ComponentList)
            {
                if (component is CanvasGroup { Enabled: true } group)
                {
                    alpha *= Math.Clamp(group.Alpha, 0, 1);
                    interactable &= group.Interactable;
                    blocks &= group.BlocksPointer;
                }
                if (ReferenceEquals(component, before))
                    break;
            }
        return (alpha, interactable, blocks);
    }
}
