/*
 * Builds a small drawing board in a demonstration card: a model with colours and brushes, a canvas
 * whose drawer does the painting, and a view with a row of buttons for each choice. Painting makes
 * all three and joins them in one of two ways: a PainterManager takes them over once its glass is
 * shown, or two event handlers pass a button's index through the model to the drawer's painter.
 * Nib draws the texture for the second brush.
 */
using Engine;
using OvellPlugins.ContentManagement;
using OvellPlugins.Drawing;

namespace Content;

static partial class WidgetDemonstration
{
    static void Painting(SceneObject room, bool isManaged = false)
    {
        // Positions in m_Colors count: the drawer below takes 0, the gradient, as its fill and 3,
        // white, as its back, so a colour put in before white shifts the back.
        var model = new PainterModel
        {
            m_Colors =
            [
                new AnimatedGradientColor
                {
                    m_Speed = 0.004f,
                    m_Gradient = new(Color.Parse("#F7434B"), Kit.Sunshine, Color.Parse("#55C43C"), Color.Parse("#2E9BEA"), Color.Parse("#F7434B")),
                },
                new SimpleColor { m_Color = Kit.Teal }, new SimpleColor { m_Color = Kit.Ink }, new SimpleColor { m_Color = Color.White },
            ],
            m_BrushesOptions = [new CircleBrush.Options { m_Radius = 9 }, new TextureBrush.Options { m_TextureLoader = new DefaultContentLoader(Nib()), m_Width = 18, m_Height = 18 }],
        };
        const float width = 270, height = 108, y = 20;
        var canvas = room.Box("Canvas", width, height, y: y);
        canvas.Add<RawImage>();
        var drawer = canvas.Add(new TextureDrawer
        {
            m_Fill = model.GetColor(0),
            m_Back = model.GetColor(3),
            m_Brushes = model.m_BrushesOptions,
            m_PointerDelta = 3,
            m_WorkersCount = 40,
        });

        // Holds the two sample buttons for the loaders and is not itself added to the room.
        var samples = new SceneObject("Samples", new Rectangle());
        var view = room.Add(new PainterView
        {
            m_ColorViewLoader = new DefaultContentLoader(samples.RoundButton(Art.Ui.ToggleHandle, null, 36)),
            m_FillColorButtonsParent = room.Line(160, 36, -55, -56, 4).Rectangle,
            m_BrushesButtonLoader = new DefaultContentLoader(samples.RoundButton(Art.Ui.ButtonBlue, Art.Ui.IconPencil, 38)),
            m_BrushesButtonsParent = room.Line(90, 38, 90, -56, 4).Rectangle,
        });
        model.m_Colors.ForEach(view.CreateColorButtons);
        for (var i = 0; i < model.BrushesCount; i++)
            view.CreateBrushButton(i);
        if (isManaged)
        {
            // The glass takes the strokes, so that the drawer below it only lends its painter.
            var glass = room.Box("Glass", width, height, y: y).Add(new Image { Color = Color.Clear }).SceneObject;
            var input = glass.Add(new PainterInputManager { m_PointerDelta = 3 });
            glass.WhenShown(() => _ = new PainterManager(drawer.Painter, model, input, view));
            return;
        }
        view.OnFillColorSelect += index => drawer.Painter.AssigneFillColor(model.GetColor(index));
        view.OnBurshSelect += index => drawer.Painter.AssigneBrush(model.GetBrush(index));
    }

    /// <summary>A broad pen, held aslant.</summary>
    static Texture Nib()
    {
        const int side = 16;
        // Four bytes to a texel, of which only the last is ever set. The test |x - y| < 3 leaves a
        // diagonal band up to five texels wide; x = 2, y = 1 writes byte (1 * 16 + 2) * 4 + 3 =
        // 75.
        var pixels = new byte[side * side * 4];
        for (var y = 0; y < side; y++)
            for (var x = 0; x < side; x++)
                if (Math.Abs(x - y) < 3)
                    pixels[(y * side + x) * 4 + 3] = 255;
        return new("Nib", side, side, pixels);
    }
}
