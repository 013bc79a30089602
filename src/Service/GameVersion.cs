namespace Service;

/// <summary>The game's version. Games older than the service ask it too, and get nothing that they don't know yet.</summary>
static class GameVersion
{
    /// <summary>That of the game which the service was built with.</summary>
    public static string Own { get; } = typeof(GameVersion).Assembly.GetName().Version!.ToString(3);

    /// <summary>Whether what came with one version is too new for a game of another. A game that doesn't say its own counts as 1.4.0.</summary>
    public static bool IsTooNew(string? since, string? game) =>
        Version.TryParse(since, out var needed) && needed > (Version.TryParse(game, out var own) ? own : new Version(1, 4, 0));
}
