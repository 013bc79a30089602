using Engine;
using GameCore;

namespace Content.Board;

/// <summary>The power-ups, each going off with more weight than the one before.</summary>
static class Powerups
{
    /// <summary>Lets a figure turn white before it goes off.</summary>
    static readonly Material whitening = new(new Shader("Whitening", """
        uniform shader _MainTex;
        uniform float4 _Black;

        half4 main(float2 texel) {
            half4 color = _MainTex.eval(texel);
            return half4(mix(color.rgb, color.aaa, half(_Black.r)), color.a);
        }
        """));

    [Asset("Modules/BangPowerup")]
    public static SceneObject Module()
    {
        var module = new SceneObject("BangPowerup");
        module.Add(new BangPowerupModule
        {
            Type = AttributeType.BangPowerup,
            attribute_prefabs =
            [
                View(new PetardRealAttribute { shader_max_scale = 2.2f }, Art.Board.Power1Petard, PowerupFigures.Petard, PetardBang()),
                View(new BombRealAttribute { shader_max_scale = 3.3f }, Art.Board.Power2Bomb, PowerupFigures.Bomb, BombBang()),
                View(new RocketRealAttribute { shader_max_scale = 4.5f }, Art.Board.Power3Rocket, PowerupFigures.Rocket, RocketBang()),
                View(new NukeRealAttribute { shader_max_scale = 6, m_BangDelay = nukeBang, m_StepDelay = 0.08f }, Art.Board.Power4Nuke, PowerupFigures.Nuke, NukeBang()),
            ],
            CreateSounds = [.. Enumerable.Range(0, 4).Select(_ => Audio.Sound(module, Sounds.PowerupCreated, 0.5f))],
            UseSounds =
            [
                Audio.Sound(module, Sounds.PowerupPetard, 0.35f),
                Audio.Sound(module, Sounds.PowerupBomb, 0.5f),
                Audio.Sound(module, Sounds.PowerupRocket, 0.45f),
                Audio.Sound(module, Sounds.Nuke, 0.6f),
            ],
        });
        return module;
    }

    static ExplosiveAbstractAttribute View(ExplosiveAbstractAttribute view, Sprite picture, Func<SkeletonData> figure, SceneObject bang)
    {
        var made = new SceneObject(picture.Name);
        var body = made.AddChild("Figure");
        body.Add(new Skeleton { Data = Made.By(figure), StartAnimation = PowerupFigures.Idle, Layer = "GameAttributes", Order = 800, Material = whitening });
        view.BombSkeletonDriver = body.Add(new BombSkeletonDriver
        {
            Idle = PowerupFigures.Idle, Active = PowerupFigures.Active, Destract = PowerupFigures.End, DestructionCallback = PowerupFigures.Bang,
        });
        bang.Active = false;
        view.explosionParticle = made.AddChild(bang).Get<Particles>();
        view.creation_particle = Made.By(Comes).Get<Particles>();
        view.fly_object = Made.By(Spark);
        view.shader_effect_prefab = Made.By(Effects.Wave);
        view.shader_scale_ease = Ease.OutCubic;
        view.shader_force_ease = Ease.OutQuad;
        view.m_MaskedSprite = picture;
        return made.Add(view);
    }

    // ---- bangs

    static readonly Color light = Color.Parse("#FFD890B0");
    static readonly Color wave = Color.Parse("#FFD28ACC");
    static readonly Color flash = Color.Parse("#FFD84A");

    static SceneObject PetardBang() => Bursts.Effect("Petard", 0.9f)
        .With("Smoke", Bursts.Smoke(7, area: 0.8f, speed: 4, seconds: 0.6f, size: 1.1f, Color.Parse("#FFF3E4")))
        .With("Burst", Bursts.Flash(Art.Effects.Burst, 3.4f, 0.16f, flash, isAdditive: false))
        .With("Fire", Bursts.Fire(7, area: 0.7f, speed: 5, seconds: 0.42f, size: 1.3f))
        .With("Wave", Bursts.Wave(5, 0.35f, wave))
        .With("Light", Bursts.Flash(Art.Effects.Glow, 4.5f, 0.2f, light))
        .With("Sparks", Bursts.Sparks(12, 9, 0.5f, Color.White, Color.Parse("#FFB62E")))
        .With("Confetti", Bursts.Confetti(16, 9, 0.85f));

