/*
 * Tests how bundles and catalogues are fetched, cached, replaced and read, with scripted answers
 * in place of a web service. Offer publishes a manifest that names one bundle and puts a
 * ScriptedShelf behind the world's Web. Download then runs a loading operation through Finish,
 * which steps the world until it is done. The tests judge by the status, the requests in
 * shelf.Asked, the files in the cache and the words of the "note" inside the bundle. Offer has to
 * come before Download, since the operation goes by the manifest's hash and file. The manager is
 * reached through a static Instance, while the world belongs to the single test.
 */
using Engine;
using Game.Delivery;
using GameCore;
using static Game.Tests.Delivery.ScriptedShelf;

namespace Game.Tests.Delivery;

public sealed class BundleManagerTests : IDisposable
{
    /// <summary>
    /// Names under .invalid do not resolve, so a request that got past the shelf would reach no
    /// server. Shipped names a bundle that comes with the game's own content and holds "Level 1".
    /// </summary>
    const string Root = "http://built-in.invalid", Shipped = "levels/0-100";

    /// <summary>
    /// One test puts another world here over the same storage, and Finish and CachedFiles then
    /// follow it.
    /// </summary>
    World world = new() { Resources = ContentFolder.Open() };
    readonly LogLines log = [];

    static AssetBundleManager Bundles => AssetBundleManager.Instance;

    /// <summary>
    /// Other words make other bytes and so another hash, which is how the tests tell versions
    /// apart.
    /// </summary>
    static byte[] BundleOf(string words) => new Freezer().Add("note", new TextAsset("note", words)).Write();

    public void Dispose() => log.Dispose();

    /// <summary>
    /// The hash comes from version while the bytes sent come from answers, so a test can promise
    /// one bundle and send another. Each call sets a new shelf, so its count of requests starts
    /// from zero.
    /// </summary>
    ScriptedShelf Offer(string name, byte[] version, string file, params Func<HttpResponseMessage>[] answers)
    {
        var manifest = new OvellAssetBundleManifest { ["rooms"] = new() { ["key"] = new() { name = BundleNames.Cut(name), file = file, hash = BundleFile.HashOf(version) } } };
        OvellAssetBundleManifest.InitManifest(manifest);
        Bundles.SetManifest(manifest);
        var shelf = new ScriptedShelf(answers);
        world.Web = new WebTransport(shelf) { IsInStep = true };
        return shelf;
    }

    /// <summary>
    /// The limit of 2000 frames at 1/60 second is about 33 seconds of world time. That leaves room
    /// for the nine seconds of waiting that the 429 cases need, and an operation that does not end
    /// fails the test instead of hanging it.
    /// </summary>
    LoadingStatus Finish(ILoadingOperation operation)
    {
        operation.Run();
        for (var frame = 0; frame < 2000 && !operation.IsDone; frame++)
            world.Step(1 / 60f);
        Assert.True(operation.IsDone);
        return operation.Status;
    }

    LoadingStatus Download(string name) => Finish(new RemoteBundleLoadingOperation(Bundles, new(Root, name, 1, BundleLoadingType.Server), forceReloadBundle: true));

    /// <summary>
    /// Null means either that no such bundle is loaded or that it has no note, so a test that
    /// expects null needs a second check to tell the two apart.
    /// </summary>
    static string NoteOf(string name) => AssetBundleManager.GetBundle(name)?.Load<TextAsset>("note")?.Text;

    /// <summary>
    /// The folder need not exist before something is cached, and GetFiles would throw without it.
    /// The disk is read anew at each use.
    /// </summary>
    string[] CachedFiles => Directory.Exists(Path.Combine(world.Storage.Folder, "bundles"))
        ? Directory.GetFiles(Path.Combine(world.Storage.Folder, "bundles"), "*", SearchOption.AllDirectories) : [];

