/*
 * Receives five pointer events through the interfaces it implements and sends each, with its kind,
 * to Raise. That calls the callbacks of the entries whose eventID matches, in the order of the
 * list, so several entries may share a kind.
 */
using System.Collections.Generic;
using Engine;

namespace OvellPlugins.UI.EventSystem;

public enum PointerEventTriggerType { PointerEnter = 0, PointerExit = 1, PointerDown = 2, PointerUp = 3, PointerClick = 4 }

public class PointerTriggerEvent : SceneEvent<PointerEvent>;

/// <summary>Hands the plain events of the pointer to what content has bound. Drags and the wheel pass it by.</summary>
public class PointerEventTrigger : Component, IHoverable, IPressable, IClickable
{
    [Stored]
    public class Entry
    {
        public PointerEventTriggerType eventID = PointerEventTriggerType.PointerClick;
        public PointerTriggerEvent callback = new();
    }

    public List<Entry> delegates = [];

    public void OnPointerEnter(PointerEvent pointer) => Raise(PointerEventTriggerType.PointerEnter, pointer);
    public void OnPointerExit(PointerEvent pointer) => Raise(PointerEventTriggerType.PointerExit, pointer);
    public void OnPointerDown(PointerEvent pointer) => Raise(PointerEventTriggerType.PointerDown, pointer);
    public void OnPointerUp(PointerEvent pointer) => Raise(PointerEventTriggerType.PointerUp, pointer);
    public void OnPointerClick(PointerEvent pointer) => Raise(PointerEventTriggerType.PointerClick, pointer);

    /// <summary>
    /// FindAll copies the matches first, so a callback may add or remove entries without breaking
    /// the loop; one added meanwhile waits for the next event. A missing list or callback is passed
    /// over.
    /// </summary>
    void Raise(PointerEventTriggerType kind, PointerEvent pointer) => delegates?.FindAll(entry => entry.eventID == kind).ForEach(entry => entry.callback?.Raise(pointer));
}
