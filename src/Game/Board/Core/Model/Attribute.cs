using System;
using System.Globalization;
using Engine;

namespace GameCore;

/// <summary>One thing that lies on a cell: a gem, a wall, a layer of ice.</summary>
/// <remarks>Levels store the first five fields, by name and in this order.</remarks>
[Serializable]
public sealed partial class Attribute
{
    public AttributeType type;

    /// <summary>Layers or hits left.</summary>
    public int durability;

    /// <summary>The colour, strength, prize or number within the kind.</summary>
    public int subtype;

    /// <summary>Settings of this one element, written as its kind writes them; may be null.</summary>
    public string special;

    public bool special_elevator_bool;

    [NonSerialized] AttributeParams _params;

    public Attribute() { }

    public Attribute(AttributeType type) : this(type, 1) { }

    public Attribute(AttributeType type, int durability) : this(type, durability, 0) { }

    public Attribute(AttributeType type, BangType bang_type) : this(type, 1, (int)bang_type) { }

    public Attribute(AttributeType type, PureGemColors purecolor) : this(type, 1, (int)purecolor) { }

    public Attribute(AttributeType type, int durability, GroundPrize ground) : this(type, durability, (int)ground) { }

    public Attribute(AttributeType type, int durability, int subtype)
    {
        this.type = type;
        this.durability = durability;
        this.subtype = subtype;
    }

    public Attribute(Attribute to_copy) : this(to_copy.type, to_copy.durability, to_copy.subtype)
    {
        special = to_copy.special;
        special_elevator_bool = to_copy.special_elevator_bool;
        _params = to_copy._params;
    }

    /// <summary>This element as it is now, for a record of it: the two share their <see cref="Params"/>.</summary>
    public Attribute Copy() => new(this);

    /// <summary>A new element after this pattern, with flags of its own.</summary>
    public Attribute Fresh() => new(this) { _params = null };

    /// <summary>The settings of the element's kind.</summary>
    public AttributeData data => AttributeManager.Data.GetData(type);

    /// <summary>The kind's flags as they hold for this element. Copies share them: changed on one, they change on all.</summary>
    public AttributeParams Params => _params ??=
        new AttributeParams(data.IfAlive() ?? throw new InvalidOperationException($"The element kind {type} has no settings record."));

    public bool IsColorable => Params.isColorable;

    public PureGemColors ColorSubtype
    {
        get => (PureGemColors)subtype;
        set => subtype = (int)value;
    }

    public BangType PowerupSubtype
    {
        get => (BangType)subtype;
        set => subtype = (int)value;
    }

    public GroundPrize GroundSubtype
    {
        get => (GroundPrize)subtype;
        set => subtype = (int)value;
    }

    /// <summary><see cref="special"/> as a number; 0 when it is none.</summary>
    public int SpecialInt
    {
        get => int.TryParse(special, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : 0;
        set => special = value.ToString(CultureInfo.InvariantCulture);
    }

    public bool SpecialBool
    {
        get => bool.TryParse(special, out var value) && value;
        set => special = value ? bool.TrueString : bool.FalseString;
    }

    public Direction SpecialDirection
    {
        get => (Direction)SpecialInt;
        set => SpecialInt = (int)value;
    }

    /// <summary>Whether what lies below is kept from the interaction.</summary>
    public bool BlocksInteraction(InteractionType interaction) =>
        (Params.Kind.blocks_interaction_for_lower_attributes & interaction) == interaction;

    /// <summary>What the element would do; its last layer answers as something that has run out.</summary>
    public ReactionType ReactionOnInteraction(InteractionType interaction)
    {
        var reactions = Params.Kind.interaction_info;
        var reaction = reactions.Reaction(interaction);
        return reaction == ReactionType.Decrease && durability == 1
            ? reactions.Reaction(InteractionType.OutOfDurability)
            : reaction;
    }

    /// <summary>Lets the interaction work on the durability.</summary>
    public void Interact(InteractionType interaction)
    {
        var reactions = Params.Kind.interaction_info;
        switch (reactions.Reaction(interaction))
        {
            case ReactionType.None:
                return;
            case ReactionType.Increase:
                durability++;
                return;
            case ReactionType.Decrease when --durability >= 1:
                return;
        }
        if (reactions.Reaction(InteractionType.OutOfDurability) == ReactionType.Refill)
            durability = SpecialInt;
    }

    public override string ToString() => $"{type} {subtype}";

    /// <summary>The flags of a kind, taken from its settings once and kept with the element.</summary>
    public sealed class AttributeParams(AttributeData kind)
    {
        /// <summary>The settings that the flags came from.</summary>
        internal readonly AttributeData Kind = kind;

        public bool block_player_drag = kind.block_player_drag;
        public bool block_collapse = kind.block_collapse;
        public bool block_drop = kind.block_drop;
        public bool fit_slot = kind.fit_slot;
        public bool isColorable = kind.isColorable;
        public bool hides_child_behaviours = kind.hides_child_behaviours;
        public bool floating_attribute = kind.floating_attribute;
    }
}
