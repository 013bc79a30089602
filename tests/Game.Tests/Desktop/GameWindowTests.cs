using Content;
using Engine;
using Engine.Desktop;
using SDL;

namespace Game.Tests.Desktop;

public class GameWindowTests : IDisposable
{
    readonly GameWindow window = Open();

    static GameWindow Open()
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        return new("Test");
    }

    public void Dispose() => window.Dispose();

    /// <summary>The window draws with OpenGL, where the machine has it, and tests draw without: what they see must be the same.</summary>
    [Fact]
    public void Window_shows_what_pictures_show()
    {
        var world = new World();
        Demonstration.Enter(world, "sprites");
        world.Run(1.5f);

        using var shown = window.Show(world);
        using var drawn = Picture.Of(world, shown.Width, shown.Height);
        Assert.Equal((1280, 720), (shown.Width, shown.Height));
        Assert.InRange(shown.DifferenceFrom(drawn), 0, 0.002f);

        world.Run(0.5f);
        using var later = Picture.Of(world, shown.Width, shown.Height);
        Assert.InRange(shown.DifferenceFrom(later), 0.02f, 1);
    }

    [Fact]
    public void Pictures_drawn_by_the_graphics_card_can_be_read_back()
    {
        var world = new World();
        var target = new Texture("target", 4, 4);
        world.Create("camera").Add(new Camera { Target = target, Background = new(0, 0, 1) });
        window.Show(world).Dispose();
        Assert.Equal([0, 0, 255, 255], target.ReadPixels()[..4]);
        target.WritePixels(0, 0, 1, 1, [255, 0, 0, 255]);
        Assert.Equal([255, 0, 0, 255, 0, 0, 255, 255], target.ReadPixels()[..8]);
    }
}
