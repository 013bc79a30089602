namespace Shared;

/// <summary>What the game says in the headers of its requests.</summary>
static class GameHeaders
{
    /// <summary>Carries the secret that proves whose account it is.</summary>
    public const string Secret = "X-Account-Secret";

    /// <summary>Names the copy that an upload is to replace, by its "save_date".</summary>
    public const string Replaces = "X-Replaces-Copy";

    /// <summary>The game's version. Those before 1.5.0 don't say it.</summary>
    public const string Version = "X-Game-Version";
}
