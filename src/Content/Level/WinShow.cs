using System.Numerics;
using Content.Board;
using Engine;
using GameCore;
using MatchAudio;

namespace Content.Level;

/// <summary>From the last goal to the rewards: the cheer, the moves that fly to the board, the coins that come back, and the way past it all.</summary>
static class WinShow
{
    const string CheerPath = "Windows/Cheer";

    public static void AddTo(LevelScene level)
    {
        var table = level.Table;
        table.interfaceController = level.Host;
        table.m_Prefabs = new()
        {
            [LevelDifficulty.Normal] = Made.By(Coin),
            [LevelDifficulty.Hard] = Made.By(Coin),
            [LevelDifficulty.VeryHard] = Made.By(Coin),
        };
        table.m_BombGlyObject = Made.By(MoveTrail);
        table.CoinAddSnd = Audio.Sound(table.SceneObject, Sounds.Coin, 0.4f);
        table.m_BombFlySound = Audio.Sound(table.SceneObject, Sounds.RainbowChain, 0.3f);
        AddSkipButton(level);

        var fanfare = level.Add(new SceneObject("Fanfare"));
        fanfare.Add(new SoundSource { Clip = Sounds.GoalsDone });
        fanfare.Add(new MusicController { music_type = MusicType.GameAllGoals, LocalVolume = 0.9f });

        level.Host.m_startLevelTemplate.m_ResourcesPath = CheerPath;
        level.Host._rewardWindowTemplate = Stage.Loader(Rewards.RewardWindow.Path);
        level.Main.m_RewardTitle = Texts.UiLevel.Win.Title;
        level.Main.m_CurrencyIconsAsset = Made.By(Hud.Wallet.Icons);
        level.Main.m_FundSetupWizard = level.AddPart(new Game.Shop.GameFundSetupWizard());
    }

    /// <summary>The whole screen is the button.</summary>
    static void AddSkipButton(LevelScene level)
    {
        var skip = level.AddCanvas("Skip", "UI", 25).FullBox("Skip");
        skip.Add(new CanvasGroup { Alpha = 0, BlocksPointer = false, Interactable = false });
        skip.Add(new Image { Color = Color.Clear });
        var plate = skip.Band(Art.Ui.PlateCurrency, 272, 56, x: -150, y: 48).Hang(1, 0);
        level.Table.m_SkipButton = skip.Add(new Button { Looks = StateLooks.None });
        level.Table.m_TapToSkipText = plate.Label("", 24, 236, 44, y: 2).Bold();
        level.Table.m_TapToSkipString = Texts.UiLevel.Win.Skip;
    }

    [Asset(CheerPath)]
    static SceneObject Cheer()
    {
        const float length = 1.7f;
        var cheer = new SceneObject("Cheer", Rectangle.Filling());
        // The confetti flies between the two, so that the words can be read.
        var light = cheer.FullBox("Light");
        var confetti = cheer.FullBox("Confetti");
        var banner = cheer.FullBox("Banner");
        light.Add(new CanvasGroup { Alpha = 0, BlocksPointer = false });
        banner.Add(new CanvasGroup { Alpha = 0, BlocksPointer = false });
        light.Picture(Art.Effects.Dusk, 1000, height: 860).Color = Color.White.WithAlpha(0.75f);
        light.Shine(860, y: 30).Name = "Shine";
        var fading = Curve.Through((0, 0), (0.12f, 1), (length - 0.25f, 1), (length, 0));
        List<ClipTrack> tracks =
        [
            ClipTrack.Of((CanvasGroup group) => group.Alpha, fading, "Light"),
            ClipTrack.Of((CanvasGroup group) => group.Alpha, fading, "Banner"),
            .. Kit.Scaling(Curve.Through((0, 0.2f), (0.4f, 1), (length, 1.1f)), "Light/Shine"),
            .. Kit.Scaling(Curve.Through((0, 0), (0.22f, 1.15f), (0.36f, 0.96f), (0.48f, 1), (length - 0.25f, 1.03f), (length, 1.3f)), "Banner/Ribbon"),
        ];
        (float X, float Y, float Size)[] stars = [(-150, 98, 124), (150, 98, 124), (0, 128, 168)];
        foreach (var (i, (x, y, size)) in stars.Index())
        {
            var star = banner.Picture(Art.Ui.IconStar, size, x, y);
            var start = 0.2f + 0.12f * i;
            star.Name = $"Star {i}";
            star.Transform.LocalAngles = new(0, 0, -x / 9);
            tracks.AddRange(Kit.Scaling(Curve.Through((start, 0), (start + 0.16f, 1.35f), (start + 0.3f, 1)), $"Banner/{star.Name}"));
        }
        var words = banner.Ribbon(Texts.UiLevel.Win.Cheer, 720, 180, y: -30);
        words.SceneObject.Parent!.Name = "Ribbon";
        foreach (var side in new[] { -1, 1 })
            Cannon(confetti.Box("Cannon", 0, 0, side * 420, -380), side);

        var player = cheer.Add(new ClipPlayer { Clip = new Clip("Cheer", length, [.. tracks]) });
        return cheer.Add(new GamePopup { m_Animation = player }).SceneObject;
    }

    /// <summary>Shoots from a lower corner across the screen; lengths are those of the canvas.</summary>
    static void Cannon(SceneObject place, int side)
    {
        var confetti = Bursts.Confetti(0, speed: 2300, seconds: 2.8f);
        confetti.Bursts = [new(0.05f, 70), new(0.4f, 45)];
        confetti.Duration = 0.5f;
        confetti.PlaysWhenEnabled = true;
        confetti.Spread = 55;
        confetti.Size = (9, 19);
        confetti.Gravity = 330;
        confetti.SpeedOverLife = Curve.Through((0, 1), (0.14f, 0.3f), (0.35f, 0.07f), (1, 0.02f));
        place.Transform.LocalAngles = new(0, 0, side * 22);
        place.Add(confetti);
    }

    [Asset("Effects/Coin")]
    static SceneObject Coin()
    {
        var coin = new SceneObject("Coin");
        coin.AddChild("Model").Add(new MeshRenderer
        {
            Mesh = Mesh.Quad(new Vector2(1.05f)), Sprite = Art.Ui.IconCoin,
            Layer = "OverlayUI", Order = 11,
        });
        coin.Add(new Particles
        {
            Loops = true, PlaysWhenEnabled = true, RatePerUnit = 2,
            Area = new(0.6f), Life = (0.3f, 0.55f), Speed = (0, 0.4f),
            Size = (0.25f, 0.5f), SizeOverLife = Bursts.Shrinking, Angle = (0, 90),
            Sprites = [Art.Blockers.BitSpark], StartColors = new(Color.White, Kit.Sunshine),
            Layer = "OverlayUI", Order = 10,
        });
        return coin;
    }

    [Asset("Effects/MoveTrail")]
    static SceneObject MoveTrail()
    {
        var move = new SceneObject("Move");
        move.Add(new Trail
        {
            Time = 0.3f, Width = 0.42f, Widths = Curve.Line(1, 0),
            Colors = new(Color.White, Kit.Sunshine, Color.Parse("#FF8A2E00")), Layer = "GameAttributes", Order = 4000,
        });
        var head = move.AddChild("Head").Add(new SpriteRenderer { Sprite = Art.Ui.IconStar, Layer = "GameAttributes", Order = 4001 });
        head.Transform.LocalScale = new(0.7f);
        return move;
    }
}
