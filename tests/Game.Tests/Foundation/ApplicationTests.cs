/*
 * Checks how components and plain code follow the life of the application: activation of a panel,
 * focus, pause and quit events, version numbers and the device's country. The tests drive a World
 * by hand and compare what was logged or returned.
 */
using System.Globalization;
using Engine;

namespace Game.Tests.Foundation;

public class ApplicationTests
{
    /// <summary>
    /// Logs its callbacks, so that a test can check their number and order as well as the final
    /// state.
    /// </summary>
    class Panel : ActivatedBehavior
    {
        public readonly List<string> Log = [];
        public override void Initialize()
        {
            StartInitialization();
            Log.Add("initialize");
        }

        protected override void Activate() => Log.Add("activate");
        protected override void Deactivate() => Log.Add("deactivate");
    }

    readonly World world = new();

    [Fact]
    public void A_panel_is_set_up_once_before_it_is_first_used()
    {
        var panel = world.Create("panel").Add<Panel>();
        panel.IsActive = false;
        Assert.Empty(panel.Log);
        panel.IsActive = true;
        panel.IsActive = true;
        world.Step(0.1f);
        Assert.Equal(["initialize", "activate"], panel.Log);

        // SetActive switches the scene object off without a call to Deactivate: the log still has
        // its two entries.
        panel.SetActive(false);
        Assert.False(panel.SceneObject.Active);
        Assert.Equal(2, panel.Log.Count);

        // Taken while the panel is off, so SetData has to undo the SetActive(true) between them.
        var saved = panel.GetData();
        panel.SetActive(true);
        panel.SetData(saved);
        Assert.False(panel.IsActive);
    }

    [Fact]
    public void Code_without_a_component_hears_of_the_application()
    {
        var heard = new List<string>();
        ApplicationBehaviour.Instance.OnApplicationFocusEvent += focused => heard.Add($"focus {focused}");
        ApplicationBehaviour.Instance.OnApplicationPauseEvent += paused => heard.Add($"pause {paused}");
        ApplicationBehaviour.Instance.OnApplicationQuitEvent += () => heard.Add("quit");
        // Changing scenes first shows that the handlers outlive the scene in which they were
        // added.
        world.Enter("next");
        world.SetFocus(false);
        world.SetPaused(true);
        world.Quit();
        Assert.Equal(["focus False", "pause True", "quit"], heard);
    }

    /// <summary>
    /// The first dot becomes the decimal point and later ones vanish, so 2.10.5 gives 2.105. A part
    /// loses its leading zeros, so 1.05 gives 1.5. Text that is no number, or a minus after the
    /// dot, gives 0.
    /// </summary>
    [Theory]
    [InlineData("1.2.3", 1.23f)]
    [InlineData("2.10.5", 2.105f)]
    [InlineData("1.05", 1.5f)]
    [InlineData("beta", 0)]
    [InlineData("1.-2", 0)]
    [InlineData("-1.2", -1.2f)]
    public void Versions_become_numbers(string version, float number) => Assert.Equal(number, MetaHelpers.GetFloatAppVersion(version));

    [Fact]
    public void The_country_is_that_of_the_devices_language_if_it_names_one()
    {
        var device = new ScriptedDevice { Culture = CultureInfo.GetCultureInfo("fr-CA") };
        // The world is not kept: creating it is enough for DeviceDataCollector to read this
        // device. The culture is read at each call, as the change below shows.
        _ = new World { Device = device };
        Assert.Equal("CA", DeviceDataCollector.DeviceCountry);
        device.Culture = CultureInfo.GetCultureInfo("fr");
        Assert.Equal("", DeviceDataCollector.DeviceCountry);
    }
}
