using System;
using System.Collections.Generic;
using Engine;
using GameCore.Modules;
using GlobalExtentions.String;

namespace GameCore;

/// <summary>When each cell of a collapse is hit: destruction spreads over the board as the player sees it spread.</summary>
public sealed class CollapseDelays
{
    /// <summary>Seconds; a point that is missing doesn't wait.</summary>
    readonly Dictionary<Point, float> delayDict = [];

    public float At(Point point) => delayDict.GetValueOrDefault(point);

    public CollapseDelays(CollapseResult collapse, RealTable table)
    {
        if (collapse.Touches(AttributeType.Rainbow))
            DelayTipped(collapse, RainbowModule.AnimationTime, RainbowModule.RainbowChainKey);
        else if (collapse.Touches(AttributeType.Primer))
            DelayTipped(collapse, PrimerModule.AnimationTime, PrimerModule.PrimerNewKey, PrimerModule.PrimerExistKey);
        else if (collapse.Touches(AttributeType.BangPowerup))
            DelayByBlasts(collapse, table);
    }

    void DelayTipped(CollapseResult collapse, float time, params ReadOnlySpan<string> tips)
    {
        foreach (var behaviour in collapse.behaviours)
            if (behaviour.tip.ContainsAny(tips))
                delayDict[behaviour.coordinates] = time;
    }

    void DelayByBlasts(CollapseResult collapse, RealTable table)
    {
        var blasts = collapse.Of(AttributeType.BangPowerup);
        for (var i = 0; i < blasts.Count; i++)
        {
            var center = blasts[i].coordinates;
            if (table[center].GetAttribute(AttributeType.BangPowerup) is not ExplosiveAbstractAttribute view)
            {
                EngineLog.Info("BUILD DELAY LIST EXPL_ATTR IS NULL");
                continue;
            }
            var start = view.DestructionTime();
            for (var cause = BangPowerupModule.CauseOf(blasts, i); cause >= 0; cause = BangPowerupModule.CauseOf(blasts, cause))
                start += view.DestructionTime();
            var strength = blasts[i].performed_attribute.PowerupSubtype;
            var step = (strength, view) switch
            {
                (BangType.Rocket, RocketRealAttribute rocket) => rocket.StepDelay,
                (BangType.Nuke, NukeRealAttribute nuke) => nuke.StepDelay,
                (BangType.Rocket, _) => NoStep("reocket_rt"),
                (BangType.Nuke, _) => NoStep("nuke_rt"),
                _ => 0,
            };
            foreach (var behaviour in collapse.behaviours)
                if (BangPowerupImagineModule.Reaches(center, strength, behaviour.coordinates))
                    Delay(behaviour.coordinates, start + step * StepsTo(behaviour.coordinates, center, strength));
        }

        static float NoStep(string name)
        {
            EngineLog.Info($"BUILD DELAY LIST {name} IS NULL");
            return 0;
        }
    }

    /// <summary>A blast goes from cell to cell; that of the strongest through those of all others, one after the other.</summary>
    static int StepsTo(Point point, Point center, BangType strength)
    {
        if (strength != BangType.Nuke)
            return Math.Max(0, (point - center).MaxAbsLenth() - 1);
        var ring = BangType.Petard;
        while (!BangPowerupImagineModule.Reaches(center, ring, point))
            ring++;
        return (int)ring + 1;
    }

    void Delay(Point point, float time) => delayDict[point] = Math.Min(time, delayDict.GetValueOrDefault(point, time));
}
