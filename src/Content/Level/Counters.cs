using Game.Events;
using Game.Ui;
using Meta.Hud;

namespace Content.Level;

/// <summary>The player's coins and crystals, and those of event rooms. They only come in when a window spends or gives some.</summary>
static class Counters
{
    /// <returns>Their strip.</returns>
    public static InterfacePart AddTo(LevelScene level)
    {
        var strip = level.AddStrip("Counters", (1, 1), (-24, -14), BaseAlignment.Right, leaves: BaseAlignment.Top);
        Hud.Wallet.AddCrystals(level, strip);
        strip.AddCounter<ViewGoldPanel, Currency.Gold>(HudKeys.Gold, Art.Ui.IconCoin, 190, hasPlus: false);
        strip.AddCounter<ViewSpecialBoltPanel, Currency.Bolt>(HudKeys.Bolt, Art.Ui.IconBolt, 160, hasPlus: false).m_OnlyEarns = true;
        strip.AddCounter<ViewHolidayCoinPanel, Currency.HolidayCoin>(HudKeys.Holiday, Art.Ui.IconCoinHoliday, 160, hasPlus: false).m_OnlyEarns = true;
        return strip.Part;
    }
}
