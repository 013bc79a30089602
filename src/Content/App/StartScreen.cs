using System.Numerics;
using Engine;
using Game.App;

namespace Content;

/// <summary>The porch, with the logo and the way in.</summary>
static class StartScreen
{
    public const string Path = "Screens/Start";

    // From the middle of the screen.
    const float Hinge = 134, DoorY = -51, HallY = -60;

    [Asset(Path)]
    public static SceneObject Make()
    {
        var root = new SceneObject("Porch", Rectangle.Filling());
        var way = root.FullBox("Way in");
        way.Rectangle.Pivot = new(0.5f, 0.5f + HallY / Canvas.ReferenceSize.Y);
        way.Rectangle.Fill();
        var porch = way.Box("Picture", 0, 0).Wide(Art.Title.Porch);
        Image[] leaves = [Leaf(porch, Art.Title.DoorLeft, -1), Leaf(porch, Art.Title.DoorRight, 1)];
        porch.Picture(Art.Characters.Cat, 146, 203, -195);

        var front = root.FullBox("Front");
        var panel = root.Add(new PorchPanel
        {
            m_IsActive = true,
            m_Leaves = leaves,
            m_Porch = way.Transform,
            m_Front = front.Add<CanvasGroup>(),
            m_Whole = root.Add<CanvasGroup>(),
        });
        front.Picture(Art.Title.Logo, 680, y: 208);
        var people = front.FullBox("People");
        Greeter(people, Characters.Tamsin, -1);
        Greeter(people, Characters.Imola, 1);

        // Until the button takes its place.
        const float width = 430;
        var progress = front.Plate(Art.Ui.Tooltip, width, 92, y: -306);
        var bar = progress.Box("Bar", width - 44, 40, y: -15);
        var view = root.Add(new StartScreenView
        {
            m_Panel = panel,
            _progressViewer = progress.Add(new ProgressViewer { m_ProgressSlider = bar.Bar(width - 44), m_ProgressText = bar.Title("0%", 24, 120, 34, y: 1, rim: Kit.Ink) }),
            _startScreenText = progress.Label(Texts.UiStart.Title.Loading, 27, width - 50, 36, y: 23).Bold(),
            _playButton = front.Button(Texts.UiStart.Title.Play, Role.Main, 290, 106, y: -295).Hidden(),
            _authButton = front.Button(Texts.UiStart.Title.SignIn, Role.Quiet, 200, 64, -120, -50).Hidden(),
            _versionText = front.Title("", 16, 560, 24, 292, -16, Kit.Ink),
            _charactersImage = people.Add<CanvasGroup>(),
        });
        view._authButton.SceneObject.Hang(1, 1);
        view._versionText.SceneObject.Hang(0, 1).Name = "Version";
        (view._versionText.Alignment, view._versionText.CatchesPointer) = (TextAnchor.MiddleLeft, true);
        view.m_OnSetDoorState.Bind(panel.SetDoorClosed);
        return root;
    }

    static Image Leaf(SceneObject porch, Sprite picture, int side)
    {
        var leaf = porch.Picture(picture, Hinge);
        leaf.Rectangle.Pivot = new((side + 1) / 2f, 0.5f);
        leaf.Rectangle.AnchoredPosition = new(side * Hinge, DoorY);
        return leaf;
    }

    /// <summary>They end at the hips, so they stand on the lower edge of every screen.</summary>
    static void Greeter(SceneObject people, Func<SkeletonData> who, int side)
    {
        var figure = people.Figure(who, 552, side * 460, 270, "happy");
        figure.SceneObject.Parent!.Hang(0.5f, 0);
        figure.Transform.LocalScale *= new Vector3(-side, 1, 1);
    }
}
