using Engine;
using GameCore;

namespace Content.Board;

/// <summary>Effects that several kinds share.</summary>
static class Effects
{
    /// <summary>Runs outwards and bends what lies behind it.</summary>
    [Asset("Effects/Wave")]
    public static SceneObject Wave()
    {
        var wave = new SceneObject("Wave");
        wave.Add(new SpriteRenderer
        {
            Sprite = Art.Effects.Ring, Color = new(0.3f, 0.3f, 0.3f), Material = Material.Additive,
            Layer = "GameAttributes", Order = 1500,
        });
        wave.Add<Ripple>();
        return wave;
    }
}
