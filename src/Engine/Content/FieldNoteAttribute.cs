namespace Engine;

/// <summary>Tells whoever makes content what a stored field is about. Some notes also judge what the field holds.</summary>
[AttributeUsage(AttributeTargets.Field)]
public abstract class FieldNoteAttribute : Attribute
{
    /// <summary>What is wrong with the value; null when nothing is. Asked when content is checked, never in play.</summary>
    /// <param name="world">Has all content at hand.</param>
    public virtual string? FaultIn(object? value, World world) => null;
}
