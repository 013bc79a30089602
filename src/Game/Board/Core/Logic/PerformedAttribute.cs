/*
 * Carries an element, its reaction, an interaction and a colour as one value; assigning it copies
 * the four fields, yet both values still refer to the same Attribute object.
 */
namespace GameCore;

/// <summary>An element with the reaction that it showed.</summary>
public struct PerformedAttribute
{
    public Attribute attribute;
    public ReactionType perform_type;
    public InteractionType interaction;
    public PureGemColors performed_color;

    /// <summary>
    /// Chains to the full constructor with 0 for interaction and colour, the same values a default
    /// struct holds.
    /// </summary>
    public PerformedAttribute(Attribute attribute, ReactionType perform_type) : this(attribute, perform_type, 0, 0) { }

    public PerformedAttribute(Attribute attribute, ReactionType perform_type, InteractionType interaction, PureGemColors performed_color)
    {
        this.attribute = attribute;
        this.perform_type = perform_type;
        this.interaction = interaction;
        this.performed_color = performed_color;
    }

    public readonly PerformedAttribute Copy() => new(attribute.Copy(), perform_type);
}
