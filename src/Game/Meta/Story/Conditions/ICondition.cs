/*
 * Defines the yes-or-no checks and the remembered events that gate story content, and the means to
 * combine them. ConditionsGroup asks its members in turn, and TriggerIsActivatedCondition turns an
 * ITrigger into a condition.
 */
using System.Collections.Generic;
using Engine;

namespace Meta.Story;

/// <summary>Says from the player's progress whether something may happen now.</summary>
public interface ICondition
{
    bool IsValid();
}

/// <summary>Remembers that something has happened. Once set, it stays so.</summary>
public interface ITrigger
{
    void SetTrigger();
    bool IsTriggered();
}

/// <summary>
/// The values add up: 3 is 2 + 1 and 5 is 4 + 1. No name stands for 0, so an operator left unset
/// makes Compare false.
/// </summary>
public enum LogicOperator { Equals = 1, GreaterThen = 2, LessThen = 4, GreaterThenOrEquals = 3, LessThenOrEquals = 5, NotEquals = 8 }

public static class OperatorUtils
{
    public static bool Compare(LogicOperator logicOperator, int left, int right) => logicOperator switch
    {
        LogicOperator.Equals => left == right,
        LogicOperator.GreaterThen => left > right,
        LogicOperator.GreaterThenOrEquals => left >= right,
        LogicOperator.LessThen => left < right,
        LogicOperator.LessThenOrEquals => left <= right,
        LogicOperator.NotEquals => left != right,
        _ => false,
    };
}

[Stored]
public struct ConditionsGroup(params ICondition[] conditions) : ICondition
{
    public List<ICondition> m_Conditions = [.. conditions];

    /// <summary>
    /// Stops at the first condition that fails. An empty list is valid, and so is a null one, which
    /// a default struct has because its constructor never ran.
    /// </summary>
    public readonly bool IsValid() => m_Conditions?.TrueForAll(condition => condition.IsValid()) ?? true;
}

[Stored]
public struct TriggerIsActivatedCondition : ICondition
{
    public bool m_Expectation;
    public ITrigger m_Trigger;

    public readonly bool IsValid() => m_Trigger.IsTriggered() == m_Expectation;
}
