/*
 * Pins down how a stack orders its elements, answers interactions and sums up what they allow. The
 * constructor runs before each test and registers the kinds' settings in a new world, since an
 * attribute made here names only its kind and a subtype or number of layers. Stack and the small
 * factories build the input, and a test then reads the stack as text, by its answers or by its
 * summary properties.
 */
using GameCore;
using Attribute = GameCore.Attribute;

namespace Game.Tests.Board;

public class StackTests
{
    static readonly AttributeData sunflower = new()
    {
        type = AttributeType.Sunflower,
        order = 5,
        fit_slot = true,
        block_drop = true,
        block_collapse = true,
        block_player_drag = true,
    };

    static readonly AttributeData bushes = new() { type = AttributeType.Bushes, order = 4, fit_slot = true };

    static readonly AttributeData jar = new()
    {
        type = AttributeType.GooJar,
        order = 8,
        interaction_info = new() { pairs = [new(InteractionType.Splash, ReactionType.Decrease), new(InteractionType.OutOfDurability, ReactionType.Refill)] },
    };

    public StackTests() => TestBoard.NewWorld(TestBoard.Ice, sunflower, bushes, jar);

    static AttributeGroup Stack(params Attribute[] elements)
    {
        var stack = new AttributeGroup();
        stack.AddAttribute(elements);
        return stack;
    }

    static Attribute Gem(PureGemColors color = PureGemColors.Red) => new(AttributeType.PureColor, color);
    static Attribute Ice(int layers) => new(AttributeType.Ice, layers);

    [Fact]
    public void Elements_lie_by_the_height_of_their_kind_and_a_newer_one_below_its_equals()
    {
        // Ice comes first by its order of 20, though it is added last. For gems the printed number
        // is the colour, red 0, green 1 and blue 2; ice prints 0 whatever its layers.
        var stack = Stack(Gem(), new Attribute(AttributeType.Spawner), Ice(1));
        stack.AddAttribute(Gem(PureGemColors.Blue));
        Assert.Equal("Ice 0, PureColor 0, PureColor 2, Spawner 0", stack.ToString());

        // Unlike AddAttribute, which left red and blue side by side, InsertAttributes puts the
        // green gem in place of both and spares ice and spawner.
        stack.InsertAttributes(Gem(PureGemColors.Green));
        Assert.Equal("Ice 0, PureColor 1, Spawner 0", stack.ToString());
    }

    [Fact]
    public void Ice_loses_its_layers_before_a_match_reaches_the_gem()
    {
        var stack = Stack(Gem(), Ice(2));
        // The query is lazy: the three matches happen only when the assertion below enumerates it,
        // so the count has to be checked after that. Single also demands exactly one answer to
        // each match.
        var reactions = Enumerable.Range(0, 3).Select(_ => stack.PerformInteraction(InteractionType.Collapsed).Single())
            .Select(answer => (answer.attribute.type, answer.perform_type));
        Assert.Equal([(AttributeType.Ice, ReactionType.Decrease), (AttributeType.Ice, ReactionType.Destroy), (AttributeType.PureColor, ReactionType.Destroy)], reactions);
        Assert.Equal(0, stack.Count);
    }

    /// <summary>
    /// Ice blocks Bang for what lies below but has no reaction paired with it, so neither ice nor
    /// gem answers.
    /// </summary>
    [Fact]
    public void What_holds_a_blast_up_without_answering_keeps_everything_below() =>
        Assert.Empty(Stack(Gem(), Ice(1)).PerformInteraction(InteractionType.Bang));

    [Fact]
    public void An_element_that_refills_takes_its_new_layers_from_its_own_text()
    {
        // The splash takes the only layer, and running out leads to the refill, which is the one
        // answer given. The new durability is the 4 of SpecialInt, not the 1 it was made with.
        var stack = Stack(new Attribute(AttributeType.GooJar, 1) { SpecialInt = 4 });
        Assert.Equal(ReactionType.Refill, stack.PerformInteraction(InteractionType.Splash).Single().perform_type);
        Assert.Equal(4, stack.attributes.Single().durability);
    }

    /// <summary>
    /// A spawner alone counts as empty, and so does a sunflower of one layer, even under ice that
    /// blocks the fall. With two layers the sunflower is neither empty nor movable and breaks the
    /// chain.
    /// </summary>
    [Theory]
    [InlineData("", true, false, false, true)]
    [InlineData("PureColor", false, true, false, true)]
    [InlineData("Spawner", true, false, false, true)]
    [InlineData("Ice PureColor", false, false, true, true)]
    [InlineData("Void", false, false, true, false)]
    [InlineData("Sunflower", true, true, false, true)]
    [InlineData("Sunflower Bushes", true, true, false, true)]
    [InlineData("Ice Sunflower", true, false, true, true)]
    [InlineData("Sunflower+", false, false, true, false)]
    public void A_stack_as_a_whole_says_what_it_lets_happen(string kinds, bool isEmpty, bool isMovable, bool blocksFall, bool appendsChain)
    {
        // A plus marks a strong element, of two layers.
        var stack = Stack(kinds.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(kind => new Attribute(Enum.Parse<AttributeType>(kind.TrimEnd('+')), kind.EndsWith('+') ? 2 : 1)).ToArray());
        Assert.Equal((isEmpty, isMovable, blocksFall, appendsChain), (stack.IsEmpty, stack.Movable, stack.BlockFall, stack.AppendsChain));
    }
}
