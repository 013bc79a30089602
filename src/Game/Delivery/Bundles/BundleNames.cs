using System;
using System.IO;
using System.Linq;
using Engine;

namespace Game.Delivery;

/// <summary>Names and hashes of bundles come from outside and become paths and addresses: here they are checked.</summary>
public static class BundleNames
{
    public const string NoHash = "00000000000000000000000000000000";

    /// <summary>Without its folders, as tables and the cache know a bundle.</summary>
    public static string Cut(string name) => name?[(name.LastIndexOf('/') + 1)..] ?? "";

    public static string ParseHash(string text) => text is { Length: 32 } && text.All(char.IsAsciiHexDigit) ? text.ToLowerInvariant() : NoHash;

    /// <summary>Whether it stays below the folder or address that it is joined to.</summary>
    public static bool IsSafe(string name) =>
        Cut(name) != "" && name[0] != '/' && !name.Contains("..") && !name.Any(letter => letter is '\\' or ':' || char.IsControl(letter));

    /// <summary>Where the copy that ships with the game would be; null for a name that can't have one.</summary>
    public static string ShippedPath(string name) => IsSafe(name) ? Path.Combine(ContentFolder.Path, Utility.GetPlatformName(), name + BundleFolder.Ending) : null;

    /// <summary>Null where the file would not lie at the root's own host.</summary>
    public static string Address(string root, string file)
    {
        var name = file?.TrimStart('/');
        return IsSafe(name) && Uri.TryCreate(root, UriKind.Absolute, out var home)
            && Uri.TryCreate($"{root.TrimEnd('/')}/{name}", UriKind.Absolute, out var address) && address.Authority == home.Authority ? address.AbsoluteUri : null;
    }
}

public enum RuntimePlatform { Other, OSXPlayer, WindowsPlayer, IPhonePlayer, Android, WebGLPlayer, TvOS }

public static class Utility
{
    public const string AssetBundlesOutputPath = "AssetBundles";

    /// <summary>The platform that content is made for, whatever machine the game runs on.</summary>
    public static string GetPlatformName() =>
        GetPlatformForAssetBundles(Globals.ProjectPlatform == Globals.iOSPlatform ? RuntimePlatform.IPhonePlayer : RuntimePlatform.Android);

    public static string GetPlatformForAssetBundles(RuntimePlatform platform) => platform switch
    {
        RuntimePlatform.OSXPlayer => "OSX",
        RuntimePlatform.WindowsPlayer => "Windows",
        RuntimePlatform.IPhonePlayer => "iOS",
        RuntimePlatform.Android => "Android",
        RuntimePlatform.WebGLPlayer => "WebGL",
        RuntimePlatform.TvOS => "tvOS",
        _ => null,
    };
}

public static class EnvironmentVariables
{
    /// <summary>Holds the collections of rooms, and what is known of the levels.</summary>
    public const string ROOM_COLLECTION_BUNDLE_NAME = "collections_n_localization";

    public const string STORY_COLLECTION_OBJECT_NAME = "RoomCollection 1 (story-mode bundle)";
    public const string SPECIAL_COLLECTION_OBJECT_NAME = "RoomCollection 2 (special rooms bundle)";
    public const string HOLIDAY_COLLECTION_OBJECT_NAME = "RoomCollection 3 (holiday rooms bundle)";
}

public static class HolidayEventConstants
{
    /// <summary>What all holiday rooms share, such as the icons.</summary>
    public const string COMMON_BUNDLE_NAME = "holiday_common";

    public const ulong COMMON_BUNDLE_SIZE = 100000;

    public static string CommonBundleName => COMMON_BUNDLE_NAME;
    public static ulong CommonBundleSize => COMMON_BUNDLE_SIZE;
}

/// <summary>The field holds the name of a bundle.</summary>
public sealed class BundleNamesAttribute : FieldNoteAttribute;

public struct AssetBundleVersion(string hash, int version)
{
    public string m_Hash = hash;
    public int m_Version = version;

    public readonly string Hash => BundleNames.ParseHash(m_Hash);
    public readonly int Version => m_Version;

    public override readonly string ToString() => $"{nameof(AssetBundleVersion)}; Version: {Version}; Hash: {Hash}";
}

public sealed class KeyReference : Record
{
    public string m_Key = "";

    public override bool Equals(object other) => ReferenceEquals(this, other);
    public override int GetHashCode() => m_Key?.GetHashCode() ?? 0;
}
