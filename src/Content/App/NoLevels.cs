using Engine;
using Game.App;
using Game.Ui;

namespace Content;

/// <summary>What the play button says when no level is left.</summary>
static class NoLevels
{
    const string Path = "Windows/NoLevels";

    public static NoLevelsWizard AddTo(ScenePlan scene) =>
        scene.AddPart(new NoLevelsWizard { m_Loader = Stage.Loader(Path), m_Parent = scene.Windows.Rectangle, m_InitilizeOnAwake = true });

    [Asset(Path)]
    public static SceneObject Window()
    {
        var frame = Frame.Of<DirectionWindow>(Texts.UiStart.NoLevels.Title, 600);
        frame.Hero(Art.Ui.IconCup);
        frame.Message(Texts.UiStart.NoLevels.Words, frame.Top - 150);
        frame.Foot(Texts.UiGeneral.Common.Ok).OnClick.Bind(frame.Window.CloseWindow);
        return frame.Root.Add(new NoLevelsView { m_Window = frame.Window }).SceneObject;
    }
}
