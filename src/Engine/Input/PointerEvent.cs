using System.Numerics;

namespace Engine;

/// <summary>What can happen to an object by pointer and keys.</summary>
public enum PointerEventKind { Enter, Exit, Down, Up, Click, PrepareDrag, BeginDrag, Drag, EndDrag, Scroll, Submit, Cancel }

/// <summary>One finger, or the mouse's left button, from its press to its release: handlers of all its events get the same object. Later it may stand for another press.</summary>
public sealed class PointerEvent
{
    /// <summary>The finger, or <see cref="InputEvent.Mouse"/>.</summary>
    public int Pointer { get; internal set; } = InputEvent.Mouse;

    /// <inheritdoc cref="InputEvent.Time"/>
    public double Time { get; internal set; }

    /// <summary>Pixels from the lower left corner of the picture.</summary>
    public Vector2 Position { get; set; }

    /// <summary>Where the button went down, in pixels.</summary>
    public Vector2 PressPosition { get; internal set; }

    /// <summary>How far the pointer came since the event before, in pixels.</summary>
    public Vector2 Delta { get; set; }

    /// <summary>Notches that the wheel turned.</summary>
    public Vector2 Wheel { get; set; }

    /// <summary>The topmost object under the pointer.</summary>
    public SceneObject? Target { get; set; }

    /// <summary>The object that the events of a drag go to, wherever the pointer is.</summary>
    public SceneObject? Dragged { get; internal set; }

    public bool IsDragging { get; internal set; }

    /// <summary>While true, a drag begins only after <see cref="Interaction.DragThreshold"/>. A handler may set it to false on the press.</summary>
    public bool UsesDragThreshold { get; set; } = true;

    /// <summary>The pointer's place in the world.</summary>
    public Vector2 WorldPosition
    {
        get
        {
            var point = World.Current.Camera.ScreenToWorld(Position);
            return new(point.X, point.Y);
        }
    }

    internal SceneObject? Pressed;
    internal SceneObject? ToClick;
}

/// <summary>Learns when the pointer comes and goes, over the object or anything below it.</summary>
public interface IHoverable
{
    void OnPointerEnter(PointerEvent pointer) { }
    void OnPointerExit(PointerEvent pointer) { }
}

/// <summary>Learns when a button goes down on the object, and when it is released wherever that is.</summary>
public interface IPressable
{
    void OnPointerDown(PointerEvent pointer) { }
    void OnPointerUp(PointerEvent pointer) { }
}

/// <summary>Learns when a press ends on the same object and was no drag.</summary>
public interface IClickable
{
    void OnPointerClick(PointerEvent pointer);
}

/// <summary>Learns how a pressed pointer moves, also beyond the object.</summary>
public interface IDraggable
{
    /// <summary>On the press, before it is known whether it becomes a drag.</summary>
    void OnPrepareDrag(PointerEvent pointer) { }
    void OnBeginDrag(PointerEvent pointer) { }
    void OnDrag(PointerEvent pointer);
    void OnEndDrag(PointerEvent pointer) { }
}

public interface IScrollable
{
    void OnScroll(PointerEvent pointer);
}

/// <summary>Learns what keys say to the selected object.</summary>
public interface ISubmittable
{
    void OnSubmit(PointerEvent keys) { }
    void OnCancel(PointerEvent keys) { }
}
