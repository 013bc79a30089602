/*
 * Lays a new floor over the one before it. A clone of the animated floor shows the new picture
 * while the element's own mesh, the substrate, shows what was there, and a timer as long as the
 * movement hides the substrate at the end. The order is Init, EarlyTransitionSystem, Use: OnInit
 * makes the clone and resets the substrate to the settings, EarlyTransitionSystem may replace it
 * with the previous design's floor, and OnUse reads the result.
 */
using System.Linq;
using Engine;

namespace Meta.Rooms;

public struct MeshFloorData : IFirnitureDataCompoonent
{
    public FloorAnimated floorAnimated;
    public bool unloadTextures;

    /// <summary>The floor that lies below before any design.</summary>
    public string substrateTexture;

    public Color substrateColor;
}

/// <summary>Lays the new floor, in a movement of its own, over the one that was there.</summary>
public class MeshFloorTransition : ObjectFurnitureTransition
{
    public MeshFloorData m_MeshFloorData;

    readonly MeshFloorTransitionSystem m_TransitionSystem = new();

    public override IFurnitureTransitionSystem system => m_TransitionSystem;

    protected override void OnInit() => SetDataComponent(m_MeshFloorData);
}

public class MeshFloorTransitionSystem : FurnitureTransitionSystem
{
    public class FurnitureEntyte
    {
        public ObjectFurnitureData Furniture;
        public GeneralObjectFurnitureData General;
        public MeshFloorData Setting;
        public IndexFurnitureData IndexFurnitur;
    }

    static readonly int mainTextIDShader = Parameters.IdOf(Shader.MainTexture);
    static readonly int colorIDShader = Parameters.IdOf(MeshRenderer.PartColor);

    [Inject] readonly FurnitureEntyte data = new();

    FloorAnimated floorAnimated;
    Sprite substrateTexture, textureFloor;
    string substrateTextureName;
    Color substrateColor;

    /// <summary>
    /// Taken from the template in the settings, not from the clone; without a living template it is
    /// 0.
    /// </summary>
    public override float LandingTime => data.Setting.floorAnimated.IfAlive()?.m_PartTime ?? 0;

    MeshRenderer Substrate => data.General.MeshRenderer;
    /// <summary>
    /// One colour serves the whole floor: the first of the list, or white if the list is null or
    /// empty.
    /// </summary>
    Color Tint => data.Furniture.ColorMaterials?.FirstOrDefault(Color.White) ?? Color.White;

    public override void Prepare() => data.General.AssetBundle.Picture(data.Furniture.Texture).Prepare();

    /// <summary>
    /// Name and tint are copied now, and OnUse loads the picture. After a system of another kind
    /// the settings' substrate lies below.
    /// </summary>
    public override void EarlyTransitionSystem(IFurnitureTransitionSystem furnitureTransition) =>
        // While the element is off, the player sees the floor as it was before any design.
        (substrateTextureName, substrateColor) = furnitureTransition is MeshFloorTransitionSystem early && data.General.Obj.ActiveInScene
            ? (early.data.Furniture.Texture, early.Tint)
            : (data.Setting.substrateTexture, data.Setting.substrateColor);

    public override void SwitchOff()
    {
        if (floorAnimated != null)
            floorAnimated.SetActiv(false);
        if (data.Setting.unloadTextures)
            OnUnloadAll();
    }

    public override void Finish()
    {
        // The timer's end action hides the substrate, so movement and timer both have to reach
        // their end.
        if (floorAnimated != null)
            floorAnimated.Finish();
        data.General.Taiming.Finish();
    }

    protected override void OnInit()
    {
        var material = data.General.MatGetter.Get(MaterialSelection.ObjectFurniture);
        floorAnimated = data.Setting.floorAnimated.SceneObject.Clone(Substrate.SceneObject).Get<FloorAnimated>();
        floorAnimated.LoadMaterial(material);
        floorAnimated.SetActiv(false);
        substrateTextureName = data.Setting.substrateTexture;
        substrateColor = data.Setting.substrateColor;
        Substrate.TakeMaterial(material);
    }

    protected override void OnUse()
    {
        if (floorAnimated == null)
            return;
        // A living picture from an earlier use is kept; OnUnloadAll clears the field, and the next
        // use loads it again.
        textureFloor = textureFloor.IfAlive() ?? data.General.AssetBundle.Picture(data.Furniture.Texture);
        floorAnimated.SetActiv(textureFloor != null);
        floorAnimated.SetSpeedAnimator(1);
        floorAnimated.SetTexture(textureFloor, mainTextIDShader);
        floorAnimated.SetColor(Tint, colorIDShader);

        Substrate.Sprite = substrateTexture = data.General.AssetBundle.Picture(substrateTextureName);
        Substrate.Enabled = substrateTexture != null;
        // Paint pairs colours with materials, so the one colour is repeated: three materials get a
        // list of three.
        Substrate.Paint([.. Substrate.Materials.Select(_ => substrateColor)]);

        var timer = data.General.Taiming;
        // The timer comes with the general data, and a value action set on it earlier would go on
        // being called.
        timer.SetActionTimingValue(null);
        timer.SetEndAction(DropSubstrate);
        timer.SetRange(0, floorAnimated.Duration);
        timer.Play();
    }

    protected override void OnUnloadAll()
    {
        textureFloor.Release();
        substrateTexture.Release();
        textureFloor = substrateTexture = null;
    }

    /// <summary>Once it is covered, it need not be drawn or kept.</summary>
    void DropSubstrate()
    {
        // Without a new picture nothing covers the substrate, so it stays.
        if (textureFloor == null)
            return;
        Substrate.Enabled = false;
        substrateTexture.Release();
    }
}
