/*
 * Packs the .ogg files of two asset folders into one bundle each, and hands the packing to
 * BuiltFiles as a callback that runs only when the bundle is missing or made from something else.
 */
using Engine;

namespace Content;

/// <summary>Puts all sounds into one bundle, and all music into another.</summary>
static class SoundBuild
{
    public static void Run(BuiltFiles built)
    {
        Add(built, "sounds", isStreamed: false);
        Add(built, "music", isStreamed: true);
    }

    static void Add(BuiltFiles built, string folder, bool isStreamed)
    {
        // BuiltFiles hashes the inputs in the order given, so a fixed order keeps the hash the
        // same from run to run.
        var files = Directory.GetFiles(Path.Combine(Folders.Assets, folder), "*.ogg").Order(StringComparer.Ordinal).ToList();
        // The names go in as settings because only the bytes of the inputs are hashed: a renamed
        // sound would otherwise count as unchanged.
        built.Add($"assets/{folder}{BundleFolder.Ending}", string.Join('\n', files.Select(Path.GetFileName)), files, () =>
        {
            var freezer = new Freezer();
            foreach (var file in files)
            {
                var name = $"{folder}/{Path.GetFileNameWithoutExtension(file)}";
                freezer.Add(name, new SoundClip(name, File.ReadAllBytes(file), isStreamed));
            }
            return freezer.Write();
        });
    }
}
