using System.Numerics;
using Engine;

namespace GameCore;

/// <summary>How gems shine: lit up as a whole, by a glare that runs across, or by one that stands at a place.</summary>
static class GemLight
{
    static readonly Material material = new(new Shader("Gem light", """
        uniform shader _MainTex;
        uniform float4 _Region;
        uniform float4 _RedrawColor;
        uniform float4 _GemGlareCenter;

        half4 main(float2 texel) {
            half4 gem = _MainTex.eval(texel);
            float2 at = (texel - _Region.xy) / _Region.zw;
            float away = _GemGlareCenter.z > 0
                ? length(at - float2(_GemGlareCenter.x, 1 - _GemGlareCenter.y)) * 0.1
                : (at.x * 0.75 + at.y * 0.25) * 0.6 + 0.2 - _GemGlareCenter.x;
            float glare = exp(-away * away * 400) * 0.9;
            half light = half(_RedrawColor.a + glare);
            return half4(min(gem.rgb * (1 + light * 0.6) + gem.a * light * 0.3, gem.a), gem.a);
        }
        """));

    /// <summary>Lets the glare stand at a place of the gem: its middle is at a half on each axis.</summary>
    public static void Place(SpriteRenderer gem, Vector3 center)
    {
        gem.Material = material;
        gem.Parameters.Set(RealTable.GemGlareCenter, new Vector4(center, 0));
    }

    /// <summary>Lets the gem take light for as long as the tween lasts.</summary>
    public static Tween Shine(SpriteRenderer gem, Tween light) => light
        .WhenStarted(() => gem.Material = material)
        .WhenEnded(() =>
        {
            gem.Material = null;
            gem.Parameters.Clear();
        });
}
