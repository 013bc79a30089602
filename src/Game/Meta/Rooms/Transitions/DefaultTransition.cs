/*
 * Puts a design's picture and colours on the meshes in one step, with no timer. The general
 * component triggers the lookup of the picture, OnInit collects the meshes and gives them
 * materials of their own, and OnUse shows the result. Switching off releases the pictures unless
 * the settings forbid it.
 */
using System.Collections.Generic;
using Engine;

namespace Meta.Rooms;

public struct DefaultFurnitureData : IFirnitureDataCompoonent
{
    public bool DoNotUnloadTextures;
}

/// <summary>Swaps picture and colours at once.</summary>
public class DefaultTransition : ObjectFurnitureTransition
{
    public DefaultFurnitureData m_DefaultFurnitureData;

    readonly DefaultTransitionFurnitureSystem transitionSystem = new();

    public override IFurnitureTransitionSystem system => transitionSystem;

    protected override void OnInit() => SetDataComponent(m_DefaultFurnitureData);
}

public class DefaultTransitionFurnitureSystem : FurnitureTransitionSystem
{
    public class FurnitureEntyte
    {
        public ObjectFurnitureData Furniture;
        public GeneralObjectFurnitureData General;
        public DefaultFurnitureData Setting;
    }

    [Inject] readonly FurnitureEntyte data = new();

    List<MeshRenderer> meshes = [];
    Sprite newPreLoadTexture;

    public override void Prepare() => newPreLoadTexture.Prepare();
    public override void SwitchOff() => OnUnloadAll();

    /// <summary>
    /// The general component brings the bundle, so the picture is looked up when it arrives. The
    /// furniture component has to be set before it, as its Texture names the picture.
    /// </summary>
    protected override void LoadData(IFirnitureDataCompoonent firnitureData)
    {
        if (firnitureData is GeneralObjectFurnitureData general)
            newPreLoadTexture = general.AssetBundle.Picture(data.Furniture.Texture);
    }

    protected override void OnInit()
    {
        meshes = data.General.MeshRenderer != null ? [data.General.MeshRenderer] : [.. data.General.Obj.FindAll<MeshRenderer>(inactiveToo: true)];
        meshes.ForEach(mesh => mesh.TakeMaterial(data.General.MatGetter.Get(MaterialSelection.ObjectFurniture)));
    }

    protected override void OnUse()
    {
        var picture = newPreLoadTexture != null ? newPreLoadTexture : data.General.AssetBundle.Picture(data.Furniture.Texture);
        foreach (var mesh in meshes)
        {
            // Using the same picture again must not unload it, so it is released only when another
            // replaces it, whatever DoNotUnloadTextures says.
            if (mesh.Sprite != picture)
                mesh.Sprite.Release();
            mesh.Sprite = picture;

            // Without a picture a mesh would be a white plate.
            mesh.Enabled = picture != null;
            mesh.Paint(data.Furniture.ColorMaterials);
        }
    }

    protected override void OnUnloadAll()
    {
        if (!data.Setting.DoNotUnloadTextures)
            meshes.ForEach(mesh => mesh.Sprite.Release());
    }
}
