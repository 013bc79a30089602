using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace GameCore;

/// <summary>The stack of elements on one cell, topmost first.</summary>
[Serializable]
public sealed partial class AttributeGroup
{
    public List<Attribute> attributes;

    public AttributeGroup() => attributes = new List<Attribute>(2);

    /// <summary>Takes the elements as they are given, unsorted.</summary>
    public AttributeGroup(Attribute[] attributes) => this.attributes = new List<Attribute>(attributes ?? []);

    public AttributeGroup(AttributeGroup to_copy) : this()
    {
        foreach (var attribute in to_copy.attributes)
            attributes.Add(attribute.Copy());
        Sort();
    }

    public AttributeGroup Copy() => new(this);

    /// <summary>A stack of new elements after this pattern, for another board.</summary>
    public AttributeGroup Fresh()
    {
        var stack = new AttributeGroup();
        stack.AddAttribute([.. attributes.Select(attribute => attribute.Fresh())]);
        return stack;
    }

    public int Count => attributes.Count;

    // ---- coming and going

    /// <summary>Adds the elements, each at the height of its kind and below what already lies there.</summary>
    public void AddAttribute(params ReadOnlySpan<Attribute> to_add)
    {
        attributes.AddRange(to_add);
        Sort();
    }

    /// <summary>Adds the elements; each height that they need is cleared first.</summary>
    public void InsertAttributes(params ReadOnlySpan<Attribute> atributes_to_insert)
    {
        if (attributes.Count == 0)
            EngineLog.Info("is count to insert equals 0?yes");
        foreach (var attribute in atributes_to_insert)
            RemoveAtOrder(Order(attribute));
        AddAttribute(atributes_to_insert);
    }

    /// <summary>Removes all elements of that height.</summary>
    /// <returns>The topmost of them, or null.</returns>
    public Attribute RemoveAtOrder(int order) => RemoveAttributes(attribute => Order(attribute) == order).FirstOrDefault();

    /// <summary>Takes out what falls and what is swapped.</summary>
    public Attribute[] RemoveMovableAttributes() => RemoveAttributes(attribute => attribute.Params.floating_attribute);

    /// <summary>Takes out all elements, or those that are asked for.</summary>
    public Attribute[] RemoveAttributes(Func<Attribute, bool> func = null)
    {
        Attribute[] removed = [];
        for (var i = attributes.Count - 1; i >= 0; i--)
        {
            if (func != null && !func(attributes[i]))
                continue;
            removed = [attributes[i], .. removed];
            attributes.RemoveAt(i);
        }
        return removed;
    }

    public Attribute RemoveAttribute(AttributeType type)
    {
        var attribute = GetAttribute(type);
        if (attribute != null)
            attributes.Remove(attribute);
        return attribute;
    }

    /// <summary>Removes the topmost element of the kind as if it had been destroyed; the answer holds no element when there was none.</summary>
    public PerformedAttribute ForcePerformAttribute(AttributeType type) => new(RemoveAttribute(type), ReactionType.Destroy);

    public void ForceSetDurability(AttributeType type, int durability)
    {
        if (TryGetAttribute(type, out var attribute))
            attribute.durability = durability;
    }

    // ---- looking for elements

    public Attribute GetAttribute(AttributeType type)
    {
        foreach (var attribute in attributes)
            if (attribute.type == type)
                return attribute;
        return null;
    }

    public bool TryGetAttribute(AttributeType type, out Attribute attribute) => (attribute = GetAttribute(type)) != null;

    public Attribute[] GetAttributes(Func<Attribute, bool> request) => attributes.Where(request).ToArray();

    public Attribute GetColorAttribute()
    {
        foreach (var attribute in attributes)
            if (attribute.type is AttributeType.PureColor or AttributeType.Butterfly)
                return attribute;
        return null;
    }

    public bool HasAttribute(AttributeType type) => GetAttribute(type) != null;

    public bool HasAttribute(Func<Attribute, bool> request) => attributes.Any(request);

    public bool HasAttributes(params ReadOnlySpan<AttributeType> type)
    {
        foreach (var attribute in attributes)
            if (type.Contains(attribute.type))
                return true;
        return false;
    }

    public bool HasHidden() => HasAttribute(AttributeType.Blanket);

    public bool HasPowerup => HasAttribute(AttributeType.BangPowerup);

