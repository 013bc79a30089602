using System.Collections.Generic;
using Engine;

namespace Meta.Rooms;

/// <summary>A part of a piece that is a mesh. Its designs stand in the room's settings.</summary>
public class FurnitureObjectElement : FurnitureElementBase
{
    public bool isInteractible = true;

    /// <summary>They are off until it has a design.</summary>
    public List<Collider> m_ActivateCollidersWhenSkin = [];

    /// <summary>The height in the world that the camera keeps in view while it is changed.</summary>
    public float CorerctTargetPositionY;

    /// <summary>Its entry in the room's settings; empty or "Null" for none.</summary>
    public string m_NameFurniture = "";

    ISettingsFurniture m_furnitureList;
    Taiming taiming;
    MeshRenderer m_Renderer;

    public override bool IsInteractible => isInteractible;
    protected override ISettingsFurniture furnitureTransitionList => m_furnitureList;

    public override void OnInitialize()
    {
        if (m_NameFurniture is null or "" or "Null")
            return;
        SwitchColliders(false);
        (taiming, m_Renderer) = (new(), Get<MeshRenderer>());
        var room = BundleRoom.Around(this);
        m_furnitureList = room.FurnituresAsset.IfAlive()?.GetSetting<SettingFurnitureObject>(m_NameFurniture);
        Introduce(new GeneralObjectFurnitureData(room.Pictures, m_Renderer, m_MatGetter, room, room.FurnituresAsset as RoomFurnitures, taiming, SceneObject));
    }

    public override float GetCenterPoint() => CorerctTargetPositionY;
    public override float GetBottomPoint() => CorerctTargetPositionY;
    public override void LoadSkin() => SwitchColliders(true);

    protected override void OnFrame() => taiming?.Update();

    void SwitchColliders(bool isOn)
    {
        foreach (var collider in m_ActivateCollidersWhenSkin)
            if (collider != null)
                collider.Enabled = isOn;
    }
}
