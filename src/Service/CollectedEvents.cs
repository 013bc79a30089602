using System.Text.Json;

namespace Service;

/// <summary>Keeps the newest of the events that games report, each as it came.</summary>
public sealed class CollectedEvents(ServiceSettings settings) : Feature
{
    const int LongestEvent = 4096;

    /// <summary>A game holds back no more than these.</summary>
    const int MostPerRequest = 200;

    /// <summary>One player can fill so much of the store.</summary>
    const double Share = 0.1;

    readonly int mostKept = settings["collected_events"]["most_kept"].Number(0);

    public override string[] Schema =>
    [
        """
        CREATE TABLE events (
            id INTEGER PRIMARY KEY, player_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, received_at INTEGER NOT NULL, event TEXT NOT NULL);
        CREATE INDEX events_of_player ON events (player_id);
        """,
    ];

    public override Route[] Routes => [new("api/send", Collect)];

    object? Collect(Call call)
    {
        // One that is too long is passed over: refused, the game would send it again for ever.
        foreach (var text in call.List("events", JsonValueKind.Object).TakeLast(MostPerRequest).Select(item => item.GetRawText()))
            if (text.Length <= LongestEvent)
                call.Db.Run($"INSERT INTO events (player_id, received_at, event) VALUES ({call.Player}, {call.Now}, {text})");
        var ownShare = Math.Max(MostPerRequest, (int)(Share * mostKept));
        call.Db.Run($"""
            DELETE FROM events WHERE id IN (SELECT id FROM events WHERE player_id = {call.Player} ORDER BY id
                LIMIT MAX(0, (SELECT COUNT(*) FROM events WHERE player_id = {call.Player}) - {ownShare}))
            """);
        call.Db.Run($"DELETE FROM events WHERE id IN (SELECT id FROM events ORDER BY id LIMIT MAX(0, (SELECT COUNT(*) FROM events) - {mostKept}))");
        return null;
    }
}
