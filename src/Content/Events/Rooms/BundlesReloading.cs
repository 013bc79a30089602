using Game.Delivery;
using Words = Texts.UiEvents.Rooms;

namespace Content.Events;

/// <summary>Offers the download of a holiday whose room comes from the service.</summary>
static class BundlesReloading
{
    public static BundlesReloadingManager AddTo(ScenePlan scene)
    {
        var frame = Frame.Of<BundlesReloadingWindow>(Words.DownloadTitle, 600);
        frame.Hero(Art.Ui.IconDownload, 130);
        frame.Message(Words.DownloadText);
        var (button, bar) = (frame.Foot(Words.Download), frame.Body.Bar(380, y: frame.FootY).Hidden());
        (frame.Window._downloadBundleButton, frame.Window._buttonRoot) = (button, button.SceneObject);
        (frame.Window._slider, frame.Window._loadingRoot) = (bar, bar.SceneObject);
        return scene.AddPart(new BundlesReloadingManager { _reloadingWindow = scene.Add(frame) });
    }
}
