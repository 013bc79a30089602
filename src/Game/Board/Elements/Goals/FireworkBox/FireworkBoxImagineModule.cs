using System;
using System.Collections.Generic;

namespace GameCore.Modules;

/// <summary>Boxes of fireworks lie under target tiles, and open when their last one goes.</summary>
[Serializable]
public sealed class FireworkBoxImagineModule : ImagineModule, IAfterCollapse
{
#pragma warning disable IDE0051, IDE0052, CS0414 // Stored levels hold it; a box is no goal.
    List<WinCondition> win_conditions = [];
#pragma warning restore IDE0051, IDE0052, CS0414

    /// <summary>Levels store it; boxes lie where the board has them.</summary>
    public List<TableCarcase> layouts = [];

    /// <summary>Those that are still shut.</summary>
    [NonSerialized] public List<Statue> boxes;

    public override AttributeType Type => AttributeType.FireworkBox;
    public int ExecutionOrder => 30;

    public override string FindFault(TableCarcase layout) => Buried.FindFault<Statue>(layout, Type);

    public override void InitLogic(ImagineTable table)
    {
        base.InitLogic(table);
        boxes = Buried.Find<Statue>(table, Type);
        foreach (var box in boxes)
            box.Bury(table);
    }

    public void AfterCollapse(CollapseResult collapse, CollapseStarter[] starters) => boxes.RemoveAll(box => box.Uncover(table, collapse));

    public sealed class Statue() : Buried(AttributeType.FireworkBox);
}
