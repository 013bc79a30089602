namespace Engine;

// Lists that ship with the game can be replaced by newer ones from the content service.
public sealed partial class Catalogue
{
    readonly Dictionary<string, CatalogueFile> newer = [];

    /// <summary>Takes the lists that ship with the game into use, each in the newest version that was downloaded.</summary>
    public ContentHandle Initialize()
    {
        CatalogueFile[] found = [];
        return Run("the catalogue", () => Task.Run(() =>
        {
            if (!Directory.Exists(builtInFolder))
                return;
            var paths = Directory.GetFiles(builtInFolder, "*.json").Order(StringComparer.Ordinal);
            found = [.. paths.Select(path => NewestOf(CatalogueFile.Parse(File.ReadAllBytes(path))))];
        }), () =>
        {
            Array.ForEach(found, Add);
            return Files;
        });
    }

    /// <summary>Asks the content service which lists have a newer version; the result is their ids.</summary>
    public ContentHandle CheckForUpdates(float timeLimit = 15)
    {
        var asked = files.Where(file => file.Address is not null).ToArray();
        var answers = new CatalogueFile[asked.Length];
        async Task Ask(CatalogueFile file, int i)
        {
            var request = new WebRequest(HttpMethod.Get, file.Address!) { TimeLimit = timeLimit };
            answers[i] = CatalogueFile.Parse(await request.Fetch().ConfigureAwait(false));
        }
        return Run("news of the catalogue", () => Task.WhenAll(asked.Select(Ask)), () =>
        {
            newer.Clear();
            for (var i = 0; i < asked.Length; i++)
                if (answers[i].Hash != asked[i].Hash)
                    newer[asked[i].Id] = answers[i] with { Id = asked[i].Id };
            return newer.Keys.ToArray();
        });
    }

    /// <summary>Takes newer versions that the last check found into use, and keeps them for the next start.</summary>
    public ContentHandle Update(params string[] ids)
    {
        var found = Array.ConvertAll(ids, id => newer[id]);
        void Keep() => Array.ForEach(found, file => SafeFile.Write(CachedPathOf(file.Id), file.ToJson()));
        return Run("the newer catalogue", () => Task.Run(Keep), () =>
        {
            Array.ForEach(found, Add);
            return found;
        });
    }

    /// <summary>Where the downloaded version of a list is kept.</summary>
    public string CachedPathOf(string id) => Path.Combine(Cache.Folder, Storage.FileNameFor(id) + ".json");

    CatalogueFile NewestOf(CatalogueFile shipped)
    {
        if (cache is null || !File.Exists(CachedPathOf(shipped.Id)))
            return shipped;
        try
        {
            return CatalogueFile.Parse(File.ReadAllBytes(CachedPathOf(shipped.Id)));
        }
        catch (Exception exception) when (exception is IOException or ContentException)
        {
            EngineLog.Exception(exception, $"the downloaded version of the catalogue {shipped.Id}");
            return shipped;
        }
    }
}
