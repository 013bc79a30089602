using System.Numerics;

namespace Engine.Tests;

public class TextGeneratorTests
{
    static readonly TextSettings plain = new() { FontSize = 20, Extents = new(300, 200), Pivot = new(0, 1) };

    readonly TextGenerator generator = new();

    [Theory]
    [InlineData("The cat sat by the fire and dreamt of a new sofa", 180, 3)]
    [InlineData("one\ntwo\n", 300, 3)]
    [InlineData("", 300, 1)]
    [InlineData("猫は暖炉のそばで夢を見ていました", 170, 2)]
    [InlineData("Donaudampfschifffahrtsgesellschaft", 150, 3)]
    public void Wraps_at_the_width(string text, float width, int lines)
    {
        generator.Generate(text, plain with { Extents = new(width, 200) });

        Assert.Equal(lines, generator.Lines.Length);
        foreach (var line in generator.Lines)
            Assert.InRange(line.Width, 0, width);
    }

    [Fact]
    public void Fits_on_one_line_at_its_preferred_width()
    {
        foreach (var scale in new[] { 1, 1.3333f, 0.711f })
        {
            var settings = plain with { ScaleFactor = scale };
            var width = generator.PreferredWidth("Two lamps and curtains", settings) / scale;
            generator.Generate("Two lamps and curtains", settings with { Extents = new(width, 100) });
            Assert.Equal(1, generator.Lines.Length);
            Assert.Equal(24 * scale, generator.PreferredHeight("Two lamps and curtains", settings with { Extents = new(width, 0) }), 0.01f);
        }
    }
}
