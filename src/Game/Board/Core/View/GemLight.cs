using Engine;

namespace GameCore;

/// <summary>How gems shine: lit up as a whole, or by a glare that runs across.</summary>
static class GemLight
{
    static readonly Material material = new(new Shader("Gem light", """
        uniform shader _MainTex;
        uniform float4 _Region;
        uniform float4 _RedrawColor;
        uniform float _GemGlareCenter;

        half4 main(float2 texel) {
            half4 gem = _MainTex.eval(texel);
            float2 at = (texel - _Region.xy) / _Region.zw;
            float away = (at.x + at.y) / 2 * 0.7 + 0.15 - _GemGlareCenter;
            float glare = exp(-away * away * 90) * 0.7 * step(0.001, _GemGlareCenter);
            half light = half(min(_RedrawColor.a + glare, 1));
            return half4(mix(gem.rgb, half3(1) * gem.a, light), gem.a);
        }
        """));

    /// <summary>Lets the gem take light for as long as the tween lasts.</summary>
    public static Tween Shine(SpriteRenderer gem, Tween light) => light.Of(gem)
        .WhenStarted(() => gem.Material = material)
        .WhenEnded(() =>
        {
            gem.Material = null;
            gem.Parameters.Clear();
        });
}
