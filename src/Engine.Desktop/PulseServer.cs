using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>
/// Linux's sound server: PulseAudio, or PipeWire in its place. The window's library ends the process when it has no output, and never finds
/// the one that follows it after an update or a crash.
/// </summary>
static partial class PulseServer
{
    /// <summary>The library's name for what plays there.</summary>
    public const string Driver = "pulseaudio";

    const string Library = "libpulse-simple.so.0";
    const int Playback = 1, Floats = 5;
    const int NoEntity = 5, Timeout = 8, ConnectionTerminated = 11;
    const int MillisecondsBetweenTries = 2000;

    /// <summary>Waits for a server that only starts, and for half a minute for one that hangs.</summary>
    /// <returns>Null when there is no server, or the player wants another driver.</returns>
    public static bool? HasOutput()
    {
        var wanted = Environment.GetEnvironmentVariable("SDL_AUDIO_DRIVER");
        if (!OperatingSystem.IsLinux() || wanted is not (null or "" or Driver) || !NativeLibrary.TryLoad(Library, out _))
            return null;
        var format = new Format(Floats, Mixer.Rate, Channels: 2);
        var trial = pa_simple_new(null, "sound", Playback, null, "trial", format, 0, 0, out var error);
        if (trial == 0)
            return error is NoEntity or Timeout or ConnectionTerminated ? false : null;
        pa_simple_free(trial);
        return true;
    }

    public static void AwaitOutput()
    {
        do
            Thread.Sleep(MillisecondsBetweenTries);
        while (HasOutput() != true);
    }

    readonly record struct Format(int Samples, int Rate, byte Channels);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint pa_simple_new(
        string? server, string program, int direction, string? device, string stream, in Format format, nint channels, nint buffer, out int error);

    [LibraryImport(Library)]
    private static partial void pa_simple_free(nint trial);
}
