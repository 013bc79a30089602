using System.Numerics;
using Content.Level;
using Engine;
using GameCore;
using MatchAudio;
using Meta;

namespace Content.Board;

/// <summary>The scene in which levels are played.</summary>
static class GameScene
{
    // Half of what a window of the usual shape sees, in units: a board of nine rows with its frame.
    const float Height = 7.7f;
    const float Width = 13.7f;

    [Scene(2, "game")]
    public static IEnumerable<SceneObject> Make()
    {
        var board = Board();
        var panels = Panels(board.Get<RealTable>()!);
        var camera = new SceneObject("Camera");
        camera.Add(new Camera { Size = Height, Background = Color.Parse("#94603E") });
        camera.Add<RippleEffect>();
        var level = new SceneObject("Level");
        level.Add(new MainController
        {
            real_table = board.Get<RealTable>(),
            ui_panel = panels.Get<LevelUIPanel>(),
            m_CameraResizer = camera.Add(new CameraViewResizer { m_HorizontalSize = Width, m_VerticalSize = Height }),
        });
        return [camera, Background(), board, panels, level, Audio.Music(Tunes.Level, MusicType.GameFon)];
    }

    static SceneObject Background()
    {
        var background = new SceneObject("Background");
        background.Add(new SpriteRenderer { Sprite = Art.Backgrounds.Level, Order = -1000 });
        // High windows see more of the wall.
        var above = background.AddChild("Above");
        above.Add(new SpriteRenderer { Sprite = Art.Backgrounds.Level, Order = -1000, FlipY = true });
        above.Transform.LocalPosition = new(0, Art.Backgrounds.Level.Size.Y / Art.Backgrounds.Level.PixelsPerUnit, 0);
        return background;
    }

    static SceneObject Board()
    {
        var board = new SceneObject("Board");
        var frame = board.AddChild("Frame");
        var sounds = board.AddChild("Sounds");
        var caption = board.AddChild("Caption");
        caption.Active = false;
        board.Add(new RealTable
        {
            field_slot_prefab = Made.By(CellTemplate.Make).Get<RealCell>(),
            TableBoreder = frame.Add(new TableBoreders
            {
                border_parent = frame.Transform,
                border_sprite = Art.Board.BorderEdge,
                corner_sprite = Art.Board.BorderCornerOuter,
                inversed_corner_sprite = Art.Board.BorderCornerInner,
            }),
            selectedCellSprite = board.AddChild("Selection").Add(new SpriteRenderer { Sprite = Art.Board.BoardSelect, Layer = "GameAttributes", Order = 500, Color = Color.White.WithAlpha(0) }),
            rebuilding = caption.Add(new TextMesh
            {
                Layer = "GameAttributes",
                Order = RealAttribute.FlyingOrder,
                Settings = new() { FontSize = 150, Style = FontStyle.Bold, Anchor = TextAnchor.MiddleCenter, HorizontalOverflow = HorizontalOverflow.Overflow, VerticalOverflow = VerticalOverflow.Overflow },
                Rim = new() { OutlineColor = Color.Parse("#7A431C"), OutlineWidth = 0.09f, ShadowColor = Color.Parse("#3A201066"), ShadowOffset = new(0, -0.08f) },
            }),
            m_NoMovesText = Texts.UiGeneral.Board.NoMoves,
            m_RebuildingText = Texts.UiGeneral.Board.Shuffling,
            fall_box = Made.By(Tuning.Falls),
            drop_ease_curve = Curve.Through((0, 0), (0.6f, 1.15f), (1, 1)),
            CorrectSwipe = Audio.Sound(sounds, Sounds.Swap, 0.6f),
            WrongSwipe = Audio.Sound(sounds, Sounds.SwapRefused),
            BlockSwipe = Audio.Sound(sounds, Sounds.SwapRefused),
            FallSound = Audio.Sound(sounds, Sounds.FallLanding, 0.35f),
            conditionInterface = board.Add(new Interfaces.Game.ConditionInterface { Loading = true }),
            TutorialManager = board.Add<TutorialManager>(),
            m_VacuumCleaner = board.Add<VacuumCleaner>(),
            m_SwapGlove = board.Add<SwapGlove>(),
            m_Rake = board.Add<Rake>(),
            m_Torpedo = board.Add<Torpedo>(),
        });
        return board;
    }

    static SceneObject Panels(RealTable board)
    {
        var canvas = new SceneObject("Panels", new Rectangle());
        // Below the elements, which fly to their counters.
        canvas.Add(new Canvas { CoversView = true, Layer = "Back", Order = 200 });
        var panels = canvas.Add<LevelUIPanel>();
        canvas.AddChild(GoalsPanel.Make(panels)).Hang(0, 1).Rectangle.AnchoredPosition = new(154, -48);
        canvas.AddChild(RainbowMeter.Make()).Hang(0, 0).Rectangle.AnchoredPosition = new(154, 84);
        canvas.AddChild(BoosterButtons.Make(panels, board, canvas.Add<BoosterShopController>())).Hang(1, 0.5f).Rectangle.AnchoredPosition = new(-148, -20);
        return canvas;
    }
}
