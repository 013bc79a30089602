using Content.Rewards;
using Engine;
using Game.Ui;
using Meta.Hud;
using Rewards;

namespace Content;

/// <summary>The end of a won level: rewards show, and on a click fly to their counters.</summary>
static class RewardDemonstration
{
    /// <summary>A counter that leads nowhere.</summary>
    public sealed class Counter<T> : CurrencyViewPanel<T> where T : Currency
    {
        protected override void OnInvalidTrade(int trySpend, string message) { }
        protected override void OnButtonClick() { }
    }

    public static void Enter(World world) => Open(world, GoldReward.Create(700), CristalReward.Create(15), BirdFeedReward.Create(3, Art.Ui.IconFeed));

    public static RewardController Open(World world, params Reward[] rewards)
    {
        var stage = new Stage(7.7f);
        stage.Screen.Picture(Art.Backgrounds.Level, 1920);
        var top = stage.AddStrip("Top", (0, 1), (24, -16), BaseAlignment.Left, BaseAlignment.Top);
        top.AddCounter<Counter<Currency.Gold>, Currency.Gold>(HudKeys.Gold, Art.Ui.IconCoin, 170, hasPlus: false);
        top.AddCounter<Counter<Currency.Cristal>, Currency.Cristal>(HudKeys.Cristal, Art.Ui.IconCrystal, 150, hasPlus: false);
        world.Enter("reward", stage.Roots);
        stage.Start();

        var window = world.Resources.Load<SceneObject>(RewardWindow.Path)!.Clone(stage.Windows.SceneObject).Get<RewardController>()!;
        window.SetGifts(new() { m_Rewards = [.. rewards] }, Texts.UiGeneral.Reward.WellDone.Text, stage.Hud, default);
        window.OpenWindow();
        return window;
    }
}
