using System;
using System.Collections.Generic;
using System.Linq;

namespace GameCore;

/// <summary>How one kind treats others; <see cref="AttributeType.None"/> stands for the board itself.</summary>
public sealed class InteractSetting
{
    public InteractDictionary interactions = new();

    public AttributeType[] GetAllAttributes(params InteractionAttribute[] Interaction) =>
        interactions.Where(entry => Array.IndexOf(Interaction, entry.Value) >= 0).Select(entry => entry.Key).ToArray();

    public AttributeType[] GetAllAttributes(InteractionAttribute Interaction) => GetAllAttributes([Interaction]);

    public void AddSetting(InteractionAttribute interact, AttributeType type) => interactions[type] = interact;

    public void Remove(AttributeType type) => interactions.Remove(type);

    public bool TryGetInteraction(AttributeType type, out InteractionAttribute value) => interactions.TryGetValue(type, out value);

    public bool TryGetInteraction(AttributeType attributeType, out MassageInteract? massage)
    {
        massage = TryGetInteraction(attributeType, out InteractionAttribute value)
            ? new MassageInteract(attributeType, value, AttributeManager.Data.GetData(attributeType)?.title)
            : null;
        return massage != null;
    }
}

public sealed class InteractDictionary : Dictionary<AttributeType, InteractionAttribute>;

/// <summary>The attitude towards one kind, with the name under which to show it.</summary>
public readonly record struct MassageInteract(AttributeType Attr, InteractionAttribute Interaction, string Title);
