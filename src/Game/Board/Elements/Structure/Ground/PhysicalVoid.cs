using Engine;
using GameCore.Modules;

namespace GameCore;

/// <summary>A hole that can be filled up.</summary>
public sealed class PhysicalVoidModule : Module<PhysicalVoidImagineModule>
{
    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table) =>
        SimpleDecreaseAndDestruction(collapse.Of(Type), table);
}

public sealed class PhysicalVoidRealAttribute : RealAttribute;
