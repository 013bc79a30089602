using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Runtime.Serialization;
using Engine;
using Game.Foundation;
using OvellPlugins.DataManagement;
using static Engine.CheckedFile;

namespace DataManagement;

/// <summary>
/// The data sets on the disk. Each stands there twice: in one file of all sets, which is written first and so decides
/// what was saved, and in a file of its own. Whichever is damaged or lost is made anew from the other.
/// </summary>
sealed class SaveFolder
{
    const string AllSets = "pl_data_all.gd";

    Dictionary<string, byte[]> saved;

    public SaveFolder(IEnumerable<string> names)
    {
        var all = Read(PathOf(AllSets));
        var own = names.ToDictionary(name => name, name => Read(PathOf(name)));
        var together = Unpack(all);
        saved = new(together ?? []);
        foreach (var (name, file) in own)
            if (file.IsUsable)
                saved.TryAdd(name, file.Content);

        IsUnread = together is null && own.Values.Append(all).Any(file => file.State == Finding.Locked);
        Lost = [.. own.Keys.Where(name => !saved.ContainsKey(name))];
        if (IsUnread)
            return;
        var isAllDamaged = together is null && all.State != Finding.Missing;
        if (isAllDamaged)
            PutAside(AllSets);
        var wrong = own.Keys.Where(name => saved.TryGetValue(name, out var content) ? !own[name].Holds(content) : own[name].State == Finding.Damaged).ToList();
        foreach (var name in wrong.Where(name => own[name].State is Finding.Damaged or Finding.Unchecked))
            PutAside(name);
        HasLoss = wrong.Exists(name => !saved.ContainsKey(name)) || isAllDamaged && saved.Count == 0;
        // Without the file of all sets nobody can say whether a set that has no file of its own was ever saved.
        var isAnyDoubtful = together is null && (isAllDamaged || saved.Count > 0);
        if (!isAnyDoubtful)
            Lost = [.. Lost.Intersect(wrong)];
        if (saved.Count > 0 && (together is null || wrong.Count > 0))
            TryWrite(new(saved));
    }

    /// <summary>Files that may hold more than was read can't be opened. Nothing is written over them.</summary>
    public bool IsUnread { get; }

    /// <summary>Both copies of a set were found damaged.</summary>
    public bool HasLoss { get; }

    /// <summary>The files of the sets of which nothing could be read, though they may have been saved.</summary>
    public string[] Lost { get; }

    /// <summary>Null when the set was never saved.</summary>
    public byte[] ContentOf(string name) => saved.GetValueOrDefault(name);

    /// <summary>Saves all of the sets or, when the disk refuses, none. A set without content is deleted.</summary>
    public bool TryWrite(Dictionary<string, byte[]> sets)
    {
        var all = sets.UnionBy(saved, set => set.Key).Where(set => set.Value is not null).ToDictionary();
        try
        {
            Write(PathOf(AllSets), ObjectGraph.Write(all));
            saved = all;
            foreach (var (name, content) in sets)
                if (content is null)
                    File.Delete(PathOf(name));
                else
                    Write(PathOf(name), content, waitsForDisk: false);
            return true;
        }
        catch (Exception exception) when (SafeFile.IsRefusal(exception))
        {
            EngineLog.Error($"[Data Manager]: the progress can't be saved and will be tried again: {exception.Message}");
            return false;
        }
    }

    /// <summary>Keeps a copy of a file that is about to be written over, though it may hold something of worth.</summary>
    public static void PutAside(string name = AllSets)
    {
        var aside = $"{PathOf(name)}.aside-{World.Current.Time.UtcNow.ToString("yyyyMMdd-HHmmss", CultureInfo.InvariantCulture)}";
        try
        {
            File.Copy(PathOf(name), aside, overwrite: true);
            EngineLog.Warning($"[Data Manager]: A file that does not count is kept as {aside}");
        }
        catch (Exception exception) when (SafeFile.IsRefusal(exception))
        {
            EngineLog.Warning($"[Data Manager]: {name} can't be put aside: {exception.Message}");
        }
    }

    static string PathOf(string name) => BinarySerializer.GetFullPath(name);

    static Dictionary<string, byte[]> Unpack(CheckedFile all)
    {
        try
        {
            return all.IsGood ? ObjectGraph.Read(all.Content) as Dictionary<string, byte[]> : null;
        }
        catch (SerializationException)
        {
            return null;
        }
    }
}
