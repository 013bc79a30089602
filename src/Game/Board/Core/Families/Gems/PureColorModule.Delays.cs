using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using GameCore.Modules;
using GlobalExtentions.String;

namespace GameCore;

/// <summary>When each gem pops: destruction spreads over the board as the player sees it spread.</summary>
partial class PureColorModule
{
    const float primerTime = 0.4f;

    /// <summary>Seconds; a point that is missing doesn't wait.</summary>
    readonly Dictionary<Point, float> delayDict = [];

    float DelayAt(Point point) => delayDict.GetValueOrDefault(point);

    void BuildDelayList(CollapseResult collapse, RealTable table)
    {
        delayDict.Clear();
        if (Has(AttributeType.Rainbow))
            DelayTipped(RainbowModule.AnimationTime, RainbowModule.RainbowChainKey);
        else if (Has(AttributeType.Primer))
            DelayTipped(primerTime, "PrimerNew", "PrimerExist");
        else
            DelayByBlasts(collapse, table);

        bool Has(AttributeType type) => collapse.behaviours.Exists(behaviour => behaviour.AttributeType == type);

        void DelayTipped(float time, params string[] tips)
        {
            foreach (var behaviour in collapse.behaviours)
                if (behaviour.tip.ContainsAny(tips))
                    delayDict[behaviour.coordinates] = time;
        }
    }

    void DelayByBlasts(CollapseResult collapse, RealTable table)
    {
        var blasts = collapse.behaviours.FindAll(behaviour => behaviour.AttributeType == AttributeType.BangPowerup);
        for (var i = 0; i < blasts.Count; i++)
        {
            var center = blasts[i].coordinates;
            if (table[center].GetAttribute(AttributeType.BangPowerup) is not ExplosiveAbstractAttribute view)
            {
                EngineLog.Info("BUILD DELAY LIST EXPL_ATTR IS NULL");
                continue;
            }
            var start = view.DestructionTime() * (1 + BangPowerupModule.CausesOf(blasts, i).Count());
            var strength = blasts[i].performed_attribute.PowerupSubtype;
            var step = (strength, view) switch
            {
                (BangType.Rocket, RocketRealAttribute rocket) => rocket.StepDelay,
                (BangType.Nuke, NukeRealAttribute nuke) => nuke.StepDelay,
                (BangType.Rocket, _) => NoStep("reocket_rt"),
                (BangType.Nuke, _) => NoStep("nuke_rt"),
                _ => 0,
            };
            if (strength == BangType.Nuke)
                DelayByRings(center, start, step, collapse, table);
            else
                DelayByDistance(center, strength, start, step, table);
        }

        static float NoStep(string name)
        {
            EngineLog.Info($"BUILD DELAY LIST {name} IS NULL");
            return 0;
        }
    }

    void DelayByDistance(Point center, BangType strength, float start, float step, RealTable table)
    {
        foreach (var point in GetBangedPoints(center, strength, table))
            Delay(point, start + step * Math.Max(0, (point - center).MaxAbsLenth() - 1));
    }

    /// <summary>The blast of the strongest goes through those of all others, one after the other.</summary>
    void DelayByRings(Point center, float start, float step, CollapseResult collapse, RealTable table)
    {
        var hit = collapse.behaviours.Select(behaviour => behaviour.coordinates).ToHashSet();
        var inside = new HashSet<Point>();
        for (var strength = BangType.Petard; strength <= BangType.Nuke; strength++)
            foreach (var point in GetBangedPoints(center, strength, table))
                if (inside.Add(point) && hit.Contains(point))
                    Delay(point, start + step * ((int)strength + 1));
    }

    void Delay(Point point, float time) => delayDict[point] = Math.Min(time, delayDict.GetValueOrDefault(point, time));

    static IEnumerable<Point> GetBangedPoints(Point bomb_point, BangType powerup_type, RealTable table) =>
        BangPowerupImagineModule.GetBangMask(bomb_point, powerup_type).Where(table.imagine.PointInArray);
}
