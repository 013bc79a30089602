using Engine;

namespace Game.Foundation;

/// <summary>Names a value of a material's shader.</summary>
[Stored]
public class MaterialProperty
{
    [Stored] Material m_Material;
    [Stored] string m_PropertyName = "";

    public MaterialProperty() { }

    public MaterialProperty(Material material, string propertyName = "") => (m_Material, m_PropertyName) = (material, propertyName);

    public Material Material => m_Material;
    public string PropertyName => m_PropertyName;

    public static implicit operator string(MaterialProperty property) => property.m_PropertyName;
}
