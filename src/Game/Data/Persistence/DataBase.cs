using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Runtime.Serialization;
using Engine;
using Game.Foundation;

namespace DataManagement;

/// <summary>A data set: one part of what the player owns and has reached, saved as one file and together with the others in the cloud.</summary>
[Serializable]
public abstract partial class DataBase
{
    const string LostProgressKey = "progress_was_lost";
    const BindingFlags AnyInstance = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    static readonly Dictionary<Type, FieldInfo[]> storedFields = [];

    /// <summary>There are changes that the cloud doesn't have yet. Saved with the set.</summary>
    public bool m_HasAnyChanges;

    protected DataBase() { }

    /// <summary>Takes over a saved record of the same set; what that doesn't mention keeps its default.</summary>
    protected DataBase(FieldDataRepository record)
    {
        if (record.ObjectType == GetType())
            SetFieldsData(this, record);
    }

    /// <summary>A set was damaged beyond repair, and it neither came back from the cloud nor has the player been told. Survives restarts.</summary>
    public static bool ProgressWasLost
    {
        get => World.Current.Storage.Values.GetInt(LostProgressKey) == 1;
        set
        {
            World.Current.Storage.Values.Set(LostProgressKey, value ? 1 : 0);
            World.Current.Storage.Values.Save();
        }
    }

    public void MarkAsModified()
    {
        m_HasAnyChanges = true;
        changes++;
    }

    /// <summary>
    /// Writes the live set of this kind and leaves the mark of changes as it is. It does for what every computer finds out by itself, from the
    /// service, the content or the clock: a start must not pass for progress.
    /// </summary>
    public abstract void SaveUnmarked();

    /// <summary>Numbers that tell which of two copies is ahead: the first one that differs decides.</summary>
    public abstract int[] ComparstionValues();

    internal abstract bool MakeLive();

    /// <summary>What the set holds is again what it was: changes of it were taken back.</summary>
    internal virtual void OnGivenBack() { }

    /// <summary>Above 0 when the first copy is ahead. A missing one counts as 0.</summary>
    public static int DeepComparstion(DataBase a, DataBase b)
    {
        if (a is null || b is null)
            return (a ?? b)?.ComparstionValues()[0] ?? 0;
        return a.ComparstionValues().Zip(b.ComparstionValues(), (mine, others) => mine - others).FirstOrDefault(difference => difference != 0);
    }

    /// <summary>
    /// The sets that the work saves wait for each other, and reach the disk as one: a reward never without the mark that it was
    /// given. When it throws, nothing of it remains, neither there nor in the live sets. It may hold others of its kind.
    /// </summary>
    public static T SaveTogether<T>(Func<T> work) => Saving.Together(work);

    /// <inheritdoc cref="SaveTogether{T}"/>
    public static void SaveTogether(Action work) => Saving.Together(() =>
    {
        work();
        return true;
    });

    /// <summary>The saved form of the object: all its fields, in declared order.</summary>
    public static FieldDataRepository GetFieldsData<T>(T target) where T : DataBase =>
        new(Array.ConvertAll(FieldsOf(target.GetType()), field => new FieldData(field.Name, field.FieldType, field.GetValue(target))), target.GetType());

    /// <summary>Gives back what still has a field. False when something has none.</summary>
    /// <exception cref="SerializationException">The record has no fields, or a value doesn't fit its field. All others are set.</exception>
    public static bool SetFieldsData<T>(T target, FieldDataRepository record) where T : DataBase
    {
        var fields = FieldsOf(target.GetType()).ToDictionary(field => field.Name);
        string misfit = null;
        var isWhole = true;
        foreach (var data in record.Fields ?? throw new SerializationException("The record has no fields."))
        {
            if (data.FieldName is null || !fields.TryGetValue(data.FieldName, out var field))
            {
                isWhole = false;
                EngineLog.Warning($"Left out of what was stored: {target.GetType()} has no {data.FieldName}.");
                continue;
            }
            if (data.Value is null ? field.FieldType.IsValueType : !field.FieldType.IsInstanceOfType(data.Value))
                misfit = $"{data.FieldName} is {data.Value?.GetType().ToString() ?? "missing"}, not {field.FieldType}.";
            else if (!GraphReader.KeepsItsDefault(field, data.Value))
                field.SetValue(target, data.Value);
        }
        if (misfit is not null)
            throw new SerializationException(misfit);
        return isWhole;
    }

    /// <exception cref="SerializationException">The record is none of a data set, or doesn't fit it.</exception>
    public static DataBase Create(FieldDataRepository record)
    {
        if (DataSetKind.Of(record.ObjectType) is null)
            throw new SerializationException($"{record.ObjectType} is no data set.");
        var made = (DataBase)Activator.CreateInstance(record.ObjectType);
        SetFieldsData(made, record);
        return made;
    }

    /// <summary>Loads the set anew; the live one stays.</summary>
    public static bool GetData(Type type, out DataBase manager)
    {
        manager = DataSetKind.Of(type)?.Saved();
        if (manager is null)
            EngineLog.Warning($"[Data Manager]: Assembly of DataManager<> doesn't contains type [{type}]!");
        return manager is not null;
    }

    /// <summary>Makes a set that came from outside the live one.</summary>
    public static bool SetData(DataBase newData, bool save)
    {
        var result = newData.MakeLive();
        if (save && result)
        {
            newData.MarkAsModified();
            newData.SaveUnmarked();
        }
        else
        {
            EngineLog.Warning($"[Data Manager]: Can't deserialize data manager with type {newData.GetType()}; save: {save}; result: {result};");
        }
        return result;
    }

    /// <inheritdoc cref="SetData(DataBase, bool)"/>
    /// <exception cref="SerializationException">The record is none of a data set, or doesn't fit it.</exception>
    public static bool SetData(FieldDataRepository record, bool save) => SetData(Create(record), save);

    /// <summary>Every set as it is saved.</summary>
    public static DataBase[] GetAllSavedManagers() => Array.ConvertAll(DataSetKind.All, kind => kind.Saved());

    /// <summary>The cloud lacks something: it missed an upload, or there was none since the last change. Known also after a restart.</summary>
    public static bool HasUncommitedChanges() => Array.Exists(SyncedSets, set => set.m_HasAnyChanges);

    // The mark of changes comes last, as it is inherited.
    static FieldInfo[] FieldsOf(Type type)
    {
        if (!storedFields.TryGetValue(type, out var fields))
        {
            var own = type.GetFields(AnyInstance | BindingFlags.DeclaredOnly).Where(field => !field.IsDefined(typeof(NonSerializedAttribute)));
            fields = [.. own, typeof(DataBase).GetField(nameof(m_HasAnyChanges))];
            storedFields[type] = fields;
        }
        return fields;
    }
}
