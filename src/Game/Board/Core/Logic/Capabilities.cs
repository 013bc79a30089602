using System.Collections.Generic;

namespace GameCore.Modules;

// What a rule module can do for the board. The board gathers the modules of a capability and asks them in the order of
// the level's modules; those with an ExecutionOrder run from the lowest to the highest, equal ones in the level's order.

public interface IHasExecutionOrder
{
    int ExecutionOrder { get; }
}

/// <summary>May let a swap happen; asked while the swap is tried out.</summary>
public interface ISwapAllower
{
    bool SwapAllowed(ImagineCell cell1, ImagineCell cell2);
}

/// <summary>May forbid a swap.</summary>
public interface ISwapBlocker
{
    bool SwapBlocked(ImagineCell cell1, ImagineCell cell2);
}

public interface IPossibleMoveCauser
{
    IReadOnlyList<PossibleChain> GetPossibleMoves();
}

/// <summary>May call for another collapse when nothing falls any more.</summary>
public interface ICollapseCauser
{
    bool Collapsable();
}

/// <summary>Adds its part to every collapse of a turn.</summary>
public interface ICollapseExtender : IHasExecutionOrder
{
    /// <summary>Seconds that the kind's part takes on screen.</summary>
    float ExecutionTime(CollapseResult collapse);

    void ExtendCollapse(CollapseResult collapse, CollapseStarter[] starters);
}

/// <summary>Acts on a collapse once every extender has had its turn.</summary>
public interface IAfterCollapse : IHasExecutionOrder
{
    void AfterCollapse(CollapseResult collapse, CollapseStarter[] starters);
}

/// <summary>A collapse at the end of a fall step; the turn calls none.</summary>
public interface IStepFinisher
{
    float timer { get; }
    int StepExecutionOrder { get; }
    void ExtendStepEndCollapse(CollapseResult collapse);
}

/// <summary>Acts when a turn has ended.</summary>
public interface ITurnEnd : IHasExecutionOrder
{
    void ExtendTurnEnd();
}

/// <summary>Has a collapse of its own at the end of a turn, once all has come to rest.</summary>
public interface ITurnFinisher : IHasExecutionOrder
{
    void ExtendTurnEndCollapse(CollapseResult collapse);
}

/// <summary>Its view also draws other kinds.</summary>
public interface IControlAnotherTypes
{
    AttributeType[] OhterTypes { get; }
}

/// <summary>Sends falling content another way.</summary>
public interface IOverrideMotion
{
    bool PointMotionOverrided(Point point, ref Transaction transaction);
    Point GetTeleportOut(Point pointIn);

    /// <summary>Gives a cell whose content could set out now.</summary>
    bool ProvocatesFall(ref ImagineCell cell);
}

public interface IWinConditionModule
{
    /// <summary>The level's goals of the kind.</summary>
    List<WinCondition> WinConditions { get; }

    /// <summary>The goals that the kind can have.</summary>
    List<WinConditionKey> AwailableConditions { get; }

    KeyValuePair<WinConditionKey, int>[] CalculateTurnProgress(CollapseResult collapse);
}

/// <summary>Gives elements that refill the board.</summary>
public interface IGenerationRuleModule
{
    AttributeGenerationRule GenerationRule { get; set; }
}

/// <summary>Puts elements into others that refill the board.</summary>
public interface INestedGenerationRule
{
    NestedAttributeGenerationRule NestedGenerationRule { get; set; }
    bool CanSpawn();
    AttributeType GetParentAttributeType();
}

/// <summary>Brings its kind back to the board.</summary>
public interface IRespawnRuleModule
{
    RespawnRule RespawnRule { get; set; }
    bool SpawnRequest(ref Attribute[] spawned);
}

/// <summary>A view module with something to do once the whole board stands.</summary>
public interface ILastInit
{
    void LastInitModule();
}

/// <summary>For editing tools; no module of the game has a panel.</summary>
public interface IHasEditorPanel
{
    object GetPanel();
}

/// <summary>The rules of the generators that stand on the board.</summary>
public interface IAttributeGenerator
{
    Attribute GenerateAttribute(Point p);
}

/// <summary>The rules of the death clocks.</summary>
public interface IDeathClockRule
{
    /// <summary>The turns that a new clock is given.</summary>
    int GeneratedDurability { get; }
}
