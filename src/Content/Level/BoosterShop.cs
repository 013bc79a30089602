using Engine;
using GameCore;
using Meta.Hud;

namespace Content.Level;

/// <summary>The window that sells boosters, in a level and at home.</summary>
static class BoosterShop
{
    /// <summary>The scene's HUD should have the crystals' counter, which tells when they don't suffice.</summary>
    public static BoosterShopController AddTo(Stage scene)
    {
        var shop = scene.Windows.SceneObject.FullBox("Booster shop");
        return shop.Add(new BoosterShopController
        {
            m_BoostersData = Made.By(Data),
            m_BoosterShopPanelTemplate = Made.By(Window).Get<BoosterPreviewWindow>(),
            m_BoughtSound = Audio.Sound(shop, Sounds.Reward),
        });
    }

    [Asset("Data/Boosters")]
    public static BoostersData Data()
    {
        (Sprite Icon, TextKey Name, TextKey Words)[] all =
        [
            (Art.Ui.PreBombs, Texts.UiLevel.Booster.Bombs, Texts.UiLevel.Booster.BombsText),
            (Art.Ui.PreRainbow, Texts.UiLevel.Booster.Rainbow, Texts.UiLevel.Booster.RainbowText),
            (Art.Ui.PreRocket, Texts.UiLevel.Booster.Rocket, Texts.UiLevel.Booster.RocketText),
            (Art.Ui.BoosterVacuum, Texts.UiLevel.Booster.Vacuum, Texts.UiLevel.Booster.VacuumText),
            (Art.Ui.BoosterTorpedo, Texts.UiLevel.Booster.Torpedo, Texts.UiLevel.Booster.TorpedoText),
            (Art.Ui.BoosterGlove, Texts.UiLevel.Booster.Glove, Texts.UiLevel.Booster.GloveText),
        ];
        return new()
        {
            m_BoosterIcons = [.. all.Select(one => one.Icon)],
            m_BoosterName = [.. all.Select(one => one.Name)],
            m_Description = [.. all.Select(one => one.Words)],
        };
    }

    [Asset("Windows/BoosterShop")]
    static SceneObject Window()
    {
        const float size = 160;
        var frame = Frame.Of<BoosterPreviewWindow>(null).Showing([HudKeys.Cristal, .. LevelKeys.Behind]);
        var window = frame.Window;
        window.m_Title = frame.Title;
        window.m_Icon = frame.Hero(Art.Ui.BoosterVacuum, size);
        window.m_Body = frame.Message(null);
        frame.Body.Title($"×{BoosterShopController.Amount}", 54, 110, 66, x: 104, y: frame.Top - size + 32);
        var buy = frame.Body.PriceButton(Art.Ui.IconCrystal, "190", Texts.UiGeneral.Common.Buy, 340, y: frame.FootY);
        window.m_ApplyButton = buy.Button;
        window.m_Price = buy.Price;
        return frame.Root;
    }
}
