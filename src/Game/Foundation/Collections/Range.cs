using System;

/// <summary>The floats from <see cref="Min"/> to <see cref="Max"/>, both included.</summary>
[Serializable]
public struct Range
{
    public float Min;
    public float Max;

    public Range(float min, float max)
    {
        Min = min;
        Max = max;
    }

    public readonly bool Contains(float value) => Min <= value && value <= Max;

    /// <summary>Unlike the library's clamp, takes ends in the wrong order too.</summary>
    public readonly float Clamp(float value) => value < Min ? Min : value > Max ? Max : value;
}
