using System.Text;
using System.Text.Json.Nodes;
using DataManagement;
using Engine;
using Game.Delivery;
using Game.Services;
using Service;
using static Game.Tests.Services.Device;
using Words = Texts.UiGeneral.Account;

namespace Game.Tests.Services;

public sealed class BuiltInAccountTests : AccountTests
{
    readonly GameService service;
    DateTime now = new SteppedClock().UtcNow;

    public BuiltInAccountTests() => service = new GameService(Folder, () => now);

    protected override string Folder { get; } = Storage.Temporary().Folder;
    private protected override Wire NewWire() => new(new BuiltInService(() => service));

    [Fact]
    public void A_device_that_fell_silent_loses_its_session()
    {
        var key = NewPlayer(level: 3, quits: false);
        var second = NewDevice().Start();
        second.Restore(key);
        now += TimeSpan.FromMinutes(4.5);
        Assert.False(second.Start().Loading.IsDone);
        now += TimeSpan.FromMinutes(1);
        Assert.True(second.Start().Loading.IsDone);
    }

    [Fact]
    public void A_clock_that_was_ahead_keeps_nobody_out_once_it_is_right()
    {
        now += TimeSpan.FromDays(3);
        var key = NewPlayer(level: 3, quits: false);
        now -= TimeSpan.FromDays(3);
        var second = NewDevice().Start();
        second.Restore(key);
        Assert.True(second.Start().Loading.IsDone);
    }

    [Theory]
    [InlineData(Fault.Refuses)]
    [InlineData(Fault.Stalls)]
    public void A_ping_that_is_lost_lets_no_other_device_in(Fault fault)
    {
        var device = NewDevice().Start(scene: 1);
        var (key, pings) = (UserProfile.RestoreKey, 0);
        device.Wire.FaultOf = path => path == "api/ping/in" && pings++ == 0 ? fault : Fault.None;
        for (var seconds = 0; seconds < 900; seconds += 5)
        {
            device.Wait(5);
            now += TimeSpan.FromSeconds(5);
            Assert.Equal("1", (string)device.Wire.Post("api/ping/in", new { user_id = "another" }, key).Answer["status"]);
        }
        Assert.Equal(4, pings);
    }
}

public sealed class HostedAccountTests(HostedAccountTests.Host host) : AccountTests, IClassFixture<HostedAccountTests.Host>
{
    public sealed class Host : IDisposable
    {
        public Host() => Process = new HostProcess(Folder);

        public string Folder { get; } = Storage.Temporary().Folder;
        public HostProcess Process { get; }

        public void Dispose() => Process.Dispose();
    }

    protected override string Folder => host.Folder;
    protected override string ServiceLog => host.Process.Log;
    private protected override Wire NewWire() => new(new SocketsHttpHandler { UseProxy = false }, host.Process.Address);

    [Fact]
    public void The_games_own_transport_reaches_it_beside_the_frames()
    {
        var world = new World { Web = WebTransport.Http(host.Process.Address) };
        Profile.GameLevel = 8;
        bool? isSent = null;
        DataBase.CommitChanges(15, result => isSent = result);
        world.StepUntil(() => isSent is not null, frame: 0);
        Assert.Equal(8, NewDevice().CloudLevel());
    }
}

/// <summary>The game with its service, wherever that runs.</summary>
public abstract class AccountTests
{
    protected abstract string Folder { get; }
    protected virtual string ServiceLog => "";
    private protected abstract Wire NewWire();

    private protected Device NewDevice() => new(NewWire());

    /// <summary>Gives the restore key of somebody who has played that far on another device.</summary>
    protected string NewPlayer(int level, bool quits = true)
    {
        var device = NewDevice().Start().Play(level);
        Assert.True(device.Commit());
        if (quits)
            device.World.Quit();
        return UserProfile.RestoreKey;
    }

    // ---- the cloud copy

