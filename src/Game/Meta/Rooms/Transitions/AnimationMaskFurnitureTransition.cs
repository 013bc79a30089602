using System;
using System.Linq;
using Engine;

namespace Meta.Rooms;

public struct AnimationFurnitureData : IFirnitureDataCompoonent
{
    public bool DoNotUnloadTextures;

    /// <summary>Seconds.</summary>
    public float Time;

    /// <summary>The picture that is white where a design's colour applies.</summary>
    public string Mask;

    /// <summary>The picture that says when each point changes: the darker, the earlier.</summary>
    public string TransitionMask;
}

public struct NameDefaultFurnitureData : IFirnitureDataCompoonent
{
    public string Name;
}

/// <summary>What the shader of the blend calls its values.</summary>
public struct ShadersIDAnimationData : IFirnitureDataCompoonent
{
    public readonly int MainTexID => Parameters.IdOf("_NewTex");
    public readonly int OldTexID => Parameters.IdOf("_OldTex");
    public readonly int ColorShaderID => Parameters.IdOf("_ColorNew");
    public readonly int ColorShaderOldID => Parameters.IdOf("_ColorOld");
    public readonly int ColorMaskID => Parameters.IdOf("_ColorMask");
    public readonly int TransitionMaskID => Parameters.IdOf("_TransitionTex");
    public readonly int TimingID => Parameters.IdOf("_Timing");
}

/// <summary>Blends the old look into the new one, in the order that a picture says.</summary>
public class AnimationMaskFurnitureTransition : ObjectFurnitureTransition
{
    /// <summary>The entry of the room's settings whose first design is the look before any other.</summary>
    public string defaultFurniture = "";

    public AnimationFurnitureData m_AnimationFurnitureData;

    readonly AnimationMaskFurnitureTransitionSystem TransitionSystem = new();

    public override IFurnitureTransitionSystem system => TransitionSystem;

    protected override void OnInit()
    {
        SetDataComponent(m_AnimationFurnitureData);
        SetDataComponent(new NameDefaultFurnitureData { Name = defaultFurniture });
    }
}

public class AnimationMaskFurnitureTransitionSystem : FurnitureTransitionSystem, IUpdateBehaviour
{
    public class AnimationMaskFurnitureEntyte
    {
        public AnimationFurnitureData Setting;
        public ShadersIDAnimationData ShaderName;
        public GeneralObjectFurnitureData General;
        public ObjectFurnitureData Furniture;
        public IndexFurnitureData IndexFurnitur;
        public NameDefaultFurnitureData NameDefault;
    }

    [Inject] readonly AnimationMaskFurnitureEntyte m_Data = new();

    Material[] blends = [];
    Sprite m_DefaultTexture, oldPicture, newPicture;
    Color[] m_DefaultColor, shownColors;

    MeshRenderer Mesh => m_Data.General.MeshRenderer;
    Bundle Bundle => m_Data.General.AssetBundle;

    public void Update() => m_Data.General.Taiming.Update();
    public override void Prepare() => Bundle.Picture(m_Data.Furniture.Texture).Prepare();
    public override void Finish() => m_Data.General.Taiming.Finish();

    public override void EarlyTransitionSystem(IFurnitureTransitionSystem furnitureTransition) =>
        shownColors = (furnitureTransition as AnimationMaskFurnitureTransitionSystem)?.m_Data.Furniture.ColorMaterials;

    protected override void OnInit()
    {
        Mesh.TakeMaterial(m_Data.General.MatGetter.Get(MaterialSelection.ObjectFurnitureAnimationMask));
        blends = Mesh.Materials;
        if (m_Data.General.FurnituresSetting.IfAlive()?.GetSetting<SettingFurnitureObject>(m_Data.NameDefault.Name)?.GetFurniture(0) is not { } first)
            return;
        m_DefaultTexture = Bundle.Picture(first.furnitureData.Texture);
        m_DefaultColor = first.furnitureData.ColorMaterials;
    }

    protected override void OnUse()
    {
        var setting = m_Data.Setting;
        var names = m_Data.ShaderName;
        var timer = m_Data.General.Taiming;
        if (string.IsNullOrEmpty(setting.Mask) || string.IsNullOrEmpty(setting.TransitionMask))
            throw new InvalidOperationException("No skin mask");

        // The blend begins with what the player sees: while the element is off, that is the look before any design.
        var isShown = Mesh.IsActive && Mesh.Sprite != null;
        oldPicture = isShown ? Mesh.Sprite : m_DefaultTexture;
        Mesh.Sprite = newPicture = Bundle.Picture(m_Data.Furniture.Texture);
        Mesh.Enabled = newPicture != null;
        Mesh.Materials = blends;
        foreach (var (part, blend) in blends.Index())
        {
            blend.SetPicture(names.MainTexID, newPicture);
            blend.SetPicture(names.OldTexID, oldPicture != null ? oldPicture : newPicture);
            blend.SetPicture(names.ColorMaskID, Bundle.Picture(setting.Mask));
            blend.SetPicture(names.TransitionMaskID, Bundle.Picture(setting.TransitionMask));
            blend.Parameters.Set(Parameters.NameOf(names.ColorShaderID), ColorOf(m_Data.Furniture.ColorMaterials, part));
            blend.Parameters.Set(Parameters.NameOf(names.ColorShaderOldID), ColorOf(isShown ? shownColors : m_DefaultColor, part));
        }
        Show(0);
        timer.SetActionTimingValue(Show);
        timer.SetEndAction(End);
        timer.SetRange(0, setting.Time);
        timer.Play();
    }

    protected override void OnUnloadAll()
    {
        newPicture.Release();
        oldPicture.Release();
        UpdateManager.RemoveUpdateCall(this);
    }

    void Show(float seconds)
    {
        foreach (var blend in blends)
            blend.Parameters.Set(Parameters.NameOf(m_Data.ShaderName.TimingID), seconds / m_Data.Setting.Time);
    }

    void End()
    {
        // A whole wall through a shader is dear where the processor draws, and only a tint still needs it.
        if (m_Data.Furniture.ColorMaterials?.All(color => color == Color.White) ?? true)
            Mesh.Materials = [];
        if (oldPicture != newPicture && !m_Data.Setting.DoNotUnloadTextures)
            oldPicture.Release();
    }

    static Color ColorOf(Color[] colors, int part) => part < colors?.Length ? colors[part] : Color.White;
}
