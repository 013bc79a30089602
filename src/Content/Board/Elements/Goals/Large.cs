using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;
using static GameCore.InteractionType;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>What the entries of large objects have in common.</summary>
static class Large
{
    /// <summary>Fills its cells and only notes a touch: its rules make one hit of all that reach it.</summary>
    public static AttributeData Standing(string title) => Settings.Blocker(title).Answers(Splash | Bang | Roller, ReactionType.Special);

    /// <summary>The view of the cells besides the anchor.</summary>
    public static RealAttribute Part() => Templates.View<LargeRealAttribute>();

    public static T Buried<T>(Sprite picture) where T : BuriedRealAttribute, new()
    {
        var view = Templates.View<T>();
        view.m_Picture = view.SceneObject.Part("Picture", picture);
        return view;
    }

    /// <summary>Puts one of any size under tiles, standing or lying.</summary>
    public static void Bury(this BoardSketch board, string word, int widest)
    {
        var width = board.Random.Range(1, widest + 1);
        var room = board.Random.Range(0, 2) == 0 ? board.FindRoom(width, 2 * width) : board.FindRoom(2 * width, width);
        board.Put($"{word} + target {board.AnyOf("1", "1", "2")}", room);
    }

    /// <summary>How many objects of the kind the level begins with.</summary>
    public static int Objects(this LevelDraft level, AttributeType type) => level.Anchors(type).Count();

    /// <summary>One element of each object: those of its cells are alike.</summary>
    public static IEnumerable<Attribute> Anchors(this LevelDraft level, AttributeType type) => level.Elements(type).DistinctBy(element => element.special);

    /// <summary>How many gems of that colour a move matches.</summary>
    public static int Matches(this PossibleChain move, PureGemColors color) => move.FinalCount >= 3 && move.chain_color == color ? move.FinalCount : 0;

    /// <summary>How many of the objects a move hits.</summary>
    public static int Touches(this PossibleChain move, ImagineTable table, IEnumerable<Footprint> objects) =>
        objects.Count(one => Creatures.Struck(move, table).Any(one.PointIsNeighbor));

    /// <summary>How many tiles over the objects a move hits.</summary>
    public static int Uncovers(this PossibleChain move, ImagineTable table, IEnumerable<Footprint> objects) => Creatures.Struck(move, table)
        .Count(point => table[point].attribute_group.HasAttribute(AttributeType.Target) && objects.Any(one => one.Points.Contains(point)));
}
