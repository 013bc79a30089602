namespace Service;

/// <summary>Ties an identity that a provider vouches for to an account, and leads back to that account from any device.</summary>
public sealed class SignIn(Dictionary<string, Func<string, string?>> providers) : Feature
{
    const int LongestToken = 8192;

    public override string[] Schema =>
    [
        """
        CREATE TABLE identities (
            provider TEXT NOT NULL, identity TEXT NOT NULL, player_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
            PRIMARY KEY (provider, identity));
        CREATE INDEX identities_of_player ON identities (player_id);
        """,
    ];

    public override Route[] Routes =>
    [
        new("api/login/*", Login) { IsOpen = true },
        // The tie stays: it is how the player finds their progress again.
        new("api/logout/*", _ => null),
    ];

    object Login(Call call)
    {
        var provider = call.Request.Path.Trim('/').Split('/')[^1];
        var identity = providers.GetValueOrDefault(provider)?.Invoke(call.Text("token", LongestToken))
            ?? throw new Refusal(401, "no provider vouches for that token");
        var player = call.Db.Value<string>($"SELECT player_id FROM identities WHERE provider = {provider} AND identity = {identity}");
        if (player is null)
        {
            player = call.Player != "" ? call.Player : Accounts.Create(call);
            call.Db.Run($"INSERT INTO identities VALUES ({provider}, {identity}, {player})");
        }
        // Secrets can't be read back, so a device that has none for this account gets one of its own.
        var secret = player == call.Player ? call.Request.Header(Accounts.SecretHeader)! : Accounts.NewSecret(call, player);
        return Accounts.Describe(call, player, secret);
    }
}
