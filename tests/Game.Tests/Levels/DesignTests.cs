/*
 * Checks the shipped levels, and the checker that guards them, without playing through the
 * interface. The first tests feed small boards to DesignCheck and compare the faults it names. The
 * next ones read the house and tower levels as data and hold them to rules on teaching order,
 * moves, goals and difficulty. The last one plays a level by bot to show that the moves counted
 * with a large budget are the fewest that suffice.
 */
using Content;
using Content.Board;
using Content.Levels;
using Game.Tests.Board;
using GameCore;
using GameCore.Modules;

namespace Game.Tests.Levels;

public class DesignTests
{
    public DesignTests() => TestBoard.NewWorld();

    /// <summary>
    /// A cell is named by its column letter from the left and its row from the top, so a3 is the
    /// first cell of the third row. Only the first fault is compared, and null means that none is
    /// found: a rope, unlike a wall, lets gems through, and one glass can serve a goal of 9.
    /// </summary>
    [Theory]
    [InlineData(". . . .\n# # # .\n. . . .\n\ngoal: red 5", "the cell a3 can never be filled")]
    [InlineData("d d d\n. . .\n\nd = wall down; goal: red 5", "the cell a2 can never be filled")]
    [InlineData(". . .\n. i .\n\ni = ice; goal: ice 2", "its goal asks for 2 of ice, and the board supplies 1")]
    [InlineData(". . .\n. . .\n\ngems: red green blue; goal: yellow 5", "its goal asks for 5 of yellow, and the board supplies 0")]
    [InlineData(". F .\n_ _ .\n\nF = faller; _ = faller-catcher; goal: faller 2", "a faller can come to lie on c2, where no catcher takes it")]
    [InlineData(". . .\n. h .\n\nh = hat; goal: red 5", "rabbit appears before its tutorial")]
    [InlineData("d d d\n. a .\n\nd = rope down; a = glass; glass: weight 1; goal: glass 9", null)]
    public void The_check_names_what_no_player_should_be_given(string text, string fault) => Assert.Equal(
        fault is null ? null : $"Level 12: {fault}", DesignCheck.Faults(Syllabus.Taught([new(12, 20, text)]).Select(level => ("Level 12", level))).FirstOrDefault());

    /// <summary>
    /// The level isn't passed through Syllabus.Taught here, so even a plain ice cell is a fault.
    /// </summary>
    [Fact]
    public void The_check_names_the_cell_of_a_kind_that_nobody_has_explained() =>
        Assert.Equal(["Floor 1: ice at b2 appears before its tutorial"], DesignCheck.Faults([("Floor 1", new(1, 20, ". . .\n. i .\n\ni = ice; goal: ice"))]));

    [Fact]
    public void Every_kind_comes_alone_on_an_easy_level_and_returns_at_least_twice()
    {
        var drafts = HouseLevels.All.Select(level => level.Read()).ToList();
        foreach (var kind in Kind.All.Where(kind => Syllabus.KeyOf(kind.Type) is not null))
        {
            // Three levels are one lesson and two returns.
            Assert.True(drafts.Count(draft => draft.Named.Contains(kind)) >= 3, $"{kind.Name} doesn't return twice");
            // Drafts keep the order of the levels, so an index found in one list fits the other.
            var lesson = HouseLevels.All[drafts.FindIndex(draft => draft.Named.Contains(kind))];
            Assert.Equal(LevelDifficulty.Normal, lesson.Difficulty);
            // Another kind may be explained in the same lesson only if one of the two needs the
            // other.
            Assert.All(Syllabus.Explained(lesson).Except([kind]), other => Assert.True(kind.Needs.Contains(other.Type) || other.Needs.Contains(kind.Type), $"level {lesson.Number}"));
        }
    }

    [Fact]
    public void The_levels_keep_their_measures_and_no_two_share_a_board()
    {
        Assert.Equal(Enumerable.Range(1, HouseLevels.All.Count + TowerLevels.All.Count), Course.All.Select(course => course.Place));
        // Only the text before the first blank line counts, so a changed legend or goal doesn't
        // make a board new.
        Assert.Distinct(Course.All.Select(course => course.Level.Board.Split("\n\n")[0]));
        Assert.All(Course.All.Skip(Course.LastLesson), course =>
        {
            Assert.InRange(course.Level.Moves, Course.FewestMoves, Course.MostMoves);
            Assert.InRange(course.Build().modules.Select(RuleModules.Read).OfType<IWinConditionModule>().Sum(rules => rules.WinConditions.Count), 1, 2);
        });
        // Pairs each level with the next, to make sure that two demanding ones never follow each
        // other.
        var neighbours = HouseLevels.All.Zip(HouseLevels.All.Skip(1));
        Assert.DoesNotContain(neighbours, pair => pair is { First.Difficulty: not LevelDifficulty.Normal, Second.Difficulty: not LevelDifficulty.Normal });
    }

    /// <summary>Tuning rests on this. The level has flasks, which give moves back.</summary>
    [Fact]
    public void A_game_with_moves_to_spare_tells_the_fewest_that_win_it()
    {
        var course = Course.All.First(course => course.Level.Read().Elements(AttributeType.AddTurns).Any());
        for (var seed = 1UL; seed <= 3; seed++)
        {
            // If a game with 50 moves needed 12, the same seed must win with 12 and fail with 11.
            var needed = Outcome.Of(course.Build(moves: 50), seed).Needed!.Value;
            Assert.Equal(new(needed), Outcome.Of(course.Build(needed), seed));
            Assert.Equal(new(null), Outcome.Of(course.Build(needed - 1), seed));
        }
    }
}
