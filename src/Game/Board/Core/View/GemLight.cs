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
            float away = (at.x * 0.75 + at.y * 0.25) * 0.6 + 0.2 - _GemGlareCenter;
            float glare = exp(-away * away * 400) * 0.9;
            half light = half(_RedrawColor.a + glare);
            return half4(min(gem.rgb * (1 + light * 0.6) + gem.a * light * 0.3, gem.a), gem.a);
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
