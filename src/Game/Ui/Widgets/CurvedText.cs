using System;
using System.Collections.Generic;
using Engine;

namespace Game.Ui;

/// <summary>Bends the text of its object into an arch.</summary>
public class CurvedText : Component, ITextEffect
{
    /// <summary>Of the circle that the text's middle lies on, in units of the canvas.</summary>
    public float Radius = 900;

    public string Text
    {
        get => Get<Text>().Content;
        set => Get<Text>().Content = value;
    }

    public void Change(List<GlyphVertex> letters)
    {
        var radius = Radius * Get<Text>().SettingsFor(Rectangle.Size).ScaleFactor;
        for (var i = 0; i < letters.Count; i++)
        {
            var flat = letters[i].Position;
            var (sin, cos) = MathF.SinCos(flat.X / radius);
            letters[i] = letters[i] with { Position = new((radius + flat.Y) * sin, (radius + flat.Y) * cos - radius, flat.Z) };
        }
    }
}
