/*
 * Builds the window in which the cat performs while a clock runs down and a tip is shown. The
 * frame, the toy theatre and the clock are assembled first, and InterludeView then receives the
 * parts that it has to drive. Length, act names and skeleton come from CatTheatre, so that clock
 * and animation last equally long.
 */
using Engine;
using Game.Services;
using Game.Ui;
using Words = Texts.UiGeneral.Interlude;

namespace Content.Services;

static class Interlude
{
    /// <summary>On a canvas of its own: it covers whichever window asked for it, in any scene.</summary>
    [Asset(Interludes.Path)]
    public static SceneObject Make()
    {
        var frame = Frame.Of<DirectionPopup>(Words.Title, 820, 590);
        var theatre = frame.Body.Box("Theatre", 0, 0, y: frame.Top - CatTheatre.Height / 2 + 2);
        // The skeleton measures in units of a hundred picture points, so this scale brings it back
        // to the size that CatTheatre.Width and Height state.
        theatre.Transform.LocalScale = new(100);

        const float footY = -186;
        var clock = frame.Body.Picture(Art.Ui.ButtonEvent, 104, frame.Width / 2 - 50, footY).SceneObject;
        var sand = clock.Picture(Art.Ui.FrameMask, 74, y: 2);
        sand.Color = Color.Parse("#62C0B4");
        sand.Type = ImageType.Filled;
        sand.FillMethod = FillMethod.Radial360;
        sand.FillOrigin = 2;
        sand.FillClockwise = false;

        var canvas = new SceneObject("Interlude", new Rectangle(Canvas.ReferenceSize.X, Canvas.ReferenceSize.Y));
        canvas.Add(new Canvas { CoversView = true, Layer = "OverlayUI", Order = 50 });
        canvas.AddChild(frame.Root);
        // The first caption of the clock, "5", is a literal that matches CatTheatre.Seconds; the
        // two have to be changed together.
        var view = canvas.Add(new InterludeView
        {
            Panel = frame.Window,
            Seconds = CatTheatre.Seconds,
            Theatre = theatre.Add(new Skeleton { Data = Made.By(CatTheatre.Make), Loops = false }),
            Acts = CatTheatre.Acts,
            Sand = sand,
            Count = clock.Title("5", 44, 64, 60, y: 4, rim: Kit.Teal),
            Tip = frame.Body.Label("", TypeSize.Body, frame.Width - 130, 92, -60, footY),
            Tips = [Words.TipBelow, Words.TipSwap, Words.TipGoals, Words.TipHint, Words.TipRainbow, Words.TipDesigns, Words.TipCat, Words.TipAlder, Words.TipImola],
        });
        // Closing goes through the view instead of straight to the window, so leaving early is the
        // view's decision.
        frame.Close!.OnClick.Bind(view.Leave);
        return canvas;
    }
}
