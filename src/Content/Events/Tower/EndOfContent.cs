/*
 * Makes the window for a player with no levels left, as three pages laid over each other in one
 * frame. AddTo hands its loader to an EndGameWizard in the home scene, and the tower's own wizard
 * loads it by the same Path. Window builds the pages through its local Page, and at first shows
 * just the one without a tower.
 */
using Engine;
using Game.Delivery;
using Game.Ui;
using Meta.Story;
using Velmora.TowerOfChampions.View;

namespace Content.Events;

/// <summary>What the Play button opens after the last level. It points to the tower while that can be climbed.</summary>
static class EndOfContent
{
    public const string Path = "Windows/EndOfContent";

    /// <summary>For the homecoming from the last level while there is no tower.</summary>
    public static void AddTo(HomeScene home) => home.AddModule(new VacationSceneModuleBehaviour
    {
        m_EndGameModuleWizard = home.AddPart(new EndGameWizard { m_Loader = Stage.Loader(Path), m_Parent = home.Windows.Rectangle }),
    });

    [Asset(Path)]
    public static SceneObject Window()
    {
        var frame = Frame.Of<DirectionWindow>(Texts.UiEvents.Toc.End.Title, 560);
        frame.Host(Characters.Tamsin, mood: "happy");
        var view = frame.Root.Add(new TowerOfChampionsEndGameView
        {
            m_Window = frame.Window,
            m_TitleText = frame.Title,
            m_EndTitle = Texts.UiEvents.Toc.End.Title,
            m_NewLevelsTitle = Texts.UiEvents.Toc.NewLevels.Title,
        });
        view.m_WithoutTower = Page(Art.Ui.IconCup, Texts.UiStart.NoLevels.Words, Texts.UiGeneral.Common.Ok, frame.Window.CloseWindow);
        (view.m_EnterText, view.m_ContinueText) = (Texts.UiEvents.Toc.Enter, Texts.UiGeneral.Common.Continue);
        // Page takes its text at once, so m_EnterText has to be set before this.
        view.m_WithTower = Page(Art.Tower.FromAfar, Texts.UiEvents.Toc.End.Words, view.m_EnterText, view.Accept);
        // Searches the finished page, so that page must already have its button.
        view.m_TowerButtonText = view.m_WithTower.Find<Button>()!.Caption();
        view.m_WithNewLevels = Page(Art.Ui.IconStar, Texts.UiEvents.Toc.NewLevels.Later, view.m_EnterText, view.Accept);
        view.m_WithTower.Active = view.m_WithNewLevels.Active = false;
        return frame.Root;

        SceneObject Page(Sprite icon, LocalizedString words, LocalizedString button, Action leave)
        {
            // A copy of the frame with a new full box as its body, so each page fills its own box
            // and the frame's body stays as it was.
            var page = frame with { Body = frame.Body.FullBox("Page") };
            page.Hero(icon);
            page.Message(words);
            page.Foot(button).OnClick.Bind(leave);
            return page.Body;
        }
    }
}
