using System.Text.Json;

namespace Service;

/// <summary>The bird's lists, which belong together. Whoever replaces one may forget what the others need.</summary>
static class BirdSettings
{
    /// <exception cref="SettingsException">Some collection could never be completed.</exception>
    public static void Check(Setting bird, Bundles bundles)
    {
        // The game looks only at the start level.
        var comes = $"{bird["general"]["collections_start_level"].Node}" is not ("" or "0");
        if (comes && bird["enabled"].Node?.GetValueKind() == JsonValueKind.False)
            throw bird["enabled"].Mistake("doesn't switch the bird off; write \"bird_collect\": null");
        Setting[] collections = [.. bird["collections"].Items], items = [.. bird["items"].Items];
        var shipped = new ServiceSettings()["live_ops"]["bird_collect"]["items"].Items.Select(NameOf).ToArray();
        foreach (var collection in collections)
        {
            var id = IdOf(collection);
            foreach (var list in (Setting[])[bird["items"], bird["rewards"]])
                if (!list.Items.Any(entry => IdOf(entry) == id))
                    throw list.Mistake($"has none for \"{id}\"; it takes the place of the shipped list");
            var strange = items.Where(item => IdOf(item) == id).Select(NameOf).Except(shipped).FirstOrDefault();
            if (strange is not null && !bundles.Offers($"bird_collection/{id}"))
                throw collection.Mistake($"has no picture of \"{strange}\"; it has to be in bundles/bird_collection/{id}.bundle");
        }

        string[] known = [.. collections.Select(IdOf), .. items.Select(NameOf)];
        var locks = collections.Concat(items).SelectMany(entry => (Setting[])[entry["collection_lock"], entry["item_lock"]]).Where(list => list.Exists);
        foreach (var condition in locks.SelectMany(list => list.Items))
            if (!known.Contains(condition.Text))
                throw condition.Mistake("names no collection, and no \"collection/item\", that there is");
    }

    static string IdOf(Setting entry) => entry["collection_id"].Text;

    static string NameOf(Setting item) => $"{IdOf(item)}/{item["item_id"].Text}";
}
