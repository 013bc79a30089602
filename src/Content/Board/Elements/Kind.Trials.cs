using Content.Levels;
using Engine;
using GameCore;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>What bots and tests need to know to play a kind, and to judge what they see.</summary>
partial class Kind
{
    /// <summary>The text of a small level that shows the kind in all its states, and that a bot can win.</summary>
    public virtual string? Level => null;

    protected virtual int Moves => 40;

    public LevelText OwnLevel() => new(10, Moves, Level!) { Colors = [PureGemColors.Red, PureGemColors.Green, PureGemColors.Blue, PureGemColors.Yellow] };

    /// <summary>What a move is worth to a bot on top of what it hits: for kinds that must be brought somewhere, or hit in one way.</summary>
    public virtual int Worth(PossibleChain move, ImagineTable table) => 0;

    /// <summary>So much for each element of the kind beside a match that the match does something to.</summary>
    protected int WorthBeside(PossibleChain move, ImagineTable table, Func<Attribute, Point, bool> isHit) => move.FinalCount < 3 ? 0
        : 12 * table.FieldsAround(move.all_points).Count(point => table[point].attribute_group.GetAttribute(Type) is { } element && isHit(element, point));

    // ---- boards drawn at random

    /// <summary>Puts some of the kind on a board, with the lines that it needs.</summary>
    public virtual void Strew(BoardSketch board) => board.Scatter(4, () => $"{Name} {board.Random.Range(1, Math.Max(Layers, 1) + 1)}");

    /// <summary>False for kinds that no level may mix with this one; it is enough that one of the two says so.</summary>
    public virtual bool SharesBoardWith(Kind other) => true;

    // ---- whether the screen tells the truth

    /// <summary>At rest each cell has a view for each of its elements of the type, and there are no others. Not so for large objects.</summary>
    public virtual bool HasViewOnEachCell(AttributeType type) => true;

    /// <summary>All pictures that the element's view shows at rest; null when they aren't known beforehand.</summary>
    protected virtual IEnumerable<Sprite>? PicturesOf(Attribute element) => null;

    /// <summary>Whether the view, at rest, shows the element as it is.</summary>
    public virtual bool Shows(RealAttribute view, Attribute element) => PicturesOf(element) is not { } pictures
        || pictures.Select(picture => picture.Name).Order().SequenceEqual(view.SceneObject.FindAll<SpriteRenderer>()
            .Where(part => part is { Enabled: true, Sprite: not null, Color.A: > 0 }).Select(part => part.Sprite!.Name).Order());

    /// <summary>What a collapse, before it is shown, is to add to the kind's goal; null for a kind that counts in another way.</summary>
    public virtual int? Progress(CollapseResult collapse) => collapse.Of(Type, ReactionType.Destroy).Count;
}
