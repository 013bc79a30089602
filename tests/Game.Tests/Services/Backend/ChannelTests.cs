/*
 * Runs the client's request, live-ops, test-group and settings code against a GameService held in
 * process. Connect builds the service over the world's storage folder and clock, puts a Wire
 * around it and sets the wire's transport as world.Web, so it has to come before the first
 * request. A test then starts an operation and calls world.Run to let time pass and the answer
 * arrive. What was sent is read from wire.Sent, and wire.Tamper changes an answer before the
 * client gets it. A second World over the same folder plays the next start of the game, with only
 * the stored values to go by.
 */
using System.Text.Json.Nodes;
using Content;
using DataManagement;
using Engine;
using Game.Delivery;
using Game.Services;
using Service;
using Testing.Extentions;

namespace Game.Tests.Services;

/// <summary>The channels, and what comes over them for the features.</summary>
public sealed class ChannelTests
{
    sealed class Prices : ILiveOpsParams
    {
        public Dictionary<string, int> costs = [];
        /// <summary>
        /// Private, yet filled from the JSON member "m_Hidden"; the text "4" has to arrive here as
        /// the number 4.
        /// </summary>
        [Stored] int m_Hidden = 0;

        public int Hidden => m_Hidden;

        /// <summary>
        /// Accepts all values, so a part can be refused only because it does not read as Prices.
        /// </summary>
        public bool Validate() => true;
    }

    /// <summary>
    /// Writes down each delivery in Heard, either "defaults" or the tea price and the hidden
    /// number, as in "3 4".
    /// </summary>
    sealed class Shop(string key, Action onUpdate = null) : ILiveOpsImpl
    {
        public List<string> Heard { get; } = [];
        public string ImplKey => key;
        public Type ParametersType => typeof(Prices);

        public void SetDefaultParameters() => Heard.Add("defaults");

        public void UpdateParameters(ILiveOpsParams parameters)
        {
            Heard.Add($"{((Prices)parameters).costs["tea"]} {((Prices)parameters).Hidden}");
            // Comes after the entry in Heard, so a callback that throws still leaves a trace of
            // what was delivered.
            onUpdate?.Invoke();
        }
    }

    readonly World world = new();

    Wire Connect(string settings = "{}")
    {
        // The clock goes in as a function, so the service follows the world's time as Run moves
        // it.
        var service = new GameService(world.Storage.Folder, () => world.Time.UtcNow, new ServiceSettings(settings));
        var wire = new Wire(new BuiltInService(() => service));
        world.Web = wire.Transport;
        return wire;
    }

    void UpdateLiveOps()
    {
        LiveOpsPresenter.UpdateRemoteInfoIfOutdate();
        world.Run(0.1f);
    }

    [Fact]
    public void Who_joins_a_request_hears_its_end_once_however_it_ends()
    {
        var wire = Connect();
        var heard = new List<string>();
        // Asks and joins in one go: the info callback subscribes to the running request, the last
        // callback belongs to the asker, who hears first.
        void Ask() => ServerPostRequest.PostRequest<string, DefaultServerResponseJson<long>>(null, "api/time",
            info => info.OnRequestCompleted += result => heard.Add($"joined {result}"), (_, result, _) => heard.Add($"asked {result}"));

        Ask();
        Assert.True(ServerPostRequest.GetAcitveRequest("api/time", out _));
        world.Run(1);
        Assert.Equal(["asked True", "joined True"], heard.TakeAll());
        Assert.Equal(("api/time", "application/json", ""), wire.Sent[0]);

        Ask();
        // Switched off while the request is under way, which must end it with False for both
        // listeners.
        ServerPostRequest.Instance.Enabled = false;
        world.Run(1);
        Assert.Equal(["asked False", "joined False"], heard.TakeAll());

        // The third ending: the coroutine is stopped from outside. No callback is passed here, so
        // only the joined listener is heard.
        var runner = AssetBundleManager.Instance.StartCoroutine(WebManager.RequestRoutine<DefaultServerResponseJson<long>>("api/time"));
        WebManager.GetAcitveRequest("api/time", out var orphan);
        orphan.OnRequestCompleted += result => heard.Add($"joined {result}");
        runner.Stop();
        world.Run(1);
        Assert.Equal(["joined False"], heard);
        // An ended request must leave both registries, or a later caller could join one that never
        // ends.
        Assert.False(ServerPostRequest.GetAcitveRequest("api/time", out _) || WebManager.GetAcitveRequest("api/time", out _));
    }

