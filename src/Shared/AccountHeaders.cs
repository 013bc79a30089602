namespace Shared;

/// <summary>What a request says in its headers of the account that it is about, and of the game that sends it.</summary>
static class AccountHeaders
{
    /// <summary>Carries the secret that proves whose account it is.</summary>
    public const string Secret = "X-Account-Secret";

    /// <summary>Names the copy that an upload is to replace, by its "save_date".</summary>
    public const string Replaces = "X-Replaces-Copy";

    /// <summary>The game's version. Those before 1.5.0 don't say it.</summary>
    public const string Version = "X-Game-Version";
}