    [Fact]
    public void A_newer_version_takes_the_place_of_the_old_one_and_is_found_without_the_service()
    {
        foreach (var words in (string[])["old", "new"])
        {
            var shelf = Offer("rooms/shed", BundleOf(words), "/files/shed", File(BundleOf(words)));
            Assert.Equal(LoadingStatus.Succeeded, Download("rooms/shed"));
            Assert.Equal((words, $"{Root}/files/shed"), (NoteOf("shed"), Assert.Single(shelf.Asked)));
        }
        // Two versions were downloaded and one file remains, so the newer has replaced the older
        // on disk too.
        Assert.Single(CachedFiles);

        // This world shares only the storage with the first and is given no shelf, so what is
        // found from here on must come from the cached file.
        _ = new World { Storage = world.Storage };
        Assert.True(Bundles.ActualBundleIsInCache("rooms/shed"));
        var load = new LoadAssetFromBundleOperation<TextAsset>(Bundles, "rooms/shed", "note");
        // No step follows Run, so the asset has to be there at once.
        load.Run();
        Assert.Equal("new", load.Asset.Text);
    }

    [Theory]
    [InlineData("cut", 1, LoadingStatus.Failed)]
    [InlineData("another version", 1, LoadingStatus.Failed)]
    [InlineData("404", 1, LoadingStatus.Failed)]
    [InlineData("silence", 1, LoadingStatus.Failed)]
    [InlineData("always 429", 4, LoadingStatus.Failed)]
    [InlineData("three times 429", 4, LoadingStatus.Succeeded)]
    public void A_download_that_goes_wrong_fails_once_and_leaves_nothing_behind(string answer, int requests, LoadingStatus status)
    {
        var file = BundleOf("right");
        // Three is the number of repeats allowed: one request and three more make the four
        // expected for 429. The other failures are not repeated.
        var handler = new TooManyRequestsErrorHandler(3);
        Bundles.AddErrorHandler(handler);
        // The shelf goes on giving its last answer, so a single 429 serves all four requests. An
        // empty list is a service that does not answer.
        var shelf = Offer("shed", file, "shed", answer switch
        {
            "cut" => [File(file[..^5])],
            "another version" => [File(BundleOf("wrong"))],
            "404" => [Code(404)],
            "silence" => [],
            "always 429" => [Code(429)],
            _ => [Code(429), Code(429), Code(429), File(file)],
        });
        var heard = new List<bool>();
        world.Post(() => Bundles.SubscribeOnBundleLoading("shed", null, (_, result) => heard.Add(result)));

        // The tuple is evaluated from left to right, so the download is over before the requests
        // and attempts are counted. The attempts must be back at 0 after failure as after success,
        // ready for the next download.
        Assert.Equal((status, requests, 0), (Download("shed"), shelf.Asked.Count, handler.AttemptNumber));
        // One call is expected for the whole download, with its final result. A 429 that is
        // followed by another try must not be told as a failure.
        Assert.Equal([status == LoadingStatus.Succeeded], heard);
        Assert.Equal(status == LoadingStatus.Succeeded ? 1 : 0, CachedFiles.Length);
        // At least three seconds lie between tries, so four requests take nine or more. With one
        // request the bound is 0.
        Assert.True(world.Time.RealNow >= 3 * (requests - 1));
        Assert.False(Bundles.BundleIsLoading("shed"));
        Assert.DoesNotContain(log, line => line.StartsWith("Error") || line.StartsWith("Exception"));
    }

    /// <summary>
    /// With no failure one request serves all three. With one, the first wish fails, the second
    /// asks again and the third shares its result, which makes two requests. With three, each wish
    /// asks and fails in turn, and the file at the end of the answers is not reached.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 2)]
    [InlineData(3, 3)]
    public void Whoever_wants_a_bundle_that_is_on_its_way_waits_for_it_and_asks_in_turn_if_it_fails(int failures, int requests)
    {
        var shelf = Offer("shed", BundleOf("x"), "shed", [.. Enumerable.Repeat(Code(500), failures), File(BundleOf("x"))]);
        // ToList fixes the three operations; without it, reading the statuses later would make new
        // ones that were never run.
        var wishes = Enumerable.Range(0, 3).Select(_ => new RemoteBundleLoadingOperation(Bundles, new(Root, "shed", 1, BundleLoadingType.Server))).ToList();
        wishes.ForEach(wish => wish.Run());
        world.Run(1);
        Assert.Equal(Enumerable.Range(0, 3).Select(turn => turn < failures ? LoadingStatus.Failed : LoadingStatus.Succeeded), wishes.Select(wish => wish.Status));
        Assert.Equal(requests, shelf.Asked.Count);
    }

