namespace Engine;

/// <summary>
/// The services of others that a platform may bring along. A desktop has none of them: there the game sends nothing to anybody,
/// and asks nothing that only they would need.
/// </summary>
public sealed class OutsideServices
{
    public IAdverts? Adverts { get; set; }
    public IEventAnalytics? EventAnalytics { get; set; }
    public IProductAnalytics? ProductAnalytics { get; set; }
    public ICustomEvents? CustomEvents { get; set; }
    public IAttribution? Attribution { get; set; }
    public ICrashReports? CrashReports { get; set; }
    public INotifications? Notifications { get; set; }
    public IConsent? Consent { get; set; }
    public ISocialSignIn? SocialSignIn { get; set; }
    public IPlatformSignIn? PlatformSignIn { get; set; }
}

public interface ICrashReports
{
    /// <summary>Goes along with every later report.</summary>
    void SetMetadata(string key, string value);
}

/// <summary>Decides whether the player has to be asked for consent to the use of data, and remembers the answer.</summary>
public interface IConsent
{
    bool HasAgreed { get; }

    bool CheckNeedShow(string locale);

    /// <summary>A JSON object with the texts of the question.</summary>
    string GdprTexts();

    void SaveUserAnswer();
}
