using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows ducks. What a duck carries is its view's secret: this module puts it on the board, for the rules too.</summary>
public sealed class DuckModule : Module<DuckImagineModule>
{
    public const string DuckKey = "Duck";

    /// <summary>Seconds until one that hops shows up again, and a new one after the blow that took the last.</summary>
    const float HopTime = 0.5f;

    public SoundController FlyAwaySound, MoveSound;
    public Particles m_Trail;
    public SpriteRenderer m_FlyObject;

    public int MaxColorCount => Rules.weigthGroup.Count;

    protected override void Prepare(RealAttribute view, RealCell cell) => ((DuckRealAttribute)view).GenerateBonus(Rules.GetRandomAttribute, Rules.weigthGroup);

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table)
    {
        var bonuses = Destroy(collapse, table);
        var hops = Hops.MoveViews<DuckRealAttribute>(collapse, table);
        foreach (var (duck, _) in hops)
            duck.Expect(() => duck.DestroyTween()
                .InsertCallback(HopTime, () => duck.Transform.LocalPosition = Vector3.Zero)
                .Append(duck.CreateTween()))();
        if (hops.Count > 0)
            new Sequence().AppendCallback(MoveSound.PlayIfAny).InsertCallback(HopTime, MoveSound.PlayIfAny).Of(this);
        return BringForth(collapse.Of(Type, ReactionType.Create), come => come.tip == DuckKey, table, _ => table.StrikeTimes.End + HopTime).Insert(0, bonuses);
    }

    /// <summary>The ducks that were hit go, and their bonuses fly to cells of chance, as far as there are any.</summary>
    public Sequence? Destroy(CollapseResult collapse, RealTable table)
    {
        var hits = collapse.Of(Type, ReactionType.Destroy);
        if (hits.Count == 0)
            return null;
        var free = Landings.Find(table.imagine, collapse).Where(cell => !table.AreRulesAhead(cell.coordinates));
        var places = new Queue<ImagineCell>(free.Shuffle());
        var flights = new Sequence();
        foreach (var hit in hits)
        {
            if (table[hit.coordinates].GetAttribute(Type) is not DuckRealAttribute duck)
                continue;
            foreach (var bonus in duck.Attributes.Take(places.Count))
            {
                var place = places.Dequeue();
                bonus.durability = bonus.type == AttributeType.RubikCube ? 3 : bonus.durability;
                Landings.Replace(place, bonus);
                var flight = new Throw(m_FlyObject, m_Trail, duck.m_BonusTemplate, duck.GetSprite(bonus));
                flights.Insert(table.StrikeTimes.At(hit.coordinates), flight.To(table[place.coordinates], bonus, collapse, table));
            }
        }
        return ShowHits(hits, table, sound: _ => FlyAwaySound.PlayOneShotIfAny())?.Insert(0, flights);
    }
}
