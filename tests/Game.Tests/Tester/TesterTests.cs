using System.Numerics;
using Engine;
using Game.Delivery;
using Game.Tester;
using Game.Tests.Services;
using GameCore;
using global::Content;
using Meta.Hud;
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

public class TesterEntryTests
{
    [Theory]
    [InlineData("")]
    [InlineData("sardine")]
    public void A_swipe_in_the_settings_leads_to_the_tools_only_if_the_service_has_a_password(string password)
    {
        using var game = new HeadlessGame { Save = PreparedSave.AtLevel(5), Service = world => world.WithService($$"""{ "tester_password": "{{password}}" }""") }.Start();
        game.Tap(game.WaitFor<SettingsInterfacePart>().m_OpenSettingButton);
        var settings = game.WaitFor<SettingsWindow>();
        game.Run(1);
        var edge = game.World.Camera.WorldToScreen(settings.m_TesterRaycast.Transform.Position);
        game.Drag(edge + new Vector2(0, 100), edge - new Vector2(0, 100));
        game.Run(1);
        Assert.Equal(password != "", settings.m_TesterField.IsActive);
        if (password == "")
            return;

        game.Tap(settings.m_TesterField);
        game.World.Input.Type(password);
        game.Press(Key.Enter);
        game.Tap(settings.m_TesterButton);
        game.WaitFor<TestingTimeBlock>();
        Utils.SetToggle(TestingBoostersPanel.Switch, true);

        game.Launch(destination: 2).Run(8);
        game.Tap($"{new GameCore.Attribute(AttributeType.Rainbow)}");
        var table = MainController.instance.real_table;
        game.TapAt(game.World.Camera.WorldToScreen(table[3, 3].Transform.Position));
        game.Run(0.5f);
        Assert.Equal(1, table.imagine.CellsWithAttribute(AttributeType.Rainbow));
    }
}
