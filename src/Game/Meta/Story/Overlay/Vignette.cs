using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using RorirIzido;

namespace Meta.Story;

/// <summary>Darkens the screen but for a hole: a circle, or what is white in a texture.</summary>
public class Vignette : Component
{
    const string VignettePower = "_VignettePower", VignetteCirclePower = "_VignetteCirclePower", VignetteCircleSize = "_VignetteCircleSize",
        VignetteCircleAspect = "_VignetteCircleAspect", Position = "_Position", HoleShape = "_HoleShape", Scale = "_HoleScale", View = "_View", Unit = "_Unit";

    // A circle of size 1 has a radius of a fifth of the usual view's height, and so keeps to what it lights in a narrow window; an aspect of 0.5 is round.
    static readonly Shader shader = new("UI/Custom/Vignette", """
        uniform float2 _MainTex_Size;
        uniform shader _MainTex;
        uniform shader _HoleShape;
        uniform float2 _HoleShape_Size;
        uniform float4 _View;
        uniform float _Unit;
        uniform float4 _Position;
        uniform float4 _HoleScale;
        uniform float _VignettePower;
        uniform float _VignetteCirclePower;
        uniform float _VignetteCircleSize;
        uniform float _VignetteCircleAspect;

        half4 main(float2 texel) {
            float2 part = texel / _MainTex_Size;
            float2 away = _View.xy + float2(part.x, 1 - part.y) * _View.zw - _Position.xy;
            float radius = max(_VignetteCircleSize * _Unit, 0.0001);
            float circle = 1 - smoothstep(0.86, 1.1, length(away / float2(2 * _VignetteCircleAspect, 1)) / radius);
            float2 inShape = away / max(_HoleScale.xy, 0.0001) + 0.5;
            float shape = inShape == saturate(inShape) ? _HoleShape.eval(inShape * _HoleShape_Size).r : 0;
            float dark = 0.72 * _VignettePower * (1 - max(circle, shape) * _VignetteCirclePower);
            return half4(half3(0.11, 0.05, 0.12) * dark, dark);
        }
        """);

    public static Texture Black { get; } = new("Black", 1, 1, [0, 0, 0, 255]);

    public Material m_MaterialSample;
    public RawImage m_Image;

    Material material;
    Texture m_HoleTexture;
    (SceneObject Owner, Func<Vector2> Center) followed;

    /// <summary>The overlay's own copy of the sample.</summary>
    public Material Material => material.IfAlive() ?? MakeMaterial();

    /// <summary>0 shows nothing, 1 is fully dark.</summary>
    public float ScreenFadePower
    {
        get => Read(VignettePower).X;
        set
        {
            Material.Parameters.Set(VignettePower, value);
            ShowIfNeeded();
        }
    }

    /// <summary>How clear the hole is.</summary>
    public float CircleScreenFadePower { get => Read(VignetteCirclePower).X; set => Material.Parameters.Set(VignetteCirclePower, value); }
    public float CircleSize { get => Read(VignetteCircleSize).X; set => Material.Parameters.Set(VignetteCircleSize, value); }
    public float CircleAspect { get => Read(VignetteCircleAspect).X; set => Material.Parameters.Set(VignetteCircleAspect, value); }

    /// <summary>The middle of the hole, in the world.</summary>
    public Vector2 HoleOrCirclePosition
    {
        get => Read(Position).AsVector2();
        set
        {
            followed = default;
            Material.Parameters.Set(Position, value.AsVector4());
        }
    }

    /// <summary>How wide and high the hole's texture lies in the world.</summary>
    public Vector2 HoleScale { get => Read(Scale).AsVector2(); set => Material.Parameters.Set(Scale, value.AsVector4()); }

    /// <summary>Its first row of pixels lies at the top.</summary>
    public Texture HoleTexture
    {
        get => m_HoleTexture;
        set
        {
            m_HoleTexture = value;
            Material.Parameters.Set(HoleShape, value);
        }
    }

    /// <summary>The places that the hole's texture lights, in the world.</summary>
    public Rect[] HoleParts { get; set; } = [];

    public void SetScreenFadePower(float value) => ScreenFadePower = value;
    public void SetScreenAndCircleFadePower(float value) => ScreenFadePower = CircleScreenFadePower = value;
    public void Reset() => ScreenFadePower = 0;

    public void RaycastTarget(bool enable)
    {
        m_Image.CatchesPointer = enable;
        ShowIfNeeded();
    }

    /// <summary>The radius of a circle of size 1, in the world.</summary>
    float CircleUnit => Canvas.ReferenceSize.Y / 5 * m_Image.Bounds.Size.Y / m_Image.Rectangle.Height;

    /// <summary>Makes the hole a circle that stays on its place for as long as the object lives.</summary>
    public void Encircle(SceneObject owner, Func<Vector2> center, float size)
    {
        HoleOrCirclePosition = center();
        CircleSize = size;
        HoleTexture = Black;
        HoleParts = [];
        followed = (owner, center);
    }

    /// <summary>Adds what is lit, or soon will be, in the world.</summary>
    public void AddLit(List<Rect> places)
    {
        places.AddRange(HoleParts);
        var reach = CircleSize * CircleUnit * new Vector2(2 * CircleAspect, 1);
        if (CircleSize > 0)
            places.Add(new(HoleOrCirclePosition - reach, 2 * reach));
    }

    /// <summary>Fades out, then lets the pointer through.</summary>
    public CTween Lift(float time) => CTween.Do(() => ScreenFadePower, SetScreenFadePower, 0, time).AddListenerOnComplete(() =>
    {
        (CircleSize, HoleParts) = (0, []);
        RaycastTarget(false);
    });

    protected override void OnCreated() => ShowIfNeeded();

    protected override void OnFrame()
    {
        if (!m_Image.Enabled)
            return;
        var view = m_Image.Bounds;
        Material.Parameters.Set(View, new Vector4(view.Min.X, view.Min.Y, view.Size.X, view.Size.Y));
        Material.Parameters.Set(Unit, CircleUnit);
        if (followed.Owner != null)
            Material.Parameters.Set(Position, followed.Center().AsVector4());
    }

    // A shader over the whole screen isn't run for nothing.
    void ShowIfNeeded()
    {
        m_Image.Enabled = ScreenFadePower > 0 || m_Image.CatchesPointer;
        OnFrame();
    }

    Vector4 Read(string name) => Material.Parameters.TryGet(name, out Vector4 value) ? value : default;

    Material MakeMaterial()
    {
        m_Image.Material = material = m_MaterialSample != null ? m_MaterialSample.Copy() : new Material(shader);
        m_Image.Texture = Texture.White;
        CircleAspect = 0.5f;
        HoleTexture = Black;
        return material;
    }
}
