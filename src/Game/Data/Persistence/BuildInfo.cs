using System;
using System.Collections.Generic;
using System.Text.Json;
using Engine;

namespace OvellPlugins.Building;

public enum ApplicationPlatform { Unknown = 0, iOS = 1, Android = 2 }

/// <summary>Which build of the game runs on a platform.</summary>
public class BuildInfo
{
    public const string FILE_NAME = "buildInfo.json";

    public string m_BuildNumber = "unknown";
    public bool m_IsProduction;

    public BuildInfo() { }
    public BuildInfo(bool isProduction) => m_IsProduction = isProduction;

    public string GetVersion() => Globals.AppVersion.ToString();
    public string GetBuildNumber() => m_BuildNumber;
    public string GetFullBuildName() => $"{GetVersion()} ({m_BuildNumber})";
    public bool IsProduction() => m_IsProduction;

    /// <summary>Reads a text that names platforms with their builds. Names of types in it mean nothing.</summary>
    /// <exception cref="JsonException">The text is none.</exception>
    public static Dictionary<ApplicationPlatform, BuildInfo> CreateSettingsFromText(string text)
    {
        var builds = new Dictionary<ApplicationPlatform, BuildInfo>();
        using var read = JsonDocument.Parse(text);
        foreach (var entry in read.RootElement.EnumerateObject())
            if (Enum.TryParse<ApplicationPlatform>(entry.Name, out var platform))
                builds[platform] = EngineJson.Read<BuildInfo>(entry.Value.GetRawText());
        return builds;
    }

    public static ApplicationPlatform GetApplicationPlatform() => Globals.ProjectPlatform switch
    {
        Globals.AndroidPlatform => ApplicationPlatform.Android,
        Globals.iOSPlatform => ApplicationPlatform.iOS,
        _ => ApplicationPlatform.Unknown,
    };
}
