using Content.Board;
using Engine;
using Rewards;

namespace Content.Rewards;

/// <summary>What a won level brings, between Tamsin and Imola.</summary>
static class RewardWindow
{
    public const string Path = "Windows/Reward";

    // The kitten's panel hangs right above the taller one.
    const float FigureHeight = 520, FigureY = FigureHeight / 2 - 48;

    [Asset(Path)]
    public static SceneObject Make()
    {
        var window = Frame.Bare(new RewardController
        {
            CloseOnFadeClick = false,
            m_FlyCurrency = RewardViews.Flight(),
            m_GoldModelPrefab = Made.By(RewardViews.Coin),
        });
        var root = window.SceneObject;
        window.m_CloseButton = root.Anywhere();

        var gifts = root.Box("Gifts", 600, 400, y: -40);
        window.m_GiftGroup = gifts.Add<CanvasGroup>();
        gifts.Halo(900);
        Confetti(root);
        (window.m_LeftGirl, window.m_RightGirl) = (Side(root, Characters.Tamsin, 1), Side(root, Characters.Imola, -1));

        var rows = gifts.FullBox("Rows");
        rows.Add(new VerticalLayoutGroup { Spacing = -8, ChildAlignment = TextAnchor.MiddleCenter });
        window.m_RewardViewFactories = [Row(), Row(), Row()];
        window.m_RewardViewFactories.ForEach(row => row.SetActiveParent(false));
        window.m_ScalesByRows = [1.04f, 0.98f, 0.74f];

        window.m_LabelText = root.Arch(null, 640, y: 188);
        window.m_LabelPanel = window.m_LabelText.SceneObject.Parent!.Add<CanvasGroup>();
        window.m_TapInfo = root.TapHint(50);
        window.m_TapInfo.SceneObject.Hang(0.5f, 0);
        return root;

        // So close together that a time in the last place ends before Imola's fan.
        RewardViewFactory Row() => rows.WidgetRow(spacing: -24);
    }

    static CanvasGroup Side(SceneObject root, Func<SkeletonData> who, int facing)
    {
        var side = root.Box("Side", 0, 0).Hang(0.5f, 0);
        side.Transform.LocalScale = new(facing, 1, 1);
        return side.Figure(who, FigureHeight, -462, FigureY, "happy").SceneObject.Parent!.Add<CanvasGroup>();
    }

    static void Confetti(SceneObject root) => root.Box("Confetti", 0, 0, y: 150).Add(new Particles
    {
        PlaysWhenEnabled = true, Duration = 1, Bursts = [new(0.35f, 70), new(0.7f, 50)],
        Area = new(520, 40), StaysInWorld = false,
        Life = (1.6f, 2.6f), Speed = (300, 820), SpeedOverLife = Bursts.Braking, Spread = 150, Gravity = 300,
        Size = (9, 17), Angle = (0, 360), Spin = (-420, 420),
        ColorOverLife = Bursts.FadingFrom(0.75f),
        StartColors = new(Color.Parse("#F45C4B"), Kit.Sunshine, Color.Parse("#55C43C"), Color.Parse("#35C9C9"), Color.Parse("#FF8AD8")),
    });
}