    static SceneObject BombBang() => Bursts.Effect("Bomb", 1.1f)
        .With("Smoke", Bursts.Smoke(14, area: 1.6f, speed: 8, seconds: 0.75f, size: 1.5f, Color.Parse("#EFE4FA")))
        .With("Burst", Bursts.Flash(Art.Effects.Burst, 5.6f, 0.18f, flash, isAdditive: false))
        .With("Fire", Bursts.Fire(14, area: 1.4f, speed: 9, seconds: 0.5f, size: 1.9f))
        .With("Violet wave", Bursts.Wave(8.6f, 0.5f, Color.Parse("#A45CFFC0"), at: 0.03f))
        .With("Wave", Bursts.Wave(7.6f, 0.4f, wave))
        .With("Light", Bursts.Flash(Art.Effects.Glow, 7.5f, 0.24f, light))
        .With("Sparks", Bursts.Sparks(20, 14, 0.6f, Color.White, Color.Parse("#FFB62E"), 0.45f))
        .With("Stars", Stars(9, 11, 0.9f));

    static SceneObject RocketBang() => Bursts.Effect("Rocket", 1.3f)
        .With("Smoke", Bursts.Smoke(18, area: 2, speed: 12, seconds: 0.9f, size: 1.7f, Color.Parse("#FFF0E4")))
        .With("Burst", Bursts.Flash(Art.Effects.Burst, 6.4f, 0.18f, flash, isAdditive: false))
        .With("Fire", Bursts.Fire(18, area: 1.6f, speed: 13, seconds: 0.55f, size: 2))
        .With("Rays", Bursts.Flash(Art.Effects.Rays, 12, 0.45f, Color.Parse("#FFC46A90"), spin: 40))
        .With("Wave", Bursts.Wave(11.5f, 0.5f, wave))
        .With("Light", Bursts.Flash(Art.Effects.Glow, 10, 0.26f, light))
        .With("Red stars", Firework(22, 30, "#FF6A5A"))
        .With("Blue stars", Firework(18, 22, "#6AA8FF"))
        .With("Green stars", Firework(14, 14, "#8CF068"))
        .With("Crackle", Bursts.Sparks(26, 16, 0.7f, Color.White, Color.Parse("#FFE36A"), 0.5f, at: 0.18f));

    /// <summary>Seconds in which the strongest one draws in light first; the bang comes when it sounds.</summary>
    const float nukeBang = 0.17f;

    static SceneObject NukeBang()
    {
        const float bang = nukeBang;
        return Bursts.Effect("Nuke", 1.7f)
            .With("Smoke", Bursts.Smoke(30, area: 2.6f, speed: 18, seconds: 1.2f, size: 2.3f, Color.Parse("#FFEBD8"), bang))
            .With("Burst", Bursts.Flash(Art.Effects.Burst, 9.5f, 0.22f, flash, isAdditive: false, at: bang))
            .With("Fire", Bursts.Fire(30, area: 2.4f, speed: 17, seconds: 0.75f, size: 2.9f, bang))
            .With("Rays", Bursts.Flash(Art.Effects.Rays, 18, 0.7f, Color.Parse("#FFB95A90"), at: bang, spin: 30))
            .With("Drawn in", DrawnIn(4.5f, bang + 0.02f))
            .With("First wave", Bursts.Wave(14, 0.5f, wave, bang))
            .With("Second wave", Bursts.Wave(16, 0.65f, Color.Parse("#FF8A3AC0"), bang + 0.12f))
            .With("Light", Bursts.Flash(Art.Effects.Glow, 16, 0.34f, light, at: bang))
            .With("Sparks", Bursts.Sparks(40, 28, 0.9f, Color.White, Color.Parse("#FFB62E"), 0.6f, bang))
            .With("Stars", Stars(14, 20, 1.2f, bang))
            .With("Confetti", Bursts.Confetti(40, 22, 1.4f, bang));
    }

