using System.Net;
using Content;
using Content.Rooms;
using DataManagement;
using Engine;
using Game.App;
using Game.Delivery;
using Game.Services;
using Game.Ui;
using GlobalExtentions;
using Meta.Rooms;

namespace Game.Tests.Delivery;

/// <summary>A player has finished the house, and the host offers one more room.</summary>
public sealed class RemoteRoomTests(RemoteRoomTests.Host host) : IClassFixture<RemoteRoomTests.Host>
{
    const string Shed = "rooms/shed", ShedId = "00000000-0000-0000-0000-0000000005ed";

    public sealed class Host : IDisposable
    {
        public Host()
        {
            var folder = Storage.Temporary().Folder;
            var world = new World { Resources = ContentFolder.Open() };
            var kitchen = RoomBundle.ObjectsOf(House.Kitchen).Where(thing => thing.Pictures is not null);
            var room = BundleBuild.Freeze([.. kitchen.Select(thing => thing with { Make = () => Moved(thing.Make()) })]);
            SafeFile.Write(Path.Combine(folder, "bundles", Shed + BundleFolder.Ending), room);

            // Twice, for a description that isn't the kitchen's own.
            Bundle Shipped() => Bundle.Open(BundleNames.ShippedPath(EnvironmentVariables.ROOM_COLLECTION_BUNDLE_NAME), world.Resources);
            var (collections, newer) = (Shipped(), new Freezer(world.Resources));
            var shed = Shipped().Load<StoryRoomCollection>(EnvironmentVariables.STORY_COLLECTION_OBJECT_NAME).GetRoomInfoAt<BundleContainerInfo>(1);
            shed.m_ID = ShedId;
            shed.m_RoomBundleName = Shed;
            shed.m_RoomByteSize = room.Length;
            shed.m_LoadingType = BundleLoadingType.Server;
            collections.Load<StoryRoomCollection>(EnvironmentVariables.STORY_COLLECTION_OBJECT_NAME).m_ContainersInfo.Add(new(shed, ABCohort.A1));
            foreach (var name in collections.Names)
                newer.Add(name, collections.Load<EngineObject>(name));
            SafeFile.Write(Path.Combine(folder, "bundles", EnvironmentVariables.ROOM_COLLECTION_BUNDLE_NAME + BundleFolder.Ending), newer.Write());
            Process = new HostProcess(folder);
        }

        public HostProcess Process { get; }

        public void Dispose() => Process.Dispose();

        static EngineObject Moved(EngineObject thing)
        {
            (thing as AtlasAssetBundleLoaderObject)?.m_BundleName = Shed;
            (thing as SceneObject)?.Get<BundleRoom>().m_IconsBundleName = Shed;
            return thing;
        }
    }

    /// <summary>Asks the host within the frame, and lets the room's file arrive bit by bit, or not as it should.</summary>
    sealed class Line() : DelegatingHandler(new SocketsHttpHandler { UseProxy = false })
    {
        public string Trouble = "";
        public int RoomRequests;
        public TaskCompletionSource NextFrame = new();

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken token)
        {
            var answer = Send(request, token);
            using var body = new MemoryStream();
            answer.Content.CopyTo(body, null, token);
            var bytes = body.ToArray();
            answer.Content = new ByteArrayContent(bytes);
            if (!request.RequestUri.AbsolutePath.Contains(Shed))
                return Task.FromResult(answer);

            RoomRequests++;
            if (Trouble == "wrong hash")
                bytes[^1] ^= 1;
            answer.Content = new StreamContent(new Trickle(bytes, this));
            return Task.FromResult(Trouble == "429" ? new(HttpStatusCode.TooManyRequests) : answer);
        }
    }

    sealed class Trickle(byte[] bytes, Line line) : MemoryStream(bytes)
    {
        public override async ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken token)
        {
            await line.NextFrame.Task.ConfigureAwait(false);
            return line.Trouble == "cut" && Position > Length / 2 ? throw new IOException("the connection was cut") : Read(buffer.Span);
        }
    }

    HeadlessGame Launch(Line line) => new HeadlessGame
    {
        Service = world => world.Web = new(line, host.Process.Address) { IsInStep = true },
        AfterFrame = () => Interlocked.Exchange(ref line.NextFrame, new()).SetResult(),
        Save = PreparedSave.AtLevel(15) + (() =>
        {
            StoryScene.Conclusion.Trigger.SetTrigger();
            Progress.ClearRoomsData(RoomType.Story);
            foreach (var room in House.Rooms.Where(room => room.Kind == RoomType.Story))
                Progress.PushRoomData(RoomType.Story, room.Id, room.Key, [], started: true, completed: true);
            DataManager<FurnitureDataManager>.Save();
        }),
    }.Launch();

    static void AssertInShed(HeadlessGame game)
    {
        var shops = game.World.Find<FurnitureShopsManager>();
        Assert.Equal((ShedId, false), (shops.RoomContainer.m_ID, shops.NeedToUpdateBundles));
        Assert.Null(AssetBundleManager.GetBundle(House.Kitchen.Folder));
    }

    [Fact]
    public void The_room_arrives_with_its_progress_shown_and_opens_on_the_next_start_without_the_service()
    {
        var (line, shown) = (new Line(), new HashSet<string>());
        using var game = Launch(line);
        game.AfterFrame += () =>
        {
            if (AssetBundleManager.Instance.BundleIsLoading(Shed))
                shown.Add(game.World.Find<ProgressViewer>().m_ProgressText.Content);
        };
        game.Play();
        AssertInShed(game);
        Assert.True(shown.Count > 20, string.Join(' ', shown));
        AssertInShed(game.Start());
        Assert.Equal(1, line.RoomRequests);

        game.Service = null;
        AssertInShed(game.Start());
    }

    [Theory]
    [InlineData("cut", 1)]
    [InlineData("wrong hash", 1)]
    [InlineData("429", 4)]
    public void A_room_that_doesnt_arrive_is_asked_for_again_each_time_that_the_player_says_so(string trouble, int requests)
    {
        var line = new Line { Trouble = trouble };
        using var game = Launch(line);
        game.WaitFor<NoInternetWindow>();
        Assert.Equal(requests, line.RoomRequests);
        Assert.False(AssetBundleManager.BundleIsInCached(Shed));
        game.Tap("retry");
        game.WaitFor<NoInternetWindow>();
        Assert.Equal(2 * requests, line.RoomRequests);

        line.Trouble = "";
        game.Tap("retry");
        game.Play();
        AssertInShed(game);
    }

    [Fact]
    public void A_damaged_room_is_fetched_again_once_the_connection_is_back()
    {
        using var game = Launch(new Line());
        game.Play();
        File.WriteAllText(Directory.GetFiles(Path.Combine(game.Folder, "bundles", BundleNames.Cut(Shed))).Single(), "rubbish");
        File.Delete(Path.Combine(game.Folder, OvellAssetBundleManifest.MANIFEST_NAME));
        game.Device.IsOnline = false;
        game.Launch().WaitFor<NoInternetWindow>();

        game.Device.IsOnline = true;
        game.Tap("retry");
        game.Play();
        AssertInShed(game);
    }
}
