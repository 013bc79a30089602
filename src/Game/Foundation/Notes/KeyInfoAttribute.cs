using Engine;

namespace KeyRepository;

/// <summary>The text is a key from one of the game's lists of keys.</summary>
public sealed class KeyInfoAttribute(string typeKey) : FieldNoteAttribute
{
    /// <summary>Which list.</summary>
    public string TypeKey { get; } = typeKey;
}
