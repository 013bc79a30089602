using System.Collections.Generic;
using System.Linq;

namespace Game.Delivery;

public enum RuntimeContentLoadingType { StreamingAssets = 0, Server = 1, Cached = 2 }

/// <summary>Decides where each bundle is loaded from.</summary>
public sealed class AssetInfoFilter(AssetBundleManager _bundleManager)
{
    public RuntimeContentLoadingType GetRuntimeLoadingType(BundleInfo info) =>
        info.LoadingType == BundleLoadingType.Streaming ? RuntimeContentLoadingType.StreamingAssets
        : _bundleManager.ActualBundleIsInCache(info.Name) ? RuntimeContentLoadingType.Cached
        : RuntimeContentLoadingType.Server;

    public IDownloadingOperation CreateDownloadOperation(RuntimeContentLoadingType type, BundleInfo info) => type switch
    {
        RuntimeContentLoadingType.StreamingAssets => new StreamingBundleLoadingOperation(_bundleManager, info),
        RuntimeContentLoadingType.Cached => new CachedBundleLoadingOperation(_bundleManager, info),
        _ => new RemoteBundleLoadingOperation(_bundleManager, info),
    };

    /// <summary>Each walk through a group makes new operations.</summary>
    public Dictionary<RuntimeContentLoadingType, IEnumerable<IDownloadingOperation>> ExtractLoadingOperations(IEnumerable<BundleInfo> infos) => infos
        .Where(info => !string.IsNullOrEmpty(info.Name))
        .GroupBy(GetRuntimeLoadingType)
        .ToDictionary(group => group.Key, group => group.Select(info => CreateDownloadOperation(group.Key, info)));
}
