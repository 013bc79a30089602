using System.Numerics;
using Engine;
using Game.Ui;
using GameCore;
using Meta.Hud;
using Attribute = GameCore.Attribute;

namespace Content.Level;

/// <summary>The window that offers more moves: what is still missing, what the offer holds, and what it costs.</summary>
static class MovesOffer
{
    public const string Path = "Windows/MoreMoves";

    /// <summary>The room for the picture of what an event takes back from who gives up.</summary>
    public const float StakeWidth = 300, StakeHeight = 160;

    const float IconSize = 88, MovesWidth = 146;

    /// <summary>How far from the middle the free offer and the other one stand, when there are two.</summary>
    const float BesideX = 146;

    static List<ExtraBonus> Steps =>
    [
        new() { Cost = 50, turns = 5 },
        new() { Cost = 90, turns = 5, attributes = [new Attribute(AttributeType.BangPowerup, BangType.Bomb)] },
        new() { Cost = 140, turns = 5, attributes = [new Attribute(AttributeType.BangPowerup, BangType.Rocket)], VacuumCleaner = 1 },
    ];

    [Asset(Path)]
    static SceneObject Make()
    {
        var frame = Frame.Of(new ExtraTurnPanel
        {
            allExtraBonuses = Steps,
            m_RewardAdsExtraBonus = new(),
            m_VacuumCleanerIcon = Art.Ui.BoosterVacuum,
            m_TurnsIcon = Art.Ui.IconMoves,
            m_ClockIcon = Art.Ui.IconClock,
            outString = Texts.UiLevel.Offer.Out,
            alarmString = Texts.UiLevel.Offer.Alarm,
            m_TapGoBackString = Texts.UiLevel.Offer.Back,
            firstСontinueString = Texts.UiLevel.Offer.Moves,
            continueString = Texts.UiLevel.Offer.More,
            alarmContinueString = Texts.UiLevel.Offer.Later,
        }, null, 680, 524).Showing([HudKeys.Cristal, .. LevelKeys.Behind]);
        var window = frame.Window;
        var body = frame.Body;
        // The cross gives up; merely closing the window would leave a board that nothing can be done on.
        window.m_CancelButton = frame.Close!;
        window.m_CancelButton.IsWeighty = true;
        window.m_CloseButton = null;
        window.CloseOnFadeClick = false;
        window.titleLabel = frame.Title;
        window.DangerSound = Audio.Sound(frame.Root, Sounds.Notification, 0.6f);

        const float goalsHeight = 84;
        AddGoals(window, body.Paper(frame.Width, goalsHeight, y: frame.Top - goalsHeight / 2));
        window.titleСontinue = body.Label("", TypeSize.Body, frame.Width, 40, y: 72).Bold();
        AddContents(window, body, y: -18);
        AddButtons(frame);
        window.m_GameWarning = Warnings(frame);
        return frame.Root;
    }

    static void AddGoals(ExtraTurnPanel window, SceneObject paper)
    {
        var line = paper.Line(540, 70, spacing: 14);
        line.Label(Texts.UiLevel.Offer.Left, 26, 190, 60);
        window.conditionViews = [Goal(), Goal()];

        TargetViews Goal()
        {
            var goal = line.Box("Goal", 136, 70);
            return goal.Add(new TargetViews
            {
                targetIcon = goal.Icon(Art.Board.GemRed, 60, -36), doneIcon = goal.Icon(Art.Ui.IconCheck, 46, 26),
                targetLabel = goal.Label("", 38, 70, 56, x: 36, alignment: TextAnchor.MiddleLeft).Bold(Kit.Teal),
            });
        }
    }

    static void AddContents(ExtraTurnPanel window, SceneObject body, float y)
    {
        var row = body.Line(600, 150, y: y, spacing: 0);
        window.m_BonusHolderLayout = row.Get<HorizontalLayoutGroup>();
        // Each offer stands over its button.
        window._bonusHolderLayoutRewardSpacing = 2 * BesideX - MovesWidth;
        window.m_RewardAdsTurnHolder = Moves(row, Art.Ui.IconMoves, out window.m_RewardExtraTurnsLabel).Rectangle.Hidden().SceneObject;
        window.m_RewardAdsTurnsImage = window.m_RewardAdsTurnHolder.Find<Image>(inactiveToo: true);
        Lit(window.m_RewardAdsTurnHolder).Ribbon(Texts.UiRooms.Buy.Free, 186, 60, y: -76);

        var bought = Lit(Fitted(row.Line(0, 150, spacing: 4)));
        window.m_TurnHolder = Moves(bought, Art.Ui.IconMoves, out window.extraTurnsLabel);
        window.m_TurnHolderClock = Moves(bought, Art.Ui.IconClock, out window.extraClockTurnsLabel).Rectangle.Hidden().SceneObject;
        window.m_PlusIcon = bought.Title("+", 56, 44, 70, rim: Kit.Teal).Hidden().SceneObject;
        window.m_BonusesParent = Fitted(bought.Line(0, IconSize)).Rectangle.Hidden().SceneObject;
        foreach (var count in Steps.Select(step => step.attributes.Length + step.VacuumCleaner).Where(count => count > 0).Distinct())
        {
            var holder = window.m_BonusesParent.Line(count * IconSize, IconSize, spacing: 0);
            window.m_ExtraBonusHolders.Add(holder.Add(new ExtraBonusHolder
            {
                m_IconImage = [.. Enumerable.Range(0, count).Select(_ => holder.Icon(Art.Board.Power2Bomb, IconSize))],
            }));
        }

        static SceneObject Fitted(SceneObject line) => line.Add(new SizeFitter(FitMode.PreferredSize, FitMode.Unconstrained)).SceneObject;

        static SceneObject Lit(SceneObject offer)
        {
            var light = offer.Shine(250).SceneObject;
            light.Add(new LayoutElement { IgnoresLayout = true });
            light.SiblingIndex = 0;
            return offer;
        }
    }

