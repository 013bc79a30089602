/*
 * Look walks a scene object with its components and children, or takes any other engine object as
 * it is. Fields asks the notes on each stored field for faults, and Inside follows the value into
 * nested objects and collections, which leads back to Fields. The path grows on the way, so that a
 * problem tells where it is.
 */
using System.Collections;
using System.Reflection;
using Engine;
using Game.Delivery;

namespace Content;

/// <summary>Lets the notes on stored fields judge what content holds in them.</summary>
sealed class FieldCheck(World world, List<string> problems)
{
    /// <summary>
    /// Compares by identity, so that equal but separate objects are each checked, while a shared
    /// one is checked once and objects that refer to each other don't recurse for ever.
    /// </summary>
    readonly HashSet<object> seen = new(ReferenceEqualityComparer.Instance);

    public void Look(EngineObject thing)
    {
        if (thing is SceneObject part)
            Look(part, part.Name);
        else
            Fields(thing, thing.Name);
    }

    void Look(SceneObject part, string path)
    {
        foreach (var component in part.Components)
        {
            Fields(component, $"{path}, {component.GetType().Name}");
            if ((component as global::Meta.Story.Frame)?.FindFault() is { } fault)
                problems.Add($"{path}, {component.GetType().Name}: {fault}");
        }
        foreach (var child in part.Children)
            Look(child, $"{path}/{child.Name}");
    }

    void Fields(object owner, string where)
    {
        if (!seen.Add(owner))
            return;
        foreach (var field in StoredType.Of(owner.GetType()).Fields)
        {
            var (value, place) = (field.GetValue(owner), $"{where}.{field.Name}");
            foreach (var note in field.GetCustomAttributes<FieldNoteAttribute>())
                if (note.FaultIn(value, world) is { } fault)
                    problems.Add($"{place}: {fault}");
            Inside(value, place);
        }
    }

    void Inside(object? value, string where)
    {
        // Engine objects come by themselves.
        if (value is null or string or EngineObject or Type || value.GetType() is { IsPrimitive: true } or { IsEnum: true })
            return;
        if (value is LocalizedString { IsEmpty: false } text && !TranslationManager.Translate(text.Key, text.Tag, out _))
            problems.Add($"{where}: the table {text.Tag} has no text {text.Key}");
        // Of a map only the values are followed, not the keys. Items are reported under the place
        // of their collection, without an index.
        if (value is IEnumerable items)
            foreach (var item in value is IDictionary map ? map.Values : items)
                Inside(item, where);
        else
            Fields(value, where);
    }
}
