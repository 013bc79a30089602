using Engine;

namespace Meta.Rooms;

/// <summary>A part of a piece that is a moving figure. Its designs stand in the room's settings.</summary>
public class SkeletalFurnitureElement : FurnitureElementBase
{
    /// <summary>Its entry in the room's settings.</summary>
    public string m_NameFurniture = "";

    ISettingsFurniture m_furnitureList;
    Skeleton m_MeshRenderer;
    int m_CountSkeletal;
    Taiming taiming, taimingSkeletal;

    public override bool IsInteractible => m_CountSkeletal > 1;
    protected override ISettingsFurniture furnitureTransitionList => m_furnitureList;

    public override void OnInitialize()
    {
        (taiming, taimingSkeletal) = (new(), new());
        var follower = SceneObject.GetOrAdd<OutlineFollower>();
        follower.Skeleton = m_MeshRenderer = SceneObject.GetOrAdd<Skeleton>();
        var room = BundleRoom.Around(this);
        m_furnitureList = room.FurnituresAsset.IfAlive()?.GetSetting<SettingFurnitureSkeletal>(m_NameFurniture);
        m_CountSkeletal = m_furnitureList?.Count ?? 0;
        Introduce(new GeneralSkeletalFurnitureData(
            room.Pictures, follower, m_MeshRenderer, room, Transform, m_MatGetter, taiming, taimingSkeletal, new(Transform), m_TargetStatement));
    }

    public override void Select() => m_MeshRenderer.IfAlive()?.Parameters.Set("_Chosen", 1);
    public override void Deselect() => m_MeshRenderer.IfAlive()?.Parameters.Set("_Chosen", 0);

    public override float GetCenterPoint() => m_MeshRenderer.IfAlive()?.Bounds.Center.Y ?? 0;
    public override float GetBottomPoint() => m_MeshRenderer.IfAlive()?.Bounds.Min.Y ?? 0;

    protected override void OnFrame()
    {
        taiming?.Update();
        taimingSkeletal?.Update();
    }

    /// <summary>Its timers stand still from now on: the design before must not stay half faded in the room.</summary>
    protected override void OnDisabled() => taiming?.Finish();
}
