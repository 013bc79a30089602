using System.Diagnostics;
using System.Security.Cryptography;

namespace Game.Tests.Content;

using global::Content;

/// <summary>Builds a copy of the checkout after one change and another, each time beside a second copy that is built from nothing.</summary>
public sealed class StaleBuildTests : IDisposable
{
    const string Picture = "assets/pictures/ui/icon-coin.svg";
    const string Sound = "assets/sounds/bomb.ogg";
    const string Table = "assets/texts/ui_general.csv";
    const string Scene = "src/Content/App/StoryScene.cs";

    static readonly string[] made = ["bin", "obj", "artifacts", ".git"];
    static readonly DateTime longAgo = new(2001, 1, 1);

    readonly string folder = Directory.CreateTempSubdirectory("checkouts").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void After_any_change_a_build_gives_what_a_clean_one_gives()
    {
        Assert.SkipUnless(Rounds.Of(false, true), "takes several minutes");
        string[] checkouts = [Path.Combine(folder, "kept"), Path.Combine(folder, "fresh")];
        Array.ForEach(checkouts, to => Copy(Folders.Root, to));
        var (kept, fresh) = (checkouts[0], checkouts[1]);
        Assert.True(Build(kept));

        void Check(string what, bool isSound, params (string Path, Func<string, string> Change)[] changes)
        {
            foreach (var checkout in checkouts)
                foreach (var (path, change) in changes)
                    File.WriteAllText(Path.Combine(checkout, path), change(File.ReadAllText(Path.Combine(checkout, path))));
            Compare(what, isSound);
        }

        void Compare(string what, bool isSound)
        {
            foreach (var leftover in Directory.GetDirectories(fresh, "*", SearchOption.AllDirectories).Where(path => made.Contains(Path.GetFileName(path))).ToList())
                if (Directory.Exists(leftover))
                    Directory.Delete(leftover, recursive: true);
            var clean = Task.Run(() => Build(fresh));
            // Whoever tries once more must not get further.
            Assert.Equal((isSound, isSound), (Build(kept), Build(kept)));
            Assert.Equal(isSound, clean.Result);
            if (isSound)
                Assert.True(FilesOf(kept).SequenceEqual(FilesOf(fresh)), $"{what}: {string.Join(", ", FilesOf(kept).Except(FilesOf(fresh)))}");
        }

        void Everywhere(Action<string> change) => Array.ForEach(checkouts, change);

        Check("a picture, a text, a phrase and a scene's name are changed", true,
            (Picture, svg => svg.Replace("</svg>", "<circle cx=\"9\" cy=\"9\" r=\"9\"/></svg>")),
            (Table, text => text.Replace("No possible swaps", "Nothing to swap")),
            ("assets/story/hall.txt", text => text.Replace("  EN ", "  EN Oh. ")),
            (Scene, code => code.Replace("\"story\")]", "\"tale\")]")));

        Everywhere(checkout =>
        {
            foreach (var (from, to) in ((string, string)[])[(Picture, "assets/pictures/ui/icon-new.svg"), (Sound, "assets/sounds/new.ogg")])
            {
                File.Copy(Path.Combine(checkout, from), Path.Combine(checkout, to));
                File.SetLastWriteTime(Path.Combine(checkout, to), longAgo);
            }
        });
        Compare("a picture and a sound with an old date are new", true);

        // A file of its own, so that only what it names makes the compiler run.
        const string User = "src/Game/NamesNew.cs";
        Everywhere(checkout => File.WriteAllText(Path.Combine(checkout, User), "static class NamesNew { static object Both => (Art.Ui.IconNew, Sounds.New); }"));
        Compare("both are named", true);
        Everywhere(checkout => File.Delete(Path.Combine(checkout, "assets/sounds/new.ogg")));
        Compare("a sound that code names has gone", false);
        Everywhere(checkout => File.Move(Path.Combine(checkout, "assets/pictures/ui/icon-new.svg"), Path.Combine(checkout, "assets/pictures/ui/icon-newer.svg")));
        Compare("a picture that code names has another name", false);
        Everywhere(checkout => File.Delete(Path.Combine(checkout, User)));
        Compare("nothing names them any more", true);
    }

    static void Copy(string from, string to)
    {
        Directory.CreateDirectory(to);
        foreach (var file in Directory.GetFiles(from))
            File.Copy(file, Path.Combine(to, Path.GetFileName(file)));
        foreach (var inner in Directory.GetDirectories(from).Where(inner => !made.Contains(Path.GetFileName(inner))))
            Copy(inner, Path.Combine(to, Path.GetFileName(inner)));
    }

    static bool Build(string checkout)
    {
        var start = new ProcessStartInfo("dotnet", ["build", "src/Content", "-v", "quiet"]) { WorkingDirectory = checkout, RedirectStandardOutput = true };
        // Not what another checkout has drawn.
        start.Environment.Remove("CONTENT_CACHE");
        using var build = Process.Start(start)!;
        build.StandardOutput.ReadToEnd();
        build.WaitForExit();
        return build.ExitCode == 0;
    }

    static List<string> FilesOf(string checkout)
    {
        var content = Path.Combine(checkout, "artifacts", "content");
        return [.. Directory.GetFiles(content, "*", SearchOption.AllDirectories)
            .Select(path => $"{Path.GetRelativePath(content, path)} {Convert.ToHexString(SHA256.HashData(File.ReadAllBytes(path)))}").Order()];
    }
}
