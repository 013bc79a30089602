/*
 * Checks how a level's text becomes level data: boards laid side by side are stacked into one, and
 * the statements below them set the elements, weights, goals and order of the rules. The first
 * test builds a full level and reads its stacks and modules back; the second expects a
 * FormatException that names the level and the fault.
 */
using Content.Levels;
using GameCore;
using GameCore.Modules;

namespace Game.Tests.Board;

public class LevelTextTests
{
    public LevelTextTests() => TestBoard.NewWorld();

    [Fact]
    public void Boards_lie_on_each_other_and_statements_reach_the_rules()
    {
        var level = new LevelText(7, 20, """
            # . C  |  . i .
            S r -  |  . i .

            i = ice 2; S = spawner blue red; C = closed + bomb
            gems: red blue 5; gems: after 3 green
            goal: ice, red 9
            order: ice, gems
            """).Build();
        // Stacks come column by column, from the top down: the hole, then the cell under it, then
        // the second column with its ice.
        Assert.Equal(["Void 0", "PureColor 0, Spawner 0", "Ice 0, PureColor 0, Spawner 0", "Ice 0, PureColor 0", "BangPowerup 1", ""],
            level.SerrializedTable.AttributeTable.Select(stack => $"{stack}"));
        Assert.Equal("2|0|", level.SerrializedTable[1, 0].attribute_group.GetAttribute(AttributeType.Spawner).special);

        // The order statement ends with ice and gems, so these are the last two modules, in that
        // order.
        var ice = (IceImagineModule)RuleModules.Read(level.modules[^2]);
        var gems = (PureColorImagineModule)RuleModules.Read(level.modules[^1]);
        Assert.Equal([new(AttributeType.Ice, 2, 3), new(AttributeType.PureColor, 9)], [.. ice.WinConditions, .. gems.WinConditions]);
        Assert.Equal([new Point(1, 1)], gems.locked_colors);
        // A colour without a number weighs 10. Red 10 and blue 5 hold through turn 3, and from
        // turn 4 green alone is left.
        Assert.Equal([10, 0, 5, 0, 0, 0], WeightsAt(3));
        Assert.Equal([0, 10, 0, 0, 0, 0], WeightsAt(4));

        IEnumerable<float> WeightsAt(int turn)
        {
            gems.generation_rule.SetTurn(turn);
            return gems.generation_rule.WeigthGroup.Select(entry => entry.weight);
        }
    }

    [Theory]
    [InlineData(". .\n.", "not as long")]
    [InlineData(". ?", "'?' stands for nothing")]
    [InlineData("X\n\nX = ise", "no kind is called ise")]
    [InlineData("X\n\nX = ice 4", "can't have 4 layers")]
    [InlineData("X\n\nX = ice gold", "gold means nothing")]
    [InlineData(".\n\ngoal: ice", "how many")]
    [InlineData(".\n\ngoal: pit 2", "can't be a goal")]
    public void A_text_that_makes_no_sense_says_where(string text, string fault)
    {
        var message = Assert.Throws<FormatException>(() => new LevelText(7, 20, text).Build()).Message;
        Assert.StartsWith("Level 7: ", message);
        Assert.Contains(fault, message);
    }
}