    [Fact]
    public void The_restore_key_moves_progress_and_at_a_start_the_copy_that_is_further_on_wins()
    {
        var first = NewDevice().Start().Play(10);
        Assert.True(DataBase.HasUncommitedChanges());
        Assert.True(first.Commit());
        Assert.False(DataBase.HasUncommitedChanges());
        var (key, player) = (UserProfile.RestoreKey, UserProfile.PlayerId);
        Assert.Matches("^[0-9a-f]{32}$", key);
        first.World.Quit();

        var second = NewDevice().Start();
        Assert.False(second.Restore(new string('0', 32)));
        Assert.True(second.Restore(key.ToUpperInvariant()));
        second.Start();
        Assert.Equal((10, 1000, player), (Profile.GameLevel, Gold, UserProfile.PlayerId));
        Assert.True(second.Play(12).Commit());
        second.World.Quit();

        first.Start();
        Assert.Equal((12, 1200), (Profile.GameLevel, Gold));
        first.Play(15).Start();
        Assert.Equal((15, 15), (Profile.GameLevel, first.CloudLevel()));
    }

    [Fact]
    public void A_better_copy_that_came_meanwhile_is_not_overwritten_until_the_game_is_further_on()
    {
        var device = NewDevice().Start().Play(20);
        var better = UserProfile.Json.UserData.SerializeUserData();
        Assert.True(device.Play(5).Commit());
        var copy = (long)device.Wire.Post("api/data/restore", new { restore_key = UserProfile.RestoreKey }).Answer["data"]["save_date"];
        Assert.Equal(200, device.Wire.Post("api/data/set", new { data = better, data_compressed = 1 }, UserProfile.RestoreKey, copy).Code);

        Assert.Equal((false, false, 20), (device.Play(6).Commit(), device.Play(7).Commit(), device.CloudLevel()));
        Assert.Equal((true, 21), (device.Play(21).Commit(), device.CloudLevel()));
    }

    [Theory]
    [InlineData("pl_data_*", 30, 3000)]
    [InlineData("pl_data_*Currency*", 31, 3000)]
    [InlineData("pl_data_Repository*", 30, 3100)]
    public void A_set_that_was_lost_comes_back_from_the_copy_and_never_replaces_it(string damaged, int level, int gold)
    {
        var device = NewDevice().Start().Play(30);
        device.Commit();
        device.Play(31);
        foreach (var file in Directory.GetFiles(device.Storage.Folder, damaged).Append(Path.Combine(device.Storage.Folder, "pl_data_all.gd")))
            File.WriteAllText(file, "scribble");

        // The start can't reach the service, but the commit after it can.
        device.Wire.FaultOf = _ => Fault.Refuses;
        device.Start();
        Assert.NotEqual((31, 3100), (Profile.GameLevel, Gold));
        device.Wire.FaultOf = _ => Fault.None;
        Assert.False(device.Commit());
        Assert.Equal(30, device.CloudLevel());

        device.Start();
        Assert.Equal((level, gold, false), (Profile.GameLevel, Gold, DataBase.ProgressWasLost));
        Assert.Equal((true, level), (device.Commit(), device.CloudLevel()));
    }

    [Fact]
    public void A_start_brings_the_copy_up_to_date_so_that_the_key_works_at_once()
    {
        var first = NewDevice();
        first.Start();
        Assert.Equal(0, first.CloudLevel());
        first.Play(12).Start();
        var key = UserProfile.RestoreKey;
        Assert.Equal(12, first.CloudLevel());

        first.Play(13);
        first.Wire.Post("api/ping/out", new { user_id = UserProfile.UserId }, key);
        first.Wire.Post("api/ping/in", new { user_id = "another" }, key);
        Assert.Equal((false, 12), (first.Start().Loading.IsDone, first.CloudLevel()));
    }

