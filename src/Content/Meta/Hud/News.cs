using Content.Rewards;
using Engine;
using Game.Delivery;
using Game.Ui;
using Rewards;
using Velmora.WelcomeBack;
using Velmora.WhatsNew;

namespace Content.Hud;

/// <summary>The letter for players who have updated the game.</summary>
static class WhatsNew
{
    const string Path = "Windows/WhatsNew";

    public static void AddTo(HomeScene home)
    {
        var wizard = home.AddPart(new WhatsNewWizard { m_Loader = Stage.Loader(Path), m_Parent = home.Windows.Rectangle });
        home.AddModule(new WhatsNewSceneModule { m_WhatsNewWizard = wizard });
    }

    [Asset(Path)]
    public static SceneObject Window()
    {
        var window = Frame.Bare(new DirectionWindow());
        var root = window.SceneObject;
        Mail.Blocker(root);
        var (envelope, letter) = Mail.Letter(root);
        Mail.NameOn(envelope).Translate(Texts.UiHome.News.Title);
        var sheet = letter.SceneObject;
        sheet.Label(Texts.UiHome.News.Title, 40, 560, 54, y: 206).Bold();
        var rewards = sheet.Line(620, 130, y: Mail.RewardsY, spacing: 20);
        var view = root.Add(new WhatsNewView
        {
            m_Window = window,
            m_EnvelopeCanvas = envelope,
            m_ViewLetter = letter,
            m_WhatsNewText = Mail.BodyOn(sheet),
            m_RewardRoot = rewards.Rectangle,
            m_RewardSample = Made.By(StartLevel.Reward).Get<SimpleRewardPreview>(),
            m_ButtonClaim = Mail.ClaimOn(sheet),
            m_FlyCurrency = RewardViews.Flight(),
        });
        view.m_ButtonClaim.OnClick.Bind(view.ButtonClaimHandler);
        view.m_ButtonClaim.IsWeighty = true;
        return root;
    }
}

/// <summary>The gift for players who were away for long.</summary>
static class WelcomeBack
{
    const string Path = "Windows/WelcomeBack";

    public static void AddTo(HomeScene home) => home.AddModule(new WelcomeBackSceneModuleBehaviour
    {
        m_WelcomeBackRewardWizard = home.AddPart(new WelcomeBackRewardWizard
        {
            _viewLoader = Stage.Loader(Path),
            _viewParent = home.Windows.Transform,
            _defaultInfo = new DefaultWelcomeBackInfo { m_Rewards = { ["Cristal"] = 30, ["UnlimitedLife"] = 3600 } },
        }),
    });

    [Asset(Path)]
    public static SceneObject Window()
    {
        var frame = Frame.Of<DirectionWindow>(null, 600, closes: false);
        frame.Host(Characters.Tamsin, mood: "happy");
        frame.Body.Shine(300, y: -16);
        const float rewardWidth = 112, rewardHeight = 130;
        var row = frame.Body.Line(frame.Width, rewardHeight, y: -18, spacing: 14);
        var sample = row.Box("Reward", rewardWidth, rewardHeight);
        var floating = sample.Box("Floating", rewardWidth, rewardHeight);
        var button = frame.Foot(null);
        button.Name = "Continue";
        return frame.SeenOnce().Root.Add(new WelcomeBackRewardViewer
        {
            m_Window = frame.Window,
            _rewardUIView = row.Add(new RewardUIView
            {
                m_Parent = row.Transform,
                m_PreviewSample = sample.Add(new WelcomeBackRewardContainerView
                {
                    m_ContainerRect = floating.Rectangle,
                    m_IconImage = floating.Icon(Art.Ui.IconCrystal, 100, y: 10),
                    m_CountText = floating.Title("", 34, 124, 46, y: -42, rim: Kit.Ink),
                }).Hidden(),
            }),
            m_TitleText = frame.Title,
            m_DefaultTitle = Texts.UiHome.Welcome.Title,
            m_NoConnectionTitle = Texts.UiHome.Welcome.Gift,
            m_DescirptionText = frame.Body.Label("", TypeSize.Body, frame.Width, 112, y: 118),
            m_DefaultDescription = Texts.UiHome.Welcome.Text,
            m_NoConnectionDescription = Texts.UiHome.Welcome.NoConnection,
            m_ContinueButton = button,
            m_FlyCurrency = RewardViews.Flight(),
            m_ContinueText = button.Caption(),
            m_ContinueLable = Texts.UiGeneral.Common.Continue,
            m_ReceiveRewardsLable = Texts.UiGeneral.Common.Claim,
        }).SceneObject;
    }
}
