using System.Linq;

namespace GameCore.Modules;

partial class RainbowImagineModule
{
    public enum RainbowActionType
    {
        None = 0,

        /// <summary>Collapses everything of one colour.</summary>
        Chain = 1,

        /// <summary>Two rainbows clear the whole board.</summary>
        Boom = 2,
    }

    /// <summary>What a rainbow does when it is tapped or swapped.</summary>
    public sealed class RainbowAction
    {
        public ImagineCell rainbow_cell;

        /// <summary>The partner of a swap, or null.</summary>
        public ImagineCell other_cell;

        readonly RainbowActionType type;
        readonly Attribute to_chine;

        /// <summary>Without a second cell the board is needed: the rainbow then takes one of its colours.</summary>
        public RainbowAction(ImagineCell cell1, ImagineCell cell2, ImagineTable table)
        {
            type = TypeOf(cell1, cell2);
            (rainbow_cell, other_cell) = HasRainbow(cell1) ? (cell1, cell2) : (cell2, cell1);
            if (type == RainbowActionType.Chain)
                to_chine = other_cell == null ? AnyColorOf(table) : Sought(other_cell.attribute_group);
        }

        public RainbowActionType Type => type;

        /// <summary>Names the colour, or the kind and subtype, that collapses; null when the board holds no gem.</summary>
        public Attribute ToChine => to_chine;

        public static RainbowActionType TypeOf(ImagineCell cell1, ImagineCell cell2)
        {
            var (isFirst, isSecond) = (HasRainbow(cell1), cell2 != null && HasRainbow(cell2));
            if (isFirst && isSecond)
                return RainbowActionType.Boom;
            if (!isFirst && !isSecond || !cell1.attribute_group.Movable)
                return RainbowActionType.None;
            var partner = isFirst ? cell2 : cell1;
            return partner == null || IsSought(partner.attribute_group) ? RainbowActionType.Chain : RainbowActionType.None;
        }

        static bool HasRainbow(ImagineCell cell) => cell.attribute_group.HasOpenAttribute(AttributeType.Rainbow);

        static bool IsSought(AttributeGroup partner) => !partner.HasAttributes(AttributeType.Vial, AttributeType.Canary)
            && (partner.HasOpenColorAttribute() || partner.HasOpenAttribute(AttributeType.Glass));

        static Attribute Sought(AttributeGroup partner) => partner.HasOpenColorAttribute()
            ? partner.attributes.Find(attribute => attribute.IsColorable).Copy()
            : new Attribute(AttributeType.Glass);

        static Attribute AnyColorOf(ImagineTable table)
        {
            var colors = table.listed_table.Where(cell => cell.attribute_group.HasOpenAttribute(AttributeType.PureColor))
                .Select(cell => cell.attribute_group.GetAttribute(AttributeType.PureColor).ColorSubtype).Distinct().ToArray();
            return colors.Length == 0 ? null : new Attribute(AttributeType.PureColor, colors.Random());
        }
    }
}
