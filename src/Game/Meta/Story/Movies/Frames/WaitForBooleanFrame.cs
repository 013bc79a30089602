/*
 * Holds the movie until a bool property of a component turns true, or for as long as it is true.
 * Target finds the component by its type's name, Properties lists what may be read there, and
 * GetFrame turns the chosen property into a delegate for the wait to poll. FindFault searches the
 * same list, so GetFrame asks it first. The two change handlers refill the lists of choices, the
 * object's before the component's.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Engine;
using RorirIzido;

namespace Meta.Story;

/// <summary>Waits for a property of a component. Content may name only those that are marked as operations.</summary>
public class WaitForBooleanFrame : Frame
{
    public enum BooleanType { WaitUntil = 0, WaitWhile = 1 }

    public BooleanType m_BooleanType;
    public SceneObject m_TargetObject;

    /// <summary>The full name of the component's type.</summary>
    public string m_TargetComponent = "";
    public string m_TargetBoolean = "";

    /// <summary>What an author can choose from.</summary>
    [NotStored] public List<string> m_AllComponents = [], m_AllProperties = [];

    public bool ComponentIsSelected => !string.IsNullOrEmpty(m_TargetComponent);

    /// <summary>
    /// Null if the object is gone or has no such component. Of several components of one type, the
    /// first is taken.
    /// </summary>
    Component Target => m_TargetObject.IfAlive()?.Components.FirstOrDefault(component => component.GetType().FullName == m_TargetComponent);

    /// <summary>
    /// Non-public properties count as well; what admits one is its bool type and the operation
    /// mark. Static ones are left out.
    /// </summary>
    IEnumerable<PropertyInfo> Properties => (Target.IfAlive()?.GetType().GetProperties(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic) ?? [])
        .Where(property => property.PropertyType == typeof(bool) && Attribute.IsDefined(property, typeof(OperationAttribute)));

    public override CTween GetFrame()
    {
        // A wrong name logs an error and lets the movie go on; without this check, First below
        // would throw.
        if (FindFault() is { } fault)
            return CTween.Action(() => EngineLog.Error(fault));
        // The delegate is bound to the component found now, so later changes to the names don't
        // affect a tween already built.
        var read = Properties.First(property => property.Name == m_TargetBoolean).GetMethod.CreateDelegate<Func<bool>>(Target);
        return m_BooleanType == BooleanType.WaitUntil ? CTween.WaitUntil(read) : CTween.WaitWhile(read);
    }

    public override string FindFault() =>
        Properties.Any(property => property.Name == m_TargetBoolean) ? null : $"{GetName()}: content may not read such a property";

    /// <summary>
    /// Reads, for example, "[Wait UNTIL Door(Game.Door) IsOpen]"; parts that are unset show as
    /// obj_is_null, null_comp and null_bool.
    /// </summary>
    public override string GetName() =>
        $"[Wait {(m_BooleanType == BooleanType.WaitUntil ? "UNTIL" : "WHILE")} {m_TargetObject.IfAlive()?.Name ?? "obj_is_null"}"
        + $"({(ComponentIsSelected ? m_TargetComponent : "null_comp")}) {(m_TargetBoolean is null or "" ? "null_bool" : m_TargetBoolean)}]";

    /// <summary>
    /// The component's name is cleared only when there is no object. A name that the new object
    /// lacks is kept, and FindFault then reports it.
    /// </summary>
    public void OnObjectChange()
    {
        m_AllComponents = [.. m_TargetObject.IfAlive()?.Components.Select(component => component.GetType().FullName) ?? []];
        if (m_TargetObject == null)
            m_TargetComponent = "";
    }

    /// <summary>
    /// Lists the properties of the component named now, so it belongs after OnObjectChange, which
    /// may clear that name.
    /// </summary>
    public void OnComponentChanged()
    {
        m_AllProperties = [.. Properties.Select(property => property.Name)];
        if (!ComponentIsSelected)
            m_TargetBoolean = "";
    }
}
