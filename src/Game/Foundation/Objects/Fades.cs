using System;
using Engine;

namespace Game.Foundation;

/// <summary>The opacity of whatever is drawn: sprites, images, texts.</summary>
public static class Fades
{
    /// <summary>Takes any value for one from 0 to 1.</summary>
    public static void SetFade(this Renderer renderer, float value) => renderer.SetAlpha(Math.Clamp(value, 0, 1));

    public static float GetFade(this Renderer renderer) => renderer.Color.A;

    /// <summary>Takes the value as it is.</summary>
    public static void SetAlpha(this Renderer renderer, float value) => renderer.Color = renderer.Color.WithAlpha(value);
}
