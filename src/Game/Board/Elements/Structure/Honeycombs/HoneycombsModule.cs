using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows honeycombs: the one that goo comes from shakes.</summary>
public sealed class HoneycombsModule : Module<HoneycombsImagineModule>
{
    /// <summary>The tip of their goo begins with it; the row and the column of its source follow.</summary>
    public const string TypeKey = "Honeycombs";

    public SoundController touchSound;

    protected override void Prepare(RealAttribute view, RealCell cell) => ((HoneycombsRealAttribute)view).OnTouched += () => touchSound.PlayOneShotIfAny();

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table) =>
        collapse.create.Find(made => made.tip.StartsWith(TypeKey))?.tip.Split(',') is [_, var row, var column]
            ? (table[int.Parse(row), int.Parse(column)].GetAttribute(Type) as HoneycombsRealAttribute)?.Shake()
            : null;
}
