using Content.Board;
using Engine;
using Game.Delivery;
using GameCore;
using Interfaces.Game;

namespace Content.Level;

/// <summary>The panel at the left of the board: the level's number, its moves and its goals. It is as high as its goals need.</summary>
static class GoalsPanel
{
    static readonly Color enough = Color.Parse("#0B6470");

    const float Width = 250;
    const float Inner = 204;
    const int Goals = 4;

    public static LevelDifficultyColor Colors => new()
    {
        [LevelDifficulty.Normal] = Shades("#FF8E76", "#8E1530", "#D2283C"),
        [LevelDifficulty.Hard] = Shades("#C58CF5", "#3D1A78", "#6A32B8"),
        [LevelDifficulty.VeryHard] = Shades("#7A4A6A", "#22101E", "#34142E"),
        [LevelDifficulty.Replay] = Shades("#6FE2D4", "#0B6470", "#14848F"),
    };

    static LevelColor Shades(string top, string line, string bottom) =>
        new() { GeneralColor = Color.Parse(top), SecondaryColor = Color.Parse(line), ThirdColor = Color.Parse(bottom) };

    public static void AddTo(LevelScene level)
    {
        var goals = level.AddPanel<ConditionInterface>(LevelKeys.Goals, anchor: (0, 1), offset: (29, -48), size: (Width, 400), staysForWin: true);
        goals.SceneObject.AddChild(Make(level.Panels)).Hang(0.5f, 1);
        level.Table.conditionInterface = goals;
        level.Table.m_LevelCondition = level.Panels.level_condition;
        var meter = level.AddPanel<RainbowIndicatorInterface>(LevelKeys.Meter, anchor: (0, 0), offset: (90, 20), size: (RainbowMeter.Size, RainbowMeter.Size), staysForWin: true);
        meter.SceneObject.AddChild(RainbowMeter.Make());
    }

    static SceneObject Make(LevelUIPanel panels)
    {
        var panel = new SceneObject("Goals panel", new Rectangle(Width, 400) { Pivot = new(0.5f, 1) });
        panel.Add(new Image(Art.Ui.Panel) { CatchesPointer = false, BorderScale = 0.8f });
        panel.Add(new VerticalLayoutGroup { Padding = new(0, 0, 48, 32), ChildAlignment = TextAnchor.UpperCenter });
        panel.Add(new SizeFitter(FitMode.Unconstrained, FitMode.PreferredSize));

        Caption(panel, Texts.UiLevel.Panel.Moves);
        var moves = Number(panel, 76, 92, enough);
        moves.Name = "Moves";
        panel.Box("Divider", Inner, 20).Box("Line", 190, 4).Add(new Image { Color = Color.Parse("#E3BE7E"), CatchesPointer = false });

        var goals = panel.Box("Goals", Inner, 0);
        goals.Add(new VerticalLayoutGroup { ChildAlignment = TextAnchor.UpperCenter });
        goals.Add(new SizeFitter(FitMode.Unconstrained, FitMode.PreferredSize));
        goals.Add<CanvasGroup>();
        Caption(goals, Texts.UiLevel.Panel.Goals);
        var grid = goals.Box("Grid", Inner, 0);
        grid.Add(new GridLayoutGroup
        {
            CellSize = new(Inner / 2, 126),
            Constraint = GridConstraint.FixedColumnCount,
            ConstraintCount = 2,
            ChildAlignment = TextAnchor.UpperCenter,
        });
        grid.Add(new SizeFitter(FitMode.Unconstrained, FitMode.PreferredSize));
        AddCoins(panel, panels);

        const float ribbonWidth = Width + 42, ribbonHeight = 76;
        var ribbon = Free(panel.Box("Ribbon", ribbonWidth, ribbonHeight, y: -6)).Hang(0.5f, 1);
        var satin = ribbon.Band(Art.Ui.RibbonPlain, ribbonWidth, ribbonHeight);
        ribbon.Band(Art.Ui.RibbonSeams, ribbonWidth, ribbonHeight);
        var title = ribbon.Title("", 31, 196, 44, y: 6, rim: Color.Parse("#3A1420"));

        panels.level_condition = panel.Add(new LevelCondition
        {
            m_LevelColor = Colors,
            m_Background = satin.Add<ColorGradient>(),
            m_LevelLabel = title,
            m_LevelString = Texts.UiLevel.Panel.Level,
            m_VacationString = Texts.UiLevel.Panel.Floor,
            lose_label = moves,
            m_EnoughTurnsColor = enough,
            m_FewTurnsColor = Color.Parse("#C81E3A"),
            win_conditions_parent = goals.Rectangle,
            win_condition_views = [.. Enumerable.Range(0, Goals).Select(_ => Goal(grid))],
        });
        return panel;
    }

