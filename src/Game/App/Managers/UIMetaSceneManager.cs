/*
 * Looks up HUD keys by the current room's type and completion, and hands them to the interface
 * controller as its default when the scene initializes.
 */
using System.Collections.Generic;
using Game.Ui;
using Meta.Rooms;

namespace Game.App;

public sealed class InterfaceWindowKeysGroup
{
    public string[] InterfaceKeys = [];
}

public sealed class ScenUIKeys : Dictionary<UIMetaSceneManager.RoomInfo, InterfaceWindowKeysGroup>;

/// <summary>Chooses the home's usual HUD by the room that is shown.</summary>
public sealed class UIMetaSceneManager : MetaManager
{
    public record struct RoomInfo(RoomType RoomType, bool IsCompleted);

    public InterfaceController m_InterfaceController;
    public ScenUIKeys m_ScenUIKeys = [];

    InterfaceWindowKeysGroup m_Keys;

    public override void Initialize() => m_InterfaceController.SetDefaultStatement(GetInterfaceKeys());

    /// <summary>
    /// A group once found is kept, and the room isn't looked at again; without an entry the result
    /// is empty and the next call looks anew.
    /// </summary>
    public override string[] GetInterfaceKeys() => (m_Keys ??= m_ScenUIKeys.GetValueOrDefault(CurrentRoom()))?.InterfaceKeys ?? [];

    static RoomInfo CurrentRoom()
    {
        var (type, index) = (Progress.m_CurrentRoomType, Progress.GetCurrentRoomIndex(Progress.m_CurrentRoomType));
        // A story room counts as completed when it isn't the active one; other types ask the
        // progress.
        return new(type, type == RoomType.Story ? index != Progress.GetActiveRoomIndex(type) : Progress.RoomIsCompleted(type, index));
    }
}
