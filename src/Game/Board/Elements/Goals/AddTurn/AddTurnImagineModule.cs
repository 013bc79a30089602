using System;
using System.Linq;

namespace GameCore.Modules;

/// <summary>A flask that breaks gives as many moves as its special text says.</summary>
[Serializable]
public sealed class AddTurnImagineModule : ImagineModule, ICollapseExtender
{
    /// <summary>The moves that a collapse gives, for every collapse.</summary>
    public event Action<int> OnProgressChanged;

    public override AttributeType Type => AttributeType.AddTurns;
    public int ExecutionOrder => 10;

    public float ExecutionTime(CollapseResult collapse) => DestroyTime(collapse);

    public void ExtendCollapse(CollapseResult collapse, CollapseStarter[] starters) => OnProgressChanged?.Invoke(collapse.Of(Type).Sum(MovesOf));

    /// <summary>Once the level is won its moves are paid out, and no more come.</summary>
    public static int MovesOf(CollapseBehaviour broken) => LevelFacts.IsLevelDone() ? 0 : Math.Max(broken.performed_attribute.SpecialInt, 0);
}
