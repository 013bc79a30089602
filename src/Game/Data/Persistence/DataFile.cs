using System;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Runtime.Serialization;
using Engine;
using Game.Foundation;
using OvellPlugins.DataManagement;

namespace DataManagement;

/// <summary>The file of one data set, with an earlier state beside it.</summary>
/// <param name="name">The file's name.</param>
/// <param name="live">Gives the set to save.</param>
/// <param name="reopen">Looks whether the file can be opened by now.</param>
sealed class DataFile(string name, Func<DataBase> live, Action reopen)
{
    public enum State
    {
        Good,

        /// <summary>It has to be written anew.</summary>
        Damaged,

        /// <summary>It is there but can't be opened, and may be good.</summary>
        Unread,
    }

    public string Name => name;

    /// <summary>The live set began without the file, so it must not be written over it.</summary>
    public bool IsUnread { get; set; }

    public bool Exists => Array.Exists(Candidates, File.Exists);

    string FullPath => BinarySerializer.GetFullPath(name);
    string[] Candidates => [FullPath, SafeFile.PreviousOf(FullPath)];

    /// <summary>What the file holds, else what it held earlier, else a new set.</summary>
    public T Load<T>(out State state) where T : DataBase, new()
    {
        var isDamaged = false;
        var isUnread = !DataFiles.FinishJointSave();
        if (!Exists) EngineLog.Warning($"[Data manager]: File with name {name} doesn't exists type. Create new file.");

        T loaded = null;
        T partly = null;
        foreach (var path in Candidates.Where(File.Exists))
        {
            var data = new T();
            state = Read(path, data);
            isDamaged |= state == State.Damaged;
            isUnread |= state == State.Unread || state == State.Damaged && !PutAside(path);
            if (state == State.Good)
            {
                loaded = data;
                break;
            }
            partly ??= data;
        }
        state = isUnread ? State.Unread : isDamaged ? State.Damaged : State.Good;
        if (loaded is null && state != State.Good) DataBase.ProgressWasLost = true;
        return loaded ?? partly ?? new T();
    }

    public void Reopen() => reopen();

    /// <exception cref="SerializationException">The set holds something that can't be stored.</exception>
    public byte[] Content() => ObjectGraph.Write(DataBase.GetFieldsData(live()));

    public void Delete()
    {
        DataFiles.Forget(this);
        foreach (var path in Candidates.Where(File.Exists)) File.Delete(path);
        IsUnread = false;
    }

    public void PutAside()
    {
        if (File.Exists(FullPath)) PutAside(FullPath);
    }

    /// <summary>Keeps a file that doesn't count under another name.</summary>
    public static bool PutAside(string path)
    {
        try
        {
            var aside = $"{path}.aside-{World.Current.Time.UtcNow.ToString("yyyyMMdd-HHmmss", CultureInfo.InvariantCulture)}";
            File.Move(path, aside, overwrite: true);
            EngineLog.Warning($"[Data Manager]: A file that does not count is kept as {aside}");
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"[Data Manager]: {path} can't be put aside and stays as it is: {exception.Message}");
            return false;
        }
    }

    State Read(string path, DataBase data)
    {
        try
        {
            if (ObjectGraph.Read(SafeFile.Read(path), skipUnknown: true) is not FieldDataRepository record || record.ObjectType != data.GetType())
                throw new SerializationException($"{path} holds no {data.GetType()}.");
            DataBase.SetFieldsData(data, record);
            return State.Good;
        }
        catch (SerializationException exception)
        {
            EngineLog.Warning($"[Data Manager]: Something goes wrong! Create new file for {name}.");
            EngineLog.Warning($"[Data Manager]: {exception.Message}");
            return State.Damaged;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"[Data Manager]: {path} can't be opened and stays as it is: {exception.Message}");
            return State.Unread;
        }
    }
}
