using System.Collections.Generic;
using Engine;

namespace Game.Ui;

/// <summary>Makes sprites stand out by lending them a material that pulses.</summary>
public class MaterialSwapper : Component
{
    public const string EmissionKey = "_EmissionColor";

    public Material highlight_material;

    /// <summary>How bright the pulse gets.</summary>
    public float target = 0.2f;
    public SpriteRenderer sr_to_control;

    readonly Dictionary<SpriteRenderer, Material> stored_materials = [];

    [Operation] public void Init() => highlight_material.ParameterTo(EmissionKey, new(target, target, target, 1), 1).Looped(-1, LoopKind.ThereAndBack);

    [Operation] public void StartHighlightSpriteRenderer() => StartHighlightSpriteRenderer(sr_to_control);
    [Operation] public void StopHighlightSpriteRenderer() => StopHighlightSpriteRenderer(sr_to_control);

    /// <summary>Harmless on one that stands out already.</summary>
    public void StartHighlightSpriteRenderer(SpriteRenderer sr)
    {
        if (stored_materials.TryAdd(sr, sr.Material))
            sr.Material = highlight_material;
    }

    public void StopHighlightSpriteRenderer(SpriteRenderer sr)
    {
        if (stored_materials.Remove(sr, out var own))
            sr.Material = own;
    }
}

/// <summary>Lets one renderer pulse, through its shader.</summary>
public class BlendColor : Component
{
    public Renderer sr;
    public float target;

    protected override void OnStarted() => sr.ParameterTo(MaterialSwapper.EmissionKey, new(target, target, target, 1), 1).Looped(-1, LoopKind.ThereAndBack);
}
