using System.Collections.Immutable;
using Microsoft.CodeAnalysis;

namespace AssetNames;

/// <summary>
/// Names every picture, sound, tune and text as a member of <c>Art</c>, <c>Sounds</c>, <c>Tunes</c> and <c>Texts</c>,
/// so that a missing one doesn't compile.
/// </summary>
[Generator]
public sealed class NamesGenerator : IIncrementalGenerator
{
    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var files = context.AdditionalTextsProvider;
        var paths = files.Select((file, _) => file.Path.Replace('\\', '/'));
        void NameFiles(string folder, string ending, string type, Func<string, string, string> member) =>
            Name(context, type, member, paths
                .Where(path => path.EndsWith(ending) && path.Contains(folder))
                .Select((path, _) => path.Substring(path.LastIndexOf(folder) + folder.Length).Replace(ending, ""))
                .Collect());

        NameFiles("assets/pictures/", ".svg", "Art", (name, id) => $"static global::Engine.Sprite {id} => global::Engine.Assets.Picture(\"{name}\")");
        NameFiles("assets/sounds/", ".ogg", "Sounds", (name, id) => $"static global::Engine.SoundClip {id} => global::Engine.Assets.Sound(\"sounds/{name}\")");
        NameFiles("assets/music/", ".ogg", "Tunes", (name, id) => $"static global::Engine.SoundClip {id} => global::Engine.Assets.Sound(\"music/{name}\")");
        Name(context, "Texts", (name, id) => $"static global::TextKey {id} => new(\"{Table(name)}\", \"{name.Substring(Table(name).Length + 1)}\")", files
            .Where(file => file.Path.EndsWith(".csv"))
            .SelectMany((file, stop) => TextKeys(file.Path, file.GetText(stop)?.ToString() ?? ""))
            .Collect());
    }

    static void Name(IncrementalGeneratorInitializationContext context, string type, Func<string, string, string> member, IncrementalValueProvider<ImmutableArray<string>> names) =>
        context.RegisterSourceOutput(names, (output, all) => output.AddSource(type + ".g.cs", Members.Write(type, all, member)));

    /// <summary>"table/key" for each line of a table of texts but the first, which names its columns.</summary>
    static IEnumerable<string> TextKeys(string path, string table) =>
        from line in table.Split('\n').Skip(1)
        let key = line.Split(',')[0].Trim().Trim('"')
        where key is not ("" or "KEY")
        select Path.GetFileNameWithoutExtension(path) + "/" + key;

    static string Table(string name) => name.Split('/')[0];
}
