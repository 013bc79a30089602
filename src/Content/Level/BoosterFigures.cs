using System.Numerics;
using Content.Board;
using Engine;
using GameCore;

namespace Content.Level;

/// <summary>The boosters at work on the board. They fly above the panels.</summary>
static class BoosterFigures
{
    static readonly Color paper = Color.Parse("#FFF3D6");

    /// <summary>Its picture hangs by the nozzle's side, so that the nozzle is over the cell.</summary>
    public static Vacuum Vacuum(SceneObject board)
    {
        var vacuum = board.AddChild("Vacuum");
        var cleaner = Figure(vacuum, Art.Boosters.Vacuum);
        var nozzle = cleaner.SceneObject.AddChild("Nozzle");
        nozzle.Transform.LocalPosition = new(0, -0.95f, 0);
        return vacuum.Add(new Vacuum
        {
            m_SpriteRenderer = cleaner,
            m_VacuumSprite = Art.Boosters.VacuumSucking,
            m_TargetOffset = new(0.3f, 0.1f, 0),
            m_FlyingOffset = new(0, 0.35f, 0),
            CleanerSound = Audio.Sound(vacuum, Sounds.BoosterVacuum),
            m_TractionParticles = nozzle.Add(new Particles
            {
                Loops = true, Rate = 90, StaysInWorld = false,
                Area = new(2.2f), FliesOutwards = true,
                Life = 0.22f, Speed = (-3.6f, -2.4f),
                Size = (0.12f, 0.3f), SizeOverLife = Bursts.Shrinking,
                Sprites = [Art.Blockers.BitSpark], StartColor = Color.White,
                Layer = "OverlayUI", Order = 999,
            }),
            m_DropParticles = nozzle.Parent!.AddChild(Drops(nozzle.Transform.LocalPosition)).Get<Particles>(),
        });
    }

    static SceneObject Drops(Vector3 place)
    {
        var drops = Bursts.Effect("Drops", 0.7f, new Particles
        {
            Bursts = [new(0, 12)],
            Life = (0.35f, 0.6f), Speed = (2, 5), Gravity = 9,
            Size = (0.18f, 0.36f), SizeOverLife = Bursts.Shrinking,
            Sprites = [Art.Effects.Bead],
        });
        drops.Transform.LocalPosition = place;
        return drops;
    }

    public static Torpedo Torpedo(SceneObject board)
    {
        var torpedo = board.AddChild("Torpedo");
        var plane = Figure(torpedo, Art.Boosters.Plane1);
        plane.Transform.LocalScale = new(1.4f);
        plane.SceneObject.AddChild("Trail").Add(new Trail
        {
            Time = 0.3f, Width = 0.45f, Widths = Curve.Line(1, 0),
            Colors = new(Color.White, Color.White.WithAlpha(0)), Layer = "OverlayUI", Order = 999,
        });
        var wave = torpedo.AddChild("Wave");
        wave.Transform.LocalScale = Vector3.Zero;
        var ring = wave.Add(new SpriteRenderer
        {
            Sprite = Art.Effects.Ring, Material = new(waveLight) { IsAdditive = true },
            Layer = "GameAttributes", Order = 1500,
        });
        var burst = Bursts.Effect("Burst", 1)
            .With("Light", Bursts.Flash(Art.Effects.Glow, 9, 0.4f, Color.Parse("#FFD98A")))
            .With("Smoke", Bursts.Smoke(12, area: 2.5f, speed: 7, seconds: 0.7f, size: 2, paper))
            .With("Star", Bursts.Flash(Art.Effects.Burst, 5, 0.3f, Color.White, isAdditive: false))
            .With("Paper", Bursts.Confetti(50, 16, 1))
            .With("Sparks", Bursts.Sparks(20, 14, 0.6f, Color.White, Kit.Sunshine, 0.6f));
        return torpedo.Add(new Torpedo
        {
            m_TorpedoRenderer = plane,
            m_TorpedoSprites = [Art.Boosters.Plane1, Art.Boosters.Plane2, Art.Boosters.Plane3, Art.Boosters.Plane2, Art.Boosters.Plane1],
            m_FrameTime = 0.13f,
            m_RocketTime = 0.8f,
            m_FlightEase = Ease.InSine,
            m_ExplosionParticles = torpedo.AddChild(burst).Get<Particles>(),
            m_FlightSound = Audio.Sound(torpedo, Sounds.BoosterTorpedo),
            m_Sound = Audio.Sound(torpedo, Sounds.Bomb),
            m_Wave = wave.Add(new WaveEffectComponent
            {
                m_Ren = ring,
                m_ScaleValue = 11 / Art.Effects.Ring.Area.Width,
                m_TimeValue = 0.5f,
                m_StartIntensity = 0.8f,
            }),
        });
    }

    static readonly Shader waveLight = new("Wave of the torpedo", """
        uniform shader _MainTex;
        uniform float _Intensity;

        half4 main(float2 texel) { return _MainTex.eval(texel) * half(_Intensity); }
        """);

    public static SwapGlove Glove(SceneObject board)
    {
        var glove = board.AddChild("Glove");
        return glove.Add(new SwapGlove
        {
            m_GloveRenderer = Figure(glove, Art.Boosters.Glove1),
            m_FlightTime = 0.55f, m_FlightEase = Ease.InOutSine, m_OffsetTime = 0.4f,
            m_StartTweenPosition = new(-0.16f, 0.45f), m_BezierOffset1 = new(-1, 4), m_BezierOffset2 = new(1, 3),
            m_GloveSprites1 = [Art.Boosters.Glove1, Art.Boosters.Glove2, Art.Boosters.Glove1], m_FrameTime1 = 0.1f,
            m_GloveSprites2 = [Art.Boosters.Glove1, Art.Boosters.Glove2, Art.Boosters.Glove3], m_FrameTime2 = 0.04f,
            m_Sound = Audio.Sound(glove, Sounds.BoosterGlove),
        });
    }

    public static Rake Rake(SceneObject board)
    {
        var rake = Figure(board, Art.Boosters.Rake);
        rake.SceneObject.Active = true;
        rake.Color = Color.White.WithAlpha(0);
        return rake.SceneObject.Add(new Rake { m_RakeRenderer = rake });
    }

    static SpriteRenderer Figure(SceneObject parent, Sprite picture) =>
        parent.AddChild("Figure").Add(new SpriteRenderer { Sprite = picture, Layer = "OverlayUI", Order = 1000 }).Hidden();
}
