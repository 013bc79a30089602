/*
 * Checks how sprites are loaded from resources, asset bundles and a catalogue, and how image
 * components receive them. Atlas loaders gather sprites under their names and call back when a
 * round of loading ends. The image loaders fill in a component after it has been added to a shown
 * object. Sources are therefore prepared before the loaders start.
 */
using Engine;
using GlobalExtentions;

namespace Game.Tests.Foundation;

public class SpriteLoaderTests
{
    readonly World world = new();

    /// <summary>
    /// The sprites share one texture and an 8 by 8 area; the name is what tells them apart.
    /// </summary>
    static Sprite Picture(string name) => new(name, Assets.Picture("ui/frame-1").Texture, new(0, 0, 8, 8));

    [Fact]
    public void An_atlas_gives_its_sprites_by_name()
    {
        world.Resources.Add("rooms/lamp", Picture("rooms/lamp"));
        world.Resources.Add("rooms/sofa", Picture("rooms/sofa"));
        var atlas = new AtlasResourcesLoaderObject { m_ResourcePathes = ["rooms"] };
        var isLoaded = false;
        // The callback has already run when LoadAtlases returns, so the next line can check it
        // without running the world.
        atlas.LoadAtlases(() => isLoaded = true);
        Assert.True(isLoaded);
        Assert.True(atlas.TryGetSprite("rooms/sofa", out var sofa));
        Assert.Equal("rooms/sofa", sofa.Name);

        using var log = new LogLines();
        Assert.False(atlas.TryGetSprite("rooms/chair", out _));
        Assert.Equal(["Error: The Provided atlas `rooms/chair` does not exist!"], log);
        atlas.UnloadAtlases();
        Assert.False(atlas.DataIsLoaded());
    }

    [Fact]
    public void A_failed_atlas_does_not_keep_its_round_from_ending()
    {
        // Keeping the callbacks lets the test answer when and how it likes. Two rounds of two
        // atlases give four requests: 0 and 1 belong to the first round, 2 and 3 to the second.
        var requests = new List<Action<Sprite[], bool>>();
        AtlasAssetBundleLoaderObject.LoadSubAssets = (_, _, then) => requests.Add(then);
        var atlas = new AtlasAssetBundleLoaderObject { m_BundleName = "kitchen", m_AtlasesNames = ["one", "two"] };
        var rounds = new List<int>();
        atlas.LoadAtlases(() => rounds.Add(1));
        atlas.LoadAtlases(() => rounds.Add(2));

        using var log = new LogLines();
        requests[0](null, false);
        // The null sprite is skipped, so one remains. The round ends here although its other atlas
        // failed, because both have now answered.
        requests[1]([Picture("lamp"), null], true);
        Assert.Equal(["Error: Can't load sprite pack: one"], log);
        Assert.Equal(1, atlas.Count());
        Assert.Equal([1], rounds);

        // Empty answers count as answers too and complete the second round.
        requests[2]([], true);
        requests[3]([], true);
        Assert.Equal([1, 2], rounds);
    }

    [Fact]
    public void An_image_loads_its_sprite_when_it_is_shown()
    {
        world.Resources.Add("ui/star", Picture("ui/star"));
        var shown = world.Create("image", new Rectangle(10, 10));
        var image = shown.Add(new Image());
        shown.Add(new ImageLoader { m_ResourcesPathes = "ui/star", m_TComp = image });
        world.Run(0.1f);
        Assert.Equal("ui/star", image.Sprite.Name);
        // Destroying the shown object also takes the sprite away from the image.
        shown.DestroyNow();
        Assert.Null(image.Sprite);
    }

    [Fact]
    public void An_image_fades_its_sprite_in_once_it_is_there()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        // The name pictures has to be the same for the file on disk, the bundle and the entry,
        // since it links the key star-key to the frozen sprite.
        File.WriteAllBytes(Path.Combine(folder, "pictures"), new Freezer().Add("star", Picture("star")).Write());
        var world = new World { Catalogue = new Catalogue(folder) };
        world.Catalogue.Add(new CatalogueFile { Bundles = [new("pictures", "", 0, null)], Entries = [new("star-key", "pictures", "star", [])] });

        var shown = world.Create("image", new Rectangle(10, 10));
        var image = shown.Add(new Image());
        shown.Add(new ImageAddressablesLoader { m_AssetReference = new("star-key"), m_Component = image });
        // The image turns transparent as soon as the loader is added, before any frame runs, so no
        // blank image shows while loading.
        Assert.Equal(0, image.Color.A);
        world.StepUntil(() => image.Sprite != null);
        // When the sprite arrives the fade is still under way; another 0.4 seconds are enough to
        // complete it.
        Assert.InRange(image.Color.A, 0, 0.9f);
        world.Run(0.4f);
        Assert.Equal(Color.White, image.Color);
    }
}
