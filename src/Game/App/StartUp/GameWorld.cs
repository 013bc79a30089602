using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Engine;
using Game.Delivery;
using GameCore;

namespace Game.App;

/// <summary>How every run of the whole game begins, in a window or without.</summary>
public static class GameWorld
{
    /// <summary>For the time in which the window opens: gets ready, beside it, what the first frame shows and what every scene needs.</summary>
    public static void Prepare()
    {
        _ = ContentFolder.Check;
        Task.Run(() =>
        {
            foreach (var picture in (Sprite[])[Art.Title.Porch, Art.Title.Logo, Art.Characters.TamsinBody, Art.Characters.ImolaBody])
                picture.Texture.Prepare();
            return Assets.Prepare("ui", "effects", "table", "board", "sounds");
        });
        Task.Run(() =>
        {
            string[] lists = [EnvironmentVariables.ROOM_COLLECTION_BUNDLE_NAME, LevelManager.GetBundleName(1)];
            var firstScenes = Directory.GetFiles(Path.Combine(ContentFolder.Path, "scenes")).Order().Take(2);
            foreach (var file in firstScenes.Concat(lists.Select(BundleNames.ShippedPath)))
                Bundle.Open(file).PrepareTypes();
        });
    }

    /// <summary>A world with all content at hand, in no scene yet, and without a service.</summary>
    /// <exception cref="ContentException">The game's files are damaged.</exception>
    public static World Create(IClock clock, ulong seed, IDevice device, Storage storage)
    {
        ContentFolder.Check.GetAwaiter().GetResult();
        var world = new World(clock, seed)
        {
            Device = device,
            Storage = storage,
            Resources = ContentFolder.Open(),
            Catalogue = new(CatalogInfo.BuiltInFolder, new DownloadCache(CatalogInfo.CacheFolderIn(storage))),
        };
        world.SceneSource = ContentFolder.OpenScenes(world.Resources);
        return world;
    }

    /// <summary>Enters the first scene at once, so that the first frame shows it.</summary>
    /// <param name="world">With its content.</param>
    /// <param name="destination">For those who try something out: the scene to go to, without waiting for Play.</param>
    public static void Start(World world, int? destination = null)
    {
        const int first = BaseSceneController.FIRST_VIEW_SCENE_INDEX;
        world.Enter(world.SceneSource.NameOf(first), world.SceneSource.Build(first));
        world.Find<FirstViewSceneController>().Destination = destination;
    }
}
