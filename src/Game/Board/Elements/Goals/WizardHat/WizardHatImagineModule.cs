/*
 * After a collapse, puts three new rabbits on the board for each hat it destroyed, and records
 * them in that same collapse.
 */
using System;
using System.Collections.Generic;

namespace GameCore.Modules;

/// <summary>Three rabbits jump out of a hat that goes, each to the place of a gem.</summary>
[Serializable]
public sealed class WizardHatImagineModule : ImagineModule, IAfterCollapse
{
    public const int RabbitsInHat = 3;

    public override AttributeType Type => AttributeType.WizardHat;
    public int ExecutionOrder => 19;

    public override IEnumerable<AttributeType> Brings(TableCarcase layout) => [AttributeType.Rabbit];

    public void AfterCollapse(CollapseResult collapse, CollapseStarter[] starters)
    {
        // Two hats gone give 3 * 2 = 6 rabbits; with none gone the loop doesn't run.
        for (var left = RabbitsInHat * collapse.Of(Type, ReactionType.Destroy).Count; left > 0; left--)
            CreateRabbit(collapse);
    }

    /// <summary>
    /// WizardHatModule knows these rabbits by the tip HatKey.
    /// </summary>
    public void CreateRabbit(CollapseResult collapse) =>
        Landings.Put(new Attribute(AttributeType.Rabbit), Landings.Find(table, collapse), collapse, WizardHatModule.HatKey);
}