    [Fact]
    public void Nobody_waits_for_a_download_that_has_broken_off()
    {
        Offer("shed", BundleOf("x"), "shed", File(BundleOf("x")));
        // The callback throws, which breaks this download off part way. The bundle must not stay
        // marked as on its way, or the next download of that name would wait for a result that
        // does not come.
        Bundles.StartCoroutine(Bundles.DownloadBundle(Root, "shed", Bundles.GetHash("shed"), (_, _, _) => throw new InvalidOperationException("no card to show it on"), null));
        Assert.Equal(LoadingStatus.Succeeded, Download("shed"));
    }

    /// <summary>
    /// The first three rows put the bad path in the bundle's name and the last two in the
    /// manifest's file. All must fail before a request is sent, which is why the shelf has to stay
    /// unasked although it holds a fitting answer.
    /// </summary>
    [Theory]
    [InlineData("../objects/Data", "shed")]
    [InlineData("/etc/shed", "shed")]
    [InlineData("rooms\\shed", "shed")]
    [InlineData("shed", "../../elsewhere")]
    [InlineData("shed", "https://elsewhere.example/shed")]
    public void Names_from_outside_lead_nowhere_else(string name, string file)
    {
        var shelf = Offer(name, BundleOf("x"), file, File(BundleOf("x")));
        Assert.Equal(LoadingStatus.Failed, Download(name));
        Assert.Equal(LoadingStatus.Failed, Finish(new StreamingBundleLoadingOperation(Bundles, name)));
        Assert.Empty(shelf.Asked);
    }

    [Fact]
    public void A_damaged_cached_copy_fails_to_load_and_is_downloaded_anew()
    {
        var shelf = Offer("shed", BundleOf("whole"), "shed", File(BundleOf("whole")));
        Download("shed");
        // The bundle must leave memory first, so that the cached operation has to turn to the
        // damaged file.
        AssetBundleManager.UnloadBundle("shed", true);
        // The full name is needed because File alone means the shelf's answer here, through the
        // static using.
        System.IO.File.WriteAllText(CachedFiles[0], "rubbish");

        Assert.Equal(LoadingStatus.Failed, Finish(new CachedBundleLoadingOperation(Bundles, new("shed", BundleLoadingType.Server))));
        // Once the load has failed, the damaged copy no longer counts as cached and the choice
        // falls on the server.
        Assert.Equal(RuntimeContentLoadingType.Server, Bundles.AssetInfoFilter.GetRuntimeLoadingType(new("shed", BundleLoadingType.Server)));
        Assert.Equal((LoadingStatus.Succeeded, "whole", 2), (Download("shed"), NoteOf("shed"), shelf.Asked.Count));
    }

    [Fact]
    public void What_ships_in_the_offered_version_is_not_downloaded()
    {
        // The manifest offers the hash of the very file that ships, so there is nothing newer to
        // get. The 500 would make the download fail if it were asked for.
        var shelf = Offer(Shipped, System.IO.File.ReadAllBytes(BundleNames.ShippedPath(Shipped)), "levels", Code(500));
        Assert.Equal(LoadingStatus.Succeeded, Download(Shipped));
        Assert.Empty(shelf.Asked);
        Assert.Empty(CachedFiles);
    }

    [Fact]
    public void The_shipped_copy_stands_in_for_a_download_that_lacks_the_object()
    {
        // This version differs from the shipped one, so it is really downloaded, but it holds only
        // a note. "Level 1" can then come only from the shipped copy.
        Offer(Shipped, BundleOf("no levels"), "levels", File(BundleOf("no levels")));
        Download(Shipped);
        var load = new LoadAssetFromBundleOperation<LevelData>(Bundles, Shipped, "Level 1");
        Assert.Equal(LoadingStatus.Succeeded, Finish(load));
        Assert.NotNull(load.Asset);
    }

