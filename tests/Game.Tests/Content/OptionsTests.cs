using System.CommandLine;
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
    public void A_forgotten_file_is_missed() =>
        Assert.Equal("\"41\" has to be a file that ends in .png.", Assert.Single(new RootCommand { Options.PictureFile(), Options.Levels() }.Parse("41 60").Errors).Message);
}
