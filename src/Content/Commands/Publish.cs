/*
 * Publishes the game for one system and returns the path of the program to start. For clears the
 * target folder, prepares what the system wants, such as an icon, and calls Build. Build runs
 * dotnet publish as a process of its own, then removes what players don't need and adds the
 * licences. The icon for Windows has to exist before the build, which takes it in; on macOS the
 * icon and the facts only lie in the bundle beside the program.
 */
using System.CommandLine;
using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text.Json;
using Engine;
using Game.Delivery;

namespace Content;

/// <summary>Makes a folder that plays without .NET, for this system or another. The content, the same for all, was built before this runs.</summary>
static class Publish
{
    const string Title = "Ovell House";

    public static Command Command()
    {
        var system = new Argument<string?>("SYSTEM") { Arity = ArgumentArity.ZeroOrOne };
        system.AcceptOnlyFromAmong("linux-x64", "linux-arm64", "win-x64", "win-arm64", "osx-x64", "osx-arm64");
        var command = new Command("publish", "Makes a folder that plays without .NET, for this system or the one named.") { system };
        command.SetAction(said => Console.WriteLine($"The game starts with {For(said.GetValue(system))}"));
        return command;
    }

    /// <returns>The program to start.</returns>
    public static string For(string? system = null)
    {
        // Puts together the same names that the command accepts: Windows on an X64 processor gives
        // "win-X64", in small letters "win-x64".
        system ??= $"{(OperatingSystem.IsWindows() ? "win" : OperatingSystem.IsMacOS() ? "osx" : "linux")}-{RuntimeInformation.OSArchitecture}".ToLowerInvariant();
        var folder = Path.Combine(Folders.Root, "artifacts", "published", system);
        // Nothing of an earlier run may stay: besides leaving old files in the game, it would make
        // the copying of the licences fail, as that doesn't overwrite.
        if (Directory.Exists(folder))
            Directory.Delete(folder, recursive: true);
        switch (system.Split('-')[0])
        {
            case "win":
                // The icon goes into the workshop, not the published folder, since only the build
                // needs it.
                var icon = Path.Combine(Directory.CreateDirectory(Workshop(system)).FullName, "icon.ico");
                ProgramIcon.WriteForWindows(icon);
                return BuildApart($"{Title}.exe", $"-p:ProgramIcon={icon}");
            case "osx":
                // A bundle has a fixed form: Info.plist lies in Contents, the icon in Resources
                // and the program in MacOS.
                var bundle = Directory.CreateDirectory(Path.Combine(folder, $"{Title}.app", "Contents")).FullName;
                ProgramIcon.WriteForMac(Path.Combine(Directory.CreateDirectory(Path.Combine(bundle, "Resources")).FullName, "icon.icns"));
                File.WriteAllText(Path.Combine(bundle, "Info.plist"), MacFacts());
                return Build(system, Path.Combine(bundle, "MacOS"));
            default:
                return BuildApart(Title);
        }

        // The program stands alone beside the folder with all that it needs, so that a player finds it.
        string BuildApart(string program, params string[] properties)
        {
            // The build itself puts the program beside the game folder, told by the ProgramApart
            // property. Build's own result names the program inside that folder, so it is not used
            // here.
            Build(system, Path.Combine(folder, "game"), [$"-p:ProgramApart={program}", .. properties]);
            return Path.Combine(folder, program);
        }
    }

    /// <summary>The game is built apart, so that the checkout's own build stays one for this machine.</summary>
    static string Workshop(string system) => Path.Combine(Folders.Root, "artifacts", "publishing", system);

    static string Build(string system, string folder, params string[] properties)
    {
        // The arguments go over as a list, so a path or a title with a space in it stays one
        // argument. The output isn't redirected, so the build's errors show in this console.
        using var publishing = Process.Start("dotnet",
        [
            "publish", Path.Combine(Folders.Root, "src", "Desktop"), "--runtime", system, "--self-contained", "--output", folder, "--verbosity", "quiet",
            "--artifacts-path", Workshop(system), "--disable-build-servers", "-p:HasContent=true", "-p:PublishReadyToRun=true",
            "-p:DeterministicSourcePaths=true", .. properties,
        ]);
        publishing.WaitForExit();
        if (publishing.ExitCode != 0)
            throw new IOException($"the game could not be published for {system}");
        // The drawing library brings a hundred megabytes for debuggers along.
        Array.ForEach(Directory.GetFiles(folder, "lib*.pdb"), File.Delete);
        // Works on the published copy, so it has to come after the build, and leaves the
        // checkout's content alone.
        LeaveOutDoubles(Path.Combine(folder, "content"));
        // The restore before the build writes this file, and the artifacts path puts it into the
        // workshop. It tells where the packages were unpacked, from which the licences are taken;
        // the deps file in the published folder tells which libraries go along.
        using var packages = JsonDocument.Parse(File.ReadAllText(Path.Combine(Workshop(system), "obj", "Desktop", "project.assets.json")));
        var unpacked = packages.RootElement.GetProperty("packageFolders").EnumerateObject().First().Name;
        Licences.Copy(Path.Combine(folder, "OvellHouse.deps.json"), unpacked, Path.Combine(folder, "licences"));
        return Path.Combine(folder, "OvellHouse");
    }

    /// <summary>Pictures that travel in a bundle are needed outside it only if something else shows them.</summary>
    static void LeaveOutDoubles(string content)
    {
        // Collects the links of all published bundles once, as a list, because it is searched
        // again for each picture folder.
        var shown = Directory.GetFiles(content, "*" + BundleFolder.Ending, SearchOption.AllDirectories).SelectMany(file => Bundle.Open(file).Links).ToList();
        // A folder's bundle stays if at least one link leads into it. The slash keeps names apart
        // that only begin alike: a link to "mapping/a" doesn't hold the folder "map".
        foreach (var pictures in BundleBuild.PictureFolders.Where(pictures => !shown.Exists(name => name.StartsWith(pictures + '/'))))
            File.Delete(Path.Combine(content, "assets", pictures + BundleFolder.Ending));
    }

    /// <summary>What macOS asks of a program. Without its languages it would always be told to speak English.</summary>
    static string MacFacts()
    {
        // All values of LanguageISO but KEY are listed, in small letters.
        var languages = Enum.GetValues<LanguageISO>().Except([LanguageISO.KEY]).Select(language => $"<string>{language.ToString().ToLowerInvariant()}</string>");
        // The executable and the icon are named here as Build and For name their files, so a name
        // changed there has to change here too. The icon's ending is left out.
        return $"""
            <?xml version="1.0" encoding="UTF-8"?>
            <!DOCTYPE plist PUBLIC "-//Apple//DTD PLIST 1.0//EN" "http://www.apple.com/DTDs/PropertyList-1.0.dtd">
            <plist version="1.0">
            <dict>
              <key>CFBundleName</key><string>{Title}</string>
              <key>CFBundleIdentifier</key><string>{Globals.ApplicationId}</string>
              <key>CFBundleShortVersionString</key><string>{Globals.AppVersion}</string>
              <key>CFBundleVersion</key><string>{Globals.AppVersion}</string>
              <key>CFBundlePackageType</key><string>APPL</string>
              <key>CFBundleExecutable</key><string>OvellHouse</string>
              <key>CFBundleIconFile</key><string>icon</string>
              <key>CFBundleDevelopmentRegion</key><string>en</string>
              <key>CFBundleLocalizations</key><array>{string.Concat(languages)}</array>
              <key>NSHighResolutionCapable</key><true/>
            </dict>
            </plist>
            """;
    }
}
