using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace GameCore;

/// <summary>Draws new elements by weights that change with the turns or with the goals reached.</summary>
/// <remarks>Holds no field itself: the rules that levels store keep theirs, in their own order.</remarks>
[Serializable]
public abstract class WeightedRule
{
    protected abstract List<ColorCurve> Curves { get; }
    protected abstract bool ByPercent { get; }
    protected abstract int CurrentCurve { get; set; }
    protected abstract List<AttributeWeight> Weights { get; }

    protected abstract Attribute Candidate(int id);
    protected abstract bool IsEnabled(int id);
    protected abstract void Enable(int id, bool active);

    public abstract int TypesCount { get; }

    public int ActiveTypesCount
    {
        get
        {
            var count = 0;
            for (var id = 0; id < TypesCount; id++)
                if (IsEnabled(id))
                    count++;
            return count;
        }
    }

    /// <summary>The candidates with their weights of now.</summary>
    public List<AttributeWeight> WeigthGroup => Weights;

    /// <summary>The candidates that can come at some time. A curve without any weight gives all alike.</summary>
    public IEnumerable<Attribute> Possible => Curves.SelectMany(curve =>
    {
        var ids = Enumerable.Range(0, Math.Min(TypesCount, curve.weigths.Count)).Where(IsEnabled).ToList();
        return ids.Where(id => curve.weigths[id] > 0 || ids.TrueForAll(other => curve.weigths[other] <= 0));
    }).Distinct().Select(Candidate);

    /// <summary>No curve leaves the board without a candidate.</summary>
    public bool AlwaysGives => Curves.Count > 0 && Curves.TrueForAll(curve => Enumerable.Range(0, Math.Min(TypesCount, curve.weigths.Count)).Any(IsEnabled));

    public float this[int attribute_id, int curve]
    {
        get => Curves[curve].weigths[attribute_id];
        set => Curves[curve].weigths[attribute_id] = value;
    }

    public float this[Attribute attribute, int curve]
    {
        get => this[IdByAttribute(attribute), curve];
        set => this[IdByAttribute(attribute), curve] = value;
    }

    public void Init()
    {
        SetTurn(1);
        SetCompletePercent(0);
    }

    public void SetTurn(int turn)
    {
        if (ByPercent)
            return;
        var ahead = 0;
        while (ahead < Curves.Count && Curves[ahead].turn_activator < turn)
            ahead++;
        UseCurveBefore(ahead);
    }

    /// <summary>Takes the share of the goals that is reached, 0 to 1.</summary>
    public void SetCompletePercent(float percent)
    {
        if (!ByPercent)
            return;
        var ahead = 0;
        while (ahead < Curves.Count && percent < Curves[ahead].percentage_activator)
            ahead++;
        UseCurveBefore(ahead);
    }

    void UseCurveBefore(int ahead)
    {
        CurrentCurve = Math.Max(ahead - 1, 0);
        ValidateWeigthGroup();
    }

    /// <summary>Fills the weight group anew from the curve in force, without the disabled candidates.</summary>
    public void ValidateWeigthGroup()
    {
        var curve = CurrentCurve < Curves.Count ? Curves[CurrentCurve].weigths : [];
        Weights.Clear();
        for (var id = 0; id < TypesCount && id < curve.Count; id++)
            if (IsEnabled(id))
                Weights.Add(new AttributeWeight(Candidate(id), curve[id]));
    }

    /// <summary>A new element, or null when there is no candidate.</summary>
    public Attribute GetAttribute() => WeigthUtility.SelectItemFromWeightGroup(Weights)?.attribute.Fresh();

    /// <summary>One of each candidate that has a weight, in random order.</summary>
    public Stack<Attribute> RandomizedColorStack()
    {
        var left = Weights.FindAll(entry => entry.weight > 0);
        var stack = new Stack<Attribute>();
        while (left.Count > 0)
        {
            var pick = World.Current.Random.Range(0, left.Count);
            stack.Push(left[pick].attribute.Fresh());
            left.RemoveAt(pick);
        }
        return stack;
    }

    /// <summary>Lets a candidate take part or not, from the next turn on.</summary>
    public void SetAttributeActive(Attribute attribute, bool active)
    {
        var changed = IdByAttribute(attribute);
        if (changed < 0)
        {
            EngineLog.Error($"Editing missing attribute {attribute.type} - {attribute.subtype}");
            return;
        }
        Enable(changed, active);
        for (var id = 0; id < TypesCount; id++)
            EngineLog.Info($"{Candidate(id).ColorSubtype} active{IsEnabled(id)}");
    }

    /// <summary>The place of the first candidate of the same kind and subtype; −1 when there is none.</summary>
    public int IdByAttribute(Attribute attribute)
    {
        for (var id = 0; id < TypesCount; id++)
            if (Candidate(id).type == attribute.type && Candidate(id).subtype == attribute.subtype)
                return id;
        return -1;
    }
}
