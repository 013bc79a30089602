using Engine;
using GameCore;
using static GameCore.InteractionType;

namespace Content.Board;

/// <summary>What the settings of many kinds have in common.</summary>
static class Settings
{
    /// <summary>Everything that can hit a cell.</summary>
    public const InteractionType AnyHit = Collapsed | Splash | Bang | Roller;

    /// <summary>Takes a gem's place, falls and is swapped.</summary>
    public static AttributeData Piece(string title) => new() { title = title, order = Height.Piece, floating_attribute = true, fit_slot = true };

    /// <summary>Fills its cell, stays there, and keeps all hits from what lies below.</summary>
    public static AttributeData Blocker(string title, int order = Height.Blocker) => new()
    {
        title = title, order = order, fit_slot = true, block_player_drag = true, block_collapse = true, block_drop = true,
        blocks_interaction_for_lower_attributes = AnyHit,
    };

    /// <summary>Takes a gem's place and has a colour: it is matched, and goes, like a gem.</summary>
    public static AttributeData ColoredPiece(string title) =>
        Piece(title).Answers(Collapsed | Bang | Roller, ReactionType.Destroy).With(piece => piece.isColorable = true);

    /// <summary>Lies over a piece, which can't be moved then, and takes these in its place.</summary>
    public static AttributeData Cover(string title, int order, InteractionType shields) =>
        new() { title = title, order = order, block_player_drag = true, blocks_interaction_for_lower_attributes = shields };

    /// <summary>Gives each of the interactions that answer.</summary>
    public static AttributeData Answers(this AttributeData record, InteractionType interactions, ReactionType reaction)
    {
        record.interaction_info.pairs.AddRange(Enum.GetValues<InteractionType>().Where(one => interactions.HasFlag(one))
            .Select(one => new InteractionPair(one, reaction)));
        return record;
    }

    /// <summary>Loses a layer to each of the interactions, and goes with its last one.</summary>
    public static AttributeData WornBy(this AttributeData record, InteractionType interactions) =>
        record.Answers(interactions, ReactionType.Decrease).Answers(OutOfDurability, ReactionType.Destroy);

    /// <summary>The picture of the kind as a goal, for every special up to that one.</summary>
    public static AttributeData Icon(this AttributeData record, Sprite icon, int special = 0)
    {
        record.presentation_image = [.. Enumerable.Repeat(icon, special + 1)];
        return record;
    }

    /// <summary>The kind doesn't come to cells that hold one of these, nor to holes.</summary>
    public static AttributeData Avoids(this AttributeData record, params AttributeType[] kinds)
    {
        foreach (var kind in (AttributeType[])[AttributeType.Void, AttributeType.PhysicalVoid, .. kinds])
            record.interactionSetting.AddSetting(InteractionAttribute.Ignor, kind);
        return record;
    }

    public static AttributeData With(this AttributeData record, Action<AttributeData> change)
    {
        change(record);
        return record;
    }
}

/// <summary>How high kinds lie in a cell's stack, and in the picture. Two that can share a cell need different heights.</summary>
static class Height
{
    public const int Belt = -6, Buried = -5, Floor = -4, Carpet = -3, Bloom = -2, Spawner = -1;

    /// <summary>Gems, and all that takes their place.</summary>
    public const int Piece = 0;

    /// <summary>What a gem carries along.</summary>
    public const int Rider = 1;

    public const int Blocker = 2, Ice = 3, Goo = 4, Chain = 5, Blanket = 6, Border = 7, Hole = 100;
}
