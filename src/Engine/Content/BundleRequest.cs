namespace Engine;

/// <summary>Brings a bundle of a given name and hash: from the cache when it is there, else from the web into the cache.</summary>
public sealed class BundleRequest(string address, string name, string hash, DownloadCache cache) : WebRequest(HttpMethod.Get, address)
{
    /// <summary>Opens the downloaded bundle.</summary>
    public Bundle TakeBundle(IContentNames? outside = null) =>
        Result == WebResult.Success
            ? Bundle.Open(name, File.ReadAllBytes(cache.PathOf(name, hash)), outside)
            : throw new ContentException($"the bundle {name} was not downloaded: {Error}");

    protected override async Task<byte[]> Receive(Stream body, long? length, CancellationToken token)
    {
        var download = cache.NewDownload();
        try
        {
            using (var file = File.Create(download))
                await Copy(body, file, length, token).ConfigureAwait(false);
            cache.Store(name, hash, download);
        }
        finally
        {
            File.Delete(download);
        }
        return [];
    }

    protected override long SizeLimit => 256 << 20;

    protected override bool IsAnswered => cache.Contains(name, hash);
}
