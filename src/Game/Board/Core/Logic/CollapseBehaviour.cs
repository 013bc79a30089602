using System.Collections.Generic;

namespace GameCore;

/// <summary>What happened to one element at one place.</summary>
public sealed class CollapseBehaviour
{
    public Point coordinates;

    /// <summary>The element as it was right after it reacted.</summary>
    public Attribute performed_attribute;

    public ReactionType reaction;

    /// <summary>Tells other rules and the views how it came about.</summary>
    public string tip = "";

    public CollapseBehaviour() { }

    public CollapseBehaviour(Point coordinates, PerformedAttribute performed_attribute)
        : this(coordinates, performed_attribute.attribute, performed_attribute.perform_type) { }

    public CollapseBehaviour(Point coordinates, Attribute performed_attribute, ReactionType type, string tip = "")
    {
        this.coordinates = coordinates;
        this.performed_attribute = performed_attribute;
        reaction = type;
        this.tip = tip;
    }

    public CollapseBehaviour(CollapseBehaviour to_copy)
        : this(to_copy.coordinates, to_copy.performed_attribute, to_copy.reaction, to_copy.tip) { }

    public CollapseBehaviour Copy() => new(this);

    public AttributeType AttributeType => performed_attribute.type;

    public override string ToString() => $"{coordinates} {performed_attribute} {reaction} {tip}";
}

/// <summary>Equal when kind, place and reaction are.</summary>
public sealed class CollapseBehaviourComparer : IEqualityComparer<CollapseBehaviour>
{
    public bool Equals(CollapseBehaviour x, CollapseBehaviour y) =>
        ReferenceEquals(x, y)
        || x != null && y != null && x.AttributeType == y.AttributeType && x.coordinates == y.coordinates && x.reaction == y.reaction;

    public int GetHashCode(CollapseBehaviour obj) =>
        obj == null ? 0 : obj.AttributeType.GetHashCode() ^ obj.coordinates.GetHashCode() ^ obj.reaction.GetHashCode();
}
