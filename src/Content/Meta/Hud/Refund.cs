using Content.Rewards;
using Engine;
using Game.Ui;
using Rewards;
using Velmora.RefundSpecialCurrency;

namespace Content.Hud;

/// <summary>The box that turns the coins left over from a special room into rewards.</summary>
static class Refund
{
    const string Path = "Windows/Refund";

    public static void AddTo(HomeScene home) => home.AddModule(new RefundSpecialCurrencySceneModule
    {
        m_RefundSpecialCurrencyWizard = home.AddPart(new RefundSpecialCurrencyWizard { m_Loader = Stage.Loader(Path), m_Parent = home.Windows.Rectangle }),
    });

    [Asset(Path)]
    public static SceneObject Window()
    {
        var window = Frame.Bare(new DirectionWindow { CloseOnFadeClick = false });
        var root = window.SceneObject;
        var back = root.FullBox("Back");
        back.Shine(720, y: -40);
        back.Title(Texts.UiHome.Refund.Text, 36, 700, 110, y: 270, rim: Kit.Ink);

        var place = root.Box("Box", 0, 0, y: -80);
        // Taken off, the lid lies beside the box, on the same ground.
        const float boxWidth = 256, shutY = 92, asideX = 274, asideY = -30;
        var opened = place.Picture(Art.Ui.Box, boxWidth).SceneObject;
        var shut = place.Box("Lid shut", 0, 0, y: shutY);
        var aside = place.Box("Lid aside", 0, 0, asideX, asideY);
        var lid = opened.Picture(Art.Ui.BoxLid, boxWidth, asideX, asideY);
        var closed = place.Picture(Art.Ui.Box, boxWidth).Hidden().SceneObject;
        closed.Picture(Art.Ui.BoxLid, boxWidth, y: shutY);

        var coins = root.Box("Coins", 150, 170, -330, 60);
        var places = root.Line(800, 140, y: -30);
        var claim = root.FullBox("Claim");
        var view = root.Add(new RefundSpecialCurrencyView
        {
            m_Window = window,
            m_RewardRoot = places.Rectangle,
            m_AnimationManager = root.Add(new RefundAnimationManager
            {
                m_BackImageCanvas = back.Add<CanvasGroup>(),
                m_BoxOpenedCanvas = opened.Add<CanvasGroup>(),
                m_BoxClosedCanvas = closed.Add<CanvasGroup>(),
                m_BoxCap = lid.Transform,
                m_BoxCapClosedTransform = shut.Transform,
                m_BoxCapOpenedTransform = aside.Transform,
                m_TapViewCanvas = claim.Add<CanvasGroup>(),
                m_RootRewards = places.Transform,
                m_RewardSample = Made.By(StartLevel.Reward).Get<SimpleRewardPreview>(),
                m_CurrencyCanvas = coins.Add<CanvasGroup>(),
                m_CurrencyView = coins.Icon(Art.Ui.IconBolt, 120, y: 24).SceneObject,
                m_CurrencyText = coins.Title("0", 48, 150, 60, y: -60, rim: Kit.Ink),
                m_CurrencyFlyPoint = place.Box("Opening", 0, 0, y: 70),
                m_CurrencyRefund = Art.Ui.IconBolt,
                m_FlyCurrency = RewardViews.Flight(),
                m_RaduisShake = 0.12f,
            }),
        });
        claim.Button(Texts.UiGeneral.Common.Claim, width: 300, y: -260).OnClick.Bind(view.ButtonClaimHandler);
        view.m_AnimationManager.m_Blocker = root.ShowBlocker();
        return root;
    }
}
