using Engine;
using GameCore;

namespace Content.Board;

/// <summary>The settings of the kinds that every level is made of.</summary>
static class CoreKinds
{
    [Asset("Attributes/PureColor")]
    static AttributeData Gem() => new()
    {
        type = AttributeType.PureColor,
        module = Made.By(Gems.Module).Get<Module>(),
        title = "Gem",
        presentation_image = [.. Gems.Pictures],
        floating_attribute = true,
        fit_slot = true,
        isColorable = true,
        interaction_info = Answers((InteractionType.Collapsed, ReactionType.Destroy), (InteractionType.Bang, ReactionType.Destroy)),
    };

    // It doesn't answer to a match: a new one already stands in the chain that made it.
    [Asset("Attributes/BangPowerup")]
    static AttributeData Powerup() => new()
    {
        type = AttributeType.BangPowerup,
        module = Made.By(Powerups.Module).Get<Module>(),
        title = "Power-up",
        presentation_image = [Art.Board.Power1Petard, Art.Board.Power2Bomb, Art.Board.Power3Rocket, Art.Board.Power4Nuke],
        floating_attribute = true,
        fit_slot = true,
        interaction_info = Answers((InteractionType.Move, ReactionType.Destroy), (InteractionType.Bang, ReactionType.Destroy)),
    };

    // It answers to nothing: whatever answered would be gone before the rainbow's own rule looks for it.
    [Asset("Attributes/Rainbow")]
    static AttributeData Rainbow() => new()
    {
        type = AttributeType.Rainbow,
        module = Made.By(Rainbows.Module).Get<Module>(),
        title = "Rainbow",
        floating_attribute = true,
        fit_slot = true,
    };

    // Away from the gems' height, or the first gem would replace it.
    [Asset("Attributes/Spawner")]
    static AttributeData Spawner() => new() { type = AttributeType.Spawner, title = "Spawner", order = -1 };

    [Asset("Attributes/Void")]
    static AttributeData Hole() => new()
    {
        type = AttributeType.Void,
        module = Made.By(Holes).Get<Module>(),
        title = "Hole",
        order = 100,
        fit_slot = true,
        block_player_drag = true,
        block_collapse = true,
        block_drop = true,
        hides_child_behaviours = true,
    };

    [Asset("Modules/Void")]
    static SceneObject Holes() => Templates.Module<VoidModule>(AttributeType.Void, Templates.View<VoidRealAttribute>(disablesBack: true));

    static InteractionInfo Answers(params (InteractionType Interaction, ReactionType Action)[] pairs) =>
        new() { pairs = [.. pairs.Select(pair => new InteractionPair(pair.Interaction, pair.Action))] };
}
