using System.Numerics;
using Engine;

namespace Content.Board;

/// <summary>Pieces that the board's effects are put together from.</summary>
static class Bursts
{
    /// <summary>Fades in the last part of its life.</summary>
    public static readonly Gradient Fading = FadingFrom(0.55f);

    /// <summary>Is there at once, and shrinks to nothing.</summary>
    public static readonly Curve Shrinking = Curve.Through((0, 1), (0.4f, 0.85f), (1, 0));

    /// <summary>Slows down in the air.</summary>
    public static readonly Curve Braking = Curve.Through((0, 1), (0.35f, 0.35f), (1, 0.08f));

    /// <summary>Fades from that part of its life on, 0 to 1.</summary>
    public static Gradient FadingFrom(float time) => new(new GradientKey(time, Color.White), new GradientKey(1, Color.White.WithAlpha(0)));

    /// <summary>An effect of several parts, above the elements. It lasts that many seconds.</summary>
    public static SceneObject Effect(string name, float seconds, Particles? own = null, int order = 1000)
    {
        var effect = new SceneObject(name);
        own ??= new();
        own.Duration = seconds;
        own.Layer = "GameAttributes";
        own.Order = order;
        effect.Add(own);
        return effect;
    }

    /// <summary>Adds a part over those before it.</summary>
    public static SceneObject With(this SceneObject effect, string name, Particles part)
    {
        part.Layer = "GameAttributes";
        part.Order = effect.Get<Particles>()!.Order + effect.Children.Count + 1;
        effect.AddChild(name).Add(part);
        return effect;
    }

    /// <summary>One picture that opens up to a size and fades.</summary>
    public static Particles Flash(Sprite sprite, float size, float seconds, Color color, float from = 0.3f, float at = 0, bool isAdditive = true, float spin = 0) => new()
    {
        Duration = at + 0.1f, Bursts = [new(at, 1)],
        Life = seconds, Speed = 0,
        Size = size, SizeOverLife = Curve.Through((0, from), (0.35f, 0.85f), (1, 1)),
        Angle = (0, 360), Spin = spin,
        Sprites = [sprite], StartColor = color, IsAdditive = isAdditive,
        ColorOverLife = FadingFrom(0.15f),
    };

    /// <summary>The wave of a blast, which runs outwards.</summary>
    public static Particles Wave(float size, float seconds, Color color, float at = 0) => new()
    {
        Duration = at + 0.1f, Bursts = [new(at, 1)],
        Life = seconds, Speed = 0, Size = size,
        Sprites = [Art.Effects.Ring], StartColor = color, IsAdditive = true,
        SizeOverLife = Curve.Through((0, 0.15f), (0.3f, 0.7f), (1, 1)),
        ColorOverLife = FadingFrom(0.2f),
    };

    /// <summary>Sparks that fly apart and twinkle.</summary>
    public static Particles Sparks(int count, float speed, float seconds, Color from, Color to, float size = 0.35f, float at = 0) => new()
    {
        Duration = at + 0.1f, Bursts = [new(at, count)],
        Life = (seconds * 0.6f, seconds), Speed = (speed * 0.4f, speed), SpeedOverLife = Braking,
        Size = (size * 0.5f, size), SizeOverLife = Shrinking,
        Angle = (0, 360), Spin = (-240, 240),
        Sprites = [Art.Blockers.BitSpark], StartColors = new(from, to), IsAdditive = true,
    };

    /// <summary>Puffs that open up, drift, and are gone.</summary>
    public static Particles Smoke(int count, float area, float speed, float seconds, float size, Color color, float at = 0) => new()
    {
        Duration = at + 0.1f, Bursts = [new(at, count)],
        Area = new Vector2(area), FliesOutwards = true, Gravity = -0.5f,
        Life = (seconds * 0.7f, seconds), Speed = (speed * 0.5f, speed), SpeedOverLife = Braking,
        Size = (size * 0.6f, size), SizeOverLife = Curve.Through((0, 0.3f), (0.25f, 1), (0.6f, 0.8f), (1, 0)),
        Angle = (0, 360), Spin = (-50, 50),
        Sprites = [Art.Effects.Smoke], StartColor = color,
        ColorOverLife = new(new GradientKey(0.5f, Color.White), new GradientKey(1, Color.White.WithAlpha(0.4f))),
    };

    /// <summary>Balls of fire that swell and burn out.</summary>
    public static Particles Fire(int count, float area, float speed, float seconds, float size, float at = 0) => new()
    {
        Duration = at + 0.1f, Bursts = [new(at, count)],
        Area = new Vector2(area), FliesOutwards = true,
        Life = (seconds * 0.6f, seconds), Speed = (speed * 0.4f, speed), SpeedOverLife = Braking,
        Size = (size * 0.55f, size), SizeOverLife = Curve.Through((0, 0.45f), (0.2f, 1), (1, 0.1f)),
        Angle = (0, 360), Spin = (-90, 90),
        Sprites = [Art.Effects.Fire],
        ColorOverLife = new(new GradientKey(0.3f, Color.White), new GradientKey(0.8f, Color.Parse("#FF9A60")), new GradientKey(1, Color.Parse("#C8503A00"))),
    };

    /// <summary>What is left of something that breaks: its bits are thrown up and come down, in a puff of dust of its colour.</summary>
    public static Particles Debris(Sprite bit, int count, string dust, float size = 0.5f, string tint = "#FFFFFF") => Effect(bit.Name, 0.9f)
        .With("Dust", Dust(Math.Max(count / 3, 2), Color.Parse(dust)))
        .With("Bits", Bits(bit, count, size, Color.Parse(tint)))
        .Get<Particles>()!;

    /// <summary>Light little clouds.</summary>
    public static Particles Dust(int count, Color color)
    {
        var dust = Smoke(count, 0.9f, 2.4f, 0.4f, 0.95f, color.WithAlpha(0.7f));
        dust.Sprites = [Art.Blockers.OrigamiCloud];
        return dust;
    }

    /// <summary>Bits that are thrown up, tumble and come down.</summary>
    public static Particles Bits(Sprite bit, int count, float size, Color tint) => new()
    {
        Duration = 0.1f, Bursts = [new(0, count)],
        Area = new Vector2(0.9f), Spread = 170, Gravity = 20,
        Life = (0.55f, 0.85f), Speed = (2.5f, 6.5f), Size = (size * 0.6f, size),
        Angle = (0, 360), Spin = (-420, 420),
        Sprites = [bit], StartColor = tint, ColorOverLife = FadingFrom(0.7f),
    };

    /// <summary>Bits of paper that are thrown up and come down.</summary>
    public static Particles Confetti(int count, float speed, float seconds, float at = 0) => new()
    {
        Duration = at + 0.1f, Bursts = [new(at, count)],
        Life = (seconds * 0.6f, seconds), Speed = (speed * 0.4f, speed), SpeedOverLife = Braking, Gravity = 7,
        Size = (0.1f, 0.2f), Angle = (0, 360), Spin = (-500, 500),
        ColorOverLife = Fading,
        StartColors = new(Color.Parse("#FF5A5F"), Color.Parse("#FFD23F"), Color.Parse("#3BCEAC"), Color.Parse("#5B8DEF"), Color.Parse("#F04FC6")),
    };
}
