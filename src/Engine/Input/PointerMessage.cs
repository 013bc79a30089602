/*
 * Finds who should get a pointer event and delivers it. A message pairs an event kind with the
 * interface call that answers it; a component takes it by implementing that interface or by being
 * an EventTrigger that takes the kind. TakerAbove picks the object and Send tells its components,
 * both by the same test. Send looks only at the object it is given and never climbs to the
 * parents.
 */
namespace Engine;

/// <summary>One kind of event on its way: knows which components take it and hands it to them.</summary>
sealed class PointerMessage<T>(PointerEventKind kind, Action<T, PointerEvent> tell) where T : class
{
    /// <summary>The nearest object from there upwards that has somebody for it.</summary>
    public SceneObject? TakerAbove(SceneObject? at)
    {
        // The search starts at the object itself. An object whose only takers are inactive is
        // passed over, and its parent is tried next.
        for (; at is not null; at = at.Parent)
            foreach (var component in at.ComponentList)
                if (component.IsActive && Takes(component))
                    return at;
        return null;
    }

    /// <summary>Tells every component of the object that takes it.</summary>
    public void Send(SceneObject? to, PointerEvent pointer)
    {
        if (to is not { ActiveInScene: true })
            return;
        // Count is read anew each round, so a component that a handler appends is still told in
        // this send.
        for (var i = 0; i < to.ComponentList.Count; i++)
        {
            var component = to.ComponentList[i];
            // Checked right before each call, so one that an earlier handler switched off is
            // skipped.
            if (!component.IsActive || !Takes(component))
                continue;
            Guard.Run(component, (message: this, component, pointer), static told => told.message.Tell(told.component, told.pointer));
        }
    }

    void Tell(Component component, PointerEvent pointer)
    {
        // The interface wins over the trigger. The cast below relies on Takes having let the
        // component through.
        if (component is T taker)
            tell(taker, pointer);
        else
            ((EventTrigger)component).Raise(kind, pointer);
    }

    bool Takes(Component component) => component is T || component is EventTrigger trigger && trigger.Takes(kind);
}

static class PointerMessages
{
    public static readonly PointerMessage<IHoverable> Enter = new(PointerEventKind.Enter, static (taker, pointer) => taker.OnPointerEnter(pointer));
    public static readonly PointerMessage<IHoverable> Exit = new(PointerEventKind.Exit, static (taker, pointer) => taker.OnPointerExit(pointer));
    public static readonly PointerMessage<IPressable> Down = new(PointerEventKind.Down, static (taker, pointer) => taker.OnPointerDown(pointer));
    public static readonly PointerMessage<IPressable> Up = new(PointerEventKind.Up, static (taker, pointer) => taker.OnPointerUp(pointer));
    public static readonly PointerMessage<IClickable> Click = new(PointerEventKind.Click, static (taker, pointer) => taker.OnPointerClick(pointer));
    /// <summary>
    /// The four drag kinds share one interface, but an EventTrigger is asked about each kind
    /// separately, so their takers can be different objects.
    /// </summary>
    public static readonly PointerMessage<IDraggable> PrepareDrag = new(PointerEventKind.PrepareDrag, static (taker, pointer) => taker.OnPrepareDrag(pointer));
    public static readonly PointerMessage<IDraggable> BeginDrag = new(PointerEventKind.BeginDrag, static (taker, pointer) => taker.OnBeginDrag(pointer));
    public static readonly PointerMessage<IDraggable> Drag = new(PointerEventKind.Drag, static (taker, pointer) => taker.OnDrag(pointer));
    public static readonly PointerMessage<IDraggable> EndDrag = new(PointerEventKind.EndDrag, static (taker, pointer) => taker.OnEndDrag(pointer));
    public static readonly PointerMessage<IScrollable> Scroll = new(PointerEventKind.Scroll, static (taker, pointer) => taker.OnScroll(pointer));
    public static readonly PointerMessage<ISubmittable> Submit = new(PointerEventKind.Submit, static (taker, keys) => taker.OnSubmit(keys));
    public static readonly PointerMessage<ISubmittable> Cancel = new(PointerEventKind.Cancel, static (taker, keys) => taker.OnCancel(keys));
}
