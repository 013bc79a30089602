using System.Collections;
using System.Linq;
using Engine;

namespace Game.Delivery;

/// <summary>Asks the service for newer catalogues, and takes them into use.</summary>
public sealed class LoadRemoteAddressablesCatalogOperation(ILogger _logger) : LoadingOperation
{
    public override string Id => "remote_catalog";

    public override void Run() => Run(AssetBundleManager.Instance, Load());

    IEnumerator Load()
    {
        _logger.Log("Checking for catalog updates...");
        var check = World.Current.Catalogue.CheckForUpdates();
        yield return check;
        if (check.Result is not string[] { Length: > 0 } ids)
        {
            if (check.Error is null)
                _logger.Log("All content catalogs are up to date!");
            else
                _logger.Log(LogSeverity.Warning, $"Unable to check for catalog updates! {check.Error.Message}");
            Complete(check.Error is null);
            yield break;
        }

        _logger.Log($"Need to update catalogs:\n{string.Concat(ids.Select(id => $"\t{id}\n"))}");
        _logger.Log("Starts to update content catalogs...");
        var update = World.Current.Catalogue.Update(ids);
        for (; !update.IsDone; Progress = update.Progress)
            yield return null;
        Complete(update.Error is null);
        _logger.Log($"Catalog update completed with result: {Status}");
        if (update.Error is not null)
            _logger.Log(LogSeverity.Warning, $"Catalog not updated with error: {update.Error.Message}");
    }
}
