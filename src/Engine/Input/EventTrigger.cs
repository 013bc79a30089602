namespace Engine;

/// <summary>Raises events for what pointer and keys do to its object. The list may be changed, replaced and cleared.</summary>
public sealed class EventTrigger : Component
{
    public List<TriggerEntry> Entries = [];

    public void Add(PointerEventKind kind, Action<PointerEvent> callback)
    {
        var entry = new TriggerEntry { Kind = kind };
        entry.Callback.Add(callback);
        Entries.Add(entry);
    }

    public void Raise(PointerEventKind kind, PointerEvent pointer)
    {
        foreach (var entry in Entries.ToArray())
            if (Answers(entry, kind))
                entry.Callback.Raise(pointer);
    }

    internal bool Takes(PointerEventKind kind)
    {
        foreach (var entry in Entries)
            if (Answers(entry, kind))
                return true;
        return false;
    }

    /// <summary>Whoever chooses the object with a key clicks it.</summary>
    static bool Answers(TriggerEntry entry, PointerEventKind kind) => entry.Kind == kind || kind == PointerEventKind.Submit && entry.Kind == PointerEventKind.Click;
}

[Stored]
public sealed class TriggerEntry
{
    public PointerEventKind Kind = PointerEventKind.Click;
    public SceneEvent<PointerEvent> Callback = new();
}
