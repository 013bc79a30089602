using System.Runtime.InteropServices;
using Microsoft.Win32;

namespace Engine.Desktop;

/// <summary>Tells this computer from others. Its name can't: networks give a laptop one of their own.</summary>
static unsafe partial class ComputerId
{
    const string WindowsKey = @"HKEY_LOCAL_MACHINE\SOFTWARE\Microsoft\Cryptography";

    /// <summary>The id that the system was given when it was installed; the name of a computer that has none.</summary>
    public static string Find()
    {
        var id = "";
        Guard.Run("the computer's id", () => id = Read());
        return id == "" ? Environment.MachineName : id;
    }

    static string Read() =>
        OperatingSystem.IsWindows() ? Registry.GetValue(WindowsKey, "MachineGuid", null) as string ?? ""
        : OperatingSystem.IsMacOS() ? ReadOnMac()
        : File.Exists("/etc/machine-id") ? File.ReadAllText("/etc/machine-id").Trim()
        : "";

    static string ReadOnMac()
    {
        Guid id;
        // Seconds and nanoseconds.
        var longestWait = stackalloc nint[] { 1, 0 };
        return gethostuuid(&id, longestWait) == 0 ? $"{id}" : "";
    }

    [LibraryImport("libc")]
    private static partial int gethostuuid(Guid* id, nint* longestWait);
}
