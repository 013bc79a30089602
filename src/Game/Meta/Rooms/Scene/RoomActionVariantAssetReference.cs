using System;
using DataManagement;
using Engine;
using Meta.Story;

namespace Meta.Rooms;

/// <summary>One choice of a room's story: which of several pieces comes first. As a condition it holds until the player has chosen.</summary>
public class RoomActionVariantAssetReference : Record, ICondition
{
    public ActionVariant m_Variant;
    public RoomType m_RoomType;
    public string m_RoomId = "";
    public string m_RoomKey = "";

    /// <summary>How many choices the player has made in the room before this one.</summary>
    public int m_InRoomVariantIndex;

    public bool IsValid() => SelectedVariantIndex() < 0;

    [Operation]
    public void SelectVariant(int index)
    {
        m_Variant.SelectId(index);
        Progress.SelectVariant(m_RoomType, Guid.Parse(m_RoomId), m_RoomKey, m_Variant, index);
        DataManager<FurnitureDataManager>.Save();
    }

    /// <summary>-1 while the player hasn't chosen.</summary>
    public int SelectedVariantIndex() =>
        Array.IndexOf(m_Variant.VariantIds ?? [], Progress.SelectedVariant(m_RoomType, Guid.Parse(m_RoomId), m_RoomKey, m_InRoomVariantIndex));
}
