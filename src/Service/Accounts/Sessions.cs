namespace Service;

/// <summary>One device at a time plays for an account. It holds the session until it lets go, or falls silent.</summary>
public sealed class Sessions : Feature
{
    const int HeldElsewhere = 1;

    /// <summary>A little longer than the game waits between two pings.</summary>
    static readonly TimeSpan lease = TimeSpan.FromMinutes(5);

    public override string[] Schema =>
        ["CREATE TABLE sessions (player_id TEXT PRIMARY KEY REFERENCES accounts ON DELETE CASCADE, device TEXT NOT NULL, ends_at INTEGER NOT NULL)"];

    public override Route[] Routes =>
    [
        // With the account's copy, so that a game which was away learns whether another device went on.
        new("api/ping/in", call => TryHold(call, call.Player) ? $"{Accounts.CopyOf(call)}" : Answer.Of("", HeldElsewhere)),
        new("api/ping/out", LetGo),
    ];

    // One that would last longer than a new one was given while the clock was ahead, and says nothing.
    internal static bool TryHold(Call call, string player) => call.Db.Run(
        $"""
        INSERT INTO sessions VALUES ({player}, {DeviceOf(call)}, {call.Now + lease})
        ON CONFLICT DO UPDATE SET device = excluded.device, ends_at = excluded.ends_at
        WHERE device = excluded.device OR ends_at <= {call.Now} OR ends_at > excluded.ends_at
        """) == 1;

    static string LetGo(Call call)
    {
        call.Db.Run($"DELETE FROM sessions WHERE player_id = {call.Player} AND device = {DeviceOf(call)}");
        return "";
    }

    static string DeviceOf(Call call) => call.Text("user_id") is not "" and var device ? device : throw new Refusal(400, "\"user_id\" is missing");
}
