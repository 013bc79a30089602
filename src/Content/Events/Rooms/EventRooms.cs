using System.Numerics;
using Content.Hud;
using Content.Level;
using Content.Rooms;
using Content.Story;
using DataManagement;
using Engine;
using Game.Delivery;
using Game.Events;
using Game.Ui;
using Meta.Hud;
using Meta.Rooms;
using OvellPlugins.ContentManagement;
using SkiaSharp;
using Words = Texts.UiEvents.Rooms;

namespace Content.Events;

/// <summary>The rooms that events open, the veranda and the winter hall, in the home and in levels. Their dates are the service's.</summary>
static class EventRooms
{
    const string SpecialSoon = "Rooms/SpecialSoon", SpecialOpen = "Rooms/SpecialOpen", HolidaySoon = "Rooms/HolidaySoon", HolidayOpen = "Rooms/HolidayOpen";

    public static void AddTo(HomeScene home)
    {
        var config = home.AddPart(new RoomEventConfigWizard());
        AddCounter<ViewSpecialBoltPanel, Currency.Bolt>(home, config, HudKeys.Bolt, Art.Ui.IconBolt);
        var coins = AddCounter<ViewHolidayCoinPanel, Currency.HolidayCoin>(home, config, HudKeys.Holiday, Art.Ui.IconCoinHoliday);
        var coin = coins.SceneObject.Child("Icon")!;
        coin.Add(new HolidayCurrencyIcon { m_Icon = coin.Get<Image>() });

        var bolts = Button(home.Layout.RightEvents, Art.Ui.IconBolt, new SpecialEventButtonInterfaceButton());
        bolts.m_BeginWithin = HomeHud.AddPurpose(bolts.m_TargetButton, Words.BeginWithin);
        bolts.m_ScoreAnimation = Scores.Beside(bolts.SceneObject, bolts.m_OnScoreChanged, side: -1);
        var special = Manager(home, House.Veranda, bolts, SpecialSoon, SpecialOpen,
            new SpecialMetaEventManager
            {
                m_Grayscale = RoomMaterials.Grey(),
                m_AnalyticsEvent = Services.Reports.ToAll(),
                m_MetaSceneController = home.Controller,
            });

        var feast = Button(home.Layout.LeftEvents, Art.Ui.IconCoinHoliday,
            new HolidayButtonInterfaceButton { _iconLoader = new(new HolidayPreviewComingSoonBundleNameProvider(), new DefaultNameProvider("icon_big")) });
        var holiday = Manager(home, House.Hall, feast, HolidaySoon, HolidayOpen, new HolidayMetaEventManager { m_ReloadManager = BundlesReloading.AddTo(home) });

        home.AddModule(new RoomEventSceneModuleBehaviour
        {
            m_EventManagers = { [RoomType.Holiday] = holiday, [RoomType.Special] = special },
            m_InterfaceController = home.Hud,
            m_ManagersController = home.Managers,
        });
        var characters = Cast.All.Select(character => new ResourceObjectLoader { m_ResourcesPath = $"Story/{character.Name}" });
        home.AddPart(new HolidayEventLiveOpsImpl { m_CharacterLoaders = [.. characters] });
    }

    public static void AddTo(LevelScene level)
    {
        level.AddEvent(new HolidayGameEventController { m_WarningText = Words.CoinsAtStake });
        level.AddEvent(new SpecialGameEventController { m_WarningText = Words.BoltsAtStake });
    }

    [Bundled]
    static IEnumerable<BundledObject> Icons() =>
    [
        .. ((string[])["icon", "icon_big", "icon_small"]).Select(name => new BundledObject(House.Hall.PreviewBundle, name, () => Coin(name))),
        new(HolidayEventConstants.CommonBundleName, "icon_winter", () => Coin("icon_winter")),
    ];

    /// <summary>A bundle holds a sprite under one name only, and with all of its texture: so each is cut out anew.</summary>
    static Sprite Coin(string name)
    {
        var coin = Art.Ui.IconCoinHoliday;
        var cut = coin.Texture.Image.Subset(SKRectI.Create((int)coin.Region.X, (int)coin.Region.Y, (int)coin.Region.Width, (int)coin.Region.Height));
        return new(name, new(name, cut), new(Vector2.Zero, coin.Region.Size)) { Size = coin.Size, Trimmed = coin.Trimmed, PixelsPerUnit = coin.PixelsPerUnit };
    }

    [Asset(SpecialSoon)] public static SceneObject SpecialAnnouncement() => Preview(House.Veranda, Art.Ui.IconBolt, Words.SpecialRule, runs: false);
    [Asset(SpecialOpen)] public static SceneObject SpecialInvitation() => Preview(House.Veranda, Art.Ui.IconBolt, Words.SpecialRule, runs: true);
    [Asset(HolidaySoon)] public static SceneObject HolidayAnnouncement() => Preview(House.Hall, Art.Ui.IconCoinHoliday, Words.HolidayRule, runs: false);
    [Asset(HolidayOpen)] public static SceneObject HolidayInvitation() => Preview(House.Hall, Art.Ui.IconCoinHoliday, Words.HolidayRule, runs: true);

