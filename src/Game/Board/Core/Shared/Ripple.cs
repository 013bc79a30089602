using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace GameCore;

/// <summary>Bends the picture in a ring around its object: as wide as the object's picture, as strong as that is opaque.</summary>
public sealed class Ripple : Component
{
    static readonly List<Ripple> all = [];

    static Ripple() => World.OnNewWorld(all.Clear);

    /// <summary>Those that are under way, the oldest first.</summary>
    public static IReadOnlyList<Ripple> All => all;

    SpriteRenderer picture;

    /// <summary>Centre in the world, radius in units, and how far it pushes, 0 to 1.</summary>
    public Vector4 Ring => new(Transform.Position.X, Transform.Position.Y, picture.Bounds.Extents.X, picture.Color.A);

    protected override void OnEnabled()
    {
        picture = Get<SpriteRenderer>();
        all.Add(this);
    }

    protected override void OnDisabled() => all.Remove(this);
}

/// <summary>Shows the camera's picture bent by the ripples.</summary>
public sealed class RippleEffect : CameraEffect
{
    /// <summary>Units that the strongest ripple pushes, and the width of its ring.</summary>
    const float Push = 0.35f, Width = 0.8f;

    static readonly string[] names = ["_Ripple0", "_Ripple1", "_Ripple2", "_Ripple3"];

    static readonly Material material = new(new Shader("Ripples", """
        uniform shader _MainTex;
        uniform float4 _Ripple0;
        uniform float4 _Ripple1;
        uniform float4 _Ripple2;
        uniform float4 _Ripple3;
        uniform float _Width;

        float2 push(float2 texel, float4 ring) {
            float2 away = texel - ring.xy;
            float far = max(length(away), 1);
            float off = (far - ring.z) / _Width;
            return away / far * exp(-off * off) * ring.w;
        }

        half4 main(float2 texel) {
            return _MainTex.eval(texel - push(texel, _Ripple0) - push(texel, _Ripple1) - push(texel, _Ripple2) - push(texel, _Ripple3));
        }
        """));

    protected override Material Through => ExplosiveAbstractAttribute.HasActiveShaders ? material : null;

    protected override bool IsOrnament => true;

    // The shader counts in pixels, from the top.
    protected override void OnFrame()
    {
        var camera = Get<Camera>();
        var unit = camera.PixelSize.Y / (2 * camera.Size);
        material.Parameters.Set("_Width", Width * unit);
        for (var i = 0; i < names.Length; i++)
        {
            var ring = i < Ripple.All.Count ? Ripple.All[^(i + 1)].Ring : default;
            var at = camera.WorldToScreen(new Vector3(ring.X, ring.Y, 0));
            material.Parameters.Set(names[i], new Vector4(at.X, camera.PixelSize.Y - at.Y, ring.Z * unit, ring.W * Push * unit));
        }
    }
}
