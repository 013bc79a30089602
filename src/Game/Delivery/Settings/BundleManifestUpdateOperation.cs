using System;
using System.IO;
using System.Linq;
using Engine;
using Testing.Extentions;

namespace Game.Delivery;

/// <summary>Brings the list of the service's bundles and installs it. A failure leaves the earlier one.</summary>
public class BundleManifestUpdateOperation(AssetBundleManager bundleManager) : LoadingOperation
{
    public override string Id => "brisq_bundle_manifest";
    public override ulong Size => 200000;

    public override void Run()
    {
        var tests = Profile.ABTestData;
        var (key, cohort) = tests.Participation ? (tests.Test.Key, $"{(int)tests.Test.Cohort}") : ("", "A1");
        Run(bundleManager, ProjectRemoteSettings.BundleManifestRequest(key, cohort, null, Utils.UseTestingDirectory,
            progress => Progress = progress, (answer, _, _) => Complete(answer is { error: null or "", data: not null } && Install(answer.data))));
    }

    bool Install(OvellAssetBundleManifest manifest)
    {
        if (manifest.Values.Any(group => group is null))
            return false;
        try
        {
            OvellAssetBundleManifest.InitManifest(manifest);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"The bundle manifest can't be stored: {exception.Message}");
            return false;
        }
        AssetBundleManager.UpdateLastCachedVersion();
        bundleManager.SetManifest(manifest);
        return true;
    }
}