    static SceneObject Preview(RoomPlan room, Sprite coin, LocalizedString rule, bool runs)
    {
        const float photoWidth = 380, wordsWidth = 350;
        var frame = Frame.Of<DirectionWindow>(null, 880, 590);
        var body = frame.Body;
        var left = (photoWidth - frame.Width) / 2 + 10;
        var right = (frame.Width - wordsWidth) / 2;
        // On the wood and not on the window: there, closing would count as going in.
        var card = body.Add(new EventRoomPreviewAnnouncement
        {
            m_Icon = RoomProgress.Photo(body, photoWidth, left, 100),
            m_AddStartIn = true,
            m_TimerText = body.TimerPlate(330, 48, right + 8, 10),
            m_Button = frame.Foot(null),
            m_OpenString = runs ? Texts.UiRooms.Card.Open : Texts.UiGeneral.Common.Ok,
        });
        card.m_Icon.Sprite = Assets.Picture(room.PreviewPicture);
        card.m_Button.Name = runs ? "Go in" : "Ok";
        // It lies where the dialog before it was clicked on.
        card.m_Button.IsWeighty = runs;
        card.m_ButtonText = card.m_Button.Caption();
        card.m_OnLableText.Bind(frame.Title, nameof(Text.Content));
        card.m_DescriptionText.Bind(body.Label("", TypeSize.Body, wordsWidth, 160, right, 130), nameof(Text.Content));
        if (!runs)
            body.Ribbon(Texts.UiRooms.Card.Soon, 320, 66, left, 4);
        var paper = body.Paper(frame.Width, 116, y: -96);
        paper.Icon(coin, 84, 62 - frame.Width / 2, 2);
        paper.Label(rule, 25, frame.Width - 150, 96, 48, 2, TextAnchor.MiddleLeft);
        return frame.Window.Hidden().SceneObject;
    }

    static TPanel AddCounter<TPanel, TCurrency>(HomeScene home, RoomEventConfigWizard config, string key, Sprite icon)
        where TPanel : RoomEventCoinPanel<TCurrency>, new() where TCurrency : Currency
    {
        var panel = home.Layout.Counters.AddCounter<TPanel, TCurrency>(key, icon, 160, hasPlus: false);
        (panel.m_NotEnoughCurrencyController, panel.m_NotEnoughCurrency) = (home.Find<NotEnoughCurrencyController>(), Texts.UiHome.Wallet.NoCoins);
        config.m_OnSetParamsEvent.Bind(panel.SetEventConfig);
        home.ShowInHud(key);
        return panel;
    }

    static T Button<T>(SceneObject column, Sprite icon, T button) where T : RoomEventButton
    {
        var made = HomeHud.AddEventButton(column, icon);
        var medallion = made.Button.SceneObject;
        button.m_TargetButton = made.Button;
        button.m_IconUIImage = medallion.Child("Icon")!.Get<Image>();
        button.m_Flag = [medallion.Icon(Art.Ui.IconHourglass, 44, 34, 30)];
        button.m_TimerListener.m_OnTextChanged.Bind(made.Time, nameof(Text.Content));
        return made.Root.Add(button).Hidden();
    }

    static T Manager<T>(HomeScene home, RoomPlan room, RoomEventButton button, string announcement, string invitation, T manager) where T : MetaEventManager
    {
        home.AddPart(manager);
        manager.m_RoomType = room.Kind;
        manager.m_InterfacePart = button;
        manager.m_FurnitureShopsManager = home.Controller.m_FurnitureShopsManager;
        manager.m_PopupContainer = home.Windows.Rectangle;
        manager.m_StartsIn = Words.StartsIn;
        manager.m_EndsIn = Words.EndsIn;
        manager.m_BeginWithin = Words.BeginWithin;
        manager._previewWindows = new() { [EventStatement.InCooldown] = Stage.Loader(announcement), [EventStatement.InProgress] = Stage.Loader(invitation) };
        manager.m_ButtonView = button.m_IconUIImage.SceneObject.Add(new LoopedScaleView
        {
            m_EndScaleValue = new(1.16f, 1.16f, 1),
            m_Time = 0.3f,
            m_TweenLoopCount = 4,
            m_LoopType = LoopKind.ThereAndBack,
            m_TweenEase = Ease.InOutSine,
            m_EndDelay = 2,
            m_IsSequenceLoop = true,
        });
        manager.m_Tutorial = new Screenplay(home, $"{room.Name} invitation")
            .Tell(home.Dialogs.m_DialogWizard, room.Name, "invitation")
            .Call(manager.FinishTutorial)
            .Collection;
        return manager;
    }
}