    /// <summary>A ring of light that closes.</summary>
    static Particles DrawnIn(float size, float seconds) => new()
    {
        Duration = 0.1f, Bursts = [new(0, 1)],
        Life = seconds, Speed = 0,
        Size = size, SizeOverLife = Curve.Through((0, 1), (1, 0.1f)),
        Sprites = [Art.Effects.Ring], StartColor = Color.Parse("#FFD27A"), IsAdditive = true,
        ColorOverLife = new(Color.White.WithAlpha(0), Color.White),
    };

    static Particles Stars(int count, float speed, float seconds, float at = 0) => new()
    {
        Duration = at + 0.1f, Bursts = [new(at, count)],
        Life = (seconds * 0.6f, seconds), Speed = (speed * 0.5f, speed), SpeedOverLife = Bursts.Braking, Gravity = 6,
        Size = (0.3f, 0.6f), SizeOverLife = Bursts.Shrinking,
        Angle = (0, 72), Spin = (-260, 260),
        Sprites = [Art.Effects.Star], StartColor = Color.Parse("#FFD95A"),
    };

    /// <summary>A shell of stars that all fly equally far.</summary>
    static Particles Firework(int count, float speed, string color) => new()
    {
        Duration = 0.1f, Bursts = [new(0, count)],
        Life = (0.6f, 0.85f), Speed = (speed * 0.9f, speed), SpeedOverLife = Bursts.Braking, Gravity = 3,
        Size = (0.3f, 0.5f), SizeOverLife = Bursts.Shrinking,
        Angle = (0, 90), Spin = (-200, 200),
        Sprites = [Art.Blockers.BitSpark], StartColor = Color.Parse(color), IsAdditive = true,
    };

    // ---- companions

    [Asset("Effects/PowerupAppears")]
    static SceneObject Comes() => Bursts.Effect("Appears", 0.8f)
        .With("Light", Bursts.Flash(Art.Effects.Glow, 2.6f, 0.4f, Color.Parse("#FFE9A0")))
        .With("Sparks", Bursts.Sparks(10, 3.5f, 0.6f, Color.White, Color.Parse("#FFD23F"), 0.4f));

    /// <summary>Flies to the rainbow's meter, and glows in its colours behind.</summary>
    [Asset("Effects/MeterSpark")]
    static SceneObject Spark()
    {
        var spark = new SceneObject("Spark");
        spark.Add(new Trail
        {
            Time = 0.35f, Width = 0.34f, Widths = Curve.Line(1, 0),
            Layer = "GameAttributes", Order = 2000, Material = Material.Additive,
            Colors = new(Color.Parse("#FFF3B0"), Color.Parse("#FF9AE0"), Color.Parse("#7AB8FFCC"), Color.Parse("#7AF0D000")),
        });
        var head = spark.AddChild("Head");
        head.Transform.LocalScale = new(1.1f);
        head.Add(new SpriteRenderer
        {
            Sprite = Art.Effects.Glow, Color = Color.Parse("#FFE9A0"), Material = Material.Additive,
            Layer = "GameAttributes", Order = 2001,
        });
        spark.AddChild("Star").Add(new SpriteRenderer
        {
            Sprite = Art.Blockers.BitSpark, Material = Material.Additive,
            Layer = "GameAttributes", Order = 2002,
        });
        spark.AddChild("Dust").Add(new Particles
        {
            PlaysWhenEnabled = true, Loops = true, RatePerUnit = 5,
            Life = (0.25f, 0.5f), Speed = (0, 0.6f),
            Size = (0.1f, 0.3f), SizeOverLife = Bursts.Shrinking,
            Sprites = [Art.Blockers.BitSpark], StartColors = new(Color.White, Color.Parse("#FFD23F")), IsAdditive = true,
            Layer = "GameAttributes", Order = 1999,
        });
        return spark;
    }
}
