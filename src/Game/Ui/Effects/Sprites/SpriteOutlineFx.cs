using System.Numerics;
using Engine;

namespace Game.Ui;

/// <summary>Draws an outline around all that its camera sees. It is off until somebody wants it.</summary>
public class SpriteOutlineFx : CameraEffect
{
    public Color m_OutlineColor = Color.White;
    public float m_OutlineWidth = 2;
    public float m_Cutoff = 0.5f;
    public Texture m_Texture;
    public Vector2 m_TextureScale = Vector2.One;
    public int m_Samples = 2;
    public Shader m_Shader;

    Material m_Material;

    public Material Material => m_Material = m_Material.IfAlive() ?? (m_Shader == null ? null : Filled(new(m_Shader)));

    public Color OutlineColor { get => m_OutlineColor; set => Set(out m_OutlineColor, value); }
    public float OutlineWidth { get => m_OutlineWidth; set => Set(out m_OutlineWidth, value); }
    public float Cutoff { get => m_Cutoff; set => Set(out m_Cutoff, value); }
    public Texture Texture { get => m_Texture; set => Set(out m_Texture, value); }
    public Vector2 TextureScale { get => m_TextureScale; set => Set(out m_TextureScale, value); }
    public int Samples { get => m_Samples; set => Set(out m_Samples, value); }

    protected override Material Through => m_Shader is { IsSupported: true } ? Material : null;

    public float GetOutlineWidth() => OutlineWidth;
    public void SetOutlineWidth(float value) => OutlineWidth = value;

    protected override void OnStarted() => Enabled = false;

    protected override void OnFrame()
    {
        if (Through == null)
            Enabled = false;
    }

    void Set<T>(out T setting, T value)
    {
        setting = value;
        if (m_Material != null)
            Filled(m_Material);
    }

    Material Filled(Material material)
    {
        material.Parameters.Set("_Color", m_OutlineColor);
        material.Parameters.Set("_OutlineWidth", m_OutlineWidth);
        material.Parameters.Set("_CutOff", m_Cutoff);
        material.Parameters.Set("_OutlineTex", m_Texture.IfAlive() ?? Texture.White);
        material.Parameters.Set("_OutlineTex_Scale", new Vector4(m_TextureScale, 0, 0));
        material.Parameters.Set("_Samples", m_Samples);
        return material;
    }
}

/// <summary>Passes its camera's picture through a material, if it has one.</summary>
public class PostProcess : CameraEffect
{
    public Material material;

    protected override Material Through => material;
}
