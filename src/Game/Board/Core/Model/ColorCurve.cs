using System;
using System.Collections.Generic;
using System.Linq;

namespace GameCore;

/// <summary>The weights of all candidates of a rule for one stretch of a level. Levels store it.</summary>
[Serializable]
public sealed class ColorCurve
{
    public float percentage_activator;
    public int turn_activator = 1;
    public List<float> weigths = [];

    public ColorCurve() { }

    public ColorCurve(float below_complete_percentage, float default_weight, int count)
    {
        percentage_activator = below_complete_percentage;
        weigths.AddRange(Enumerable.Repeat(default_weight, Math.Max(count, 0)));
    }

    public ColorCurve(ColorCurve to_copy)
    {
        percentage_activator = to_copy.percentage_activator;
        turn_activator = to_copy.turn_activator;
        weigths.AddRange(to_copy.weigths);
    }
}

/// <summary>One candidate with its weight of now.</summary>
[Serializable]
public sealed class AttributeWeight : IHasWeight
{
    public Attribute attribute;
    public float weight;

    public AttributeWeight(Attribute attribute, float weight)
    {
        this.attribute = attribute;
        this.weight = weight;
    }

    public AttributeWeight(AttributeWeight to_copy) : this(to_copy.attribute.Copy(), to_copy.weight) { }

    public float Weight { get => weight; set => weight = value; }
}
