using Engine;
using GameCore;
using RorirIzido;

namespace Content.Board;

/// <summary>The bowl that power-ups fill with paint until a rainbow comes out of it.</summary>
static class RainbowMeter
{
    public const float Size = 128;

    /// <summary>Paint of all colours that sways in the bowl.</summary>
    static readonly Shader paint = new("Paint in the meter", """
        uniform shader _MainTex;
        uniform float4 _Region;
        uniform float _Fill;
        uniform float4 _Paint;
        uniform float _Time;

        half3 over(half3 below, half3 color, float stripe, float from) {
            return mix(below, color, half(smoothstep(from, from + 1, stripe)));
        }

        half3 hue(float at) {
            float stripe = fract(at) * 6;
            half3 color = over(half3(0.95, 0.25, 0.28), half3(1.00, 0.58, 0.15), stripe, 0);
            color = over(color, half3(1.00, 0.87, 0.26), stripe, 1);
            color = over(color, half3(0.36, 0.82, 0.32), stripe, 2);
            color = over(color, half3(0.22, 0.52, 0.97), stripe, 3);
            color = over(color, half3(0.93, 0.35, 0.80), stripe, 4);
            return over(color, half3(0.95, 0.25, 0.28), stripe, 5);
        }

        half4 main(float2 texel) {
            half4 bowl = _MainTex.eval(texel);
            float2 at = (texel - _Region.xy) / _Region.zw;
            float calm = 1 - abs(2 * _Fill - 1) * 0.6;
            // In a round bowl the first drops rise fastest.
            float height = 0.5 - sin(asin(1 - 2 * _Fill) / 3);
            float surface = 1.03 - 1.08 * height + calm * (0.022 * sin(at.x * 7 + _Time * 2.6) + 0.014 * sin(at.x * 15 - _Time * 3.7));
            float deep = at.y - surface;
            float isPaint = clamp(deep * 90, 0, 1);
            float swirl = at.x * 0.8 + at.y * 0.35 + 0.06 * sin(at.y * 9 + _Time * 1.3) - _Time * 0.08;
            half3 color = mix(hue(swirl), half3(1), half(clamp(1 - deep * 16, 0, 1) * 0.75));
            return half4(color, 1) * bowl.a * half(isPaint * _Paint.a);
        }
        """);

    [Asset("Board/RainbowMeter")]
    public static SceneObject Make()
    {
        var material = new Material(paint);
        material.Parameters.Set("_Paint", Color.White);
        var meter = new SceneObject("Rainbow meter", new Rectangle(Size, Size));
        var backGlow = Glow(meter, 250);
        meter.Picture(Art.Ui.MeterBack, Size);
        meter.Picture(Art.Ui.MeterFill, Size).Material = material;
        meter.Picture(Art.Ui.MeterGlass, Size);
        var glow = Glow(meter, 130);
        var icon = meter.Picture(Art.Board.Power5Rainbow, 46, y: -56);
        var fly = meter.Box("Fly point", 0, 0);
        var effect = meter.Add(new PaletteIndicatorEffect
        {
            m_PaletteFadeProperty = new(material, "_Fill"),
            m_PaletteColorProperty = new(material, "_Paint"),
            m_RainbowIcon = icon,
            m_SpriteRainbow = Art.Board.Power5Rainbow,
            m_SpriteRainbowLock = Art.Ui.MeterBallGrey,
            Lock = meter.Picture(Art.Ui.IconPadlock, 48, y: 4).SceneObject,
            m_PaletteBackGlow = backGlow,
            m_PaletteGlow = glow,
            m_Ease = CTweenEase.EaseInCubic,
            m_Blast = Blast(meter),
        });
        meter.Add(new RainbowIndicator
        {
            fly_point = fly,
            burst_particle = Burst(meter),
            StartBlast = Made.By(StarBlast).Get<Particles>(),
            m_RinbowIndicatorEffect = effect,
            FillingSounds = [Audio.Sound(meter, Sounds.MeterFill, 0.7f)],
            RainbowStarGradient = [Star("#FF5A5F"), Star("#FFD23F"), Star("#7BE36A"), Star("#5B9DFF"), Star("#F56AD2")],
            TrailPrefab = Made.By(StarTrail).Get<Trail>(),
        });
        return meter;
    }

    static Image Glow(SceneObject meter, float size)
    {
        var glow = meter.Picture(Art.Effects.Glow, size);
        glow.Color = Color.Parse("#FFE9A000");
        glow.Material = Material.Additive;
        return glow;
    }

    static Gradient Star(string color) => new(Color.Lerp(Color.Parse(color), Color.White, 0.35f), Color.Parse(color), Color.Parse(color).WithAlpha(0));

    /// <summary>A spark arrives; lengths are those of the canvas.</summary>
    static Particles Burst(SceneObject meter) => meter.Box("Burst", 0, 0).Add(new Particles
    {
        Duration = 0.2f, Bursts = [new(0, 10)],
        Life = (0.3f, 0.55f), Speed = (80, 260), SpeedOverLife = Bursts.Braking,
        Size = (16, 42), SizeOverLife = Bursts.Shrinking,
        Angle = (0, 90), Spin = (-200, 200),
        Sprites = [Art.Blockers.BitSpark], StartColors = new(Color.White, Color.Parse("#FFD23F")), IsAdditive = true,
    });

    /// <summary>The paint leaves the full bowl.</summary>
    static Particles Blast(SceneObject meter) => meter.Box("Blast", 0, 0).Add(new Particles
    {
        Duration = 0.3f, Bursts = [new(0, 36)],
        Area = new(60), FliesOutwards = true,
        Life = (0.5f, 0.9f), Speed = (160, 460), SpeedOverLife = Bursts.Braking,
        Size = (18, 50), SizeOverLife = Bursts.Shrinking,
        Angle = (0, 90), Spin = (-200, 200),
        Sprites = [Art.Blockers.BitSpark], StartColors = new(Gems.Colors), IsAdditive = true,
    });

    // ---- on the way to the board

    [Asset("Effects/StarBlast")]
    static SceneObject StarBlast() => Bursts.Effect("Star blast", 1)
        .With("Rays", Bursts.Flash(Art.Effects.Rays, 5, 0.6f, Color.Parse("#FFF3C8"), spin: 60))
        .With("Light", Bursts.Flash(Art.Effects.Glow, 4.5f, 0.4f, Color.White))
        .With("Wave", Bursts.Wave(4.5f, 0.45f, Color.Parse("#DCE8FF")))
        .With("Sparks", Bursts.Sparks(18, 7, 0.8f, Color.White, Color.Parse("#FFD23F"), 0.5f));

    [Asset("Effects/StarTrail")]
    static SceneObject StarTrail()
    {
        var star = new SceneObject("Star");
        star.Add(new Trail { Time = 0.45f, Width = 0.5f, Widths = Curve.Line(1, 0), Layer = "GameAttributes", Order = 4000, Material = Material.Additive });
        var head = star.AddChild("Head");
        head.Transform.LocalScale = new(1.6f);
        head.Add(new SpriteRenderer { Sprite = Art.Blockers.BitSpark, Layer = "GameAttributes", Order = 4001, Material = Material.Additive });
        return star;
    }
}