    static SceneObject Moves(SceneObject row, Sprite picture, out Text count)
    {
        var moves = row.Box("Moves", MovesWidth, 140);
        moves.Icon(picture, 132, -6);
        count = moves.Title("+5", 58, 100, 72, x: 8, y: -10, rim: Kit.Teal);
        return moves;
    }

    static void AddButtons(Frame<ExtraTurnPanel> frame)
    {
        var window = frame.Window;
        var buy = frame.Body.PriceButton(Art.Ui.IconCrystal, "50", Texts.UiLevel.Offer.PlayOn, 380, y: frame.FootY);
        window.m_ApplyButton = buy.Button;
        window.costLabel = buy.Price;

        var both = frame.Body.Box("With an interlude", frame.Width, Kit.ButtonHeight, y: frame.FootY).InReadingOrder().Rectangle.Hidden().SceneObject;
        const float halfWidth = 276;
        window.m_RewardLayout = both;
        window.m_RewardButton = both.Button(Texts.UiLevel.Offer.Interlude, Role.Other, halfWidth, x: -BesideX);
        window.m_RewardButton.IsWeighty = true;
        var beside = both.PriceButton(Art.Ui.IconCrystal, "50", width: halfWidth, x: BesideX);
        window.m_BuyButtonOnRewardLayout = beside.Button;
        window.rewardButtonCostLabel = beside.Price;

        const float lookWidth = 320, lookHeight = 64;
        var look = frame.Root.Box("Look", lookWidth, lookHeight, y: -314);
        look.Transform.LocalScale = Vector3.Zero;
        window.m_ShowTablePanel = look.Add(new ShowTablePanel { m_AnalyticsEvent = Services.Reports.ToAll() });
        var button = look.Button(Texts.UiLevel.Offer.Look, Role.Quiet, lookWidth, lookHeight);
        button.OnClick.Bind(window.m_ShowTablePanel.OnPanelClick);
        button.OnClick.Bind(window.HideWindow);
    }

    /// <summary>Comes over the offer's contents; its buttons stay.</summary>
    static GameWarning Warnings(Frame<ExtraTurnPanel> frame)
    {
        const float height = 320, stakeY = 50;
        var width = frame.Width;
        var popup = frame.Body.Plate(Art.Ui.Tooltip, width + 16, height, y: frame.Top - height / 2);
        var sample = popup.Box("Currency", 130, StakeHeight);
        sample.Active = false;
        sample.Icon(Art.Ui.IconCoin, 112, y: 20);
        sample.Title("", 44, 130, 54, y: -52, rim: Kit.Ink);
        var coins = Panel("Currencies");
        var reward = Panel("Reward");
        return frame.Body.Add(new GameWarning
        {
            m_WarningPopup = popup.Add(new DirectionPopup { Direction = Vector2.UnitY, Distance = 30, m_MoveBackOnClose = true }).Hidden(),
            m_CommonCurrencyWarningText = Texts.UiLevel.Offer.AtStake,
            m_CurrencyWarningPanel = coins.Add(new CurrencyWarningPanel
            {
                m_WarningSample = sample,
                m_WarningParent = coins.Line(width - 40, StakeHeight, y: stakeY).Transform,
                m_WarningText = Words(coins),
            }),
            m_RewardWarningPanel = reward.Add(new RewardWarningPanel
            {
                m_RewardParent = reward.Box("Picture", StakeWidth, StakeHeight, y: stakeY).Transform,
                m_WarningText = Words(reward),
            }),
        });

        SceneObject Panel(string name)
        {
            var panel = popup.FullBox(name);
            panel.Transform.LocalScale = Vector3.Zero;
            return panel;
        }

        Text Words(SceneObject panel) => panel.Label("", TypeSize.Body, width - 50, 80, y: -88).Bold(Kit.Berry);
    }
}
