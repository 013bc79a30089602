using Engine;

namespace Game.Foundation;

public static class PropertyBlockTweens
{
    /// <summary>Runs a value of the renderer's shader from one end to the other, for this renderer alone.</summary>
    public static Tween TweenProperty(this Renderer renderer, string property_key, float from, float to, float time) =>
        Tween.Value(from, to, time, now => renderer.Parameters.Set(property_key, now)).Of(renderer);

    /// <inheritdoc cref="TweenProperty(Renderer, string, float, float, float)"/>
    public static Tween TweenProperty(this Renderer renderer, string property_key, Color from, Color to, float time) =>
        Tween.Value(from, to, time, now => renderer.Parameters.Set(property_key, now)).Of(renderer);
}
