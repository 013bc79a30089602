using Engine;

namespace Tests;

public sealed class DeliveryTests : IDisposable
{
    public class Level : Engine.Record { public int Number; }

    readonly World world = new();
    readonly LocalServer server = new();
    readonly DownloadCache cache;

    public DeliveryTests() => (world.Web, cache) = (server.Transport, new DownloadCache(Path.Combine(world.Storage.Folder, "cache")));

    public void Dispose() => server.Dispose();

    static byte[] Pack(int number) => new Freezer().Add("Level", new Level { Number = number }).Write();

    BundleRequest Request(string hash)
    {
        var request = new BundleRequest(server.Address + "levels", "level pack (1)", hash, cache);
        request.Send();
        world.StepUntil(() => request.IsDone, frame: 0);
        return request;
    }

    [Fact]
    public void BundleIsDownloadedOnceAndReplacedByItsNextVersion()
    {
        var (first, second) = (Pack(1), Pack(2));
        server.Files["levels"] = first;
        Assert.Equal(1, Request(BundleFile.HashOf(first)).TakeBundle().Load<Level>("Level")!.Number);

        server.Files.Clear();
        Assert.Equal(1, Request(BundleFile.HashOf(first)).TakeBundle().Load<Level>("Level")!.Number);
        Assert.Single(server.Asked);

        var missing = Request(BundleFile.HashOf(second));
        Assert.Equal((WebResult.ProtocolError, 404), (missing.Result, missing.ResponseCode));

        server.Files["levels"] = second;
        Assert.Equal(2, Request(BundleFile.HashOf(second)).TakeBundle().Load<Level>("Level")!.Number);
        Assert.Equal(2, cache.Versions("level pack (1)").Count);
        Assert.True(cache.RemoveOthers("level pack (1)", BundleFile.HashOf(second)));
        Assert.Equal([BundleFile.HashOf(second)], cache.Versions("level pack (1)"));
    }

    [Fact]
    public void DamagedOrForeignDownloadsNeverCountAsCached()
    {
        var good = Pack(1);
        var damaged = (byte[])good.Clone();
        damaged[^1] ^= 1;
        foreach (var answer in new[] { damaged, good[..^5], Pack(2), "<html>"u8.ToArray() })
        {
            server.Files["levels"] = answer;
            Assert.Equal(WebResult.ConnectionError, Request(BundleFile.HashOf(good)).Result);
            Assert.False(cache.ContainsAny("level pack (1)"));
            Assert.Empty(Directory.GetFiles(cache.Folder));
        }
        // A killed run leaves this behind.
        var unfinished = cache.NewDownload();
        File.WriteAllText(unfinished, "half");
        _ = new DownloadCache(cache.Folder);
        Assert.False(File.Exists(unfinished));
        Assert.Throws<ContentException>(() => cache.PathOf("levels", "../../../../etc/passwd"));
        Assert.StartsWith(cache.Folder + Path.DirectorySeparatorChar, Path.GetFullPath(cache.PathOf("../../up", new string('a', 32))));
    }

    [Fact]
    public void CatalogueLoadsByKeyInFramesOrAtOnce()
    {
        var pack = Pack(7);
        server.Files["levels"] = pack;
        var catalogue = new Catalogue(cache: cache);
        catalogue.Add(new CatalogueFile
        {
            Id = "main",
            Entries = [new("abc", "levels", "Level", ["all levels"]), new("def", "levels", "Nothing", [])],
            Bundles = [new("levels", BundleFile.HashOf(pack), pack.Length, server.Address + "levels")],
        });
        Assert.Equal(["abc"], catalogue.KeysOf("all levels"));
        Assert.Equal(pack.Length, catalogue.DownloadSize("all levels"));
        var level = Assert.IsType<Level>(catalogue.Load<Level>("abc").WaitNow());
        Assert.Equal(7, level.Number);
        Assert.Equal(0, catalogue.DownloadSize("all levels"));

        var calls = 0;
        var again = catalogue.Load<Level>("abc");
        again.WhenDone(_ => throw new InvalidOperationException("one of many who wait"));
        again.WhenDone(handle => calls += ReferenceEquals(level, handle.Result) ? 1 : 100);
        var missing = catalogue.Load<Level>("def");
        var unknown = catalogue.Load<Level>("xyz");
        Stepping.RepeatUntil(() => again.IsDone && missing.IsDone, catalogue.Advance);
        Assert.Equal((1, ContentStatus.Succeeded, ContentStatus.Failed, ContentStatus.Failed), (calls, again.Status, missing.Status, unknown.Status));
    }

    [Fact]
    public void NewerListsAreFoundTakenIntoUseAndKept()
    {
        var folder = Directory.CreateDirectory(Path.Combine(world.Storage.Folder, "built in")).FullName;
        CatalogueFile ListOf(int version) => new() { Id = "catalog_3.8.5", Hash = $"{version}", Address = server.Address + "list", Entries = [new($"key {version}", "", "", [])] };
        File.WriteAllBytes(Path.Combine(folder, "catalog.json"), ListOf(1).ToJson());
        Catalogue Start()
        {
            var started = new Catalogue(folder, cache);
            Assert.NotNull(started.Initialize().WaitNow());
            return started;
        }

        var catalogue = Start();
        Assert.True(catalogue.Contains("key 1"));
        var failed = catalogue.CheckForUpdates();
        failed.WaitNow();
        Assert.Equal(ContentStatus.Failed, failed.Status);
        server.Files["list"] = ListOf(1).ToJson();
        Assert.Empty((string[])catalogue.CheckForUpdates().WaitNow()!);

        server.Files["list"] = ListOf(2).ToJson();
        var ids = (string[])catalogue.CheckForUpdates().WaitNow()!;
        Assert.Equal(["catalog_3.8.5"], ids);
        Assert.False(catalogue.Contains("key 2"));
        catalogue.Update(ids).WaitNow();
        Assert.Equal((true, false), (catalogue.Contains("key 2"), catalogue.Contains("key 1")));
        Assert.True(Start().Contains("key 2"));

        File.WriteAllText(catalogue.CachedPathOf(ids[0]), "{");
        Assert.True(Start().Contains("key 1"));
    }

    [Fact]
    public void SmallValuesOutlastTheirRunAndADamagedFile()
    {
        var folder = world.Storage.Folder;
        var values = new Storage(folder).Values;
        values.Set("user_id", "u1");
        values.Save();
        values.Set("chance", 0.5f);
        values.Save();
        var read = new Storage(folder).Values;
        Assert.Equal(("u1", 0.5f, 7), (read.GetText("user_id"), read.GetFloat("chance"), read.GetInt("chance", 7)));

        File.WriteAllText(Path.Combine(folder, "values.json"), "{ \"user");
        Assert.Equal("u1", new Storage(folder).Values.GetText("user_id"));
    }
}
