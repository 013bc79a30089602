using Content.Hud;
using Content.Popups;
using Content.Rewards;
using Engine;
using Game.Events;
using Game.Ui;
using Meta.Hud;
using Words = Texts.UiEvents.Contest;

namespace Content.Events;

static partial class Contest
{
    const string TablePath = "Contest/Table";
    const float RowHeight = 68, RowSpacing = 4;

    [Asset(TablePath)]
    public static SceneObject Table()
    {
        // The player's own row, held at the lower end, covers the sixth.
        const float listHeight = 5 * (RowHeight + RowSpacing) + RowHeight;
        var root = new SceneObject("Contest table", Rectangle.Filling());
        // Between the introduction and the table no window dims the home.
        var background = root.FullBox("Background").Add(new Image { Color = Kit.Dusk.WithAlpha(0.45f) }).SceneObject.Fading().Hidden();
        var frame = Frame.Of<GenericTweenWindow>(Words.Title, 740, 610);
        var body = frame.Body;
        const float leagueWidth = 280, helpSize = 54, timeWidth = 190, gap = 16;
        var (left, right) = (-frame.Width / 2, frame.Width / 2);
        var headY = frame.Top - 24;
        var listY = frame.Bottom - 8 + listHeight / 2;
        frame.Window.CloseOnFadeClick = false;
        root.AddChild(frame.Root).Active = false;

        var head = body.Box("Head", frame.Width, 64, y: headY).InReadingOrder();
        var league = head.Box("League", leagueWidth, 64, left + leagueWidth / 2).InReadingOrder();
        var help = head.RoundButton(Art.Ui.ButtonInfo, null, helpSize, right - helpSize / 2);
        var list = body.List(frame.Width, listHeight, y: listY);
        list.Rows().Get<LayoutGroup>()!.DestroyNow();
        list.Rows().Get<SizeFitter>()!.DestroyNow();
        var sample = Row(frame.Width, isOwn: false);
        list.Rows().AddChild(sample.Hidden().SceneObject).Hang(0.5f, 1);
        var own = Row(frame.Width, isOwn: true);
        var above = list.SceneObject.Box("Own", own.Rectangle.Width, listHeight, (own.Rectangle.Width - frame.Width) / 2);
        above.AddChild(own.SceneObject);

        var loader = body.WaitingPlate(Words.Counting, listY);
        var rules = HowToPlay.Make(Words.Title, (Art.Board.GemRed, Words.HowCollect), (Art.Ui.Place1, Words.HowClimb), (Art.Ui.GiftLarge, Words.HowWin));
        root.AddChild(rules.Hidden().SceneObject);

        var table = root.Add(new LeaderboardUIController
        {
            m_MainWindow = frame.Window,
            m_WindowInfo = rules,
            m_InfoTargetImage = rules.SceneObject.FindAll<Image>(inactiveToo: true).First(image => image.Sprite == Art.Board.GemRed),
            m_CloseInfoButtonTutorialParticle = rules.SceneObject.Sparkles(y: -290),
            m_BackgroundPanel = background,
            m_CloseButton = frame.Close!.SceneObject.Fading().Hidden(),
            m_LoaderPanel = loader.Fading().Hidden(),
            m_HostImage = frame.Host(Characters.Alder).SceneObject.Parent,
            m_LeagueButton = league.Pressable(),
            m_LeagueIcon = league.Icon(Art.Ui.League1Beginner, 66, -107),
            m_LeagueName = league.Label("", TypeSize.Heading, 200, 44, 36, alignment: TextAnchor.MiddleLeft).Bold(),
            m_TimerText = head.TimerPlate(timeWidth, x: right - helpSize - gap - timeWidth / 2),
            m_ScrollRect = list,
            m_PlayerInfoUIContainerSample = sample,
            m_UserInfoUIContainer = own,
            m_UserClampRect = above.Rectangle,
            m_ContainerHeight = RowHeight,
            m_Spacing = RowSpacing,
            m_MinScrollTime = 1.3f,
            m_WinnerCup = Rosettes(),
            m_GiftIcons = [Art.Ui.GiftLarge, Art.Ui.GiftMedium, Art.Ui.GiftSmall],
            m_DefaultGiftIcon = Art.Ui.GiftSmall,
            m_DefaultLeaderboardAvatarsCollection = Made.By(Profile.Avatars),
            m_RewardBubble = Bubble(frame.Root),
            m_FingerOffset = new(-0.36f, 0, 0),
            m_OpenOffset = new(-0.1f, 0, 0),
            m_InputLock = root.FullBox("Lock").Add(new Image { Color = Color.Clear }).Hidden().SceneObject,
        });
        // Windows come to the front of their parent as they open, and the lock has to stay above them.
        table.m_InputLock.Add(new Canvas { HasOwnOrder = true, Layer = "UI", Order = Stage.FlightOrder });
        help.OnClick.Bind(table.OpenInformationWindow);
        return root;
    }

