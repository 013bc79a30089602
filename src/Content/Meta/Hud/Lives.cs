using Engine;
using Meta.Hud;

namespace Content.Hud;

/// <summary>The counter of the lives, and the window that tells how to get more.</summary>
static class Lives
{
    const string Path = "Windows/Lives";

    /// <summary>In crystals.</summary>
    public const int RefillPrice = 90, OneLifePrice = 25;

    public static void AddTo(HomeScene home)
    {
        const float width = 200, heartSize = 66;
        var (element, plate) = home.Layout.Counters.AddCounterPlate(HudKeys.Live, width);
        var time = plate.Label("", 28, width - 70, 42, 14, 2).Bold();
        time.Settings = time.Settings with { TabularDigits = true };
        element.m_Icon = plate.Icon(Art.Ui.IconHeart, heartSize, 15 - width / 2);
        var heart = element.m_Icon.SceneObject;
        var panel = plate.Add(new ViewLivePanel
        {
            m_Button = plate.Pressable(),
            m_CountText = heart.Title("5", 30, 40, 40, y: 3),
            m_UnlimitedIconImage = heart.Icon(Art.Ui.IconHeartInfinite, heartSize).Hidden(),
            m_TimerText = time,
            m_MaximumText = plate.Label(Texts.UiHome.Lives.Full, 28, width - 84, 42, 14, 2).Bold(),
            m_AddButton = plate.Picture(Art.Ui.ButtonPlus, 46, width / 2 - 22, 1).Hidden().SceneObject,
            m_LiveProduct = new("LiveProduct", Currency.Live.DEFAULT_MAX_LIVE_COUNT, RefillPrice),
            m_OneLiveProduct = new("OneLiveProduct", 1, OneLifePrice),
        });
        element.m_Panel = panel;
        home.ShowInHud(HudKeys.Live);

        var start = home.Find<StartLevelController>();
        var shop = home.Windows.SceneObject.FullBox("Lives").Add(new LifeShopController
        {
            m_WindowLoader = Stage.Loader(Path),
            LevelController = start,
            m_ViewLivePanel = panel,
        });
        start.LifeShopController = panel.m_LifeShopController = shop;
        home.AddModule(new LifeShopSceneModuleBehaviour { m_LifeShopController = shop });
    }

    [Asset(Path)]
    public static SceneObject Window()
    {
        var frame = Frame.Of(new ExtraLifeWindow
        {
            m_FullTitle = Texts.UiHome.Lives.FullTitle, m_Full = Texts.UiHome.Lives.FullText,
            m_RestoringTitle = Texts.UiHome.Lives.RestoringTitle,
            m_OutLivesTitle = Texts.UiHome.Lives.OutTitle, m_OutLives = Texts.UiHome.Lives.OutText,
            m_UnlimitedTitle = Texts.UiHome.Lives.UnlimitedTitle, m_Unlimited = Texts.UiHome.Lives.UnlimitedText,
            m_PlayBtn = Texts.UiHome.Start.Play, m_RestoreBtn = Texts.UiHome.Lives.Refill,
        }, null, 660).Showing(HudKeys.Live, HudKeys.Gold, HudKeys.Cristal);
        var (window, body) = (frame.Window, frame.Body);
        window.m_Title = frame.Title;

        const float heartSize = 146;
        var heart = frame.Hero(Art.Ui.IconHeart, heartSize).SceneObject;
        window.m_Count = heart.Title("5", 66, 90, 84, y: 6);
        window.m_UnlimitedIcon = heart.Icon(Art.Ui.IconHeartInfinite, heartSize).Hidden().SceneObject;

        var middle = body.Box("Middle", frame.Width, 136, y: -40);
        middle.Add(new VerticalLayoutGroup
        {
            Spacing = 2,
            ChildAlignment = TextAnchor.MiddleCenter,
            ChildWidth = ChildSizing.Keep,
            ChildHeight = ChildSizing.Keep,
        });
        (window.m_LiveTimeObj, window.m_LiveTime) = Countdown(middle, Texts.UiHome.Lives.NextIn);
        (window.m_LiveUnlimitedTimeObj, window.m_LiveUnlimitedTime) = Countdown(middle, Texts.UiHome.Lives.TimeLeft);
        window.m_LiveUnlimitedTimeObj.Active = false;
        window.m_Description = middle.Label("", 26, frame.Width, 76);
        window.m_DescriptionObj = window.m_Description.SceneObject;

        var foot = body.Line(frame.Width, Kit.ButtonHeight, y: frame.FootY);
        window.m_RewardButton = foot.Button(null, Role.Other, 176).Hidden();
        window.m_RewardButton.IsWeighty = true;
        var advert = window.m_RewardButton.SceneObject;
        advert.Name = "Advert";
        advert.Icon(Art.Ui.IconVideo, 58, -34, 5);
        window.m_RewardLivesText = advert.Icon(Art.Ui.IconHeart, 60, 34, 3).SceneObject.Title("+1", 26, 44, 34, y: 3);

        var main = foot.PriceButton(Art.Ui.IconCrystal, $"{RefillPrice}", Texts.UiHome.Start.Play, 360);
        window.m_Button = main.Button;
        window.m_ButtonStatus = main.Word;
        window.m_ButtonIcon = main.Icon.SceneObject;
        window.m_ButtonInfoCount = main.Price;
        main.Word!.Get<Game.Delivery.Translator>()?.DestroyNow();
        window.m_ButtonHeartCount = main.Button.SceneObject.Icon(Art.Ui.IconHeart, 58, 166, 36).SceneObject.Title("+5", 24, 44, 32, y: 3);
        return frame.Root;
    }

    static (SceneObject Line, Text Time) Countdown(SceneObject parent, Game.Delivery.LocalizedString words)
    {
        var line = parent.Line(540, 54, spacing: 26);
        line.Label(words, TypeSize.Body, 10, 44).Bold().SceneObject.Add(new SizeFitter(FitMode.PreferredSize, FitMode.Unconstrained));
        return (line, line.TimerPlate(190, 50));
    }
}
