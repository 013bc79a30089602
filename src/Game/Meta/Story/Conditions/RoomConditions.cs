/*
 * Checks the player's progress through rooms for story content. Some conditions ask about the
 * current room, which CurrentRoom looks up in Progress on every call, and the Specific ones name a
 * room by type and index. Those with m_Expectation compare the answer with it, so one type serves
 * for both a state and its opposite.
 */
using System.Linq;
using Engine;
using Meta.Rooms;
using static Meta.Story.CurrentRoom;

namespace Meta.Story;

static class CurrentRoom
{
    public static RoomType Kind => Progress.GetCurrentRoomType();
    public static int Number => Progress.GetCurrentRoomIndex(Kind);
}

[Stored]
public struct RoomTypeCondition(RoomType roomType) : ICondition
{
    public RoomType m_RoomType = roomType;

    public readonly bool IsValid() => Kind == m_RoomType;
}

[Stored]
public struct RoomStartedCondition : ICondition
{
    /// <summary>
    /// Left false, this asks for a room that has not been started.
    /// </summary>
    public bool m_Expectation;

    public readonly bool IsValid() => Progress.RoomIsStarted(Kind, Number) == m_Expectation;
}

[Stored]
public struct RoomCompletedCondition : ICondition
{
    public bool m_Expectation;

    public readonly bool IsValid() => Progress.RoomIsCompleted(Kind, Number) == m_Expectation;
}

[Stored]
public struct RoomIndexRequirementCondition : ICondition
{
    public LogicOperator m_LogicOperator;
    public int m_Index;

    /// <summary>
    /// The current index is on the left: LessThen with 3 holds for 2 but not for 3.
    /// </summary>
    public readonly bool IsValid() => OperatorUtils.Compare(m_LogicOperator, Number, m_Index);
}

[Stored]
public struct SpecificRoomStartedCondition : ICondition
{
    public int m_RoomIndex;
    public RoomType m_RoomType;
    public bool m_Expectation;

    public readonly bool IsValid() => Progress.RoomIsStarted(m_RoomType, m_RoomIndex) == m_Expectation;
}

[Stored]
public struct SpecificRoomCompletedCondition : ICondition
{
    public int m_RoomIndex;
    public RoomType m_RoomType;
    public bool m_Expectation;

    public readonly bool IsValid() => Progress.RoomIsCompleted(m_RoomType, m_RoomIndex) == m_Expectation;
}

/// <summary>The tutorial of the current kind of rooms is still to be seen.</summary>
[Stored]
public struct RoomTutorialCondition : ICondition
{
    public readonly bool IsValid() => !Progress.GetTutorialIsViewed(Kind);
}

/// <summary>The player can pay for one of the pieces that have a button.</summary>
[Stored]
public class AvailableFurnitureCondition : ICondition
{
    public FurnitureShopsManager m_Manager;
    public bool m_Expectation;

    /// <summary>
    /// Any is false for an empty list, so with no products on offer this is valid only when
    /// m_Expectation is false.
    /// </summary>
    public bool IsValid() => m_Manager.AvailableProducts.Any(ProductCondition.IsAffordable) == m_Expectation;
}
