using Engine;
using Game.Services;
using Meta.Rooms;

namespace Game.Tests.Services;

using global::Content;

/// <summary>A world with the game's content and service and a stack of windows, in which no error may be logged unexpectedly.</summary>
public abstract class PlatformTest : IDisposable
{
    private protected readonly LogLines log = new();
    private protected readonly SteppedClock clock = new();
    private protected World world;
    private protected Stage stage;

    protected PlatformTest() => Start();

    public void Dispose()
    {
        log.Dispose();
        Assert.DoesNotContain(log, IsError);
    }

    /// <summary>Starts the game anew, on the same saved data.</summary>
    protected void Start(OutsideServices outside = null)
    {
        world = new World(clock) { Resources = ContentFolder.Open(), Storage = world?.Storage ?? Storage.Temporary(), Outside = outside ?? new() }.WithService();
        EnterScene();
    }

    protected void EnterScene()
    {
        world.Enter("test", (stage = new Stage()).Roots);
        stage.Start();
    }

    protected void ExpectError(string part) => Assert.Equal(1, log.RemoveAll(line => IsError(line) && line.Contains(part)));

    protected void Click(Component on)
    {
        var pixel = world.Camera.WorldToScreen(on.Transform.Position);
        world.Input.Press(pixel);
        world.Input.Release(pixel);
        world.Run(0.5f);
    }

    protected T Shown<T>() where T : Component => world.FindAll<T>().SingleOrDefault(part => part.IsActive);

    /// <summary>Starts the plug-ins as the first scene does, in a house of one room.</summary>
    protected void StartPlugins()
    {
        var room = new BundleContainerInfo { m_ID = $"{Guid.Empty}", m_AnalyticsKey = "hall", m_RoomNotification = Texts.UiGeneral.Notifications.HolidayReminder };
        var rooms = new StoryRoomCollection { m_ContainersInfo = [new(room, ABCohort.A1)] };
        rooms.Initialize();
        Progress.SortRoomsData(RoomType.Story, rooms);
        foreach (var plugin in global::Content.Services.PlatformServices.Make().Clone().GetAll<ApplicationPlugin>().ToList())
            plugin.Initialize();
    }

    static bool IsError(string line) => line.StartsWith("Error") || line.StartsWith("Exception");
}
