using Engine;
using GameCore.Modules;

namespace GameCore;

/// <summary>A hole that can be filled up.</summary>
public sealed class PhysicalVoidModule : Module
{
    public override ImagineModule InitModule(string data) => RuleModules.Read<PhysicalVoidImagineModule>(data);

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table) =>
        SimpleDecreaseAndDestruction(collapse.behaviours.FindAll(behaviour => behaviour.AttributeType == Type), table);
}

public sealed class PhysicalVoidRealAttribute : RealAttribute;
