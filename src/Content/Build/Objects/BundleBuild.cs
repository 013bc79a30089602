using Engine;
using Game.Delivery;

namespace Content;

/// <summary>Marks a function that gives <see cref="BundledObject"/>s. Several may fill one bundle.</summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class BundledAttribute : Attribute;

/// <summary>An object of a bundle that the game asks its bundle manager for, and that the service can replace by a newer one.</summary>
/// <param name="Bundle">"levels/0-100". The part behind the last slash has to differ from that of all others.</param>
/// <param name="Name">Within the bundle.</param>
/// <param name="Make">Runs when the bundle is frozen.</param>
/// <param name="Pictures">A folder of pictures that travel in the bundle, as far as it shows them. Others are referred to by name.</param>
sealed record BundledObject(string Bundle, string Name, Func<EngineObject> Make, string? Pictures = null);

/// <summary>Freezes the bundles that ship with the game.</summary>
static class BundleBuild
{
    static readonly Dictionary<string, byte[]> frozen = [];

    static ILookup<string, BundledObject> Declared => field ??= ObjectBuild.Marked<BundledAttribute>(typeof(BundleBuild).Assembly)
        .SelectMany(marked => marked.Make.CreateDelegate<Func<IEnumerable<BundledObject>>>()())
        .ToLookup(thing => thing.Bundle);

    /// <summary>The folders of pictures that travel in bundles.</summary>
    public static IEnumerable<string> PictureFolders => Declared.SelectMany(bundle => bundle).Select(thing => thing.Pictures).OfType<string>().Distinct();

    public static void Run(BuiltFiles built)
    {
        if (Declared.GroupBy(bundle => BundleNames.Cut(bundle.Key)).FirstOrDefault(alike => alike.Count() > 1) is { } twins)
            throw new ContentException($"the game can't tell these bundles apart: {string.Join(", ", twins.Select(bundle => bundle.Key))}");
        var settings = built.SourcesOf("assets/");

        // Rooms carry their own lines of the tables.
        string[] inputs = [.. Folders.Code, .. Directory.GetFiles(Folders.Texts, "*.csv").Order(StringComparer.Ordinal)];
        foreach (var bundle in Declared)
            built.Add($"{Utility.GetPlatformName()}/{bundle.Key}{BundleFolder.Ending}", settings, inputs, () => FileOf(bundle.Key));
    }

    /// <summary>In bytes, for records that describe another bundle.</summary>
    public static long SizeOf(string bundle) => FileOf(bundle).Length;

    public static byte[] Freeze(IEnumerable<BundledObject> objects)
    {
        var freezer = new Freezer(new NamesBut([.. objects.Select(thing => thing.Pictures).OfType<string>()]));
        foreach (var thing in objects)
            freezer.Add(thing.Name, thing.Make());
        return freezer.Write();
    }

    static byte[] FileOf(string bundle) => frozen.TryGetValue(bundle, out var file) ? file
        : frozen[bundle] = Freeze(Declared.Contains(bundle) ? Declared[bundle] : throw new ContentException($"there is no bundle {bundle}"));

    /// <summary>What has no name outside is frozen with whoever refers to it.</summary>
    sealed class NamesBut(string[] folders) : IContentNames
    {
        public string? NameOf(EngineObject thing) => thing is Sprite && folders.Any(folder => thing.Name.StartsWith(folder + '/')) ? null : Made.Names.NameOf(thing);
        public EngineObject? Find(Type type, string name) => throw new NotSupportedException();
    }
}
