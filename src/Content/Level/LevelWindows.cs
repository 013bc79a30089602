using System.Numerics;
using Engine;
using Game.Ui;
using GameCore;
using RorirIzido;

namespace Content.Level;

/// <summary>The ways to a lost level: the question before leaving, the offer of more moves, and another try.</summary>
static class LevelWindows
{
    const string ExitPath = "Windows/Exit", LosePath = "Windows/Lose";

    public static void AddTo(LevelScene level)
    {
        level.Host.m_accessExitPanelTemplate.m_ResourcesPath = ExitPath;
        level.Host.m_extraTurnPanelTemplate.m_ResourcesPath = MovesOffer.Path;
        level.Host.m_losePanelTemplate.m_ResourcesPath = LosePath;
    }

    [Asset(ExitPath)]
    static SceneObject Exit()
    {
        const float size = 160;
        var frame = Frame.Of<AccessExit>(Texts.UiLevel.Exit.Title, 720).Showing(LevelKeys.Behind);
        var window = frame.Window;
        var heartY = frame.Top - size / 2 - 6;
        window.m_Heart = frame.Body.Box("Heart", size, size, y: heartY);
        foreach (var (half, side) in Halves(window.m_Heart, size))
            half.Transform.LocalAngles = new(0, 0, -side * 7);
        window.m_Heart.Title("−1", 48, 90, 60, x: 92, y: -46);
        window.m_NoHeart = frame.Body.Icon(Art.Ui.IconHeartInfinite, size, y: heartY).Hidden().SceneObject;
        window.m_Description = frame.Message(null, frame.Top - size);
        window.m_ExitLevel = Texts.UiLevel.Exit.Text;
        (window.m_CancelButton, window.m_ApplyButton) = frame.Foot(Texts.UiLevel.Exit.Leave, Texts.UiLevel.Exit.Stay, leftRole: Role.Danger);
        return frame.Root;
    }

    /// <summary>They hang together at the heart's tip. The side is -1 for the left one.</summary>
    static (Image Half, int Side)[] Halves(SceneObject heart, float size)
    {
        return [(Half(Art.Ui.HeartLeft), -1), (Half(Art.Ui.HeartRight), 1)];

        Image Half(Sprite picture)
        {
            var half = heart.Picture(picture, size, y: -0.42f * size);
            half.Rectangle.Pivot = new(0.5f, 0.08f);
            return half;
        }
    }

    [Asset(LosePath)]
    static SceneObject Lose()
    {
        var lose = new SceneObject("Lose", Rectangle.Filling());
        var shade = lose.Shade().SceneObject.Fading().Hidden();
        return lose.Add(new LosePanel
        {
            m_DefaultReplayWindow = Stage.Loader(Hud.StartLevel.Path),
            m_ReplayWindows = Hud.StartLevel.Windows,
            m_RetryString = Texts.UiLevel.Lose.Retry,
            m_Mood = "sad",
            m_SadCat = Art.Characters.CatSad,
            m_Shade = shade,
            m_Heart = BreakingHeart(lose),
            m_LoseSound = Audio.Sound(lose, Sounds.LevelLose),
        }).SceneObject;
    }

    static ShowHiddenUI BreakingHeart(SceneObject parent)
    {
        const float size = 200, costY = -100, crack = 0.6f, length = 1.9f;
        var heart = parent.Box("Heart", size, size, x: 450, y: 140);
        List<ClipTrack> tracks = [];
        foreach (var (half, side) in Halves(heart, size))
        {
            var swing = Curve.Through((crack, 0), (crack + 0.14f, -side * 17), (crack + 0.45f, -side * 11));
            tracks.Add(ClipTrack.Of((Transform place) => place.LocalAngles.Z, swing, half.Name));
        }
        heart.Picture(Art.Ui.IconHeart, size).Name = "Whole";
        heart.Title("−1", 68, 140, 84, y: costY).Name = "Cost";
        tracks.Add(ClipTrack.Of((Image image) => image.Color.A, Curve.Through((crack - 0.04f, 1), (crack, 0)), "Whole"));
        tracks.Add(ClipTrack.Of((Text text) => text.Color.A, Curve.Through((crack, 0), (crack + 0.2f, 1)), "Cost"));
        tracks.Add(ClipTrack.Of((Rectangle place) => place.AnchoredPosition.Y, Curve.Through((crack, costY), (crack + 0.45f, costY - 46)), "Cost"));
        heart.Add(new ClipPlayer { Clip = new Clip("Break", length, [.. tracks]), PlaysOnStart = true });
        heart.Active = false;
        return heart.Add(new ShowHiddenUI
        {
            m_RectTransformUI = heart.Rectangle,
            m_CanvasGroupUI = heart.Add<CanvasGroup>(),
            m_DefaultParams = [new ScaleDeafultSH { m_Scale = Vector3.Zero }],
            // The second only takes the time in which it breaks.
            m_ShowAnimation =
            [
                new ScaleSH { m_Duration = 0.4f, m_Ease = CTweenEase.EaseOutBack },
                new AlphaSH { m_To = 1, m_Duration = length },
            ],
        });
    }
}
