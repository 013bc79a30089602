using Engine;
using Game.App;
using Game.Ui;

namespace Content;

/// <summary>The window with which the service can demand a newer version.</summary>
static class ForceUpdate
{
    const string Path = "Windows/ForceUpdate";

    public static void AddTo(StartUpScene start)
    {
        var canvas = start.AddLastingCanvas("Force update", StartUpScene.DemandOrder);
        canvas.Add(new PlatformDependentForceUpdateWizard { m_Model = new() { m_Settings = { _viewLoader = Stage.Loader(Path) } }, m_Parent = canvas.Transform });
    }

    [Asset(Path)]
    public static SceneObject Window()
    {
        var frame = Frame.Of<DirectionWindow>(Texts.UiStart.Update.Title, 620, closes: false);
        frame.Root.Shade().SceneObject.SiblingIndex = 0;
        // Outside the stack there is no fade for the light to lie on.
        frame.Root.Child("Halo")!.Get<Canvas>()!.DestroyNow();
        frame.Hero(Art.Title.AppIcon, 130);
        frame.Message(Texts.UiStart.Update.Words, frame.Top - 136);
        frame.Root.Add(new ForceUpdateView { m_DirectionWindow = frame.Window, m_Button = frame.Foot(Texts.UiStart.Update.Get) });
        return frame.SeenOnce().Root;
    }
}
