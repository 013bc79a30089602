/*
 * Copies a scene object with its components and children in two passes. Outline first creates the
 * objects and components empty and notes each original with its copy in a map; Fill then copies
 * the stored fields of one component after another, passing values through CopyValue. That method
 * asks the map first, so references within the tree lead into the copy, and shared or circular
 * plain objects keep their shape. The map belongs to one tree, so each Copy makes its own cloner.
 */
using System.Collections;

namespace Engine;

/// <summary>Copies a tree of scene objects: references inside it point into the copy, those to the outside stay shared.</summary>
sealed class Cloner
{
    readonly Dictionary<object, object> copies = new(ReferenceEqualityComparer.Instance);
    readonly List<Component> components = [];

    public static SceneObject Copy(SceneObject source)
    {
        var cloner = new Cloner();
        var copy = cloner.Outline(source);
        // AfterLoaded runs at the end of each Fill, so a component's callback can meet components
        // later in the list that are still empty.
        foreach (var component in cloner.components)
            cloner.Fill(component, cloner.copies[component]);
        return copy;
    }

    // First all objects and components stand, empty: fields may point in any direction.
    SceneObject Outline(SceneObject source)
    {
        var copy = new SceneObject(source.Name, (Transform)MakeComponent(source.Transform)) { Active = source.Active, SurvivesScenes = source.SurvivesScenes };
        copies.Add(source, copy);
        // The constructor already got the Transform. A destroyed component gets no copy, so a
        // reference to it keeps pointing at the original.
        foreach (var component in source.ComponentList)
            if (component is not Transform && !component.IsDestroyed)
                copy.Add(MakeComponent(component));
        foreach (var child in source.ChildList)
            copy.AddChild(Outline(child));
        return copy;
    }

    Component MakeComponent(Component original)
    {
        components.Add(original);
        return (Component)Make(original);
    }

    object Make(object original)
    {
        var copy = StoredType.Of(original.GetType()).Create();
        // Registered before it is filled, so that an object which refers back to itself finds its
        // copy instead of being copied without end.
        copies.Add(original, copy);
        return copy;
    }

    public object? CopyValue(object? value)
    {
        if (value is null or string or Type or Delegate)
            return value is Delegate ? null : value;
        // Must come before the test for engine objects: those inside the tree have a copy here,
        // those outside are returned as they are.
        if (copies.TryGetValue(value, out var known))
            return known;
        if (value is EngineObject)
            return value;
        var type = value.GetType();
        if (StoredType.IsPlain(type))
            return value;
        switch (value)
        {
            case Array array:
                return CopyArray(array);
            case IDictionary map:
                var mapCopy = (IDictionary)Make(value);
                foreach (DictionaryEntry entry in map)
                    mapCopy.Add(CopyValue(entry.Key)!, CopyValue(entry.Value));
                return mapCopy;
            case IList list:
                var listCopy = (IList)Make(value);
                foreach (var item in list)
                    listCopy.Add(CopyValue(item));
                return listCopy;
            // Sets have no interface in common that takes any item.
            case IEnumerable set when type.IsConstructedGenericType && type.GetGenericTypeDefinition() == typeof(HashSet<>):
                var setCopy = Make(value);
                var add = type.GetMethod(nameof(HashSet<>.Add))!;
                foreach (var item in set)
                    add.Invoke(setCopy, [CopyValue(item)]);
                return setCopy;
        }
        // A boxed struct has no identity to keep, so its copy isn't registered.
        var copy = type.IsValueType ? StoredType.Of(type).Create() : Make(value);
        Fill(value, copy);
        return copy;
    }

    void Fill(object original, object copy)
    {
        (original as IStoredCallbacks)?.BeforeStored();
        StoredType.Of(original.GetType()).Copy(original, copy, this);
        (copy as IStoredCallbacks)?.AfterLoaded();
    }

    Array CopyArray(Array array)
    {
        var copy = (Array)array.Clone();
        copies.Add(array, copy);
        if (array.Rank == 1 && !StoredType.IsPlain(array.GetType().GetElementType()!))
            for (var i = 0; i < array.Length; i++)
                copy.SetValue(CopyValue(array.GetValue(i)), i);
        return copy;
    }
}