    /// <summary>
    /// The rows go down the order of sources. When the service answers, the note is "new"; when it
    /// fails, the cached "old" is used; with neither, the shipped bundle is loaded, which has no
    /// note.
    /// </summary>
    [Theory]
    [InlineData(true, true, "new")]
    [InlineData(false, true, "old")]
    [InlineData(false, false, null)]
    public void A_bundle_comes_from_the_service_else_from_the_cache_else_from_the_game(bool isSent, bool isCached, string note)
    {
        Offer(Shipped, BundleOf("old"), "levels", isCached ? File(BundleOf("old")) : Code(404));
        Download(Shipped);
        // Without this the bundle from the first round would still be in memory and could hide
        // which source was used.
        AssetBundleManager.UnloadBundle(Shipped, true);

        // The manifest now names the hash of "new", so the cached "old" is accepted here although
        // it is not the version on offer.
        Offer(Shipped, BundleOf("new"), "levels", isSent ? File(BundleOf("new")) : Code(500));
        Assert.Equal(LoadingStatus.Succeeded, Finish(new RemoteOrStreamingLoadingOperation(Bundles, new(Root, Shipped, 1, BundleLoadingType.Server))));
        // Finding "Level 1" shows that a null note means the shipped bundle and not a missing one.
        Assert.Equal((note, note is null), (NoteOf(Shipped), AssetBundleManager.GetBundle(Shipped).Contains("Level 1")));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void After_an_update_the_downloads_that_it_names_count_only_with_a_new_manifest(bool hasNewManifest)
    {
        var version = $"{Globals.AppVersion}";
        // The downloaded "Level 1" is a TextAsset and the shipped one a LevelData, so the type of
        // what is loaded tells which bundle it came from.
        var file = new Freezer().Add("Level 1", new TextAsset("Level 1", "downloaded")).Write();
        Offer(Shipped, file, "levels", File(file));
        Download(Shipped);
        // Lists the bundle under the running version, as one that the update replaces. Its
        // download is then passed over until UpdateLastCachedVersion has been called.
        AssetBundleCustomCacheCleaner.Instance._updatedAssetBundles[version] = new() { bundleList = [Shipped] };
        if (hasNewManifest)
            AssetBundleManager.UpdateLastCachedVersion();

        var load = new LoadAssetFromBundleOperation<EngineObject>(Bundles, Shipped, "Level 1");
        Finish(load);
        Assert.IsType(hasNewManifest ? typeof(TextAsset) : typeof(LevelData), load.Asset);
        // "soon" is no version number and must do no harm beside the real one.
        Assert.Equal(!hasNewManifest, new ApplicationUpdateBridge(["soon", version]).NeedToLoadCollectionsFromStreaming());
    }

    [Fact]
    public void A_loader_asks_for_its_names_each_time_and_takes_only_its_own_type()
    {
        Offer("shed", BundleOf("x"), "shed", File(BundleOf("x")));
        Download("shed");
        var shed = new Shed();
        var name = new DefaultNameProvider("nothing");
        var heard = new List<bool>();
        EngineObjectLoaderFromBundle[] loaders = [new() { _bundleNameProvider = shed, _nameProvider = name }, new SpriteLoaderFromBundle(shed, name)];
        Assert.False(loaders[0].Load(out _));

        // Changes the provider that both loaders already hold. They can find the note only if they
        // ask for the name again at each load.
        name.m_Name = "note";
        Array.ForEach(loaders, loader => loader.LoadAsync((_, isLoaded) => heard.Add(isLoaded)));
        world.Run(0.1f);
        // The note is a TextAsset, so the general loader gets it and the sprite loader must report
        // failure. The direct loads below have to agree.
        Assert.Equal([true, false], heard);
        Assert.Equal(heard, loaders.Select(loader => loader.Load(out _)));

        BundleUnpacker.Create(AssetBundleManager.GetBundle("shed"));
        Assert.IsType<TextAsset>(Assert.Single(world.Find<BundleUnpacker>().m_Unpacked));
    }

    sealed class Shed : IBundleNameProvider
    {
        public string Get() => "shed";
    }

    [Fact]
    public void What_the_cached_catalogue_lists_under_a_label_is_fetched_shown_in_a_row_and_let_go()
    {
        var file = new Freezer().Add("cup", new SceneObject("Cup")).Add("pot", new SceneObject("Pot")).Write();
        var list = new CatalogueFile
        {
            Id = "main",
            Entries = [new("a", "china", "cup", ["tea"]), new("b", "china", "pot", ["tea"])],
            Bundles = [new("china", BundleFile.HashOf(file), file.Length, "china")],
        };
        // The catalogue's cache is set in the same storage, where the catalogue file is written
        // below. The load before that must fail, as there is nothing to read yet.
        world = new World
        {
            Storage = world.Storage,
            Catalogue = new(cache: new DownloadCache(CatalogInfo.CacheFolderIn(world.Storage))),
            Web = new(new ScriptedShelf(File(file))) { IsInStep = true },
        };
        Assert.Equal(LoadingStatus.Failed, Finish(new LoadLocalAddressablesCatalogOperation(EngineLog.Logger)));
        SafeFile.Write(CatalogInfo.GetCachedCatalogPath(), list.ToJson());
        Assert.Equal(LoadingStatus.Succeeded, Finish(new LoadLocalAddressablesCatalogOperation(EngineLog.Logger)));

        var feature = new AddressablesContentDownloadInfo { _keyEvaluator = "tea" };
        var row = world.Create("Row");
        var panel = row.Add(new TestRuntimeDownload { _assetLabels = ["tea"], _parent = row.Transform });
        Assert.True(feature.HasContentToDownload());
        panel.Load();
        world.StepUntil(() => Bundles.DownloadQueue.IsDone, frame: 0);
        // The answer turns from true to false through the download alone, as nothing else is done
        // in between.
        Assert.False(feature.HasContentToDownload());

        panel.CreateAllAssets();
        world.StepUntil(() => row.Children.Count == 2, frame: 0);
        // Both entries lie in one bundle and carry the label, so two objects appear, set 2 apart
        // from -10 on.
        Assert.Equal([-10, -8], row.Children.Select(thing => thing.Transform.Position.X));
        panel.UnloadAll();
        // The objects are looked for only after one more step, which lets their removal take
        // effect.
        world.Step(0);
        Assert.Empty(row.Children);
    }

    [Fact]
    public void A_newer_catalogue_brings_content_that_is_downloaded_once()
    {
        var folder = Directory.CreateDirectory(Storage.Temporary().Folder).FullName;
        var file = BundleOf("new");
        var shipped = new CatalogueFile { Id = "main", Hash = "1", Address = "list" };
        // Only the newer list has entries and bundles, so the label means nothing until the remote
        // catalogue has been taken over.
        var newer = shipped with { Hash = "2", Entries = [new("key", "extra", "note", ["label"])], Bundles = [new("extra", BundleFile.HashOf(file), file.Length, "extra")] };
        System.IO.File.WriteAllBytes(Path.Combine(folder, "main.json"), shipped.ToJson());
        var device = new World
        {
            Catalogue = new(folder, new DownloadCache(Path.Combine(folder, "cache"))),
            Web = new(new ScriptedShelf(File(newer.ToJson()), File(file))) { IsInStep = true },
        };
        // Finish steps the test's own world, so this one is needed to step the device instead.
        LoadingStatus Run(ILoadingOperation operation)
        {
            operation.Run();
            device.StepUntil(() => operation.IsDone, frame: 0);
            return operation.Status;
        }

        Assert.Equal(LoadingStatus.Succeeded, Run(new AddressablesInitializer(EngineLog.Logger, false)));
        Assert.Equal(LoadingStatus.Succeeded, Run(new LoadRemoteAddressablesCatalogOperation(EngineLog.Logger)));
        var download = new RemoteAddressablesDownloader("label");
        // Size is read before the download runs, while the whole file is still to come.
        Assert.Equal(((ulong)file.Length, LoadingStatus.Succeeded), (download.Size, Run(download)));
        // With the content already there, a second downloader ends without work and keeps the
        // status None.
        Assert.Equal(LoadingStatus.None, Run(new RemoteAddressablesDownloader("label")));
    }

    /// <summary>
    /// The rows are text that is cut off, a null manifest, a null section, and a whole entry whose
    /// hash would lead out of the folder. The last is sound JSON and must be turned down for its
    /// hash alone.
    /// </summary>
    [Theory]
    [InlineData("{ \"rooms\": { ")]
    [InlineData("null")]
    [InlineData("{ \"rooms\": null }")]
    [InlineData("{ \"rooms\": { \"a\": { \"name\": \"shed\", \"hash\": \"../../x\" } } }")]
    public void A_damaged_manifest_knows_no_bundle(string text)
    {
        Directory.CreateDirectory(world.Storage.Folder);
        // Written straight to disk and not through Offer, which would hand over a ready manifest.
        // GetHash must answer NoHash and not throw.
        System.IO.File.WriteAllText(Path.Combine(world.Storage.Folder, OvellAssetBundleManifest.MANIFEST_NAME), text);
        Assert.Equal(BundleNames.NoHash, Bundles.GetHash("shed"));
    }
}
