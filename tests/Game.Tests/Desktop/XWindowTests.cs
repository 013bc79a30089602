/*
 * Starts Xvfb and runs this assembly again in a child process on that display, where the explicit
 * tests of this class do the real work; the child's exit code decides the outer test. Each
 * explicit test hands a Play routine to HeardWhile, which opens a window and a second connection
 * to the same display, runs the routine within the game's loop and returns the input that a
 * component noted down. Play acts through the second connection, so what it does reaches the
 * window by way of the X server.
 */
using System.Collections;
using System.Diagnostics;
using System.Runtime.InteropServices;
using Engine;
using Engine.Desktop;
using SDL;

namespace Game.Tests.Desktop;

/// <summary>The window on an X display that nobody sees. The test is the player's hand, the window manager and the other programs there.</summary>
public sealed unsafe class XWindowTests
{
    const float Moment = 0.3f;

    /// <summary>In a process of its own, because the window's library looks for a display only where the process began.</summary>
    [Fact]
    public void The_window_hears_what_X_means()
    {
        using var server = OpenDisplay();
        Assert.SkipWhen(server is null, "needs Xvfb and libXtst");
        try
        {
            // "-explicit only" leaves out the test that is running here, so the child doesn't
            // start a child of its own. ReadLine waits until Xvfb has written its display number,
            // so the server is up by then; a 99 becomes ":99".
            using var child = Process.Start(new ProcessStartInfo("dotnet", [typeof(XWindowTests).Assembly.Location, "-explicit", "only", "-class", $"{typeof(XWindowTests)}"])
            {
                Environment = { ["DISPLAY"] = $":{server.StandardOutput.ReadLine()}", ["SDL_VIDEO_DRIVER"] = "x11" },
                RedirectStandardOutput = true,
            })!;
            // Read to the end before waiting: a child that has filled the pipe would block, and
            // WaitForExit would never return.
            var said = child.StandardOutput.ReadToEnd();
            child.WaitForExit();
            Assert.True(child.ExitCode == 0, said);
        }
        finally
        {
            server.Kill();
        }
    }

