using System;
using System.Linq;
using System.Reflection;
using Engine;

namespace Game.Foundation;

/// <summary>
/// Gives the components of an object what those of a template have. Lists and other objects are shared afterwards, not
/// copied.
/// </summary>
public static class ResetStaffs
{
    const BindingFlags Public = BindingFlags.Instance | BindingFlags.Public;

    /// <param name="log">Tells each value, and what can't be set.</param>
    public static void Reset(SceneObject obj, SceneObject template, bool addMissingComponents, bool removeExscessComponents, bool log)
    {
        ResetFields(obj, template, addMissingComponents, removeExscessComponents, log);
        ResetProperties(obj, template, false, false, log);
    }

    /// <inheritdoc cref="Reset"/>
    public static void ResetFields(SceneObject obj, SceneObject template, bool addMissingComponents, bool removeExscessComponents, bool log) =>
        ForEachKind(obj, template, addMissingComponents, removeExscessComponents, (source, target) =>
        {
            foreach (var field in source.GetType().GetFields(Public | BindingFlags.NonPublic))
            {
                var value = field.GetValue(source);
                if (log)
                    EngineLog.Info($"{field.Name}{value}");
                if (field.IsPublic && target is not null)
                    field.SetValue(target, value);
                else if (log)
                    EngineLog.Error($"{field.Name}{value} is private");
            }
        });

    /// <inheritdoc cref="Reset"/>
    public static void ResetProperties(SceneObject obj, SceneObject template, bool addMissingComponents, bool removeExscessComponents, bool log) =>
        ForEachKind(obj, template, addMissingComponents, removeExscessComponents, (source, target) =>
        {
            foreach (var property in source.GetType().GetProperties(Public))
                if (!TryCopy(property, source, target, log) && log)
                    EngineLog.Error($"{property.Name} is not supported");
        });

    static bool TryCopy(PropertyInfo property, Component source, Component target, bool log)
    {
        if (property.GetIndexParameters().Length > 0)
            return false;
        try
        {
            var value = property.GetValue(source);
            if (log)
                EngineLog.Info($"{property.Name} {value}");
            if (target is null || property.GetSetMethod() is not { } setter)
                return false;
            setter.Invoke(target, [value]);
            return true;
        }
        catch (TargetInvocationException)
        {
            return false;
        }
    }

    static void ForEachKind(SceneObject obj, SceneObject template, bool addMissing, bool removeExcess, Action<Component, Component> copy)
    {
        var (wanted, present) = (template.Components.ToArray(), obj.Components.ToArray());
        foreach (var source in wanted)
        {
            // Every object has just one transform, from its beginning.
            if (addMissing && source is not Transform && Find(obj, source.GetType()) is null)
                obj.Add((Component)StoredType.Of(source.GetType()).Create());
            copy(source, Find(obj, source.GetType()));
        }
        if (!removeExcess)
            return;
        foreach (var part in present)
            if (part is not Transform && !wanted.Any(part.GetType().IsInstanceOfType))
                part.Destroy();
    }

    static Component Find(SceneObject obj, Type kind) => obj.Components.FirstOrDefault(kind.IsInstanceOfType);
}
