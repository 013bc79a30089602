/*
 * Gives each UI test case a world, a stage and a log of its own, since xUnit builds a new instance
 * per case and disposes it afterwards. Derived tests either put the stage into the world with
 * Enter or let a demonstration fill the world, then move time on with clicks and runs.
 */
using System.Numerics;
using Engine;
using Game.Ui;

namespace Game.Tests.Ui;

using global::Content;

/// <summary>A stage from the kit, in a world in which no error may be logged.</summary>
public abstract class StageTest : IDisposable
{
    private protected const float Tick = 1 / 60f;

    private protected readonly LogLines log = new();
    private protected readonly World world = new() { Resources = ContentFolder.Open() };
    private protected readonly Stage stage = new();

    public void Dispose()
    {
        // Comes after the test's own asserts, so a logged error fails even a test that otherwise
        // passed.
        log.Dispose();
        Assert.DoesNotContain(log, line => line.StartsWith("Error") || line.StartsWith("Exception"));
    }

    private protected IEnumerable<string> HudKeys => stage.Hud.m_Parts.SelectMany(part => part.Visible).Select(element => element.InterfaceKey);

    private protected void Enter()
    {
        world.Enter("test", stage.Roots);
        stage.Start();
        world.Run(0.3f);
    }

    private protected Strip AddStrip(params string[] keys)
    {
        var strip = stage.AddStrip("Strip", (0, 1), (10, -10), BaseAlignment.Left, BaseAlignment.Top);
        Array.ForEach(keys, key => strip.Add<Interfaces.Meta.DefaultInterfaceElement>(key, 60, 60));
        return strip;
    }

    private protected Vector2 PixelOf(Component part) => world.Camera.WorldToScreen(part.Rectangle.PointToWorld(new(part.Rectangle.LocalRect.Center, 0)));

    private protected void Click(Component on, float wait = 0) => Click(PixelOf(on), wait);

    private protected void Click(Vector2 pixel, float wait = 0)
    {
        // Press and release fall into one frame, and the wait comes on top: Click(x, 0.5f) takes
        // about 0.517 s.
        world.Input.Press(pixel);
        world.Input.Release(pixel);
        world.Step(Tick);
        world.Run(wait);
    }

    /// <summary>
    /// Throws when no part fits, so a test stops here rather than at a null later.
    /// </summary>
    private protected T Shown<T>(string name = null) where T : Component => world.FindAll<T>().First(part => name is null || part.Name == name);
}
