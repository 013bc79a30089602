using System.Runtime.InteropServices;
using Engine.Desktop;
using SDL;

namespace Game.Tests.Desktop;

public class DeviceTests
{
    const int OwnHostName = 0x04000000;

    [DllImport("libc")]
    static extern int unshare(int flags);

    [DllImport("libc")]
    static extern int sethostname(string name, nint length);

    [Fact]
    public void A_computer_stays_the_same_when_a_network_gives_it_another_name()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux() && File.Exists("/etc/machine-id"), "needs a system that has an id");
        Assert.Equal(NameIn("at-home"), NameIn("at-work"));
    }

    static string NameIn(string network)
    {
        string name = null;
        // The other name is this thread's alone, and goes with it.
        var visit = new Thread(() =>
        {
            if (unshare(OwnHostName) != 0 || sethostname(network, network.Length) != 0 || Environment.MachineName != network)
                return;
            SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
            using var window = new GameWindow("Test");
            name = window.Device.Name;
        });
        visit.Start();
        visit.Join();
        Assert.SkipWhen(name is null, "only an administrator can rename a computer");
        return name;
    }
}
