using Meta.Hud;
using static Game.Tests.Hud.AtHome;

namespace Game.Tests.Hud;

public class LivesTests
{
    static AtHome With(int lives, int crystals = 0) => new(save: () =>
    {
        AtHome.Lives.SetCount(lives);
        AtHome.Lives.SetRecoveryNextLiveDate();
        Crystals.SetCount(crystals);
    });

    [Fact]
    public void Lives_come_back_once_each_with_the_window_open_or_the_game_closed()
    {
        using var home = With(1);
        var game = home.Start();
        game.Tap(HudKeys.Live);
        var window = game.WaitFor<ExtraLifeWindow>();
        Assert.StartsWith("29:5", window.m_LiveTime.Content);
        game.Skip(TimeSpan.FromMinutes(29.8));
        game.Run(15);
        Assert.Equal((2, "2"), (AtHome.Lives.Count, window.m_Count.Content));

        game.Drop();
        game.Clock.UtcNow += TimeSpan.FromMinutes(70);
        home.Start();
        Assert.Equal(4, AtHome.Lives.Count);
        Assert.StartsWith("19:", game.World.Find<ViewLivePanel>().m_TimerText.Content);
        game.Skip(TimeSpan.FromDays(1));
        game.Run(1.1f);
        Assert.Equal(5, AtHome.Lives.Count);
        Assert.True(game.Shows(Texts.UiHome.Lives.Full.Text));
    }

    [Fact]
    public void A_clock_that_is_set_back_keeps_no_life_away()
    {
        using var home = With(1);
        var game = home.Start();
        game.Skip(TimeSpan.FromMinutes(20));
        game.Run(1.1f);
        game.Skip(TimeSpan.FromDays(-3));
        game.Run(1.1f);
        Assert.StartsWith("09:", game.World.Find<ViewLivePanel>().m_TimerText.Content);
        game.Skip(TimeSpan.FromMinutes(10));
        game.Run(1.1f);
        Assert.Equal(2, AtHome.Lives.Count);

        game.Drop();
        game.Clock.UtcNow -= TimeSpan.FromDays(3);
        home.Start();
        game.Drop();
        game.Clock.UtcNow += TimeSpan.FromMinutes(31);
        home.Start();
        Assert.Equal(3, AtHome.Lives.Count);
    }

    [Fact]
    public void A_refill_is_paid_once()
    {
        using var home = With(0, crystals: 200);
        var game = home.Start();
        game.Tap("interface.play_button/Play");
        game.Tap(game.WaitFor<ExtraLifeWindow>().m_Button);
        game.TapAt(game.World.Input.PointerPosition);
        home.WaitUntilIdle();
        game.Drop();
        home.Start();
        Assert.Equal((5, 110), (AtHome.Lives.Count, Crystals.Count));
    }

    [Fact]
    public void Without_lives_or_crystals_the_player_is_told_what_to_do_until_a_life_comes()
    {
        using var home = With(0, crystals: 10);
        var game = home.Start();
        game.Tap("interface.play_button/Play");
        var window = game.WaitFor<ExtraLifeWindow>();
        game.Tap(window.m_Button);
        game.Tap(game.WaitFor<NoCristalController>().CloseButton);
        Assert.Equal((0, 10, window), (AtHome.Lives.Count, Crystals.Count, home.TopWindow));
        game.Skip(TimeSpan.FromMinutes(30));
        home.WaitUntilIdle();
        Assert.Equal(1, AtHome.Lives.Count);
    }

    [Fact]
    public void Unlimited_lives_let_a_player_without_any_play_and_leave_all_five_behind()
    {
        using var home = With(0);
        var game = home.Start();
        AtHome.Lives.AppendUnlimitedLiveDuration(TimeSpan.FromHours(1));
        var panel = game.World.Find<ViewLivePanel>();
        Assert.True(panel.m_UnlimitedIconImage.SceneObject.Active);
        game.Tap(HudKeys.Live);
        game.Tap(game.WaitFor<ExtraLifeWindow>().m_Button);
        game.WaitFor<StartLevelWindow>();
        game.Skip(TimeSpan.FromHours(1));
        game.Run(1.1f);
        Assert.Equal((false, "5"), (panel.m_UnlimitedIconImage.SceneObject.Active, panel.m_CountText.Content));
    }
}