    static WinConditionView Goal(SceneObject grid)
    {
        const float iconY = 16;
        var goal = grid.Box("Goal", 0, 0);
        goal.Picture(Art.Ui.SlotGoal, 94, y: iconY);
        var icon = goal.Picture(Art.Board.GemRed, 68, y: iconY);
        icon.PreserveAspect = true;
        var count = goal.Label("", 32, 100, 40, y: -47);
        count.Style = FontStyle.Bold;
        var mark = goal.Picture(Art.Ui.IconCheck, 42, y: -45);
        mark.Type = ImageType.Filled;
        mark.FillMethod = FillMethod.Horizontal;
        mark.SceneObject.Active = false;
        var burst = Sparkle(goal, iconY);
        return goal.Add(new WinConditionView
        {
            condition_icon = icon,
            count_label = count,
            m_CheckMarkImage = mark,
            m_DoneLable = Texts.UiLevel.Panel.Done,
            burst_partickle = burst,
            fly_point = burst.Transform,
        });
    }

    /// <summary>Takes the place of the goals once they are reached.</summary>
    static void AddCoins(SceneObject panel, LevelUIPanel panels)
    {
        var coins = Free(panel.Box("Coins", Inner, 160, y: -274)).Hang(0.5f, 1);
        Caption(coins, Texts.UiLevel.Panel.Coins).Rectangle.AnchoredPosition = new(0, 62);
        const float coinY = 8;
        var glow = coins.Picture(Art.Effects.Glow, 170, y: coinY);
        glow.Color = Color.Parse("#FFD23FB0");
        panels.m_GoldIcon = coins.Picture(Art.Ui.IconCoin, 76, y: coinY);
        panels.m_GoldText = Number(coins, 42, 52, Color.Parse("#A85A08"), y: -55);
        panels.goldPanel = coins.Add(new CanvasGroup { Alpha = 0 });
    }

    static Text Caption(SceneObject parent, LocalizedString text) => parent.Label(text, 26, Inner, 36).Bold();

    static Text Number(SceneObject parent, float size, float height, Color rim, float y = 0)
    {
        var number = parent.Title("", size, Inner, height, y: y, rim: rim);
        number.Color = Color.White;
        return number;
    }

    /// <summary>Lengths are those of the canvas.</summary>
    static Particles Sparkle(SceneObject parent, float y) => parent.Box("Sparkle", 0, 0, y: y).Add(new Particles
    {
        Duration = 0.1f, Bursts = [new(0, 7)],
        Area = new(40), FliesOutwards = true,
        Life = (0.3f, 0.5f), Speed = (120, 280), SpeedOverLife = Bursts.Braking,
        Size = (14, 30), SizeOverLife = Bursts.Shrinking,
        Angle = (0, 90), Spin = (-200, 200),
        Sprites = [Art.Effects.Star], StartColors = new(Color.Parse("#FFE680"), Color.Parse("#FF9F2E")),
    });

    static SceneObject Free(SceneObject box) => box.Add(new LayoutElement { IgnoresLayout = true }).SceneObject;
}
