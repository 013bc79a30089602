/*
 * Holds a player's progress in one room: whether it was started and completed, when it was last
 * active, its furniture by id and the story choices made there. Furniture goes in through Add and
 * is looked up by Guid through Find; both log a warning rather than throw when the id is already
 * taken or missing. Story choices are appended by SelectVariant and read back by position.
 * EnabledVariant joins the two, since its answer depends on both the choice and the furniture
 * already present.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Meta.Rooms;
using Testing.Extentions;

namespace DataManagement;

/// <summary>What the player has done in one room. It enumerates as its furniture, by id.</summary>
[Serializable]
public class RoomData : IEnumerable<KeyValuePair<string, FurnitureData>>
{
    string m_RoomName;
    bool m_IsStarted;
    bool m_IsCompleted;
    DateTime m_LastActivityDate;

    /// <summary>What the player chose in the stories of the room, in the order of the choices.</summary>
    List<ActionVariant> m_Variants = [];

    /// <summary>
    /// Keyed by the shop's id as text. Find formats a Guid the same way, so a key in another format
    /// would not be found.
    /// </summary>
    Dictionary<string, FurnitureData> m_Furniture = [];

    public RoomData(string name)
    {
        m_RoomName = name;
        m_LastActivityDate = TimeHelper.Now;
    }

    public RoomData(string name, Dictionary<string, FurnitureData> furniture, bool started, bool completed) : this(name)
    {
        // The dictionary is kept, not copied, so the room and the caller share it from here on.
        m_Furniture = furniture ?? [];
        // Sets the fields directly, because the property setters ignore the value unless the
        // password check passes.
        m_IsStarted = started;
        m_IsCompleted = completed;
    }

    // Saves of older versions may hold neither list.
    List<ActionVariant> Variants => m_Variants ??= [];
    Dictionary<string, FurnitureData> Furniture => m_Furniture ??= [];

    // Only testers can change these two; the game calls StartRoom and CompleteRoom.
    public bool IsStarted { get => m_IsStarted; set => m_IsStarted = Utils.PasswordIsActual() ? value : m_IsStarted; }
    public bool IsCompleted { get => m_IsCompleted; set => m_IsCompleted = Utils.PasswordIsActual() ? value : m_IsCompleted; }

    public DateTime LastActivityDate => m_LastActivityDate;

    public string GetRoomName() => m_RoomName;
    public void StartRoom() => m_IsStarted = true;
    public void CompleteRoom() => m_IsCompleted = true;
    public void UpdateActivityDate(DateTime date) => m_LastActivityDate = date;
    /// <summary>
    /// Strictly later: with activity at 10:00 and a span of one hour, 11:00 gives false and 11:01
    /// gives true.
    /// </summary>
    public bool NeedToUnload(DateTime now, TimeSpan span) => now > m_LastActivityDate + span;

    // ---- furniture

    public int GetCompletedTasksCount() => Furniture.Count;
    public bool Contains(string furnitureId) => Furniture.ContainsKey(furnitureId);
    public bool Contains(FurnitureShopBase shop) => Contains($"{shop.GetID()}");

    public void AddFurniture(FurnitureShopBase shop, int skin) => AddFurniture(skin, $"{shop.GetID()}", shop.GetProduct().GetLocalizedProductName());
    public void AddFurniture(int skin, string id, string name) => Add(id, new FurnitureData(name, skin));

    public Dictionary<string, FurnitureData> CopyFurnitureData() => Furniture.ToDictionary(piece => piece.Key, piece => piece.Value.Copy());
    public void CopyFurnitureData(string id, FurnitureData data) => Add(id, data.Copy());

    public void SetFurnitureDesignIndex(FurnitureShopBase shop, int index) => SetFurnitureDesignIndex(shop.GetID(), index);
    public void SetFurnitureDesignIndex(Guid furniture, int index) => Find(furniture)?.SetDesignIndex(index);
    public bool FurnitureDesignWasBought(Guid furniture, int index) => Find(furniture)?.DesignWasBought(index) ?? false;

    void Add(string id, FurnitureData data)
    {
        // The piece already there wins; a second one with the same id is dropped, with its skin.
        if (!Furniture.TryAdd(id, data))
            EngineLog.Warning($"Dictionary already contains key for furniture with name {data.FurnitureName}!");
    }

    FurnitureData Find(Guid furniture)
    {
        if (!Furniture.TryGetValue($"{furniture}", out var data))
            EngineLog.Warning($"Dictionary doesn't contains shop with id {furniture}!");
        // Null after a miss, which the callers turn into no change or false.
        return data;
    }

    // ---- choices

    public void SelectVariant(ActionVariant variant, int index)
    {
        variant.SelectId(index);
        Variants.Add(variant);
    }

    /// <summary>Null where nothing was chosen.</summary>
    public string SelectedVariant(int position) => (uint)position < Variants.Count ? Variants[position].SelectedId : null;

    /// <summary>Whether a piece may be offered: the chosen one of several first, the others after it.</summary>
    public bool EnabledVariant(string furnitureId)
    {
        var variant = Variants.Find(variant => variant.HasVariant(furnitureId));
        // With A chosen over B and A not yet in the room, A gives true and B false. Once A is
        // there, A gives false and B true. With no selection the answer is true.
        return !variant.HasSelection() || variant.IdIsSelected(furnitureId) != Contains(variant.SelectedId);
    }

    public IEnumerator<KeyValuePair<string, FurnitureData>> GetEnumerator() => Furniture.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