    [Fact]
    public void A_request_can_stand_in_a_queue_and_a_page_can_be_fetched()
    {
        Connect();
        WebRequestOperation<DefaultServerResponseJson<long>> time = new("api/time", 1), nothing = new("api/nothing", 1);
        var greeting = "";
        time.Run();
        nothing.Run();
        ServerPostRequest.Request<DefaultServerResponseJson<string>>("", (answer, _, _) => greeting = answer.Data);
        // Taken before Run moves the clock, as the answer carries the second at which the service
        // was asked.
        var now = world.Time.UtcNow.ToUnixSeconds();
        world.Run(1);
        Assert.Equal((LoadingStatus.Succeeded, now, "Ovell House"), (time.Status, time.Output.Data, greeting));
        Assert.Equal((LoadingStatus.Failed, null), (nothing.Status, nothing.Output));
    }

    [Fact]
    public void Parameters_can_be_asked_for_at_a_built_address_and_kept_among_the_devices_values()
    {
        Connect("""{"live_ops":{"good":{"costs":{"tea":3}}}}""");
        var address = new LiveOpsUrlBuilder { m_AppIdInfo = new ApplicationIdInfoHandler() };
        var model = new Game.Services.LiveOpsPackage.OrvixLiveOpsModel { m_UrlBuilder = address, m_ServerResponseDataHandler = new LiveOpsPrefsDataHandler() };
        new LiveOpsUpdateOperation(model).Run();
        world.Run(1);

        // Making the World is enough. No service is connected to it, so the price of 3 can come
        // only from what the first model stored.
        _ = new World { Storage = new Storage(world.Storage.Folder) };
        var later = new OrvixLiveOpsModel { m_ServerResponseDataHandler = new LiveOpsPrefsDataHandler() };
        Assert.True(later.GetLiveOpsParameters(new Shop("good"), later.StatusValidator, out var prices));
        Assert.Equal(3, ((Prices)prices).costs["tea"]);
    }

    [Fact]
    public void A_change_of_the_connection_is_told_once_also_when_it_is_only_pretended()
    {
        var heard = new List<NetworkReachability>();
        WebManager.ConnectionObserver += heard.Add;
        // Each heard.Add makes a new delegate, but delegates with the same target and method are
        // equal, so this removes the first one. Were it to stay, each change would be heard twice.
        WebManager.ConnectionObserver -= heard.Add;
        WebManager.ConnectionObserver += heard.Add;
        world.WithService().Run(3);
        world.Storage.Values.Set("network_reachability_emulation", 1);
        // Three runs give two entries in all, so a run that leaves the reachability as it was must
        // add nothing.
        world.Run(3);
        world.Storage.Values.Set("emulated_network_reachability", 0);
        world.Run(3);
        Assert.Equal([NetworkReachability.ReachableViaLocalAreaNetwork, NetworkReachability.NotReachable], heard);
    }

    [Fact]
    public void Each_feature_gets_its_part_or_its_defaults_whatever_befalls_the_others()
    {
        const string good = """{"costs":{"tea":3},"m_Hidden":"4"}""";
        // With three dollar signs only a run of three braces opens or closes an insertion. The
        // space after {"costs":5} keeps the closing braces from forming such a run.
        var wire = Connect($$$"""{"live_ops":{"clumsy":{{{good}}},"good":{{{good}}},"unfit":{"costs":5} }}""");
        wire.Tamper = (_, answer) =>
        {
            // These shapes are put straight into the answer, while "unfit" comes from the settings
            // as an object whose costs is a number instead of a dictionary.
            answer["data"]["null"] = null;
            answer["data"]["list"] = new JsonArray();
            answer["data"]["number"] = 5;
        };
        // The one that throws stands first and the good one last, so the last entry shows that the
        // round goes on after each failure.
        Shop[] shops = [new("clumsy", () => throw new InvalidOperationException()), new("unfit"), new("null"), new("list"), new("number"), new("missing"), new("good")];
        Array.ForEach(shops, shop => LiveOpsPresenter.RegisterImpl(shop, updateParameters: false));
        UpdateLiveOps();
        UpdateLiveOps();
        // Single also covers the second update, which must deliver nothing more, and the throwing
        // shop, which must not get defaults after its "3 4".
        Assert.Equal(["3 4", "defaults", "defaults", "defaults", "defaults", "defaults", "3 4"], shops.Select(shop => Assert.Single(shop.Heard)));

        // The next run has the answer before it asks, and without a service.
        _ = new World { Storage = new Storage(world.Storage.Folder) };
        var later = new Shop("good");
        LiveOpsPresenter.RegisterImpl(later, updateParameters: true);
        Assert.Equal(["3 4"], later.Heard);
    }

