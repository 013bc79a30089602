using System.Reflection;
using Content.Board;
using Engine;

namespace Content;

/// <summary>Freezes templates and records into a bundle for each folder of their paths, and every scene into one of its own.</summary>
static class ObjectBuild
{
    public static void Run(BuiltFiles built, Assembly makers)
    {
        // Sizes of pictures may take part in making them.
        var settings = built.SourcesOf("assets/");
        string[] inputs = [.. Folders.Code, makers.Location];
        void Add(string name, Action<Freezer> fill) => built.Add(name + BundleFolder.Ending, settings, inputs, () =>
        {
            var freezer = new Freezer(Made.Names);
            fill(freezer);
            return freezer.Write();
        });

        foreach (var folder in Marked<AssetAttribute>(makers).GroupBy(asset => FolderOf(asset.Mark.Path)))
            Add("objects/" + folder.Key, freezer =>
            {
                foreach (var (make, mark) in folder)
                    freezer.Add(mark.Path, Made.By(make));
            });
        Add("objects/Attributes", freezer =>
        {
            foreach (var record in Kind.All.SelectMany(kind => kind.Build()))
                freezer.Add($"Attributes/{record.type}", record);
        });
        foreach (var (make, scene) in Marked<SceneAttribute>(makers))
            Add($"scenes/{scene.Index} {scene.Name}", freezer =>
            {
                foreach (var (number, root) in make.CreateDelegate<Func<IEnumerable<SceneObject>>>()().Index())
                    freezer.Add($"{number} {root.Name}", root);
            });
    }

    public static IEnumerable<(MethodInfo Make, T Mark)> Marked<T>(Assembly makers) where T : Attribute =>
        from type in makers.GetTypes()
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        let mark = method.GetCustomAttribute<T>()
        where mark is not null
        select (method, mark);

    /// <summary>An asset outside all folders has a bundle of its own.</summary>
    static string FolderOf(string path) => path.LastIndexOf('/') is > 0 and var end ? path[..end] : path;
}