    public bool HasNested => HasAttribute(AttributeType.EventAttribute);

    /// <summary>What leaves a cell together with its gem.</summary>
    internal static readonly AttributeType[] GemRiders = [AttributeType.EventAttribute, AttributeType.Primer];

    /// <summary>Whether the stack holds a coloured element that no swap of gems may carry off.</summary>
    public bool HasNonSwappableColorAttribute
    {
        get
        {
            foreach (var attribute in attributes)
                if (attribute.type is AttributeType.Fireworks or AttributeType.Butterfly or AttributeType.Vial
                    or AttributeType.MysteryBox or AttributeType.DeathClock)
                    return true;
            return false;
        }
    }

    // ---- colour

    public bool HasColor => ColorBearer != null;

    /// <summary>Whether the cell can stand in a chain.</summary>
    public bool HasOpenColor => HasColor && AppendsChain;

    public bool MatchColor(PureGemColors color)
    {
        foreach (var attribute in attributes)
            if (attribute.type == AttributeType.PureColor && attribute.ColorSubtype == color)
                return true;
        return false;
    }

    /// <summary>The colour that shows; <see cref="PureGemColors.Red"/> when there is none. Only a stack with a colour can be given another.</summary>
    public PureGemColors color
    {
        get => ColorBearer?.ColorSubtype ?? PureGemColors.Red;
        set => (ColorBearer ?? throw new InvalidOperationException("Nothing in the stack can take a colour.")).ColorSubtype = value;
    }

    Attribute ColorBearer
    {
        get
        {
            foreach (var attribute in attributes)
                if (attribute.Params.isColorable)
                    return attribute;
            return null;
        }
    }

    // ---- interactions

    /// <summary>The reactions that the interaction would meet, each once, from the top.</summary>
    public ReactionType[] Reactions(InteractionType interaction)
    {
        var reactions = new List<ReactionType>();
        foreach (var attribute in attributes)
        {
            var reaction = attribute.ReactionOnInteraction(interaction);
            if (reaction != ReactionType.None && !reactions.Contains(reaction))
                reactions.Add(reaction);
            if (EndsQuestion(attribute, interaction))
                break;
        }
        return reactions.ToArray();
    }

    /// <param name="counts">Leaves out those that would do nothing; all count unless something else is said.</param>
    public bool Reacts(InteractionType interaction, Predicate<Attribute> counts = null)
    {
        foreach (var attribute in attributes)
        {
            if (attribute.ReactionOnInteraction(interaction) != ReactionType.None && counts?.Invoke(attribute) != false)
                return true;
            if (EndsQuestion(attribute, interaction))
                break;
        }
        return false;
    }

    static bool EndsQuestion(Attribute attribute, InteractionType interaction) =>
        attribute.BlocksInteraction(interaction) || attribute.Params.hides_child_behaviours;

    /// <summary>Lets the interaction work its way down the stack.</summary>
    public List<PerformedAttribute> PerformInteraction(InteractionType interaction)
    {
        var performed = new List<PerformedAttribute>();
        var destroyed = new List<Attribute>();
        foreach (var attribute in attributes)
        {
            var reaction = attribute.ReactionOnInteraction(interaction);
            if (reaction == ReactionType.Destroy)
                destroyed.Add(attribute);
            if (reaction != ReactionType.None)
            {
                attribute.Interact(interaction);
                performed.Add(new PerformedAttribute(attribute.Copy(), reaction));
            }
            // A roller is held up only by what doesn't give way at all.
            if (attribute.BlocksInteraction(interaction) && (reaction == ReactionType.None || interaction != InteractionType.Roller))
                break;
        }
        foreach (var attribute in destroyed)
            attributes.Remove(attribute);
        return performed;
    }

    // ---- order

    /// <summary>By the number of the kind instead of by height; no rule of the board uses it.</summary>
    public void OrderByAttributes() => attributes = attributes.OrderBy(attribute => attribute.type).ToList();

    public string AttribureTypeString() =>
        string.Concat(attributes.OrderBy(attribute => attribute.type).Select(attribute => attribute.type));

    public override string ToString() => string.Join(", ", attributes);

    static int Order(Attribute attribute) => attribute.Params.Kind.order;

    // The highest first.
    void Sort() => attributes.SortStably(static attribute => -Order(attribute));
}
