using Engine;

namespace GameCore;

/// <summary>Passes the camera's picture through a shader; without one it stays as it is.</summary>
public sealed class ImageEffectClearAlpha : CameraEffect
{
    public Shader m_Shader;

    Material m_Material;

    public Material material => m_Material = m_Material.IfAlive() ?? (m_Shader == null ? null : new Material(m_Shader));

    protected override Material Through => material;
}
