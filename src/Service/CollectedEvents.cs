using System.Text.Json;

namespace Service;

/// <summary>Keeps the newest of the events that games report, each as it came.</summary>
public sealed class CollectedEvents(ServiceSettings settings) : Feature
{
    const int LongestEvent = 4096;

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
        foreach (var text in call.List("events", JsonValueKind.Object).TakeLast(mostKept).Select(item => item.GetRawText()))
            if (text.Length <= LongestEvent)
                call.Db.Run($"INSERT INTO events (player_id, received_at, event) VALUES ({call.Player}, {call.Now}, {text})");
        call.Db.Run($"DELETE FROM events WHERE id <= (SELECT MAX(id) FROM events) - {mostKept}");
        return null;
    }
}
