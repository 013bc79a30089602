/*
 * Lets story content depend on the player's state in two events, the diamond run and the Tower of
 * Champions. Each IsValid reads the data managers anew, so an answer holds only for the moment it
 * is asked.
 */
using DataManagement;
using Engine;
using Velmora.TowerOfChampions.Model;

namespace Meta.Story;

[Stored]
public abstract class DiamondRunCondition : ICondition
{
    protected static DiamondRunData Pass => DataManager<PurchasingDataManager>.Data.DiamondRunData;

    public abstract bool IsValid();
}

public class DiamondRunStageRequirementCondition : DiamondRunCondition
{
    public LogicOperator m_LogicOperator;
    public int m_Stage;

    public static string diamondRunStageText => $"Rozizar Edi Stage ({Pass.m_Stage})";

    /// <summary>
    /// The player's stage is on the left: GreaterThen with 3 holds from stage 4 on.
    /// </summary>
    public override bool IsValid() => OperatorUtils.Compare(m_LogicOperator, Pass.m_Stage, m_Stage);
}

public class DiamondRunActiveRequirementCondition : DiamondRunCondition
{
    public bool m_RequiredStatus = true;

    /// <summary>
    /// Missing data or no current event counts as inactive, so with m_RequiredStatus false those
    /// cases are valid.
    /// </summary>
    public override bool IsValid() => Pass is { m_IsActive: true, m_CurrentEvent: not null } == m_RequiredStatus;
}

public class DiamondRunPurchaseRequirementCondition : DiamondRunCondition
{
    public bool m_RequiredStatus = true;

    /// <summary>
    /// A purchase counts only while there is a current event.
    /// </summary>
    public override bool IsValid() => Pass is { m_IsPurchased: true, m_CurrentEvent: not null } == m_RequiredStatus;
}

[Stored]
public class TowerOfChampionsActiveRequirementCondition : ICondition
{
    public bool IsValid() => DataManager<EventDataManager>.Data.GetEvent<TowerOfChampionsData>().IsActive;
}
