using System.Numerics;
using Engine;

namespace Meta.Rooms;

// What elements tell the transitions of their designs.

public struct IndexFurnitureData : IFirnitureDataCompoonent
{
    public int Index;
}

/// <summary>One design of a mesh.</summary>
public struct ObjectFurnitureData : IFirnitureDataCompoonent
{
    /// <summary>The name of a picture in the room's bundle.</summary>
    public string Texture;

    /// <summary>One for each part of the mesh.</summary>
    public Color[] ColorMaterials;
}

/// <summary>One design of a figure.</summary>
public struct SkeletalFurnitureData : IFirnitureDataCompoonent
{
    public string m_SkeletonDataAssetName;

    /// <summary>The slot whose picture can be tapped.</summary>
    public string m_SlotName;

    public string[] m_TextureNames;

    /// <summary>Counts unless its position is zero.</summary>
    public SkeletalTransform m_SkeletalTransform;

    public readonly string SkeletonDataAssetName => m_SkeletonDataAssetName;
    public readonly string SlotName => m_SlotName;
    public readonly string[] TextureNames => m_TextureNames;
    public readonly SkeletalTransform SkeletalTransform => m_SkeletalTransform;
}

/// <summary>A place against the parent.</summary>
public struct SkeletalTransform(Transform transform)
{
    public Vector3 position = transform.LocalPosition;
    public Quaternion rotate = transform.LocalRotation;
    public Vector3 scale = transform.LocalScale;

    public readonly Vector3 Position => position;
    public readonly Quaternion Rotate => rotate;
    public readonly Vector3 Scale => scale;
}

public readonly record struct GeneralObjectFurnitureData(
    Bundle AssetBundle, MeshRenderer MeshRenderer, MaterialGetter MatGetter, BundleRoom BundleRoom, RoomFurnitures FurnituresSetting, Taiming Taiming, SceneObject Obj)
    : IFirnitureDataCompoonent;

/// <param name="Taiming">For the figure that goes.</param>
/// <param name="TaimingSkeletal">For the one that comes.</param>
public readonly record struct GeneralSkeletalFurnitureData(
    Bundle AssetBundle, OutlineFollower BoundingBoxFollower, Skeleton SkeletonAnimation, BundleRoom BundleRoom, Transform TransformObject, MaterialGetter MatGetter,
    Taiming Taiming, Taiming TaimingSkeletal, SkeletalTransform SkeletalTransformDefault, bool TargetStatement)
    : IFirnitureDataCompoonent;

public class ComponentData<T>
{
    public T m_Value;

    public T Value { get => m_Value; set => m_Value = value; }
}
