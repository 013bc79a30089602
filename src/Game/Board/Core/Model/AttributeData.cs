using System.Collections.Generic;
using Engine;

namespace GameCore;

/// <summary>The settings of one kind of element.</summary>
public sealed class AttributeData : Record
{
    /// <summary>The kind's name for the player.</summary>
    public string title;

    /// <summary>The kind's height in a stack: higher lies above lower.</summary>
    public int order;

    /// <summary>Seconds that a destruction takes on screen.</summary>
    public float destroyTime = 0.15f;

    /// <summary>Seconds that losing a layer takes on screen.</summary>
    public float decreaseTime = 0.2f;

    public InteractionType blocks_interaction_for_lower_attributes;

    /// <summary>Elements below neither answer questions about reactions nor count as open. What is done to the cell still reaches them.</summary>
    public bool hides_child_behaviours;

    public bool hides_child_visuals;

    /// <summary>The element falls and is swapped with the cell's content.</summary>
    public bool floating_attribute;

    public AttributeType type;

    /// <summary>The element's subtype is a gem colour.</summary>
    public bool isColorable;

    /// <summary>The icons of the kind as a goal, by the goal's subtype.</summary>
    public List<Sprite> presentation_image = [];

    public List<string> editor_image_pathes = [];

    /// <summary>The player can't drag the cell's content.</summary>
    public bool block_player_drag;

    /// <summary>The cell's content joins no chain.</summary>
    public bool block_collapse;

    /// <summary>The cell's content doesn't fall and holds up what is above.</summary>
    public bool block_drop;

    /// <summary>The element takes up the cell's slot.</summary>
    public bool fit_slot;

    public InteractionInfo interaction_info = new();

    /// <summary>The template of the kind's view module.</summary>
    public Module module;

    /// <summary>The highest durability that the kind's view can show; 0 for any.</summary>
    public int most_layers;

    public int properties_count = 1;
    public bool is_blocker_for_bot;
    public bool is_block_for_draw;
    public InteractSetting interactionSetting = new();

    public Sprite GetWinConditionSprite(int special) => presentation_image[special];

    /// <summary>How the kind treats the board itself or, failing that, its own kind.</summary>
    public bool TryGetInteractionWithTable(out MassageInteract? massage)
    {
        massage = null;
        if (interactionSetting.TryGetInteraction(AttributeType.None, out InteractionAttribute interaction))
            massage = new MassageInteract(AttributeType.None, interaction, "Игровой стол");
        else if (interactionSetting.TryGetInteraction(type, out interaction))
            massage = new MassageInteract(type, interaction, title);
        return massage != null;
    }
}

/// <summary>What a kind does to answer each interaction.</summary>
public sealed class InteractionInfo
{
    public List<InteractionPair> pairs = [];

    /// <summary>The first answer given for exactly this interaction.</summary>
    public ReactionType Reaction(InteractionType interaction)
    {
        foreach (var pair in pairs)
            if (pair.interaction == interaction)
                return pair.action;
        return ReactionType.None;
    }
}

public sealed class InteractionPair
{
    public InteractionType interaction;
    public ReactionType action;

    public InteractionPair() { }

    public InteractionPair(InteractionType interaction, ReactionType action)
    {
        this.interaction = interaction;
        this.action = action;
    }
}
