using Engine;
using Game.Delivery;
using GameCore;
using static Game.Tests.Delivery.ScriptedShelf;

namespace Game.Tests.Delivery;

public sealed class BundleManagerTests : IDisposable
{
    const string Root = "http://built-in.invalid", Shipped = "levels/0-100";

    readonly World world = new() { Resources = ContentFolder.Open() };
    readonly LogLines log = [];

    static AssetBundleManager Bundles => AssetBundleManager.Instance;

    static byte[] BundleOf(string words) => new Freezer().Add("note", new TextAsset("note", words)).Write();

    public void Dispose() => log.Dispose();

    ScriptedShelf Offer(string name, byte[] version, string file, params Func<HttpResponseMessage>[] answers)
    {
        var manifest = new OvellAssetBundleManifest { ["rooms"] = new() { ["key"] = new() { name = BundleNames.Cut(name), file = file, hash = BundleFile.HashOf(version) } } };
        OvellAssetBundleManifest.InitManifest(manifest);
        Bundles.SetManifest(manifest);
        var shelf = new ScriptedShelf(answers);
        world.Web = new WebTransport(shelf) { IsInStep = true };
        return shelf;
    }

    LoadingStatus Finish(ILoadingOperation operation)
    {
        operation.Run();
        for (var frame = 0; frame < 2000 && !operation.IsDone; frame++)
            world.Step(1 / 60f);
        Assert.True(operation.IsDone);
        return operation.Status;
    }

    LoadingStatus Download(string name) => Finish(new RemoteBundleLoadingOperation(Bundles, new(Root, name, 1, BundleLoadingType.Server), forceReloadBundle: true));

    static string NoteOf(string name) => AssetBundleManager.GetBundle(name)?.Load<TextAsset>("note")?.Text;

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
        Assert.Single(CachedFiles);

        _ = new World { Storage = world.Storage };
        Assert.True(Bundles.ActualBundleIsInCache("rooms/shed"));
        var load = new LoadAssetFromBundleOperation<TextAsset>(Bundles, "rooms/shed", "note");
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
        var handler = new TooManyRequestsErrorHandler(3);
        Bundles.AddErrorHandler(handler);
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

        Assert.Equal((status, requests, 0), (Download("shed"), shelf.Asked.Count, handler.AttemptNumber));
        Assert.Equal([status == LoadingStatus.Succeeded], heard);
        Assert.Equal(status == LoadingStatus.Succeeded ? 1 : 0, CachedFiles.Length);
        Assert.True(world.Time.RealNow >= 3 * (requests - 1));
        Assert.False(Bundles.BundleIsLoading("shed"));
        Assert.DoesNotContain(log, line => line.StartsWith("Error") || line.StartsWith("Exception"));
    }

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
        AssetBundleManager.UnloadBundle("shed", true);
        System.IO.File.WriteAllText(CachedFiles[0], "rubbish");

        Assert.Equal(LoadingStatus.Failed, Finish(new CachedBundleLoadingOperation(Bundles, new("shed", BundleLoadingType.Server))));
        Assert.Equal(RuntimeContentLoadingType.Server, Bundles.AssetInfoFilter.GetRuntimeLoadingType(new("shed", BundleLoadingType.Server)));
        Assert.Equal((LoadingStatus.Succeeded, "whole", 2), (Download("shed"), NoteOf("shed"), shelf.Asked.Count));
    }

    [Fact]
    public void What_ships_in_the_offered_version_is_not_downloaded()
    {
        var shelf = Offer(Shipped, System.IO.File.ReadAllBytes(BundleNames.ShippedPath(Shipped)), "levels", Code(500));
        Assert.Equal(LoadingStatus.Succeeded, Download(Shipped));
        Assert.Empty(shelf.Asked);
        Assert.Empty(CachedFiles);
    }

    [Fact]
    public void The_shipped_copy_stands_in_for_a_download_that_lacks_the_object()
    {
        Offer(Shipped, BundleOf("no levels"), "levels", File(BundleOf("no levels")));
        Download(Shipped);
        var load = new LoadAssetFromBundleOperation<LevelData>(Bundles, Shipped, "Level 1");
        Assert.Equal(LoadingStatus.Succeeded, Finish(load));
        Assert.NotNull(load.Asset);
    }

    [Fact]
    public void A_newer_catalogue_brings_content_that_is_downloaded_once()
    {
        var (folder, file) = (Directory.CreateDirectory(Storage.Temporary().Folder).FullName, BundleOf("new"));
        var shipped = new CatalogueFile { Id = "main", Hash = "1", Address = "list" };
        var newer = shipped with { Hash = "2", Entries = [new("key", "extra", "note", ["label"])], Bundles = [new("extra", BundleFile.HashOf(file), file.Length, "extra")] };
        System.IO.File.WriteAllBytes(Path.Combine(folder, "main.json"), shipped.ToJson());
        var device = new World { Catalogue = new(folder, new DownloadCache(Path.Combine(folder, "cache"))), Web = new(new ScriptedShelf(File(newer.ToJson()), File(file))) { IsInStep = true } };
        LoadingStatus Run(ILoadingOperation operation)
        {
            operation.Run();
            device.StepUntil(() => operation.IsDone, frame: 0);
            return operation.Status;
        }

        Assert.Equal(LoadingStatus.Succeeded, Run(new AddressablesInitializer(EngineLog.Logger, false)));
        Assert.Equal(LoadingStatus.Succeeded, Run(new LoadRemoteAddressablesCatalogOperation(EngineLog.Logger)));
        var download = new RemoteAddressablesDownloader("label");
        Assert.Equal(((ulong)file.Length, LoadingStatus.Succeeded), (download.Size, Run(download)));
        Assert.Equal(LoadingStatus.None, Run(new RemoteAddressablesDownloader("label")));
    }

    [Theory]
    [InlineData("{ \"rooms\": { ")]
    [InlineData("null")]
    [InlineData("{ \"rooms\": null }")]
    [InlineData("{ \"rooms\": { \"a\": { \"name\": \"shed\", \"hash\": \"../../x\" } } }")]
    public void A_damaged_manifest_knows_no_bundle(string text)
    {
        Directory.CreateDirectory(world.Storage.Folder);
        System.IO.File.WriteAllText(Path.Combine(world.Storage.Folder, OvellAssetBundleManifest.MANIFEST_NAME), text);
        Assert.Equal(BundleNames.NoHash, Bundles.GetHash("shed"));
    }
}
