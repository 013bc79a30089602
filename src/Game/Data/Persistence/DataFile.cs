using System;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Runtime.Serialization;
using Engine;
using Game.Foundation;
using QVPlugins.DataManagement;

namespace DataManagement;

/// <summary>The file of one data set, with an earlier state beside it.</summary>
/// <param name="name">The file's name.</param>
/// <param name="live">Gives the set to save.</param>
/// <param name="reload">Makes live what the file holds.</param>
sealed class DataFile(string name, Func<DataBase> live, Action reload)
{
    enum State { Good, Damaged, Unread }

    public string Name => name;

    /// <summary>The file is there but could not be opened. It may be good, so nothing is written over it.</summary>
    public bool IsUnread { get; private set; }

    public bool Exists => Array.Exists(Candidates, File.Exists);

    string[] Candidates => [BinarySerializer.GetFullPath(name), SafeFile.PreviousOf(BinarySerializer.GetFullPath(name))];

    /// <summary>What the file holds, else what it held earlier, else a new set.</summary>
    /// <param name="isRecovered">The file was damaged and has to be written anew.</param>
    public T Load<T>(out bool isRecovered) where T : DataBase, new()
    {
        var isDamaged = false;
        IsUnread = !DataFiles.FinishJointSave();
        if (!Exists) EngineLog.Warning($"[Data manager]: File with name {name} doesn't exists type. Create new file.");

        T loaded = null;
        T partly = null;
        foreach (var path in Candidates.Where(File.Exists))
        {
            var data = new T();
            var state = Read(path, data);
            isDamaged |= state == State.Damaged;
            IsUnread |= state == State.Unread || state == State.Damaged && !PutAside(path);
            if (state == State.Good)
            {
                loaded = data;
                break;
            }
            partly ??= data;
        }
        isRecovered = isDamaged && !IsUnread;
        if (loaded is null && (isDamaged || IsUnread)) DataBase.ProgressWasLost = true;
        return loaded ?? partly ?? new T();
    }

    /// <summary>Looks whether the file can be opened by now.</summary>
    public void Reload() => reload();

    /// <exception cref="SerializationException">The set holds something that can't be stored.</exception>
    public byte[] Content() => ObjectGraph.Write(DataBase.GetFieldsData(live()));

    public void Delete()
    {
        DataFiles.Forget(this);
        foreach (var path in Candidates.Where(File.Exists)) File.Delete(path);
        IsUnread = false;
    }

    /// <summary>Keeps a damaged file under another name.</summary>
    public static bool PutAside(string path)
    {
        try
        {
            var aside = $"{path}.damaged-{World.Current.Time.UtcNow.ToString("yyyyMMdd-HHmmss", CultureInfo.InvariantCulture)}";
            File.Move(path, aside, overwrite: true);
            EngineLog.Warning($"[Data Manager]: The damaged file is kept as {aside}");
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
            if (ObjectGraph.Read(File.ReadAllBytes(path)) is not FieldDataRepository record || record.ObjectType != data.GetType())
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