    static Process OpenDisplay()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libXtst.so.6", out _))
            return null;
        try
        {
            return Process.Start(new ProcessStartInfo("Xvfb", ["-displayfd", "1"]) { RedirectStandardOutput = true });
        }
        catch (System.ComponentModel.Win32Exception)
        {
            // Thrown when Xvfb can't be started, for example because it isn't installed; null
            // makes the test skip.
            return null;
        }
    }

    [Fact(Explicit = true)]
    public void A_click_comes_once_and_only_if_the_window_manager_lets_it_through()
    {
        const int keep = 0, letThrough = 2;
        // Two clicks are made, the first let through and the second kept, so one press and one
        // release are all that may arrive.
        Assert.Equal([InputKind.Press, InputKind.Release], HeardWhile(Play).Select(it => it.Kind));

        static IEnumerator Play(nint display, nint window)
        {
            // As window managers do, to bring to the front what is clicked.
            XGrabButton(display, button: 1, modifiers: 0, window, ownerEvents: 0, eventMask: 1 << 2, pointerMode: 0, keyboardMode: 1, 0, 0);
            foreach (var decision in (int[])[letThrough, keep])
            {
                // The press sets off the grab, which freezes the pointer; the release then waits
                // in the server until XAllowEvents decides.
                XTestFakeButtonEvent(display, 1, isPress: 1, 0);
                XTestFakeButtonEvent(display, 1, isPress: 0, 0);
                // Xlib buffers requests, so without this they could stay unsent during the wait.
                // The 0 keeps events that are already queued.
                XSync(display, 0);
                yield return Wait.RealSeconds(Moment);
                XAllowEvents(display, decision, 0);
                XSync(display, 0);
                yield return Wait.RealSeconds(Moment);
            }
        }
    }

    /// <summary>X tells no time of them.</summary>
    [Fact(Explicit = true)]
    public void Keys_that_another_program_sends_happen_when_they_come()
    {
        var keys = HeardWhile(Play);
        Assert.Equal([Key.Enter, Key.Enter], keys.Select(it => it.Key));
        // The sends lie 0.3 s apart, so 0.2 to 1.3 s is accepted. The sent events leave Time at 0,
        // and times taken from them would differ by 0 and fail.
        Assert.InRange(keys[1].Time - keys[0].Time, Moment - 0.1, Moment + 1);

        static IEnumerator Play(nint display, nint window)
        {
            const int keyPress = 2, enter = 0xff0d;
            for (var i = 0; i < 2; i++)
            {
                // The key code depends on the display's keyboard map, so it is looked up from the
                // symbol. No release is sent between the two presses, yet both must be heard.
                var sent = new XKeyEvent { Type = keyPress, Window = window, Code = XKeysymToKeycode(display, enter), IsSameScreen = 1 };
                XSendEvent(display, window, 1, eventMask: 1, sent);
                XSync(display, 0);
                yield return Wait.RealSeconds(Moment);
            }
        }
    }

    /// <summary>The clicks and keys that the game hears of while the pointer rests in its window.</summary>
    static List<InputEvent> HeardWhile(Func<nint, nint, IEnumerator> play)
    {
        using var window = new GameWindow("Test");
        var display = XOpenDisplay(null);
        var handle = (nint)SDL3.SDL_GetNumberProperty(SDL3.SDL_GetWindowProperties(window.Handle), SDL3.SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0);
        // The fake button events carry no position and land wherever the pointer is, so it has to
        // rest inside the window first.
        XWarpPointer(display, 0, handle, 0, 0, 0, 0, 100, 100);
        var world = new World();
        var player = new Player();
        world.Create("player").Add(player);
        // Must come before window.Run, which returns only once the routine has asked to quit; the
        // display stays open until then because Play uses it.
        player.StartRoutine(Run());
        window.Run(world);
        XCloseDisplay(display);
        return player.Heard;

        IEnumerator Run()
        {
            yield return Wait.RealSeconds(Moment);
            yield return play(display, handle);
            world.RequestQuit();
        }
    }

    sealed class Player : Component
    {
        public readonly List<InputEvent> Heard = [];

        protected override void OnFrame()
        {
            // The tests compare whole lists, so other kinds of input, such as what moving the
            // pointer brings about, are left out.
            foreach (var happened in World.Input.Events)
                if (happened.Kind is InputKind.Press or InputKind.Release or InputKind.KeyDown)
                    Heard.Add(happened);
        }
    }

    /// <summary>
    /// The fields follow the order of Xlib's own key event and take 96 bytes on a 64-bit system.
    /// XSendEvent expects a pointer to the XEvent union of 24 longs, hence the padding to 192.
    /// </summary>
    [StructLayout(LayoutKind.Sequential, Size = 192)]
    struct XKeyEvent
    {
        public int Type;
        public nuint Serial;
        public int IsSent;
        public nint Display, Window, Root, Subwindow;
        public nuint Time;
        public int X, Y, RootX, RootY, Modifiers, Code, IsSameScreen;
    }

    const string X = "libX11.so.6";

    [DllImport(X)]
    static extern nint XOpenDisplay(string name);

    [DllImport(X)]
    static extern int XCloseDisplay(nint display);

    [DllImport(X)]
    static extern int XSync(nint display, int discard);

    [DllImport(X)]
    static extern int XWarpPointer(nint display, nint from, nint to, int fromX, int fromY, uint width, uint height, int x, int y);

    [DllImport(X)]
    static extern int XGrabButton(nint display, uint button, uint modifiers, nint window, int ownerEvents, uint eventMask, int pointerMode, int keyboardMode, nint confineTo, nint cursor);

    /// <summary>
    /// The time is an unsigned long in C, which on Linux is as wide as a pointer, hence nuint.
    /// </summary>
    [DllImport(X)]
    static extern int XAllowEvents(nint display, int mode, nuint time);

    [DllImport(X)]
    static extern byte XKeysymToKeycode(nint display, nuint symbol);

    [DllImport(X)]
    static extern int XSendEvent(nint display, nint window, int propagate, nint eventMask, in XKeyEvent sent);

    [DllImport("libXtst.so.6")]
    static extern int XTestFakeButtonEvent(nint display, uint button, int isPress, nuint delay);
}
