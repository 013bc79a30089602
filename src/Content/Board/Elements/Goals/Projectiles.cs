using Engine;
using GameCore;

namespace Content.Board;

/// <summary>What launchers throw.</summary>
static class Projectiles
{
    /// <summary>Gives the object a picture, and a trail of that colour.</summary>
    public static Projectile Flying(this SceneObject thing, Sprite picture, string trail, Particles hit, int order = 1)
    {
        var color = Color.Parse(trail);
        thing.AddChild("Trail").Add(new Trail
        {
            Time = 0.22f, Width = 0.34f, Widths = Curve.Line(1, 0),
            Colors = new(color, color.WithAlpha(0)), Material = Material.Additive, Layer = GameDefines.AttributesLayer,
        });
        return thing.Add(new Projectile { Picture = thing.Part("Picture", picture, order), m_Hit = hit });
    }

    /// <summary>Where one of the fireworks lands.</summary>
    public static Particles Bang() => Bursts.Effect("Bang", 0.8f)
        .With("Light", Bursts.Flash(Art.Effects.Glow, 3, 0.45f, Color.Parse("#FFE2A0")))
        .With("Star", Bursts.Flash(Art.Effects.Burst, 2, 0.35f, Color.Parse("#FFD070"), isAdditive: false))
        .With("Sparks", Bursts.Sparks(12, 7, 0.7f, Color.Parse("#FFE558"), Color.Parse("#FF74DA"), 0.45f)).Get<Particles>()!;
}
