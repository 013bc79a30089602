/*
 * A press stores its position and opens a stroke, drags divide the way from the stored position
 * into steps, and the release closes the stroke. Press and drag both go through Tell, which maps a
 * screen point into the object's own space and raises OnPointerDrag.
 */
using System;
using System.Numerics;
using Engine;

namespace OvellPlugins.Drawing;

public interface IPainterInputManager : IPressable, IDraggable
{
    event Action<PointerInfo> OnPointerDrag;
}

/// <summary>Turns strokes over its object into evenly spaced points.</summary>
public class PainterInputManager : Component, IPainterInputManager
{
    /// <summary>Pixels of the screen between two points.</summary>
    public float m_PointerDelta = 10;

    bool isMoving;
    Vector2 position;

    public event Action<PointerInfo> OnPointerDrag;

    public void OnPrepareDrag(PointerEvent pointer) => pointer.UsesDragThreshold = false;

    public void OnPointerDown(PointerEvent pointer)
    {
        position = pointer.Position;
        // A press that can't be mapped onto the object opens no stroke, so drags are ignored until
        // another press succeeds.
        isMoving = Tell(position, 0);
    }

    public void OnPointerUp(PointerEvent pointer) => isMoving = false;

    public void OnDrag(PointerEvent pointer)
    {
        if (!isMoving)
            return;
        var distance = Vector2.Distance(position, pointer.Position);
        // With a spacing of 10, a move of 35 pixels makes 3 steps of about 11.7, and one of 4
        // pixels makes a single step.
        var steps = int.Max((int)(distance / float.Max(m_PointerDelta, 1)), 1);
        for (var i = 1; i <= steps; i++)
            Tell(Vector2.Lerp(position, pointer.Position, (float)i / steps), distance / steps);
        position = pointer.Position;
    }

    bool Tell(Vector2 pixel, float delta)
    {
        if (!Transform.TryToLocal(World.Camera.ScreenToWorld(pixel).AsVector2(), out var local))
            return false;
        OnPointerDrag?.Invoke(new(local, delta));
        return true;
    }
}