    static LeaderboardPlayerInfoUIContainer Row(float listWidth, bool isOwn)
    {
        var plate = Kit.Row(listWidth, RowHeight, isOwn);
        plate.Get<Image>()!.CatchesPointer = false;
        var made = isOwn ? OnPaper(plate) : plate;
        var (left, right) = (-made.Rectangle.Width / 2, made.Rectangle.Width / 2);
        var placeX = left + 40;
        var row = made.Add(new LeaderboardPlayerInfoUIContainer
        {
            m_PlaceText = made.Label("", TypeSize.Heading, 56, 44, placeX, 2).Bold(),
            m_CapImage = made.Icon(Art.Ui.Place1, 62, placeX, 1),
            m_Avatar = made.Avatar(60, left + 104, 2),
            m_NickName = made.Label("", TypeSize.Body, 220, 44, left + 256, 2, TextAnchor.MiddleLeft).Bold().AsTyped(),
            m_GiftImage = made.Icon(Art.Ui.GiftSmall, 54, right - 186, 3),
            m_EventTargetImage = made.Icon(Art.Board.GemRed, 40, right - 122, 2),
            m_ScoreText = made.Label("", TypeSize.Heading, 84, 44, right - 58, 2, TextAnchor.MiddleRight).Bold(Kit.Teal),
        });
        row.m_ScoreText.Settings = row.m_ScoreText.Settings with { TabularDigits = true };
        row.m_GiftImage.CatchesPointer = true;
        row.m_OnSetRewardCountText.Bind(row.m_GiftImage.SceneObject.Title("", TypeSize.Small, 60, 28, 14, -17, Kit.Ink), nameof(Text.Content));
        return row;
    }

    /// <summary>A row that others pass behind: none of them may peep out at its edges.</summary>
    static SceneObject OnPaper(SceneObject plate)
    {
        var (width, height) = (plate.Rectangle.Width, plate.Rectangle.Height);
        var row = new SceneObject("Own row", new Rectangle(width, height));
        row.Box("Paper", width, height + 2 * RowSpacing).Add(new Image { Color = Color.Parse("#FDEED2"), CatchesPointer = false });
        row.AddChild(plate);
        return row.InReadingOrder();
    }

    /// <summary>It lies to the left of its place.</summary>
    static RewardsCollectionPreviewUIBubble Bubble(SceneObject parent)
    {
        var holder = parent.Box("Bubble", 0, 0);
        var bubble = holder.Plate(Art.Ui.Tooltip, 300, 120);
        bubble.Rectangle.Pivot = new(1, 0.5f);
        bubble.Add(new HorizontalLayoutGroup
        {
            Padding = new(24, 24, 14, 18),
            ChildAlignment = TextAnchor.MiddleCenter,
            ChildWidth = ChildSizing.Keep,
            ChildHeight = ChildSizing.Keep,
        });
        bubble.Add(new SizeFitter(FitMode.PreferredSize, FitMode.Unconstrained));
        var entry = bubble.Box("Entry", 84, 88);
        return holder.Add(new RewardsCollectionPreviewUIBubble
        {
            m_Panel = bubble.Add(new TweenPanel()).Hidden(),
            m_ParentRect = bubble.Rectangle,
            m_Sample = entry.Add(new RewardPreviewUIBubble
            {
                m_IconImage = entry.Icon(Art.Ui.IconCoin, 68, y: 9),
                m_CountText = entry.Title("", 26, 84, 34, y: -29, rim: Kit.Ink),
            }),
        });
    }
}
