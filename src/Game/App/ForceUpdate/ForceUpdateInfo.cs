/*
 * Holds the rules by which a service can demand a newer game version, and decides whether one
 * applies. A validator checks the parameters, an extractor picks the one rule meant for this
 * device, and the handler compares it with Globals.AppVersion. A missing rule travels as null and
 * counts as no demand.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Serialization;
using Engine;
using Game.Services;

namespace Game.App;

/// <summary>The rule for one store or platform.</summary>
public interface IForceUpdateInfo : ILiveOpsParams
{
    bool Enabled { get; }
    string MinimumVersion { get; }

    /// <summary>These may play on although they are older.</summary>
    string[] SkippedVersions { get; }

    string UpdateUrl { get; }
}

public sealed class ForceUpdateInfo : IForceUpdateInfo
{
    [JsonPropertyName("enabled")] public bool Enabled { get; set; }
    [JsonPropertyName("min_version")] public string MinimumVersion { get; set; } = "";
    [JsonPropertyName("skipped_versions")] public string[] SkippedVersions { get; set; } = [];
    [JsonPropertyName("store_page")] public string UpdateUrl { get; set; }

    /// <summary>
    /// Accepts a disabled rule too: Enabled is looked at later, in NeedForceUpdate.
    /// </summary>
    public bool Validate() => true;
}

/// <summary>Which of the device's names chooses its rule.</summary>
public enum ApplicationInfoType { Platform = 0, Installer = 1 }

public sealed class PlatformDependentForceUpdateInfo : ILiveOpsParams
{
    [JsonPropertyName("enabled")] public bool m_Enabled;
    [JsonPropertyName("platforms")] public Dictionary<string, ForceUpdateInfo> m_ForceUpdateInfos = [];
    [JsonPropertyName("app_info_type")] public ApplicationInfoType m_InfoType;

    [JsonIgnore] public ApplicationInfoType InfoType => m_InfoType;

    /// <summary>
    /// Switching the whole set off counts as invalid, just like a null or empty dictionary, so the
    /// caller falls back to its default rule.
    /// </summary>
    public bool Validate() => m_Enabled && m_ForceUpdateInfos is { Count: > 0 };
    /// <summary>
    /// A dictionary throws on a null key, hence the substitute for a missing name. Without a match,
    /// info is null.
    /// </summary>
    public bool TryGetForceUpdateInfo(string name, out ForceUpdateInfo info) => m_ForceUpdateInfos.TryGetValue(name ?? "", out info);
}

public interface IForceUpdateInfoHandler
{
    bool NeedForceUpdate(IForceUpdateInfo info);
}

/// <summary>1.2 is lower than 1.2.0. What is no version demands nothing and exempts nobody.</summary>
public sealed class ForceUpdateInfoHandler : IForceUpdateInfoHandler
{
    public bool NeedForceUpdate(IForceUpdateInfo info)
    {
        // A null rule stops here too. Text that is no version reads as null, which sorts below
        // every version, so the comparison holds and nothing is demanded.
        if (info is not { Enabled: true } || Globals.AppVersion >= Read(info.MinimumVersion))
            return false;
        // Exemption goes by the exact version: with minimum 1.3.0, app 1.2.5 is too old, and the
        // entry 1.2.5 spares it while 1.2 does not. A null list exempts nobody.
        var exempt = (info.SkippedVersions ?? []).Select(Read);
        return !exempt.Contains(Globals.AppVersion);
    }

    static Version Read(string text) => Version.TryParse(text, out var version) ? version : null;
}

public interface IForceUpdateInfoExtractor
{
    /// <summary>Null when the parameters hold no rule for this device.</summary>
    IForceUpdateInfo Extract(ILiveOpsParams parameters);
}

public sealed class PlatformDependentForceUpdateInfoExtractor(IApplicationInfoHandler deviceName) : IForceUpdateInfoExtractor
{
    /// <summary>
    /// Null comes back for parameters of another type as well as for a device name without an
    /// entry.
    /// </summary>
    public IForceUpdateInfo Extract(ILiveOpsParams parameters) =>
        parameters is PlatformDependentForceUpdateInfo rules && rules.TryGetForceUpdateInfo(deviceName.GetInfo(), out var rule) ? rule : null;
}

public sealed class ForceUpdateInfoExtractor : IForceUpdateInfoExtractor
{
    public IForceUpdateInfo Extract(ILiveOpsParams parameters) => parameters as IForceUpdateInfo;
}

public interface ILiveOpsParameterValidator
{
    bool ValidateLiveOpsParameter(ILiveOpsParams parameters);
}

[Stored]
public class PlatformDependentForceUpdateLiveOpsValidator : ILiveOpsParameterValidator
{
    public bool ValidateLiveOpsParameter(ILiveOpsParams parameters) => parameters is PlatformDependentForceUpdateInfo && parameters.Validate();
}

[Stored]
public sealed class PlatformDependentForceUpdateLiveOpsParameterValidator : PlatformDependentForceUpdateLiveOpsValidator;

[Stored]
public sealed class ForceUpdateLiveOpsParameterValidator : ILiveOpsParameterValidator
{
    /// <summary>
    /// Takes a single rule only; a set of rules per platform is no IForceUpdateInfo and is refused.
    /// </summary>
    public bool ValidateLiveOpsParameter(ILiveOpsParams parameters) => parameters is IForceUpdateInfo && parameters.Validate();
}

public interface IForceUpdateParametersFactory
{
    IForceUpdateInfo CreateDefaultParams();
}

[Stored]
public sealed class ForceUpdateParametersFactory : IForceUpdateParametersFactory
{
    /// <summary>
    /// Enabled starts as false, so applying this rule lifts an earlier demand.
    /// </summary>
    public IForceUpdateInfo CreateDefaultParams() => new ForceUpdateInfo();
}
