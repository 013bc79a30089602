using DataManagement;
using Engine;
using Meta.Rooms;

namespace Meta.Story;

/// <summary>Kept with the player's progress, and so in its cloud copy.</summary>
[Stored]
public struct RepoTrigger(string key, SceneEvent onTriggered = null) : ITrigger
{
    public string m_Key = key;
    public SceneEvent m_OnTriggered = onTriggered;

    public readonly SceneEvent onTriggered => m_OnTriggered;

    public readonly bool IsTriggered() => Profile.GetTrigger(m_Key);

    public readonly void SetTrigger()
    {
        if (IsTriggered())
            return;
        // A struct's own fields can't be reached from within.
        var (key, onTriggered) = (m_Key, m_OnTriggered);
        DataBase.SaveTogether(() =>
        {
            onTriggered?.Raise();
            Profile.SetTrigger(key);
            DataManager<Repository>.Save();
        });
    }
}

/// <summary>Kept on this device alone.</summary>
[Stored]
public struct PrefsTrigger : ITrigger
{
    public string m_PrefsKey;

    public readonly bool IsTriggered() => World.Current.Storage.Values.GetInt(m_PrefsKey) == 1;

    public readonly void SetTrigger()
    {
        World.Current.Storage.Values.Set(m_PrefsKey, 1);
        World.Current.Storage.Values.Save();
    }
}

/// <summary>The tutorial of a kind of rooms was seen.</summary>
[Stored]
public struct RoomTutorialTrigger : ITrigger
{
    public RoomType m_RoomType;

    public readonly bool IsTriggered() => Progress.GetTutorialIsViewed(m_RoomType);

    public readonly void SetTrigger()
    {
        Progress.CompleteCurrentTutorialStep(m_RoomType);
        DataManager<FurnitureDataManager>.Save();
    }
}

/// <summary>The player was shown how to change a design, or has done it.</summary>
[Stored]
public struct DesignTutorialTrigger : ITrigger
{
    public readonly bool IsTriggered() => Progress.IsDesignTutorialWasShwon;

    public readonly void SetTrigger()
    {
        Progress.SetDesignTutorialShown();
        DataManager<FurnitureDataManager>.Save();
    }
}

[Stored]
public abstract class UniqueTrigger : ITrigger
{
    public string m_Id = "";

    public abstract void SetTrigger();
    public abstract bool IsTriggered();
}
