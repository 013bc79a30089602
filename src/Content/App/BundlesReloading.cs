using Engine;
using Game.Delivery;

namespace Content;

/// <summary>Offers the download of an event's content.</summary>
static class BundlesReloading
{
    public static BundlesReloadingManager AddTo(ScenePlan scene) =>
        scene.AddPart(new BundlesReloadingManager { _reloadingWindow = scene.AddWindow<BundlesReloadingWindow>(Window()) });

    [Asset("Windows/BundlesReloading")]
    public static SceneObject Window()
    {
        var frame = Frame.Of<BundlesReloadingWindow>(Texts.UiStart.Download.Title, 600);
        frame.Hero(Art.Ui.GiftLarge);
        frame.Message(Texts.UiStart.Download.Words, frame.Top - 150);
        var (button, bar) = (frame.Foot(Texts.UiStart.Download.Get), frame.Body.Bar(400, y: frame.FootY).Hidden());
        (frame.Window._downloadBundleButton, frame.Window._buttonRoot) = (button, button.SceneObject);
        (frame.Window._slider, frame.Window._loadingRoot) = (bar, bar.SceneObject);
        return frame.Root;
    }
}