    [Fact]
    public void The_request_for_parameters_names_the_player_as_known_when_it_is_sent()
    {
        var wire = Connect();
        // Made before the commit but run after it, so a body composed in the constructor could
        // miss the player's id.
        var operation = new LiveOpsUpdateOperation(LiveOpsPresenter.Model);
        DataBase.CommitChanges();
        world.Run(1);
        operation.Run();
        var body = JsonNode.Parse(wire.Sent[^1].Body).AsObject();
        Assert.Equal($"api/{Globals.ApplicationId}/android/{Globals.AppVersion}/live", wire.Sent[^1].Path);
        Assert.Equal(["m_Parameters", "m_PlayerId", "m_ApsFlyerId"], body.Select(member => member.Key));
        Assert.Equal((UserProfile.PlayerId, "English", 5), ((string)body["m_PlayerId"], (string)body["m_Parameters"]["language"], body["m_Parameters"].AsObject().Count));

        foreach (var (factory, parameters) in new (IJsonFactory, string)[]
        {
            (new VelmLiveOpsJsonFactory(), """[{"key":"a","value":2}]"""), (new TestLiveOpsJsonFactory(), """[{"key":"a","value":1},{"key":"a","value":2}]"""),
        })
        {
            // The same key is set twice to tell the factories apart: the first keeps one entry
            // with the last value, the second keeps both in order.
            factory.SetProperty("a", 1);
            factory.SetProperty("a", 2);
            Assert.EndsWith($"\"m_Parameters\":{parameters}}}", factory.Create());
        }
    }

    [Fact]
    public void A_player_in_a_test_gets_its_group_and_is_reported()
    {
        var wire = Connect("""{"ab_test":{"id":7,"key":"levels","percent":100,"confirmed":["bank"]}}""");
        wire.Tamper = (path, answer) =>
        {
            // Only the live answer is changed; in an answer without this branch the indexing would
            // throw.
            if (path.EndsWith("live"))
                answer["data"]["aab_test"]["m_Test"]["m_Cohort"] = 1;
        };
        world.Create("Validator").Add<AabTestValidator>();
        ABTestImpl[] features = [new("levels"), new("bank"), new("boosters")];
        DataBase.CommitChanges();
        world.Run(1);
        using var log = new LogLines();
        UpdateLiveOps();
        // "levels" is the running test and takes A2 from cohort 1, "bank" is listed as confirmed
        // and gets B, and "boosters" is in neither and stays at A1.
        Assert.Equal([ABCohort.A2, ABCohort.B, ABCohort.A1], features.Select(feature => feature.Cohort));
        Assert.Equal($$"""{"player_id":"{{UserProfile.PlayerId}}","aab_index":7,"aab_cohort":1,"is_tester":0,"os":"Android"}""",
            JsonNode.Parse(wire.Sent[^1].Body).ToJsonString());
        Assert.Contains(log, line => line.EndsWith("Aab data posted with result True!"));

        // An update that sets only the participation must not take the group away.
        ABTestPresenter.Instance.UpdateParameters(new ABTestUserInfo { m_Participation = 2 });
        Assert.Equal(ABCohort.A2, features[0].Cohort);
    }

    [Fact]
    public void The_testers_password_is_not_logged_and_a_document_without_a_version_leaves_the_last()
    {
        var wire = Connect("""{"tester_password":"@open.sesame"}""");
        using var log = new LogLines();
        for (var round = 0; round < 2; round++)
        {
            new RemoteSettingsDownloadingOperation(AssetBundleManager.Instance).Run();
            world.Run(1);
            // Set at the end of the first round, so the first document arrives whole and the
            // second without a version; the path must still end in 1.
            wire.Tamper = (_, answer) => answer["data"]["bundle_version"] = null;
        }
        Utils.PrefsPassword = "@open.sesame";
        Assert.True(Utils.PasswordIsActual());
        Assert.EndsWith("/android/1", ProjectRemoteSettings.GetManifestBundlePath());
        Assert.DoesNotContain(log, line => line.Contains("sesame"));
    }

    /// <summary>
    /// Minutes count from the start at 17:30, so 60 is the end itself. Only 0 means inside: at
    /// minute 60 the text range gives 1 and the seconds range -1, both outside.
    /// </summary>
    [Theory]
    [InlineData(-1, -1, -1)]
    [InlineData(0, -1, -1)]
    [InlineData(1, 0, 0)]
    [InlineData(60, 1, -1)]
    [InlineData(61, 1, 1)]
    public void The_ends_of_a_date_range_lie_outside(int minutes, int inTexts, int inSeconds)
    {
        var start = new DateTime(2027, 3, 5, 17, 30, 0, DateTimeKind.Utc);
        var range = new DateRange("05 03 2027 17:30", "05 03 2027 18:30");
        var date = start.AddMinutes(minutes);
        Assert.Equal((inTexts, inSeconds), ((int)range.DateRelativity(date), (int)new UnixDateRange(start, start.AddHours(1)).DateRelativity(date)));
        Assert.Equal(inTexts == 0, range.Contains(date));
        // With the end written in this other form no tested minute is inside: minute 1, which gave
        // 0 above, now gives 1, and minute 0 still gives -1.
        Assert.Equal(minutes > 0 ? 1 : -1, (int)(range with { end_date_string = "5.3.2027" }).DateRelativity(date));
    }
}
