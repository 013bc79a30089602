using System;
using System.Collections;
using Engine;
using Game.Services;
using GlobalExtentions.String;
using Testing.Extentions;

namespace Game.Delivery;

public class OvellJson : DefaultServerResponseJson<ProjectRemoteSettings.Json>;

public class OvellManifestJson : DefaultServerResponseJson<OvellAssetBundleManifest>;

/// <summary>Where the service keeps settings and bundles, and which version of the bundles it last named.</summary>
public static class ProjectRemoteSettings
{
    public const string MANIFEST_API = "api/manifest";
    public const string BUNDLE_API = "api/bundles/v2";
    public const string APP_BUNDLE_NAME = Globals.ApplicationId;
    const string cachedBundlesDirectoryKey = "cachedBundlesDirectory";

    /// <summary>The document of remote settings.</summary>
    public class Json
    {
        public string bundle_version;
        public bool force_update;
        public string password;

        /// <summary>In days.</summary>
        public int welcom_back_delay;

        public OfferInfo offer_info;
        public Holiday holiday;
        public SpecialEventInfo special_event_info;
        public FeedKittenEventInfo feed_kitten_info;
        public FundInfo fund_info;
        public CustomizableFundInfo customizable_fund_info;
        public GameRewardsInfo game_rewards_info;
    }

    public static string DIRECTORY_WITH_CASHE => WebManager.ServiceAddress;

    /// <summary>The root for testers.</summary>
    public static string DIRECTORY_WITHOUT_CASHE => $"{WebManager.ServiceAddress}/testing";

    public static string SERVER_ROOT_DIRECTORY => Utils.UseTestingDirectory ? DIRECTORY_WITHOUT_CASHE : DIRECTORY_WITH_CASHE;
    public static string PlatformName => AssetBundleManager.PlatformName;

    /// <summary>A document that names no version leaves the last one.</summary>
    public static void SetCachedBundlesDirectoryFrom(Json document)
    {
        if (string.IsNullOrEmpty(document?.bundle_version))
            return;
        World.Current.Storage.Values.Set(cachedBundlesDirectoryKey, document.bundle_version);
        World.Current.Storage.Values.Save();
    }

    /// <summary>False until the service has been heard from.</summary>
    public static bool GetBundleVersion(out string version)
    {
        if (GetCachedBundlesDirectory(out version))
            return true;
        EngineLog.Warning("Can't get cached bundles directory!");
        return false;
    }

    public static bool GetBundlesDirectory(out string directory)
    {
        directory = SERVER_ROOT_DIRECTORY;
        return true;
    }

    /// <summary>Null without a bundle version.</summary>
    public static string GetManifestBundlePath() => GetBundleVersion(out var version) ? AddressOf(BUNDLE_API, version) : null;

    /// <summary>A routine that asks for the manifest of a test's cohort. Without a bundle version it fails at once.</summary>
    public static IEnumerator BundleManifestRequest(string key, string cohort, string[] folders, bool isTest, WebRequestProgressCallback onProgress,
        WebRequestResultCallback<OvellManifestJson> onComplete)
    {
        if (GetManifestBundlePath() is not { } address)
        {
            onComplete?.Invoke(null, false, "no version of the bundles is known");
            yield break;
        }
        var body = Converter.Extended.Serialize(new { cohort, test = isTest ? "1" : "0", aab_test_key = key, folders = folders ?? [] });
        EngineLog.Info($"BUNDLES MANIFEST URL: [{address}]".Color("FF00FF"));
        EngineLog.Info($"BUNDLES MANIFEST JSON BODY REQUEST: [{body}]".Color("FF00FF"));
        yield return ServerPostRequest.Instance.PostRequestRoutineExtended(body, address, onProgress, onComplete);
    }

    internal static string AddressOf(string api, string version) =>
        $"{SERVER_ROOT_DIRECTORY}/{api}/{APP_BUNDLE_NAME}/{PlatformName.ToLowerInvariant()}/{Uri.EscapeDataString(version)}";

    static bool GetCachedBundlesDirectory(out string version) =>
        (version = World.Current.Storage.Values.GetText(cachedBundlesDirectoryKey, null)) is not null;
}
