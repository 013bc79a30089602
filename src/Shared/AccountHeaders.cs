namespace Shared;

/// <summary>What a request says in its headers of the account that it is about.</summary>
static class AccountHeaders
{
    /// <summary>Carries the secret that proves whose account it is.</summary>
    public const string Secret = "X-Account-Secret";

    /// <summary>Names the copy that an upload is to replace, by its "save_date".</summary>
    public const string Replaces = "X-Replaces-Copy";
}
