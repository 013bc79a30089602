using System.Collections.Generic;
using System.Linq;
using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows fireworks: each one that goes sends its lamps at other cells.</summary>
public sealed class FireworksModule : Module<FireworksImagineModule>
{
    const int Lamps = 3;

    /// <summary>Seconds in which the lamps light up.</summary>
    const float FuseTime = 0.3f;

    public SoundController activateSound, hitSound;

    /// <summary>An element that doesn't keep its colour takes one of the gems' here.</summary>
    public override Tween? CreateAttribute(Attribute attribute, RealCell cell)
    {
        if (!attribute.SpecialBool)
            attribute.ColorSubtype = ImagineModule.DrawColor(Rules.weigthGroup);
        return CreateView(attribute, cell).Create();
    }

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table)
    {
        var launchers = new List<FireworksRealAttribute>();
        var sequence = ShowHits(collapse, table, (_, view) =>
        {
            launchers.Add((FireworksRealAttribute)view);
            return null;
        });
        return sequence?.InsertCallback(table.StrikeTimes.End, () =>
            Launch(launchers, FireworksUtils.CreateTargetList(collapse.behaviours, table, Lamps * launchers.Count), table));
    }

    // It runs by itself: a collapse may be cut short, and the bang must keep its time.
    void Launch(List<FireworksRealAttribute> launchers, List<ImagineCell> targets, RealTable table)
    {
        activateSound.PlayOneShotIfAny();
        foreach (var (i, launcher) in launchers.Index())
            launcher.PlayParticles().InsertCallback(FuseTime, () =>
            {
                foreach (var (lamp, target) in launcher.lamps.Zip(targets.Skip(Lamps * i)))
                    lamp.Fly(table[target.coordinates], hitSound);
                launcher.Destruction(0);
            });
        Projectile.Bang(targets, table, FuseTime);
    }
}
