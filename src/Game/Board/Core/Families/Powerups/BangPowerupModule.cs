using Engine;
using GameCore.Modules;

namespace GameCore;

/// <summary>Shows the power-ups.</summary>
public sealed class BangPowerupModule : Module
{
    public override ImagineModule InitModule(string data) => RuleModules.Read<BangPowerupImagineModule>(data);

    public override Tween CreateAttribute(Attribute attribute, RealCell cell) =>
        CreateView(attribute_prefabs[attribute.subtype], attribute, cell).Create();

    public override Tween CreateAttributeTween(Attribute attribute, RealCell cell, out RealAttribute real) =>
        (real = CreateView(attribute_prefabs[attribute.subtype], attribute, cell)).Create();

    public override Tween ExecuteCollapse(CollapseResult collapse, RealTable table) => SimpleDestruction(collapse, table);
}
