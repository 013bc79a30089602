using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Service;

/// <summary>The parameters of the game's features, with the player's place in the test that runs; and the reports of those who take part.</summary>
public sealed class LiveOps : Feature
{
    const int Cohorts = 3, SecondsPerDay = 24 * 60 * 60;

    readonly ServiceSettings settings;
    readonly (int Id, string Key, int Percent, string[] Confirmed) test;

    public LiveOps(ServiceSettings settings, Bundles bundles)
    {
        this.settings = settings;
        var given = settings["ab_test"];
        test = (given["id"].Number(0), given["key"].Text, given["percent"].Number(0, 100), [.. given["confirmed"].Items.Select(key => key.Text)]);
        foreach (var feature in settings["live_ops"].Names.Select(name => settings["live_ops"][name]))
            if (feature.Node?.GetValueKind() != JsonValueKind.Object)
                throw feature.Mistake("has to be an object");
        if (settings["live_ops"]["tower_of_champions"]["new_levels_release_date"] is { Exists: true } release)
        {
            release["day_of_week"].Number(0, 6);
            release["time_of_day"].Number(0, SecondsPerDay - 1);
        }
        if (settings["live_ops"]["ads_reward"]["add_booster"]["booster_subtype"] is { Exists: true } powerup)
            powerup.Number(0, 3);
        if (settings["live_ops"]["bird_collect"] is { Exists: true } bird)
            BirdSettings.Check(bird, bundles);
    }

    public override string[] Schema =>
    [
        """
        CREATE TABLE test_reports (
            player_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, test INTEGER NOT NULL,
            cohort INTEGER NOT NULL, is_tester INTEGER NOT NULL, os TEXT NOT NULL, reported_at INTEGER NOT NULL, PRIMARY KEY (player_id, test))
        """,
    ];

    public override Route[] Routes => [new("api/*/*/*/live", Parameters) { IsOpen = true, NeedsNoTables = true }, new("api/aab/info", Report)];

    // A game whose first contact failed has no account yet; it gets the parameters, and takes part in no test.
    Answer Parameters(Call call)
    {
        Accounts.RefuseOthers(call);
        var lot = BitConverter.ToUInt32(SHA256.HashData(Encoding.UTF8.GetBytes($"{test.Id} {call.Player}")));
        var takesPart = call.Player != "" && lot % 100 < test.Percent;
        var parameters = settings.Dated(settings["live_ops"], call.Now)!.AsObject();
        // Games that don't say their version in a header do so in this address.
        if (GameVersion.IsTooNew($"{parameters["whats_new"]?["version"]}", call.Request.Path.Trim('/').Split('/')[^2]))
            parameters.Remove("whats_new");
        parameters["aab_test"] = JsonSerializer.SerializeToNode(new
        {
            m_Participation = takesPart ? 1 : 0,
            m_Test = new
            {
                m_ABTestID = takesPart ? test.Id : 0,
                m_TestKey = takesPart ? test.Key : "unknown",
                m_Cohort = takesPart ? lot / 100 % Cohorts : 0,
            },
            m_ConfirmedTests = test.Confirmed,
        });
        return Answer.Of(parameters, status: 200);
    }

    object? Report(Call call)
    {
        call.Db.Run($"""
            INSERT OR REPLACE INTO test_reports VALUES ({call.Player}, {call.Number("aab_index", test.Id, test.Id)},
                {call.Number("aab_cohort", 0, Cohorts - 1)}, {call.Number("is_tester", 0, 1)}, {call.Text("os")}, {call.Now})
            """);
        return null;
    }
}
