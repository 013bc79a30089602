using System;
using System.Collections.Generic;
using System.Linq;
using System.Runtime.Serialization;
using Engine;
using Game.Foundation;

namespace DataManagement;

/// <summary>Takes data sets to the disk and back. All sets that wait are written as one, or wait on and are tried again.</summary>
static class Saving
{
    const string LostKey = "lost_sets";

    static readonly HashSet<DataSetKind> waiting = [];

    /// <summary>Their files hold what only another version knows. They are put aside before they are written over.</summary>
    static readonly HashSet<DataSetKind> partlyRead = [];

    static SaveFolder folder;
    static int openJoints;

    static Saving() => World.OnNewWorld(() =>
    {
        waiting.Clear();
        partlyRead.Clear();
        (folder, openJoints) = (null, 0);
        HasFailed = false;
    });

    /// <summary>
    /// In this run the disk has refused a save, and still did some time later: a program that looks for viruses may hold a file for a
    /// moment. It is tried again and again.
    /// </summary>
    public static bool HasFailed { get; private set; }

    static SaveFolder Folder => folder ?? OpenFolder();

    static string[] LostFiles => Folder.IsUnread ? Folder.Lost : ReliableStorage.GetString(LostKey).Split('/', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>
    /// The sets that began anew because nothing could be read of them. The cloud may have them still: until its copy has been looked at, they
    /// must not take their place there. Survives restarts.
    /// </summary>
    public static DataSetKind[] Lost => Array.FindAll(DataSetKind.All, kind => LostFiles.Contains(kind.FileName));

    public static void ForgetLoss() => ReliableStorage.SetString(LostKey, "");

    public static bool Has(DataSetKind kind) => Folder.ContentOf(kind.FileName) is not null;

    /// <summary>Gives a new set what was saved of it. False when that was damaged; the set then has what still fitted.</summary>
    public static bool Load(DataSetKind kind, DataBase set)
    {
        if (Folder.ContentOf(kind.FileName) is not { } content)
        {
            EngineLog.Warning($"[Data manager]: File with name {kind.FileName} doesn't exists type. Create new file.");
            return true;
        }
        try
        {
            if (ObjectGraph.ReadKnown(content, out var hasLeftOut) is not FieldDataRepository record || record.ObjectType != set.GetType())
                throw new SerializationException($"{kind.FileName} holds no {set.GetType()}.");
            if (!DataBase.SetFieldsData(set, record) || hasLeftOut)
                partlyRead.Add(kind);
            return true;
        }
        catch (SerializationException exception)
        {
            EngineLog.Warning($"[Data Manager]: Something goes wrong! Create new file for {kind.FileName}.");
            EngineLog.Warning($"[Data Manager]: {exception.Message}");
            SaveFolder.PutAside(kind.FileName);
            NoteLoss(kind.FileName);
            DataBase.ProgressWasLost = true;
            return false;
        }
    }

    public static void Save(DataSetKind kind)
    {
        waiting.Add(kind);
        Write();
    }

    public static void Delete(DataSetKind kind)
    {
        waiting.Remove(kind);
        if (Folder.IsUnread || !Folder.TryWrite(new() { [kind.FileName] = null }))
            Save(kind);
    }

    /// <summary>Saves wait until the work is done, and are then written as one. When it throws, the sets are again what they were before it.</summary>
    public static T Together<T>(Func<T> work)
    {
        var before = new SetsBefore();
        var waitingBefore = waiting.ToArray();
        openJoints++;
        try
        {
            return work();
        }
        catch
        {
            before.GiveBack();
            waiting.Clear();
            waiting.UnionWith(waitingBefore);
            throw;
        }
        finally
        {
            openJoints--;
            Write();
        }
    }

    static SaveFolder OpenFolder()
    {
        folder = new SaveFolder(DataSetKind.All.Select(kind => kind.FileName));
        if (!folder.IsUnread && folder.Lost.Length > 0)
            NoteLoss(folder.Lost);
        if (folder.HasLoss)
            DataBase.ProgressWasLost = true;
        return folder;
    }

    static void NoteLoss(params string[] files) => ReliableStorage.SetString(LostKey, string.Join('/', LostFiles.Union(files)));

    static void Write()
    {
        if (openJoints > 0 || waiting.Count == 0)
            return;
        var isSaved = (!Folder.IsUnread || TryTakeUpFolder()) && TryWrite();
        World.Current.Storage.IsBehind = !isSaved;
        if (!isSaved)
        {
            LateSaver.Call();
            return;
        }
        waiting.Clear();
        LateSaver.Rest();
    }

    static bool TryWrite()
    {
        var sets = new Dictionary<string, byte[]>();
        foreach (var kind in waiting.ToArray())
        {
            try
            {
                sets[kind.FileName] = ObjectGraph.Write(DataBase.GetFieldsData(kind.Live()));
            }
            catch (SerializationException exception)
            {
                EngineLog.Error($"BinarySerialize failed for [{kind.FileName}] with message [{exception.Message}]");
                return false;
            }
        }
        if (partlyRead.Overlaps(waiting))
            SaveFolder.PutAside();
        partlyRead.ExceptWith(waiting);
        return Folder.TryWrite(sets);
    }

    /// <summary>A game that began without its files goes on, once they can be opened, with what they have better.</summary>
    static bool TryTakeUpFolder()
    {
        var unread = Lost;
        if (OpenFolder().IsUnread)
        {
            EngineLog.Error("[Data Manager]: the progress isn't saved as long as the earlier one can't be read.");
            return false;
        }
        SaveFolder.PutAside();
        var earlier = new DataManagersCollection(Array.ConvertAll(DataBase.GetAllSavedManagers(), DataBase.GetFieldsData));
        Array.ForEach(earlier.BetterPart(unread).CreateSets(), set => set.MakeLive());
        waiting.UnionWith(DataSetKind.All);
        return true;
    }

    /// <summary>Tries again, now and then and at the last moment, what could not be saved in time.</summary>
    sealed class LateSaver : Component
    {
        const float SecondsBetween = 20;

        float secondsLeft = SecondsBetween;

        public static void Call()
        {
            if (World.Current.Find<LateSaver>() == null)
                World.Current.Kept.Add(new SceneObject(nameof(LateSaver))).Add<LateSaver>();
        }

        /// <summary>It stays: whatever is refused next, also in this frame, needs it again.</summary>
        public static void Rest() => World.Current.Find<LateSaver>().IfAlive()?.secondsLeft = SecondsBetween;

        protected override void OnFrame()
        {
            if (waiting.Count == 0)
                return;
            secondsLeft -= World.Current.Time.RealDelta;
            if (secondsLeft > 0)
                return;
            secondsLeft = SecondsBetween;
            Write();
            HasFailed |= waiting.Count > 0;
        }

        protected override void OnPause(bool paused) => Write();

        // What outlives the scenes goes last of all.
        protected override void OnDestroyed() => Write();
    }
}
