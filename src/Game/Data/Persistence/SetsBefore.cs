using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace DataManagement;

/// <summary>What the live sets hold at one moment. It can be given back to the very same objects: others know them, and listen to them.</summary>
sealed class SetsBefore
{
    static readonly Dictionary<Type, FieldInfo[]> fieldsByType = [];

    readonly DataBase[] sets = Array.ConvertAll(DataSetKind.All, kind => kind.Live());
    readonly HashSet<object> seen = new(ReferenceEqualityComparer.Instance);
    readonly List<Action> givingBack = [];

    public SetsBefore()
    {
        var unseen = new Stack<object>(sets);
        while (unseen.TryPop(out var next))
            foreach (var part in Remember(next))
                if (CanChange(part))
                    unseen.Push(part);
    }

    public void GiveBack()
    {
        givingBack.ForEach(static give => give());
        foreach (var (kind, set) in DataSetKind.All.Zip(sets))
        {
            if (kind.Live() != set)
                set.MakeLive();
            set.OnGivenBack();
        }
    }

    /// <returns>What the object refers to.</returns>
    IEnumerable<object> Remember(object owner)
    {
        // A value has been copied with whatever holds it.
        var isValue = owner is ValueType;
        if (!isValue && !seen.Add(owner))
            return [];
        if (owner is Array array)
        {
            var elements = (Array)array.Clone();
            givingBack.Add(() => Array.Copy(elements, array, array.Length));
            return elements.GetType().GetElementType().IsPrimitive ? [] : elements.Cast<object>();
        }
        var fields = FieldsOf(owner.GetType());
        var values = Array.ConvertAll(fields, field => field.GetValue(owner));
        if (!isValue)
            givingBack.Add(() =>
            {
                foreach (var (field, value) in fields.Zip(values))
                    field.SetValue(owner, value);
            });
        return values;
    }

    // Sets also refer to what isn't theirs, such as a request that runs. They keep the reference, and it goes on.
    static bool CanChange(object part) => part switch
    {
        null or string or Type or Delegate => false,
        Array => true,
        _ => part.GetType() is { IsPrimitive: false, IsEnum: false } type && (type.IsValueType || type.IsDefined(typeof(SerializableAttribute), inherit: false)),
    };

    // Whoever has begun to listen meanwhile goes on listening.
    static FieldInfo[] FieldsOf(Type type)
    {
        if (!fieldsByType.TryGetValue(type, out var fields))
        {
            const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
            var declared = new List<FieldInfo>();
            for (var level = type; level is not null; level = level.BaseType)
                declared.AddRange(level.GetFields(own).Where(field => !field.FieldType.IsSubclassOf(typeof(Delegate))));
            fieldsByType[type] = fields = [.. declared];
        }
        return fields;
    }
}
