/*
 * Copies the marked fields of an object into a FieldDataRepository and puts such data back by
 * field name, using reflection. The static GetData and SetData do the work for any owner;
 * StoredDataBehavior passes itself to them.
 */
using System;
using System.Linq;
using System.Reflection;
using Engine;

namespace Game.Foundation;

public interface IStoredData
{
    FieldDataRepository GetData();
    void SetData(FieldDataRepository repository);
}

/// <summary>Marks a field that <see cref="StoredDataBehavior"/> saves.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class StoredDataAttribute : Attribute
{
    public string MethodToInvoke;
}

/// <summary>A component whose marked fields can be saved and given back.</summary>
public abstract class StoredDataBehavior : Component, IStoredData
{
    public FieldDataRepository GetData() => GetData(this);

    /// <summary>Gives back what still has a field, marked or not.</summary>
    public void SetData(FieldDataRepository repository) => SetData(this, repository);

    internal static FieldDataRepository GetData(object owner)
    {
        // The attribute only decides what is saved; SetData doesn't look at it.
        var marked = FieldsOf(owner).Where(field => field.IsDefined(typeof(StoredDataAttribute), inherit: false));
        return new FieldDataRepository([.. marked.Select(field => new FieldData(field.Name, field.FieldType, field.GetValue(owner)))], owner.GetType());
    }

    internal static void SetData(object owner, FieldDataRepository repository)
    {
        // Names must be unique among the fields, or ToDictionary throws. Data without a matching
        // field is skipped, and fields without data keep their value.
        var fields = FieldsOf(owner).ToDictionary(field => field.Name);
        foreach (var data in repository.Fields)
            if (fields.TryGetValue(data.FieldName, out var field))
                field.SetValue(owner, data.Value);
    }

    /// <summary>
    /// Inherited fields are included, except those private to a base class.
    /// </summary>
    static FieldInfo[] FieldsOf(object owner) =>
        owner.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);
}
