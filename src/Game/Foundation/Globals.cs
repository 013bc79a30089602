using System;
using System.Reflection;

/// <summary>What is the same everywhere in the game.</summary>
public static class Globals
{
    public const string iOSPlatform = "ios";
    public const string AndroidPlatform = "android";

    /// <summary>What stores and the service know the game by.</summary>
    public const string ApplicationId = "house.ovell.game";

    /// <summary>The game's page in each store; empty where it is in none.</summary>
    public const string GooglePlayStoreURL = "";
    public const string AppStoreURL = "";

    /// <summary>Whether the log tells details; it always does outside an editor.</summary>
    public static bool SendBuildLogs => true;

    public static Version AppVersion { get; } =
        ParseVersion(typeof(Globals).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion);

    public static string ProjectPlatform => AndroidPlatform;
    public static string ProjectURL => GooglePlayStoreURL;
    public static bool isIPadRatio => true;

    // The build may add its own mark behind a plus sign.
    static Version ParseVersion(string text) => Version.TryParse(text?.Split('+')[0], out var version) ? version : new Version(0, 0, 0);
}
