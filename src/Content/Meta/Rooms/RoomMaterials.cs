using Engine;
using Meta.Rooms;

namespace Content.Rooms;

/// <summary>What rooms ask their scene for.</summary>
static class RoomMaterials
{
    /// <summary>How much of a light rim lies on a place of the chosen piece.</summary>
    const string Rim = """
        uniform shader _MainTex;
        uniform float4 _Region;

        const float rim = 5;

        // Shadows are faint, and stay dark.
        half solidAt(float2 texel) {
            float2 place = (texel - _Region.xy) / _Region.zw;
            return place == saturate(place) ? smoothstep(0.5, 0.9, _MainTex.eval(texel).a) : 0;
        }

        half rimAt(float2 texel) {
            half around = min(min(solidAt(texel + float2(rim, 0)), solidAt(texel - float2(rim, 0))), min(solidAt(texel + float2(0, rim)), solidAt(texel - float2(0, rim))));
            float slant = rim * 0.7;
            around = min(around, min(min(solidAt(texel + slant), solidAt(texel - slant)), min(solidAt(texel + float2(slant, -slant)), solidAt(texel + float2(-slant, slant)))));
            return solidAt(texel) * (1 - around);
        }

        """;

    public static FurnitureShopsManager.SelectionMaterial All() => new()
    {
        [MaterialSelection.Selection] = new(new Shader("Rooms/Selection", Rim + """
            uniform half4 _RedrawColor;

            half4 main(float2 texel) {
                half4 color = _MainTex.eval(texel);
                half light = max(_RedrawColor.a * solidAt(texel), rimAt(texel));
                return half4(mix(color.rgb, _RedrawColor.rgb * color.a, light), color.a);
            }
            """)),
        [MaterialSelection.Skeletal] = new(new Shader("Rooms/Figure", Rim + """
            uniform half _Alpha, _Chosen;

            half4 main(float2 texel) {
                half4 color = _MainTex.eval(texel);
                half light = _Chosen > 0 ? rimAt(texel) : 0;
                return half4(mix(color.rgb, half3(1, 0.97, 0.88) * color.a, light), color.a) * _Alpha;
            }
            """)),
        [MaterialSelection.ObjectFurnitureAnimationMask] = new(new Shader("Rooms/Blend", """
            uniform shader _NewTex, _OldTex, _ColorMask, _TransitionTex;
            uniform float4 _NewTex_Region, _OldTex_Region, _ColorMask_Region, _TransitionTex_Region;
            uniform half4 _ColorNew, _ColorOld;
            uniform float _Timing;

            const float edge = 0.04;

            float2 within(float4 region, float2 place) { return region.xy + place * region.zw; }

            half4 main(float2 texel) {
                float2 place = (texel - _NewTex_Region.xy) / _NewTex_Region.zw;
                half tinted = _ColorMask.eval(within(_ColorMask_Region, place)).r;
                half4 before = _OldTex.eval(within(_OldTex_Region, place)) * mix(half4(1), _ColorOld, tinted);
                half4 after = _NewTex.eval(texel) * mix(half4(1), _ColorNew, tinted);
                half done = saturate((_Timing * (1 + edge) - _TransitionTex.eval(within(_TransitionTex_Region, place)).r) / edge);
                half4 color = mix(before, after, done);
                // A line of light runs ahead of the new look.
                return half4(mix(color.rgb, half3(color.a), done * (1 - done) * 2), color.a);
            }
            """)),
        [MaterialSelection.ObjectFurniture] = new() { Name = "Rooms/Plain" },
        [MaterialSelection.PaticleRoom] = new() { Name = "Rooms/Light", IsAdditive = true },
    };

    /// <summary>For the pictures of rooms that are locked.</summary>
    public static Material Grey() => new(new Shader("Rooms/Grey", """
        uniform shader _MainTex;

        half4 main(float2 texel) {
            half4 color = _MainTex.eval(texel);
            return half4(dot(color.rgb, half3(0.3, 0.55, 0.15)) * half3(0.74, 0.7, 0.68), color.a);
        }
        """));
}
