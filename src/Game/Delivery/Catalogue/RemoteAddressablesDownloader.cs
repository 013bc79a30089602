using System.Collections;
using Engine;
using Meta.Story;
using OvellPlugins.Systems;

namespace Game.Delivery;

/// <summary>Brings all that lies behind a key or label of the catalogue into the cache.</summary>
public sealed class RemoteAddressablesDownloader(string _location, ILogger logger = null) : LoadingOperation
{
    readonly ILogger _logger = logger ?? EngineLog.Logger;
    ulong? _fileLength;
    bool _isSizeUnknown;

    public override string Id => _location;

    /// <summary>What was missing when it was first asked; 0 means that there is nothing to do.</summary>
    public override ulong Size => _fileLength ??= AskSize();

    public override void Run()
    {
        if (Size > 0)
        {
            Run(AssetBundleManager.Instance, Download());
            return;
        }
        _logger.Log($"Nothing to download for <{_location}>!");
        Complete(_isSizeUnknown ? LoadingStatus.Failed : LoadingStatus.None);
    }

    ulong AskSize()
    {
        try
        {
            var size = World.Current.Catalogue.DownloadSize(_location);
            if (size == 0)
                _logger.Log($"Nothing to download for {_location}!");
            return (ulong)size;
        }
        catch (ContentException)
        {
            _logger.Log(LogSeverity.Error, $"Can't get download size for {_location}!");
            _isSizeUnknown = true;
            return 0;
        }
    }

    IEnumerator Download()
    {
        var download = World.Current.Catalogue.Download(_location);
        for (; !download.IsDone; Progress = download.Progress)
            yield return null;
        Complete(download.Status == ContentStatus.Succeeded);
        _logger.Log($"<{_location}> downloading completed with status: <{Status}>!");
    }
}

public interface IGameContentDownloader
{
    ICondition NeedToDownloadSyncCondition { get; }

    IDownloadingOperation GetDownloadingOperation();
    bool HasContentToDownload();
}

/// <summary>A feature's content, to be fetched in the background after the start.</summary>
[Stored]
public sealed class AddressablesContentDownloadInfo : IGameContentDownloader
{
    public string m_DownloadLoggerPrefix = "[Addressables Downloader]: ";
    public ICondition _condition;

    /// <summary>A key or label of the catalogue.</summary>
    public string _keyEvaluator = "";

    public ICondition NeedToDownloadSyncCondition => _condition;

    public IDownloadingOperation GetDownloadingOperation() => new RemoteAddressablesDownloader(_keyEvaluator, EngineLog.Logger.WithPrefix(m_DownloadLoggerPrefix));
    public bool HasContentToDownload() => GetDownloadingOperation().Size > 0;
}
