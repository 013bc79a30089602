/*
 * Checks that Licences.Copy puts a licence text beside each package or fails, using a made-up
 * package and dependency list in a temporary folder. A row without an expected text stands for the
 * failure.
 */
using global::Content;

namespace Game.Tests.Content;

public sealed class LicencesTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("licences").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Theory]
    [InlineData("MIT", "Its own terms", "Its own terms")]
    [InlineData("MIT", null, "Copyright 2026 Somebody\n\nPermission is hereby granted")]
    [InlineData("Apache-2.0", null, "Copyright 2026 Somebody\n\n                                 Apache License")]
    [InlineData("Unheard-of", null, null)]
    public void A_library_goes_out_with_its_licence_or_not_at_all(string named, string own, string expected)
    {
        var package = Directory.CreateDirectory(Path.Combine(folder, "packages", "some.library", "1.0.0")).FullName;
        File.WriteAllText(Path.Combine(package, "some.library.nuspec"),
            $"<package xmlns='any'><metadata><license type='expression'>{named}</license><copyright>Copyright 2026 Somebody</copyright></metadata></package>");
        if (own is not null)
            File.WriteAllText(Path.Combine(package, "LICENSE.txt"), own);
        var libraries = Path.Combine(folder, "game.deps.json");
        // The project entry has no package folder, so Copy must pass over it. The library is spelt
        // with capitals here but in lower case on disk.
        File.WriteAllText(libraries, """{ "libraries": { "Game/1.4.0": { "type": "project" }, "Some.Library/1.0.0": { "type": "package" } } }""");

        void Copy() => Licences.Copy(libraries, Path.Combine(folder, "packages"), Path.Combine(folder, "licences"));

        if (expected is null)
        {
            Assert.Contains("Some.Library", Assert.Throws<IOException>(Copy).Message);
            return;
        }
        Copy();
        Assert.StartsWith(expected, File.ReadAllText(Path.Combine(folder, "licences", "Some.Library", "LICENSE.txt")));
    }
}