    [Fact]
    public void A_copy_that_cant_be_read_is_neither_taken_nor_overwritten()
    {
        var device = NewDevice().Start().Play(9);
        device.Commit();
        device.Play(2).Wire.Tamper = (path, answer) =>
        {
            if (path == "api/data/get")
                answer["data"]["data"] = ((string)answer["data"]["data"])[..^40];
        };
        device.Start();
        Assert.Equal((LoadingStatus.Succeeded, 2, false, 9), (device.Loading.Status, Profile.GameLevel, device.Commit(), device.CloudLevel()));
    }

    [Fact]
    public void Commits_go_one_after_another_and_what_changes_meanwhile_stays_uncommitted()
    {
        var device = NewDevice().Start().Play(1);
        DataBase.CommitChanges();
        device.Play(2).Wait(1);
        Assert.Equal((1, true), (device.CloudLevel(), DataBase.HasUncommitedChanges()));

        var results = new List<bool>();
        device.Wire.Sent.Clear();
        foreach (var level in new[] { 3, 4, 5 })
        {
            device.Play(level);
            DataBase.CommitChanges(15, results.Add);
        }
        device.Wait(1);
        Assert.Equal([true, true, true], results);
        Assert.Equal((2, 5, false), (device.Wire.Sent.Count, device.CloudLevel(), DataBase.HasUncommitedChanges()));
    }

    [Fact]
    public void A_copy_whose_arrival_the_game_never_heard_of_is_nobody_elses()
    {
        var device = NewDevice().Start().Play(10);
        Assert.True(device.Commit());
        device.Wire.FaultOf = _ => Fault.DropsAnswer;
        Assert.False(device.Commit());
        device.Wire.FaultOf = _ => Fault.None;
        Assert.True(device.Commit());
        Assert.DoesNotContain(Words.PlayedElsewhere.Text, device.Shown);
    }

