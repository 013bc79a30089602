using System.CommandLine;
using System.Globalization;
using Content;
using Content.Levels;

namespace Game.Tests.Content;

public class OptionsTests
{
    [Theory]
    [InlineData("7", new[] { 7 }), InlineData("7 9", new[] { 7, 8, 9 }), InlineData("7,9", new[] { 7, 9 }), InlineData("", null)]
    public void Levels_are_said_from_to_or_one_by_one_and_else_are_all(string said, int[] places)
    {
        var levels = Options.Levels();
        Assert.Equal(places?.Select(place => Course.All[place - 1]) ?? Course.All, Options.LevelsIn(new RootCommand { levels }.Parse(said), levels));
    }

    [Fact]
    public void Numbers_have_a_point_whatever_the_system_speaks()
    {
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("de-DE");
        var (skill, every) = (Options.Skill(""), Options.Seconds("--every", 0.07f, ""));
        var said = new RootCommand { skill, every }.Parse("--skill 0.6");
        Assert.Equal((0.6f, 0.07f), (said.GetValue(skill), said.GetValue(every)));
        Assert.Equal(2, new RootCommand { skill, every }.Parse("--skill 1.2 --every 0,5").Errors.Count);
    }

    [Fact]
    public void A_forgotten_file_is_missed() =>
        Assert.Equal("\"41\" has to be a file that ends in .png.", Assert.Single(new RootCommand { Options.PictureFile(), Options.Levels() }.Parse("41 60").Errors).Message);
}
