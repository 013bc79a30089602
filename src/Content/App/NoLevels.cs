using Engine;
using Game.App;
using Game.Delivery;
using Game.Ui;

namespace Content;

/// <summary>What the play button says when no level is left, or when the levels can't be read.</summary>
static class NoLevels
{
    public const string DamagePath = "Windows/DamagedFiles";

    const string Path = "Windows/NoLevels";

    public static NoLevelsWizard AddTo(ScenePlan scene) => Add(scene, Path);
    public static NoLevelsWizard AddDamageTo(ScenePlan scene) => Add(scene, DamagePath);

    static NoLevelsWizard Add(ScenePlan scene, string path) =>
        scene.AddPart(new NoLevelsWizard { m_Loader = Stage.Loader(path), m_Parent = scene.Windows.Rectangle, m_InitilizeOnAwake = true });

    [Asset(Path)]
    public static SceneObject Window() => Window(Texts.UiStart.NoLevels.Title, Texts.UiStart.NoLevels.Words, Art.Ui.IconCup);

    [Asset(DamagePath)]
    public static SceneObject Damage() => Window(Texts.UiStart.Damage.Title, Texts.UiStart.Damage.Words, Art.Ui.IconTorn);

    static SceneObject Window(LocalizedString title, LocalizedString words, Sprite picture)
    {
        var frame = Frame.Of<DirectionWindow>(title, 600);
        frame.Hero(picture);
        frame.Message(words);
        frame.Foot(Texts.UiGeneral.Common.Ok).OnClick.Bind(frame.Window.CloseWindow);
        return frame.Root.Add(new NoLevelsView { m_Window = frame.Window }).SceneObject;
    }
}
