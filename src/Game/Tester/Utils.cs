using System;
using System.Security.Cryptography;
using Engine;

namespace Testing.Extentions;

/// <summary>
/// What the tools of testers tell the game. They are locked until somebody enters the password that the service's settings give;
/// while they are, every switch reads as off. Passwords are kept as salted digests only.
/// </summary>
public static class Utils
{
    public const string FastBuy = "fast_buy", AutoSkin = "auto_skin", SkipDialogs = "skip_dialogs", SkipFurnitureSparks = "skip_furn_spark",
        SkipAdverts = "skip_ads", LocalData = "prefer_local_data", TestingDirectory = "testing_directory",
        QuickNotifications = "send_backround_notifications", LocalTime = "useLocalTimeAsNetTime";

    const string ExpectedKey = "remote_password", EnteredKey = "player_password", AnalyticsKey = "analytics_debug_password",
        SaltKey = "password_salt", GemSizeKey = "cheap_size";

    static Utils() => World.OnNewWorld(() => CheckPassword = () => IsExpected(EnteredKey));

    /// <summary>Tests put their own answer here.</summary>
    public static Func<bool> CheckPassword { get; set; }

    public static bool IsTestBuild => false;

    /// <summary>Whether the service has given a password: without one, there is nothing to enter.</summary>
    public static bool CanBeUnlocked => Values.Has(ExpectedKey);

    /// <summary>Takes the password as it was typed and gives its digest. Handing that back changes nothing.</summary>
    public static string PrefsPassword { get => Values.GetText(EnteredKey); set => Keep(EnteredKey, value); }

    /// <inheritdoc cref="PrefsPassword"/>
    public static string AnalyticsDebugPassword { get => Values.GetText(AnalyticsKey); set => Keep(AnalyticsKey, value); }

    public static bool AttributionIsDebug => AttributionDebugIsOn();
    public static bool SkipADS => GetToggle(SkipAdverts);
    public static bool PreferLocalData => GetToggle(LocalData);
    public static bool UseTestingDirectory => GetToggle(TestingDirectory);
    public static bool SendBackgroundNotifications => GetToggle(QuickNotifications);

    /// <summary>Scales the gems on the board.</summary>
    public static float CheapsSize
    {
        get => PasswordIsActual() ? Values.GetFloat(GemSizeKey, 1) : 1;
        set => Change(() => Values.Set(GemSizeKey, value));
    }

    static KeyValueStore Values => World.Current.Storage.Values;

    /// <summary>Whether the tools are unlocked on this device.</summary>
    public static bool PasswordIsActual() => CheckPassword();

    public static bool AttributionDebugIsOn() => IsExpected(AnalyticsKey);

    /// <summary>An empty one locks the tools for everybody.</summary>
    public static void SetRemotePassword(string password) => Keep(ExpectedKey, password);

    public static bool GetToggle(string name) => PasswordIsActual() && Values.GetInt(name) == 1;
    public static void SetToggle(string name, bool isOn) => Change(() => Values.Set(name, isOn ? 1 : 0));

    static bool IsExpected(string key) => Values.GetText(ExpectedKey) is not "" and var expected && Values.GetText(key) == expected;

    static void Change(Action change)
    {
        if (!PasswordIsActual())
            return;
        change();
        Values.Save();
    }

    static void Keep(string key, string password)
    {
        if (string.IsNullOrEmpty(password))
            Values.Delete(key);
        else if (password != Values.GetText(key))
            Values.Set(key, Digest(password));
        Values.Save();
    }

    static string Digest(string password)
    {
        if (!Values.Has(SaltKey))
            Values.Set(SaltKey, RandomNumberGenerator.GetHexString(32));
        return Convert.ToHexString(Rfc2898DeriveBytes.Pbkdf2(password, Convert.FromHexString(Values.GetText(SaltKey)), 20_000, HashAlgorithmName.SHA256, 32));
    }
}
