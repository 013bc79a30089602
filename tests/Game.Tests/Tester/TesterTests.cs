using Engine;
using Game.Delivery;
using Game.Tester;
using Game.Tests.Services;
using Testing.Extentions;

namespace Game.Tests.Tester;

public class TesterTests : PlatformTest
{
    void OpenWindow()
    {
        world.Create("Wizard").Add<TestingWizard>().Open();
        world.Run(1);
    }

    void Unlock()
    {
        Utils.SetRemotePassword("sardine");
        Utils.PrefsPassword = "sardine";
    }

    [Theory]
    [InlineData(null, null)]
    [InlineData("", "")]
    [InlineData("", "sardine")]
    [InlineData("sardine", "")]
    [InlineData("sardine", "Sardine")]
    public void Without_the_password_nothing_opens_and_no_switch_counts(string expected, string entered)
    {
        Unlock();
        Utils.SetToggle(Utils.SkipAdverts, true);
        Profile.SetTimeHelperOffset(3600);
        Utils.SetRemotePassword(expected);
        Utils.PrefsPassword = Utils.AnalyticsDebugPassword = entered;

        Utils.SetToggle(Utils.FastBuy, true);
        OpenWindow();
        Assert.False(Utils.PasswordIsActual() || Utils.AttributionIsDebug || Utils.SkipADS || world.Storage.Values.Has(Utils.FastBuy) || !stage.Windows.Empty);
        Assert.Equal(world.Time.LocalNow, TimeHelper.Now);
    }

    [Fact]
    public void The_password_outlasts_a_restart_and_is_nowhere_to_be_read()
    {
        Unlock();
        Start();
        Utils.SetRemotePassword("sardine");
        Utils.PrefsPassword = Utils.PrefsPassword;
        Assert.True(Utils.PasswordIsActual());
        Assert.DoesNotContain(Directory.GetFiles(world.Storage.Folder).Select(File.ReadAllText).Concat(log), text => text.Contains("sardine"));
    }

    [Fact]
    public void The_window_moves_clock_and_language_and_sets_switches()
    {
        Unlock();
        OpenWindow();
        Click(Shown<TestingTimeBlock>().SceneObject.Child("+24").Get<Button>());
        Click(Shown<TestingLanguageBlock>().SceneObject.Child(">").Get<Button>());
        Click(world.FindAll<TestingToggle>().Single(row => row.m_Key == Utils.FastBuy).m_Toggle);

        Assert.Equal(world.Time.LocalNow.AddDays(1), TimeHelper.Now);
        Assert.Contains(world.FindAll<Text>(), label => label.Content == "Тестирование");
        Assert.Equal((PlatformLanguage.Russian, true, false), (TranslationManager.CurrentLanguage, Utils.GetToggle(Utils.FastBuy), Utils.SkipADS));
    }
}
