/*
 * Keeps the icon and label of each answer as stored data, and hands them out through interfaces so
 * that their users needn't know the record.
 */
using System.Linq;
using Engine;
using Game.Delivery;

namespace Meta.Story;

public interface IInteractiveOption
{
    Sprite Icon { get; }
    LocalizedString Label { get; }
}

public interface IInteractiveInfos
{
    IInteractiveOption[] Options { get; }
}

public struct InteractiveOptionInfo : IInteractiveOption
{
    public Sprite m_Icon;
    public LocalizedString m_Label;

    public readonly Sprite Icon => m_Icon;
    public readonly LocalizedString Label => m_Label;
}

/// <summary>What the player can choose from at one point of the story.</summary>
public class InteractiveActionInfo : Record, IInteractiveInfos
{
    public InteractiveOptionInfo[] m_Options = [];

    /// <summary>
    /// Each read boxes copies of the structs into a new array, so changing the result leaves
    /// m_Options alone.
    /// </summary>
    public IInteractiveOption[] Options => [.. m_Options.Cast<IInteractiveOption>()];
}
