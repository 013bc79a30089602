using SDL;
using Content;
using Engine;
using Engine.Desktop;

namespace Tests;

public class GameWindowTests
{
    /// <summary>The window draws with OpenGL, where the machine has it, and tests draw without: what they see must be the same.</summary>
    [Fact]
    public void WindowShowsWhatPicturesShow()
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        using var window = new GameWindow("Test");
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
}
