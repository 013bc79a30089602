using System;
using System.Collections.Generic;

namespace GameCore.Modules;

/// <summary>A refrigerator loses a point to each collapse that touches it. Its view throws the ice, and takes it off the board in the end.</summary>
[Serializable]
public sealed class RefrigeratorImagineModule : ImagineModule, ICollapseExtender
{
    [NonSerialized] public List<Refrigerator> Refrigerators;

    public override AttributeType Type => AttributeType.Refrigerator;
    public int ExecutionOrder => (int)Type;

    public float ExecutionTime(CollapseResult collapse) => DestroyTime(collapse);

    public override string FindFault(TableCarcase layout) => Footprint.FindNoSquare(RefrigeratorsOn(layout), Type);

    List<Refrigerator> RefrigeratorsOn(TableCarcase layout) => Footprint.Find<Refrigerator>(layout, Type, element => element.SpecialRefrigerator.Id);

    public override void InitLogic(ImagineTable table)
    {
        base.InitLogic(table);
        Refrigerators = RefrigeratorsOn(table);
    }

    public void ExtendCollapse(CollapseResult collapse, CollapseStarter[] starters)
    {
        var touches = collapse.Of(Type);
        collapse.behaviours.RemoveAll(touches.Contains);
        // An empty one still stands for a while, and takes no more hits.
        foreach (var refrigerator in Refrigerators.FindAll(one => one.IsTouchedBy(touches)))
            if (!refrigerator.Wear(table, Type, collapse))
                Refrigerators.Remove(refrigerator);
    }

    public sealed class Refrigerator : Footprint;
}
