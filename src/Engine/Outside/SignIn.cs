namespace Engine;

/// <param name="Token">Proves to a service who signed in: it is never logged.</param>
public sealed record SignInResult(string UserId, string Token, string Error = "", bool IsCancelled = false)
{
    public override string ToString() => $"cancelled: {IsCancelled}, error: {Error}";
}

/// <summary>Signing in with a social network.</summary>
public interface ISocialSignIn
{
    bool IsInitialized { get; }
    bool IsSignedIn { get; }

    void Initialize(Action onReady);
    void ReportActivation();
    void LogEvent(string name, IReadOnlyDictionary<string, string> values);
    void SignIn(string[] readPermissions, Action<SignInResult> onResult);

    /// <summary>Each gives null when the network doesn't tell.</summary>
    void AskName(Action<string?> onName);

    /// <inheritdoc cref="AskName"/>
    void AskPicture(int size, Action<Sprite?> onPicture);
}

/// <summary>Signing in with the device's own account.</summary>
public interface IPlatformSignIn
{
    void SignIn(Action<SignInResult> onResult);
    void AskCredentialState(string userId, Action<string> onState);
}
