/*
 * Checks which weights a generation rule uses and which gems it gives. Each test starts from a
 * rule with two candidates and two curves, sets its turn or completion, and reads the chosen curve
 * or draws gems.
 */
using GameCore;
using Attribute = GameCore.Attribute;

namespace Game.Tests.Board;

public class GenerationTests
{
    readonly AttributeGenerationRule rule = new([new Attribute(AttributeType.PureColor, PureGemColors.Red), new Attribute(AttributeType.PureColor, PureGemColors.Blue)]);

    public GenerationTests()
    {
        TestBoard.NewWorld();
        // By completion, the second curve holds below 0.5, so 0.5 itself already gives the first.
        // By turns, it takes over after turn 10: turn 10 still gives the first curve, 11 the
        // second.
        rule.curves.AddRange([new ColorCurve(1, 10, 2), new ColorCurve(0.5f, 5, 2) { turn_activator = 10 }]);
    }

    [Theory]
    [InlineData(0.2f, 1)]
    [InlineData(0.5f, 0)]
    [InlineData(0.7f, 0)]
    public void The_weights_go_by_the_goals_reached(float completion, int curve)
    {
        // A turn far past the activator shows that turns don't count in this mode.
        rule.SetTurn(99);
        rule.SetCompletePercent(completion);
        Assert.Equal(curve, rule.current_curve_id);
        Assert.Equal(rule.curves[curve].weigths, rule.WeigthGroup.Select(entry => entry.weight));
    }

    [Theory]
    [InlineData(10, 0)]
    [InlineData(11, 1)]
    public void The_weights_can_go_by_the_turns(int turn, int curve)
    {
        rule.use_complete_percent = false;
        rule.SetCompletePercent(0);
        rule.SetTurn(turn);
        Assert.Equal(curve, rule.current_curve_id);
    }

    [Fact]
    public void A_disabled_candidate_doesnt_come()
    {
        rule.SetAttributeActive(new Attribute(AttributeType.PureColor, PureGemColors.Red), false);
        rule.Init();
        Assert.All(Enumerable.Range(0, 20).Select(_ => rule.GetAttribute()), gem => Assert.Equal(PureGemColors.Blue, gem.ColorSubtype));
    }
}
