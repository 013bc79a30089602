using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace OvellPlugins.Drawing;

/// <summary>A pixel, as textures take it.</summary>
public record struct Color32(byte R, byte G, byte B, byte A)
{
    public static implicit operator Color32(Color color) => new((byte)(color.Argb >> 16), (byte)(color.Argb >> 8), (byte)color.Argb, (byte)(color.Argb >> 24));

    /// <summary>What is beyond whole numbers is cut off.</summary>
    public static Color32 Lerp(Color32 from, Color32 to, float t)
    {
        var start = new Vector4(from.R, from.G, from.B, from.A);
        var mixed = start + (new Vector4(to.R, to.G, to.B, to.A) - start) * float.Clamp(t, 0, 1);
        return new((byte)mixed.X, (byte)mixed.Y, (byte)mixed.Z, (byte)mixed.W);
    }
}

public interface IColorArgs;

/// <summary>How far the pointer has moved for a stamp.</summary>
public readonly record struct DeltaColorArgs(float Delta) : IColorArgs;

public interface IColorHandler
{
    Color32 GetColor();
    Color32 GetColor(IColorArgs args);
}

/// <summary>A button that chooses a colour.</summary>
public interface IColorView;

[Stored]
public class SimpleColor : IColorHandler
{
    public Color32 m_Color;

    public Color32 GetColor() => m_Color;
    public Color32 GetColor(IColorArgs args) => m_Color;
}

/// <summary>Runs through its colours as a stroke grows longer, or else as time passes.</summary>
[Stored]
public class AnimatedGradientColor : IColorHandler
{
    public Gradient m_Gradient = new();
    public float m_Speed = 0.1f;

    float _value;

    public Color32 GetColor() => After(World.Current.Time.Delta);
    public Color32 GetColor(IColorArgs args) => args is DeltaColorArgs moved ? After(moved.Delta) : GetColor();

    Color32 After(float step)
    {
        _value = (_value + m_Speed * step) % 1;
        return m_Gradient.At(_value);
    }
}

[Stored]
public class Palette
{
    public List<IColorHandler> m_Colors = [];

    public List<IColorHandler> Colors => m_Colors;
}
