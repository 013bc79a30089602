using Content.Rewards;
using Content.Services;
using Engine;
using Game.Shop;
using Game.Ui;
using Meta.Hud;
using Meta.Story;
using Rewards;

namespace Content.Hud;

/// <summary>What new players begin with.</summary>
static class Capital
{
    const string Path = "Windows/StartingCrystals";

    public static void AddTo(HomeScene home)
    {
        home.AddPart(new InterimRewardsWizard());
        home.AddModule(home.Windows.SceneObject.FullBox("Starting crystals").Add(new InitialCapitalManager
        {
            m_WindowReference = Stage.Loader(Path), m_AnalyticsEvent = Reports.ToAll(), m_FlyCurrency = RewardViews.Flight(),
        }));
    }

    /// <summary>Waits for the service's answer from the first scene on, for as long as the game runs.</summary>
    public static void AddGrantTo(ScenePlan scene) => scene.Add(new SceneObject("Starting capital") { SurvivesScenes = true }).Add(new VelmInitialCapitalManager
    {
        m_ReceiveCapitalConditions = new LevelRequirementCondition(LogicOperator.LessThenOrEquals, 1),
        m_ReceiveCapitalTrigger = new RepoTrigger { m_Key = "initial_capital" },
    });

    [Asset(Path)]
    public static SceneObject Window()
    {
        var frame = Frame.Of<DialogDirectionWindow>(Texts.UiHome.Capital.Title, 600, closes: false).Showing(HudKeys.Cristal);
        var crystal = frame.Hero(Art.Ui.IconCrystal);
        // Beside the crystal, which flies off without it.
        frame.Body.Title($"{InitialCapitalManager.Crystals}", 48, 150, 60, y: frame.Top - 127, rim: Kit.Ink);
        frame.Root.Add(new SimpleRewardPreview { m_IconImage = crystal });
        frame.Message(Texts.UiHome.Capital.Text, frame.Top - 156);
        frame.Window.m_ApplyButton = frame.Foot(Texts.UiGeneral.Common.Claim);
        return frame.SeenOnce().Root;
    }
}

/// <summary>What a store or a device with reminders would put before the player. On a desktop none of them is ever due.</summary>
static class Offers
{
    public static void AddTo(HomeScene home)
    {
        home.AddModule(new SalesSceneModuleBehaviour
        {
            m_ConversionOfferManager = home.AddPart(new ConversionOfferManager()),
            m_RegularOfferManager = home.AddPart(new RegularOfferManager()),
        });
        home.AddModule(new FundModuleBehaviour { m_FundSetupWizard = home.AddPart(new FundSetupWizard()) });
        home.Windows.SceneObject.FullBox("Notification permission").Add(Services.PlatformWindows.PermissionController());
        home.AddModule(new NotificationSceneModuleBehaviour());
    }
}
