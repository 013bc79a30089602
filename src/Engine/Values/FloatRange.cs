namespace Engine;

/// <summary>A number between two others, drawn anew each time; one number alone stands for itself.</summary>
public record struct FloatRange(float Min, float Max)
{
    public readonly float Draw(RandomSource random) => Min == Max ? Min : random.Range(Min, Max);

    public static implicit operator FloatRange(float value) => new(value, value);
    public static implicit operator FloatRange((float Min, float Max) range) => new(range.Min, range.Max);
}
