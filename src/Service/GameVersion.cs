namespace Service;

static class GameVersion
{
    /// <summary>That of the game which the service was built with.</summary>
    public static string Own { get; } = typeof(GameVersion).Assembly.GetName().Version!.ToString(3);
}
