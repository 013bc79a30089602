using System;
using System.Collections.Generic;
using System.IO;
using System.Runtime.Serialization;
using Engine;
using Game.Foundation;
using OvellPlugins.DataManagement;

namespace DataManagement;

/// <summary>Writes data sets, each alone or several as one. What can't be written waits, and is tried again.</summary>
static class DataFiles
{
    /// <summary>Holds all sets of a joint save until each stands in its own file.</summary>
    const string JointFile = "pl_data_together.gd";

    static readonly List<DataFile> waiting = [];
    static int openJoints;
    static bool mayBeUnfinished;

    static DataFiles() => World.OnNewWorld(() =>
    {
        waiting.Clear();
        openJoints = 0;
        mayBeUnfinished = true;
    });

    public static void Save(DataFile file)
    {
        if (!waiting.Contains(file)) waiting.Add(file);
        if (openJoints == 0) Write();
    }

    /// <summary>Saves wait until the result is disposed.</summary>
    public static IDisposable Open()
    {
        openJoints++;
        return new Joint();
    }

    /// <summary>Takes care that nothing writes the file again.</summary>
    public static void Forget(DataFile file)
    {
        FinishJointSave();
        waiting.Remove(file);
    }

    /// <summary>Brings to its end what may have been left half-way, by an earlier run too. False when the disk refuses.</summary>
    public static bool FinishJointSave()
    {
        if (!mayBeUnfinished) return true;
        var path = BinarySerializer.GetFullPath(JointFile);
        try
        {
            if (File.Exists(path))
            {
                var contents = (Dictionary<string, byte[]>)ObjectGraph.Read(SafeFile.Read(path));
                foreach (var (name, content) in contents) SafeFile.Write(BinarySerializer.GetFullPath(name), content, keepPrevious: true);
                foreach (var name in contents.Keys) SafeFile.WaitForDisk(BinarySerializer.GetFullPath(name));
                File.Delete(path);
            }
            mayBeUnfinished = false;
        }
        catch (Exception exception) when (exception is SerializationException or InvalidCastException)
        {
            mayBeUnfinished = !DataFile.PutAside(path);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"[Data Manager]: the last joint save can't be finished yet: {exception.Message}");
        }
        return !mayBeUnfinished;
    }

    static void Write()
    {
        if (waiting.Count > 0 && !(FinishJointSave() && TryWrite())) LateSaver.Call();
    }

    static bool TryWrite()
    {
        foreach (var file in waiting.ToArray())
            if (file.IsUnread) file.Reopen();
        var ready = waiting.FindAll(file => !file.IsUnread);
        if (ready.Count < waiting.Count) EngineLog.Error("[Data Manager]: part of the progress isn't saved as long as the earlier one can't be read.");
        var contents = Contents(ready);
        try
        {
            if (contents.Count > 1)
            {
                SafeFile.Write(BinarySerializer.GetFullPath(JointFile), ObjectGraph.Write(contents));
                mayBeUnfinished = true;
            }
            else
            {
                foreach (var (name, content) in contents) SafeFile.Write(BinarySerializer.GetFullPath(name), content, keepPrevious: true);
            }
            waiting.RemoveAll(ready.Contains);
            return FinishJointSave() && waiting.Count == 0;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"[Data Manager]: the progress can't be saved and will be tried again: {exception.Message}");
            return false;
        }
    }

    static Dictionary<string, byte[]> Contents(List<DataFile> files)
    {
        var contents = new Dictionary<string, byte[]>();
        foreach (var file in files)
        {
            try
            {
                contents.Add(file.Name, file.Content());
            }
            catch (SerializationException exception)
            {
                EngineLog.Error($"BinarySerialize failed for [{file.Name}] with message [{exception.Message}]");
            }
        }
        return contents;
    }

    sealed class Joint : IDisposable
    {
        bool isClosed;

        public void Dispose()
        {
            if (isClosed) return;
            isClosed = true;
            if (--openJoints == 0) Write();
        }
    }

    /// <summary>Tries again, now and then and at the last moment, what could not be saved in time.</summary>
    sealed class LateSaver : Component
    {
        const float SecondsBetween = 20;

        float secondsLeft = SecondsBetween;

        public static void Call()
        {
            if (World.Current.Find<LateSaver>() == null) World.Current.Kept.Add(new SceneObject(nameof(LateSaver))).Add<LateSaver>();
        }

        protected override void OnFrame()
        {
            secondsLeft -= World.Current.Time.RealDelta;
            if (secondsLeft > 0) return;
            secondsLeft = SecondsBetween;
            Write();
        }

        protected override void OnPause(bool paused) => Write();

        // What outlives the scenes goes last of all.
        protected override void OnDestroyed() => Write();
    }
}
