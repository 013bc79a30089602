namespace Engine;

public record struct GradientKey(float Time, Color Color);

/// <summary>A row of colours that run into each other, 0 to 1.</summary>
public sealed class Gradient
{
    /// <summary>In order of time.</summary>
    public GradientKey[] Keys = [];

    public Gradient() { }

    public Gradient(params GradientKey[] keys) => Keys = keys;

    /// <summary>The colours at even distances.</summary>
    public Gradient(params Color[] colors) =>
        Keys = [.. colors.Select((color, i) => new GradientKey(colors.Length < 2 ? 0 : i / (colors.Length - 1f), color))];

    public Color At(float time)
    {
        var keys = Keys;
        if (keys.Length == 0)
            return Color.White;
        if (time <= keys[0].Time)
            return keys[0].Color;
        for (var i = 1; i < keys.Length; i++)
            if (time < keys[i].Time)
                return Color.Lerp(keys[i - 1].Color, keys[i].Color, (time - keys[i - 1].Time) / (keys[i].Time - keys[i - 1].Time));
        return keys[^1].Color;
    }
}
