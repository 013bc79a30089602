/*
 * Clicks through all tabs of the interface demonstration at three window sizes, and checks that
 * each opens its own page alone and that texts fit their rectangles. The gallery is written to a
 * bundle and loaded again before it is cloned, so the test sees what went through storage.
 */
using Content;
using Engine;

namespace Game.Tests.Content;

/// <summary>Plays with the demonstration of all controls as a person would, in windows of several shapes.</summary>
public class InterfaceDemonstrationTests
{
    [Theory]
    [InlineData(1024, 768)]
    [InlineData(1280, 720)]
    [InlineData(2560, 1080)]
    public void Every_page_opens_and_its_texts_fit(int width, int height)
    {
        var world = new World { Resources = ContentFolder.Open() };
        world.Resize(width, height);
        // Frozen and thawed, as all that players see.
        var file = new Freezer(Made.Names).Add("Interface", InterfaceDemonstration.Build()).Write();
        var gallery = Bundle.Open("demonstration", file, world.Resources).Load<SceneObject>("Interface").Clone();
        world.Step(0);

        var tabs = gallery.Child("Window/Tabs").FindAll<Toggle>().ToList();
        Assert.NotEmpty(tabs);
        foreach (var tab in tabs)
        {
            Click(world, tab.Transform);
            // Tabs, frame and marker belong to no single page and are left out; of the rest, only
            // the child named like the tab may be active.
            var pages = gallery.Child("Window").Children.Where(child => child.Name is not ("Tabs" or "Frame" or "Chosen tab"));
            Assert.Equal([tab.Name], pages.Where(page => page.Active).Select(page => page.Name));
            foreach (var text in gallery.FindAll<Text>().Where(text => !text.Settings.BestFit))
            {
                var needed = text.Measure(text.Content, text.Rectangle.Width).Y;
                Assert.True(needed <= text.Rectangle.Height + 0.5f, $"\"{text.Content}\" needs {needed}, has {text.Rectangle.Height}");
            }
        }
    }

    /// <summary>
    /// Press and release are both given before the step, which lets the world act on them before
    /// the caller looks.
    /// </summary>
    static void Click(World world, Transform on)
    {
        var pixel = world.Camera.WorldToScreen(on.Position);
        world.Input.Press(pixel);
        world.Input.Release(pixel);
        world.Step(0.02f);
    }
}
