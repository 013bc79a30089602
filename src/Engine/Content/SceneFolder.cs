/*
 * Lists a folder's bundles once, when constructed, and sorts them by leading number so that a
 * scene's number is its index for NameOf and Build. A missing folder gives no scenes.
 */
namespace Engine;

/// <summary>Scenes as bundles in a folder, each with its number and name: "1 home.bundle".</summary>
public sealed class SceneFolder : ISceneSource
{
    readonly IContentNames outside;
    readonly string[] files;

    public SceneFolder(string folder, IContentNames outside)
    {
        this.outside = outside;
        files = Directory.Exists(folder) ? Directory.GetFiles(folder, "*" + BundleFolder.Ending) : [];
        files = [.. files.OrderBy(NumberOf)];
        // Gaps and doubles both fail: with 0, 1, 3, index 2 holds number 3, so scene 2 is
        // reported.
        for (var i = 0; i < files.Length; i++)
            if (NumberOf(files[i]) != i)
                throw new ContentException($"{folder} lacks the scene {i}");
    }

    public int Count => files.Length;

    public string NameOf(int index) => Path.GetFileNameWithoutExtension(files[index]).Split(' ', 2)[1];

    public IReadOnlyList<SceneObject> Build(int index) => Bundle.Open(files[index], outside).LoadAll<SceneObject>();

    static int NumberOf(string file) => int.Parse(Path.GetFileName(file).Split(' ')[0]);
}
