using Animations;
using Engine;
using GameCore;

namespace Content.Board;

/// <summary>The colour gems, and how they go.</summary>
static class Gems
{
    /// <summary>What is thrown off by each gem, by colour.</summary>
    public static readonly Color[] Colors = Array.ConvertAll(["#FF5654", "#7CEB5C", "#569CFF", "#FFE558", "#FFAE40", "#FF74DA", "#EEE6FF"], Color.Parse);

    public static readonly Sprite[] Pictures =
        [Art.Board.GemRed, Art.Board.GemGreen, Art.Board.GemBlue, Art.Board.GemYellow, Art.Board.GemOrange, Art.Board.GemMagenta, Art.Goals.GemGarden];

    /// <summary>In the place of a colour, for a gem that gets its own only when it comes. Its picture follows those of the colours.</summary>
    public static readonly int AnyColor = Pictures.Length;

    /// <summary>A picture's own colours as light, with some white in it.</summary>
    static readonly Shader light = new("Light of a gem", """
        uniform shader _MainTex;

        half4 main(float2 texel) {
            half4 gem = _MainTex.eval(texel);
            return half4(gem.rgb * 0.7 + gem.a * 0.3, gem.a);
        }
        """);

    [Asset("Modules/PureColor")]
    public static SceneObject Module()
    {
        var module = new SceneObject("PureColor");
        module.Add(new PureColorModule
        {
            Type = AttributeType.PureColor,
            attribute_prefabs = [.. Pictures.Select((_, color) => Gem(color))],
            CollapseSnd = Audio.Matches(module),
            WinConditionSnd = Audio.Collected(module),
            wind_pfb = Made.By(Wind).Get<WindAnimation>(),
            fly_away_box = Made.By(Tuning.Flights),
            CreateBomb = Made.By(PowerupComes).Get<Particles>(),
        });
        return module;
    }

    static GemRealAttribute Gem(int color)
    {
        var gem = new SceneObject(Pictures[color].Name);
        gem.Add(new SpriteRenderer { Sprite = Pictures[color], Layer = "GameAttributes" });
        return gem.Add(new GemRealAttribute
        {
            HtmlColor = Colors[color],
            ShinePrefab = Made.By(Shine).Get<SpriteRenderer>(),
            ShineSparkelsPrefab = Made.By(Sparkles).Get<Particles>(),
            DropsPrefab = Made.By(Drops).Get<Particles>(),
        });
    }

    // ---- a gem pops

    [Asset("Effects/GemShine")]
    static SceneObject Shine()
    {
        var shine = new SceneObject("Shine");
        shine.Add(new SpriteRenderer
        {
            Color = Color.White.WithAlpha(0.85f), Material = new(light) { IsAdditive = true },
            Layer = "GameAttributes", Order = 900,
        });
        return shine;
    }

    /// <summary>They go with the gem, so they have no longer to live.</summary>
    [Asset("Effects/GemSparkles")]
    static SceneObject Sparkles() => Bursts.Effect("Sparkles", 0.2f, new()
    {
        Bursts = [new(0, 3)],
        Area = new(0.9f), FliesOutwards = true,
        Life = (0.12f, 0.2f), Speed = (0.5f, 1.5f),
        Size = (0.3f, 0.6f), SizeOverLife = Curve.Through((0, 0.3f), (0.4f, 1), (1, 0)),
        Angle = (0, 90), Spin = (-200, 200),
        Sprites = [Art.Blockers.BitSpark], IsAdditive = true,
    });

    [Asset("Effects/GemDrops")]
    static SceneObject Drops()
    {
        var drops = Bursts.Effect("Drops", 0.75f, new()
        {
            Bursts = [new(0, 7, 9)],
            Area = new(0.5f), FliesOutwards = true,
            Life = (0.4f, 0.75f), Speed = (4, 10), SpeedOverLife = Bursts.Braking, Gravity = 11,
            Size = (0.16f, 0.42f), SizeOverLife = Bursts.Shrinking,
            Sprites = [Art.Effects.Bead],
        });
        return drops
            .With("Pop", Bursts.Wave(2, 0.18f, Color.White.WithAlpha(0.4f)))
            .With("Light", Bursts.Flash(Art.Effects.Glow, 2, 0.16f, Color.White.WithAlpha(0.6f)));
    }

    // ---- gems become a power-up

    [Asset("Effects/Wind")]
    static SceneObject Wind()
    {
        var wind = new SceneObject("Wind");
        SpriteRenderer Part(string name, Sprite sprite, float y, float scale, bool isActive = true)
        {
            var part = wind.AddChild(name);
            part.Transform.LocalPosition = new(0, y, 0);
            part.Transform.LocalScale = new(scale);
            part.Active = isActive;
            return part.Add(new SpriteRenderer { Sprite = sprite, Layer = "GameAttributes", Order = 890, Color = Color.White.WithAlpha(0) });
        }
        wind.Add(new WindAnimation
        {
            wind1 = Part("Streak", Art.Effects.Streak, 0.25f, 0.7f),
            wind2 = Part("Second streak", Art.Effects.Streak, -0.3f, 0.5f, isActive: false),
            circle = Part("Puff", Art.Effects.Glow, 0, 0.8f),
        });
        return wind;
    }

    [Asset("Effects/PowerupComes")]
    static SceneObject PowerupComes() => Bursts.Effect("Power-up comes", 0.9f)
        .With("Rays", Bursts.Flash(Art.Effects.Rays, 4.2f, 0.55f, Color.Parse("#FFE9A0"), at: 0.2f, spin: 60))
        .With("Wave", Bursts.Wave(3, 0.4f, Color.Parse("#FFF3C8"), at: 0.28f))
        .With("Sparks", Bursts.Sparks(12, 5, 0.6f, Color.White, Color.Parse("#FFC42E"), at: 0.28f));
}
