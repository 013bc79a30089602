using System;
using Engine;

namespace Meta.Hud;

/// <summary>Finds the avatar and the frame that the player has chosen, and tells those who show them.</summary>
[Stored]
public class ProfileAvatarController
{
    public DefaultLeaderboardAvatarsCollection m_DefaultLeaderboardAvatarsCollection;

    /// <summary>Where the collection comes from when the scene doesn't bring it along.</summary>
    public string m_DefaultAvatarsBundle = "", m_DefaultAvatarsName = "";

    Action<DefaultLeaderboardAvatarsCollection, bool> m_OnCallbackAssetLoaded;
    bool isLoading;

    /// <summary>The avatar is missing while none is chosen.</summary>
    public event Action<IPlayerAvatar, IPlayerFrame> OnUpdate;

    /// <summary>Loads end with it.</summary>
    public Component Owner { get; set; }

    /// <summary>Calls back once, when the collection is there.</summary>
    public void AssetLoaded(Action<DefaultLeaderboardAvatarsCollection, bool> callback)
    {
        m_OnCallbackAssetLoaded += callback;
        UpdateAvater();
    }

    public void UpdateAvater()
    {
        var collection = m_DefaultLeaderboardAvatarsCollection;
        if (collection == null)
        {
            LoadLeaderboardAvatarsCollection();
            return;
        }
        var waiting = m_OnCallbackAssetLoaded;
        m_OnCallbackAssetLoaded = null;
        waiting?.Invoke(collection, true);

        collection.TryGetPlayerAvatar(Profile.AvatarId, out var avatar);
        collection.TryGetPlayerFrame(Profile.FrameData.FrameId, out var frame, onlyAvailable: true);
        OnUpdate?.Invoke(avatar, frame);
    }

    void LoadLeaderboardAvatarsCollection()
    {
        if (isLoading)
            return;
        isLoading = true;
        DefaultLeaderboardAvatarsCollection.Load(m_DefaultAvatarsBundle, m_DefaultAvatarsName, Owner, OnAssetLoaded);
    }

    void OnAssetLoaded(DefaultLeaderboardAvatarsCollection collection)
    {
        m_DefaultLeaderboardAvatarsCollection = collection;
        UpdateAvater();
    }
}
