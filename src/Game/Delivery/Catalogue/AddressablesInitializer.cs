using System.IO;
using System.Linq;
using Engine;

namespace Game.Delivery;

/// <summary>Takes the catalogues of content into use.</summary>
public sealed class AddressablesInitializer(ILogger _logger, bool _async) : LoadingOperation
{
    public override void Run()
    {
        var handle = World.Current.Catalogue.Initialize();
        if (!_async)
            handle.WaitNow();
        handle.WhenDone(_ =>
        {
            Complete(handle.Status == ContentStatus.Succeeded);
            if (Status == LoadingStatus.Failed)
                _logger.Log(LogSeverity.Error, $"Operation is aborted! The catalogue not initialized correctly. IsDone: {handle.IsDone}; Status: {handle.Status}");
        });
    }
}

public static class CatalogInfo
{
    public const string BundleVersion = "3.8.5";
    public const string FileName = $"catalog_{BundleVersion}.json";

    /// <summary>Of the catalogues that ship with the game, and their bundles.</summary>
    public static string BuiltInFolder => Path.Combine(ContentFolder.Path, "catalogue");

    public static string CacheFolderIn(Storage storage) => Path.Combine(storage.Folder, "catalogue");

    public static string GetCachedCatalogPath() => Path.Combine(CacheFolderIn(World.Current.Storage), FileName);
}

/// <summary>Takes the downloaded catalogue into use, else the one that ships with the game.</summary>
public sealed class LoadLocalAddressablesCatalogOperation(ILogger _logger) : LoadingOperation
{
    public override void Run()
    {
        if (new[] { CatalogInfo.GetCachedCatalogPath(), Path.Combine(CatalogInfo.BuiltInFolder, CatalogInfo.FileName) }.FirstOrDefault(IsThere) is not { } path)
        {
            _logger.Log(LogSeverity.Error, "Can't load cached or built-in catalog!");
            Complete(LoadingStatus.Failed);
            return;
        }
        var handle = World.Current.Catalogue.LoadFile(path);
        handle.WaitNow();
        Complete(handle.Status == ContentStatus.Succeeded);
        _logger.Log($"Local catalog {handle.Name} is loaded with status: {Status}");
    }

    bool IsThere(string path)
    {
        if (!File.Exists(path))
            _logger.Log(LogSeverity.Warning, $"Can't find catalog by path: {path}");
        return File.Exists(path);
    }
}
