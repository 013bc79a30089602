using System;
using System.Collections.Generic;
using System.IO;
using System.Runtime.Serialization;
using Engine;
using Game.Foundation;
using QVPlugins.DataManagement;

namespace DataManagement;

/// <summary>Writes data sets, each alone or several as one. What can't be written waits for the next save, pause or end of the game.</summary>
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
                foreach (var (name, content) in (Dictionary<string, byte[]>)ObjectGraph.Read(File.ReadAllBytes(path)))
                    SafeFile.Write(BinarySerializer.GetFullPath(name), content);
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
        if (waiting.Count > 0 && !(FinishJointSave() && AreReadable() && TryWrite())) LateSaver.Call();
    }

    static bool TryWrite()
    {
        var contents = Contents();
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
            waiting.Clear();
            return FinishJointSave();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"[Data Manager]: the progress can't be saved and will be tried again: {exception.Message}");
            return false;
        }
    }

    static Dictionary<string, byte[]> Contents()
    {
        var contents = new Dictionary<string, byte[]>();
        foreach (var file in waiting)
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

    // What could not be opened counts as soon as it can be, and not what was played without it.
    static bool AreReadable()
    {
        if (!waiting.Exists(file => file.IsUnread)) return true;
        openJoints++;
        foreach (var file in waiting.ToArray()) file.Reload();
        openJoints--;
        if (waiting.Exists(file => file.IsUnread))
        {
            EngineLog.Error("[Data Manager]: the progress isn't saved as long as the earlier one can't be read.");
            return false;
        }
        EngineLog.Warning("[Data Manager]: the earlier progress can be read again, and counts.");
        return true;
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

    /// <summary>Saves at the last moment what could not be saved in time.</summary>
    sealed class LateSaver : Component
    {
        public static void Call()
        {
            if (World.Current.Find<LateSaver>() == null) World.Current.Kept.Add(new SceneObject(nameof(LateSaver))).Add<LateSaver>();
        }

        protected override void OnPause(bool paused) => Write();
        protected override void OnQuit() => Write();
    }
}
