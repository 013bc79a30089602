using System.Numerics;
using Engine;
using OvellPlugins.ContentManagement;
using OvellPlugins.Drawing;

namespace Game.Tests.Ui;

using global::Content;

public class PaintingTests : StageTest
{
    static readonly Color32 red = new(255, 0, 0, 255);

    static IBrush Square(int side) => new BrushFactory().Create(new TextureBrush.Options
    {
        m_Width = side, m_Height = side, m_TextureLoader = new DefaultContentLoader(new Texture("Black", 1, 1, [0, 0, 0, 255])),
    });

    [Theory]
    [InlineData(0, 0, 16)]
    [InlineData(-5, -5, 4)]
    [InlineData(6, 0, 4)]
    [InlineData(7, 0, 0)]
    [InlineData(-900, 900, 0)]
    public void A_stamp_paints_only_what_lies_on_the_canvas(float x, float y, int pixels)
    {
        var painter = new Painer(5, new(0, 0, 10, 10));
        var blocks = new List<PixelBlockInfo>();
        painter.OnWritePixelsOnTexture += blocks.AddRange;
        painter.AssigneBrush(Square(4));
        painter.AssigneFillColor(new SimpleColor { m_Color = red });
        painter.UnitePixelsAtPoint(new(new(x, y), 0));
        world.Run(0.1f);
        Assert.Equal((pixels, pixels), (Assert.Single(blocks).Colors.Length, blocks[0].Field.Count(red.Equals)));
    }

    [Fact]
    public void Stamps_on_another_thread_all_arrive_in_batches_unless_the_canvas_was_cleared()
    {
        var real = new World(new SystemClock());
        var (painter, batches) = (new Painer(5, new(0, 0, 300, 300)), new List<int>());
        painter.OnWritePixelsOnTexture += blocks => batches.Add(blocks.Length);
        painter.AssigneBrush(new CircleBrush(new CircleBrush.Options { m_Radius = 60 }));
        painter.UnitePixelsAtPoint(default);
        painter.ClearCanvas();
        batches.Clear();
        for (var i = 0; i < 12; i++)
            painter.UnitePixelsAtPoint(default);
        real.StepUntil(() => batches.Sum() >= 12);
        // How many go together depends on how fast the other thread is.
        Assert.Equal(12, batches.Sum());
        Assert.All(batches, stamps => Assert.InRange(stamps, 1, 5));
    }

    [Fact]
    public void A_quick_stroke_leaves_an_unbroken_line_in_the_texture()
    {
        var canvas = stage.Screen.Box("Canvas", 200, 100).Add<RawImage>();
        canvas.SceneObject.Add(new TextureDrawer
        {
            m_Fill = new SimpleColor { m_Color = red }, m_Back = new SimpleColor { m_Color = Color.White }, m_Brushes = [new CircleBrush.Options { m_Radius = 8 }], m_PointerDelta = 2,
        });
        Enter();
        world.Input.Press(new Vector2(560, 380));
        world.Step(Tick);
        world.Input.Move(new(720, 380));
        world.Run(1);
        var pixels = canvas.Texture.ReadPixels();
        Assert.All(Enumerable.Range(20, 160), x => Assert.True(pixels[(70 * 200 + x) * 4 + 1] < 30 && pixels[(30 * 200 + x) * 4 + 1] == 255));
    }
}