    /// <summary>It may have got the upload, or been killed before it could say so.</summary>
    [Theory]
    [InlineData("ping", Fault.Refuses), InlineData("ping", Fault.DropsAnswer)]
    [InlineData("quit", Fault.Refuses), InlineData("quit", Fault.DropsAnswer)]
    [InlineData("start", Fault.Refuses), InlineData("start", Fault.DropsAnswer)]
    [InlineData("pause", Fault.Refuses)]
    public void What_the_service_missed_it_gets_once_it_is_back(string chance, Fault fault)
    {
        var device = NewDevice().Start().Play(10);
        Assert.True(device.Commit());
        device.Wire.FaultOf = _ => fault;
        Spend(300);
        Assert.False(device.Commit());
        Spend(300);
        device.Wire.FaultOf = _ => Fault.None;
        switch (chance)
        {
            case "ping":
                device.Wait(250);
                break;
            case "quit":
                device.World.Quit();
                break;
            case "start":
                device.Start();
                break;
            case "pause":
                device.World.SetPaused(true);
                break;
        }
        Assert.Equal(400, device.CloudGold());

        static void Spend(int coins)
        {
            Wallet.GetCurrency<Currency.Gold>().SetCount(Gold - coins);
            DataManager<CurrencyDataManager>.Save();
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_leaves_lets_go_of_the_session_also_when_the_service_was_away_until_then(bool wasAway)
    {
        var first = NewDevice().Start().Play(3);
        first.Commit();
        var key = UserProfile.RestoreKey;
        first.Wire.FaultOf = _ => wasAway ? Fault.Refuses : Fault.None;
        first.Start().Play(4);
        first.Wire.FaultOf = _ => Fault.None;
        first.World.Quit();

        var second = NewDevice().Start();
        second.Restore(key);
        Assert.True(second.Start().Loading.IsDone);
        Assert.Equal(4, Profile.GameLevel);
    }

    // ---- a working account, whatever happened

    [Theory]
    [InlineData(Fault.Refuses)]
    [InlineData(Fault.Stalls)]
    [InlineData(Fault.DropsAnswer)]
    [InlineData(Fault.NotFound)]
    [InlineData(Fault.ServerError)]
    [InlineData(Fault.BrokenJson)]
    [InlineData(Fault.WrongTypes)]
    [InlineData(Fault.Nothing)]
    [InlineData(Fault.Refusal)]
    public void Over_a_bad_line_every_request_calls_back_once_and_nothing_is_lost(Fault fault)
    {
        using var log = new LogLines();
        var device = NewDevice();
        device.Wire.FaultOf = _ => fault;
        Assert.Equal(LoadingStatus.Failed, device.Start().Loading.Status);
        device.Wire.FaultOf = _ => Fault.None;
        Assert.True(device.Play(4).Commit());
        var key = UserProfile.RestoreKey;
        Assert.Equal(LoadingStatus.Succeeded, Run(device, new RemoteSettingsDownloadingOperation(AssetBundleManager.Instance)));

        device.Wire.FaultOf = _ => fault;
        Assert.False(device.Play(5).Commit());
        Assert.True(DataBase.HasUncommitedChanges());
        Assert.False(device.Restore(key));
        Assert.False(device.Ask<bool>(UserProfile.SendReadMail));
        Assert.False(device.Ask<bool>(then => TimeHelper.GetServerTime((_, isKnown) => then(isKnown))));
        Assert.Equal(LoadingStatus.Failed, Run(device, new RemoteSettingsDownloadingOperation(AssetBundleManager.Instance)));
        Assert.Equal(LoadingStatus.Failed, Run(device, new BundleManifestUpdateOperation(AssetBundleManager.Instance)));
        Assert.NotEqual(LoadingStatus.None, Run(device, new LiveOpsUpdateOperation(LiveOpsPresenter.Model)));
        Assert.All(device.Wire.Sent, sent => Assert.False(
            WebManager.GetAcitveRequest(UserProfile.ToUrl(sent.Path), out _) || ServerPostRequest.GetAcitveRequest(UserProfile.ToUrl(sent.Path), out _)));
        Assert.Equal((LoadingStatus.Failed, 5, key), (device.Start().Loading.Status, Profile.GameLevel, UserProfile.RestoreKey));

        device.Wire.FaultOf = _ => Fault.None;
        Assert.Equal((true, 6), (device.Play(6).Commit(), device.CloudLevel(key)));
        Assert.DoesNotContain(log, line => line.StartsWith("Exception"));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void A_deletion_doesnt_move_to_another_device_and_once_called_off_it_is_off_everywhere(int days)
    {
        var first = NewDevice().Start().Play(10).DeleteIn(days);
        Assert.True(first.Commit());
        var key = UserProfile.RestoreKey;
        first.World.Quit();

        var second = NewDevice().Start();
        Assert.True(second.Restore(key));
        Assert.Equal((10, false), (second.Start().CloudLevel(), IsPendingInCloud()));
        Assert.Equal((10, 11), (Profile.GameLevel, second.Play(11).Start().CloudLevel()));
        second.World.Quit();

        // The first device still means to delete the profile that was played on.
        Assert.Equal((11, 11), (first.Start().CloudLevel(), Profile.GameLevel));

        bool IsPendingInCloud() => !new Repository(second.CloudCopyOf()[typeof(Repository)]).RemoveProfileData.IsProfileRemoved;
    }

    [Fact]
    public void A_deleted_profile_is_gone_on_both_sides_unless_the_player_came_back_in_time()
    {
        var device = NewDevice().Start().Play(10);
        device.Commit();
        var key = UserProfile.RestoreKey;
        Schedule(days: 1);
        Assert.Equal((10, true), (Profile.GameLevel, Profile.RemoveProfileData.m_IsProfileRemoved));

        device.Wire.FaultOf = path => path == UserProfile.REMOVE_API ? Fault.ServerError : Fault.None;
        Schedule(days: -1);
        Assert.Equal((LoadingStatus.Failed, key, 10), (device.Loading.Status, UserProfile.RestoreKey, device.CloudLevel(key)));

        device.Wire.FaultOf = _ => Fault.None;
        device.Start();
        Assert.Equal((LoadingStatus.Succeeded, 0, -1), (device.Loading.Status, Profile.GameLevel, device.CloudLevel(key)));
        Assert.Equal((true, 1), (device.Play(1).Commit(), device.CloudLevel()));

        void Schedule(int days)
        {
            device.DeleteIn(days).Start();
        }
    }

    [Fact]
    public void Another_service_gives_an_account_of_its_own_and_never_hears_the_first_ones_key()
    {
        var device = NewDevice().Start().Play(7);
        device.Commit();
        var (key, first) = (UserProfile.RestoreKey, device.Wire);
        using var other = new GameService(Storage.Temporary().Folder, () => DateTime.UtcNow);
        device.Wire = new Wire(new BuiltInService(() => other), "https://other.invalid");
        device.World.Web = device.Wire.Transport;
        Assert.Equal("", UserProfile.AccountSecret);
        Assert.Equal((true, 8), (device.Start().Play(8).Commit(), device.CloudLevel()));

        device.Wire = first;
        Assert.Equal((true, 8, key), (device.Start().Commit(), device.CloudLevel(), UserProfile.RestoreKey));
    }

    // ---- sessions

    [Fact]
    public void A_second_device_is_told_that_the_game_is_open_elsewhere_but_one_that_was_killed_is_not()
    {
        var first = NewDevice().Start().Play(3);
        first.Commit();
        var (key, firstId) = (UserProfile.RestoreKey, UserProfile.UserId);
        Assert.True(first.Start().Loading.IsDone);

        var second = NewDevice().Start();
        second.Restore(key);
        Assert.False(second.Start().Click(Words.TryAgain).Loading.IsDone);
        second.Wire.FaultOf = _ => Fault.Refuses;
        Assert.Contains(Words.ElsewhereRetry.Text, second.Click(Words.TryAgain).Shown);

        second.Wire.FaultOf = _ => Fault.None;
        first.Wire.Post("api/ping/out", new { user_id = firstId }, key);
        Assert.Equal(LoadingStatus.Succeeded, second.Click(Words.TryAgain).Loading.Status);
        Assert.DoesNotContain(Words.ElsewhereRetry.Text, second.Shown);
    }

    [Fact]
    public void The_session_is_confirmed_now_and_then_and_can_be_lost_in_a_pause()
    {
        var device = NewDevice().Start(scene: 1);
        device.Wire.Sent.Clear();
        Assert.Empty(device.Wait(230).Wire.Sent);
        device.Wait(15).World.SetPaused(true);
        device.Wait(600).World.SetPaused(false);
        // Within the second before a ping there is nothing to let go of.
        device.Wait(0.5f).World.SetPaused(true);
        Assert.Equal(["api/ping/in", "api/ping/out"], device.Wait(5).Wire.Sent.Select(sent => sent.Path));

        device.Wire.Post("api/ping/in", new { user_id = "another" }, UserProfile.RestoreKey);
        device.World.SetPaused(false);
        for (var tenths = 0; tenths < 20 && !device.Shown.Contains(Words.ElsewhereQuit.Text); tenths++)
            device.Wait(0.1f);
        Assert.Contains(Words.ElsewhereQuit.Text, device.Shown);
        // It comes by itself: a click that was meant for the board ends nothing.
        Assert.False(device.Click(Words.Quit).World.IsQuitting);
        Assert.True(device.Click(Words.Quit).World.IsQuitting);
    }

    [Fact]
    public void A_computer_that_slept_asks_at_once_whether_it_may_play_on()
    {
        var device = NewDevice().Start(scene: 1);
        device.Clock.UtcNow += TimeSpan.FromHours(8);
        device.Wire.Post("api/ping/out", new { user_id = UserProfile.UserId }, UserProfile.RestoreKey);
        device.Wire.Post("api/ping/in", new { user_id = "another" }, UserProfile.RestoreKey);
        Assert.Contains(Words.ElsewhereQuit.Text, device.Wait(3).Shown);
    }

    [Fact]
    public void Without_a_network_nothing_is_tried_for_hours_and_soon_after_they_are_over_the_service_has_all()
    {
        var device = NewDevice().Start().Play(10);
        var network = (ScriptedDevice)device.World.Device;
        network.IsOnline = false;
        using (var log = new LogLines())
        {
            device.Wait(7200).Wait(7200);
            Assert.DoesNotContain(log, line => line.Contains("ping"));
        }
        network.IsOnline = true;
        Assert.Equal(10, device.Wait(40).CloudLevel());
    }

    // ---- nobody acts in another's name

    [Fact]
    public void Without_the_secret_or_with_another_players_id_requests_are_refused_and_change_nothing()
    {
        var thief = NewPlayer(level: 1);
        var victim = NewDevice().Start().Play(10);
        victim.Commit();
        var before = Account();
        var body = new
        {
            player_id = UserProfile.PlayerId, m_PlayerId = UserProfile.PlayerId, user_id = UserProfile.UserId, data = "junk", data_compressed = 0,
            aab_index = 0, aab_cohort = 1, is_tester = 0,
        };
        string[] paths =
        [
            "api/data/get", "api/data/set", "api/data/removal", "api/destroyuserdata", "api/ping/in", "api/ping/out", "api/logout/social", "api/aab/info",
            "api/game/android/1/live", "api/send", "api/mail", "api/mail/seen",
            "api/event/status", "api/event/register", "api/event/score", "api/event/drop",
        ];
        foreach (var path in paths)
            foreach (var (secret, code) in new[] { (null, 401), (UserProfile.PlayerId, 401), ("' OR '1'='1", 401), (thief, 403) })
                Assert.Equal((path, code), (path, victim.Wire.Post(path, body, secret, (long)before["save_date"]).Code));

        // The device's id is no proof either: it only makes a first contact.
        var stranger = victim.Wire.Post("api/data/get", new { user_id = UserProfile.UserId }).Answer["data"];
        Assert.NotEqual(UserProfile.PlayerId, (string)stranger["player_id"]);
        Assert.Equal(before.ToJsonString(), Account().ToJsonString());
        Assert.Equal("1", (string)victim.Wire.Post("api/ping/in", new { user_id = "another" }, UserProfile.RestoreKey).Answer["status"]);

        JsonNode Account() => victim.Wire.Post("api/data/restore", new { restore_key = UserProfile.RestoreKey }).Answer["data"];
    }

    [Fact]
    public void A_malformed_request_gets_an_error_envelope()
    {
        var (key, wire) = (NewPlayer(level: 1), NewWire());
        foreach (var (path, body, code) in new (string, object, int)[]
        {
            ("api/data/get", "{", 400), ("api/data/get", "[]", 400), ("api/data/get", "{}", 400), ("api/data/get", """{"user_id":7}""", 400),
            ("api/data/get", """{"user_id":"\ud800"}""", 400), ("api/data/set", """{"data":""}""", 400), ("api/send", """{"events":[1]}""", 400),
            ("api/send", """{"\ud800":1}""", 400), ("api/mail/seen", """{"m_ids":["\udc00"]}""", 400),
            ("api/send", Encoding.Latin1.GetBytes("""{"events":[{"a":"ÿ"}]}"""), 400),
            ("api/send", $$"""{"events":[{{string.Join(',', Enumerable.Repeat("{}", 690_000))}}]}""", 400),
            ("api/data/set", $$"""{"data":"{{new string('a', GameService.LargestBody)}}"}""", 413), ("api/nothing", "{}", 404),
        })
        {
            var (given, answer) = wire.Post(path, body, key);
            Assert.Equal((path, code, $"{code}"), (path, given, (string)answer["status"]));
            Assert.NotEmpty((string)answer["error"]);
        }
    }

    [Fact]
    public void No_log_and_no_file_of_the_service_holds_a_key()
    {
        using var log = new LogLines();
        var key = NewPlayer(level: 2);
        var device = NewDevice().Start();
        device.Restore(key);
        Assert.True(device.Start().Commit());

        Assert.Contains(log, line => line.Contains("restore_key"));
        Assert.DoesNotContain(key, string.Concat(log) + ServiceLog);
        foreach (var file in Directory.GetFiles(Folder, "service.db*").Where(file => !file.EndsWith("-shm")))
        {
            using var reader = new StreamReader(new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
            Assert.DoesNotContain(key, reader.ReadToEnd());
        }
    }

    // ---- what a start fetches

    [Fact]
    public void The_shipped_settings_reach_those_who_keep_them()
    {
        var device = NewDevice().Start();
        using var log = new LogLines();
        device.Wire.Sent.Clear();
        AssetBundleManager.Instance.StartRoutine(GeoPositionController.Instance.LoadGeoPositionInfo());
        Assert.Equal(LoadingStatus.Failed, Run(device, new BundleManifestUpdateOperation(AssetBundleManager.Instance)));
        Assert.Equal([("geoip", "application/x-www-form-urlencoded", "POST")], device.Wire.Sent);

        LoadingOperation[] operations =
        [
            new LiveOpsUpdateOperation(LiveOpsPresenter.Model), new RemoteSettingsDownloadingOperation(AssetBundleManager.Instance),
            new BundleManifestUpdateOperation(AssetBundleManager.Instance),
        ];
        Assert.All(operations, operation => Assert.Equal(LoadingStatus.Succeeded, Run(device, operation)));
        Assert.Equal("""{"cohort":"A1","test":"0","aab_test_key":"","folders":[]}""", JsonNode.Parse(device.Wire.Sent[^1].Body).ToJsonString());
        Assert.Equal(("ZZ", ABCohort.B), (Profile.CountryCode, new ABTestImpl("start_crystal").Cohort));
        var events = DataManager<EventDataManager>.GetData();
        Assert.StartsWith("10 12 ", events.GetEvent<HolidayEventData>().HolidayInfo.holiday_range.start_date_string);
        Assert.NotNull(events.GetEvent<SpecialRoomEventData>().m_RoomEventData);
        Assert.DoesNotContain(log, line => line.StartsWith("Error"));
    }

    [Fact]
    public void A_bundle_in_the_services_folder_is_listed_and_sent_but_no_other_file()
    {
        var bundle = new Freezer().Add("Key", new KeyReference()).Write();
        var shelf = Directory.CreateDirectory(Path.Combine(Folder, "bundles", "story")).FullName;
        File.WriteAllBytes(Path.Combine(shelf, "new room.bundle"), bundle);
        var device = NewDevice().Start();
        Run(device, new RemoteSettingsDownloadingOperation(AssetBundleManager.Instance));
        Run(device, new BundleManifestUpdateOperation(AssetBundleManager.Instance));

        var entry = Assert.Single(AssetBundleManager.Instance.Manifest["story"]).Value;
        Assert.Equal(("new room", BundleFile.HashOf(bundle)), (entry.Name, entry.Hash));
        var requests = new[] { entry.Url, "bundles/..%2Fservice.db", "bundles/../service.db" }.Select(path => WebRequest.Get(path).Send()).ToArray();
        device.Wait(1);
        Assert.Equal([200, 404, 404], requests.Select(request => request.ResponseCode));
        Assert.Equal(bundle, requests[0].Data);
    }

    static LoadingStatus Run(Device device, ILoadingOperation operation)
    {
        operation.Run();
        device.Wait(20);
        return operation.Status;
    }

    sealed class Breaking : IAnalyticsAdapter
    {
        public void LogEvent(AnalyticsArgs args) => throw new InvalidOperationException();
    }

    [Fact]
    public void An_answer_that_cant_be_taken_in_doesnt_hold_up_the_start()
    {
        var device = NewDevice().Start();
        device.World.Storage.Values.DeleteAll();
        var loading = new UserDataLoadingOperation(new Breaking(), null, AssetBundleManager.Instance);
        loading.Run();
        device.Wait(4);
        Assert.Equal((true, LoadingStatus.Failed), (loading.IsDone, loading.Status));
    }
}
