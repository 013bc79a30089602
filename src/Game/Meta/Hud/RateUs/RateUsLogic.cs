using System.Collections.Generic;
using DataManagement;
using Engine;
using Meta.Story;

namespace Velmora.RateUs;

/// <summary>Says when the player may be asked for a rating, and keeps the answer.</summary>
public interface IRateUsLogic
{
    bool IsValidToShow();
    void RegisterApply();
    void RegisterDecline();
}

public interface IRateUsApplyHandler
{
    void RegisterApply();
}

public interface IRateUsDeclineHandler
{
    void RegisterDecline(IRateUsLogic logic);
}

[Stored]
public class RateUsApplyHandler : IRateUsApplyHandler
{
    public void RegisterApply()
    {
        Profile.SetUserRated();
        DataManager<Repository>.Save();
    }
}

/// <summary>Puts the next request off to a level that the player hasn't reached yet.</summary>
[Stored]
public class RateUsDeclineHandler : IRateUsDeclineHandler
{
    /// <summary>Conditions that no refusal silences must not hold the game.</summary>
    const int MostRefusalsAtOnce = 10_000;

    public virtual void RegisterDecline(IRateUsLogic logic)
    {
        for (var i = 0; i == 0 || i < MostRefusalsAtOnce && logic.IsValidToShow(); i++)
            Profile.DeclineRateUsRequest();
        DataManager<Repository>.Save();
    }
}

/// <summary>Goes by conditions that content gives.</summary>
[Stored]
public class RateUsLogic : IRateUsLogic
{
    /// <summary>By the number of refusals.</summary>
    public List<ICondition> m_SpecialConditions = [];

    public ICondition m_DefaultCondition;
    public IRateUsApplyHandler m_RateUsApplyHandler = new RateUsApplyHandler();
    public IRateUsDeclineHandler m_RateUsDeclineHandler = new RateUsDeclineHandler();

    public bool IsValidToShow()
    {
        var refusals = Profile.GetRequestDeclineCount();
        return (uint)refusals < m_SpecialConditions.Count ? m_SpecialConditions[refusals].IsValid() : m_DefaultCondition?.IsValid() == true;
    }

    public void RegisterApply() => m_RateUsApplyHandler.RegisterApply();
    public void RegisterDecline() => m_RateUsDeclineHandler.RegisterDecline(this);
}

public class RateUsLogicContainer : Record, IRateUsLogic
{
    public IRateUsLogic m_RateUsLogic;

    public bool IsValidToShow() => m_RateUsLogic?.IsValidToShow() == true;
    public void RegisterApply() => m_RateUsLogic?.RegisterApply();
    public void RegisterDecline() => m_RateUsLogic?.RegisterDecline();
}

/// <summary>The player hasn't rated, and is past a level that moves on with each refusal.</summary>
[Stored]
public struct RateUsCondition : ICondition
{
    public int m_RequestStep, m_FirstRequestLevel, m_StartRequestIndex;

    public readonly bool IsValid() =>
        !Profile.IsUserRateUs() && m_FirstRequestLevel + m_RequestStep * (Profile.GetRequestDeclineCount() - m_StartRequestIndex) < Profile.GameLevel;

    public readonly int CalculateDeclinesCount() =>
        m_StartRequestIndex + (m_RequestStep == 0 ? 0 : int.Max(Profile.GameLevel - m_FirstRequestLevel, 0) / m_RequestStep);
}

[Stored]
public struct RateUsDeclineCountCondition : ICondition
{
    public LogicOperator m_LogicOperator;
    public int m_DeclineCount;

    public readonly bool IsValid() => OperatorUtils.Compare(m_LogicOperator, Profile.GetRequestDeclineCount(), m_DeclineCount);
}

[Stored]
public struct IsUserRateUsCondition : ICondition
{
    public bool m_Expectation;

    public readonly bool IsValid() => Profile.IsUserRateUs() == m_Expectation;
}
