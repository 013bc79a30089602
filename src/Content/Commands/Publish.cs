using System.Diagnostics;
using System.Runtime.InteropServices;
using Engine;

namespace Content;

/// <summary>Makes a folder that plays without .NET, for this system or another. The content, the same for all, was built before this runs.</summary>
static class Publish
{
    const string Usage = "publish [linux-x64 | linux-arm64 | win-x64 | win-arm64 | osx-x64 | osx-arm64]";

    public static void Run(string[] args) => Console.WriteLine($"The game is in {For(args switch
    {
        [] => null,
        [var system] when system.Split('-') is ["linux" or "win" or "osx", "x64" or "arm64"] => system,
        _ => throw new ArgumentException(Usage),
    })}");

    /// <returns>The folder.</returns>
    public static string For(string? system = null)
    {
        system ??= $"{(OperatingSystem.IsWindows() ? "win" : OperatingSystem.IsMacOS() ? "osx" : "linux")}-{RuntimeInformation.OSArchitecture}".ToLowerInvariant();
        var folder = Path.Combine(Folders.Root, "artifacts", "published", system);
        if (Directory.Exists(folder))
            Directory.Delete(folder, recursive: true);
        // Built apart, so that the checkout's own build stays one for this machine.
        using var publishing = Process.Start("dotnet",
        [
            "publish", Path.Combine(Folders.Root, "src", "Desktop"), "--runtime", system, "--self-contained", "--output", folder, "--verbosity", "quiet",
            "--artifacts-path", Path.Combine(Folders.Root, "artifacts", "publishing", system), "--disable-build-servers", "-p:HasContent=true", "-p:PublishReadyToRun=true",
        ]);
        publishing.WaitForExit();
        if (publishing.ExitCode != 0)
            throw new IOException($"the game could not be published for {system}");
        // The drawing library brings a hundred megabytes for debuggers along.
        Array.ForEach(Directory.GetFiles(folder, "lib*.pdb"), File.Delete);
        LeaveOutDoubles(Path.Combine(folder, "content"));
        return folder;
    }

    /// <summary>Pictures that travel in a bundle are needed outside it only if something else shows them.</summary>
    static void LeaveOutDoubles(string content)
    {
        var shown = Directory.GetFiles(content, "*" + BundleFolder.Ending, SearchOption.AllDirectories).SelectMany(file => Bundle.Open(file).Links).ToList();
        foreach (var pictures in BundleBuild.PictureFolders.Where(pictures => !shown.Exists(name => name.StartsWith(pictures + '/'))))
            File.Delete(Path.Combine(content, "assets", pictures + BundleFolder.Ending));
    }
}
