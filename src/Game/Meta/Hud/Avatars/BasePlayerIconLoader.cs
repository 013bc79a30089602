using System;
using Engine;

namespace Meta.Hud;

/// <summary>One in a scene. Answers requests for avatars or frames as soon as their collection is there.</summary>
public abstract class BasePlayerIconLoader<T> : Component
{
    public DefaultLeaderboardAvatarsCollection m_DefaultLeaderboardCollection;

    /// <summary>Where the collection comes from when the scene doesn't bring it along.</summary>
    public string m_DefaultImageBundle = "", m_DefaultImageName = "";

    Action pending;

    /// <summary>The player's own.</summary>
    protected abstract bool TryGetImage(out T image);

    protected abstract bool TryGetImage(string key, out T image);

    /// <summary>The player's own. Nobody is called back while there is none.</summary>
    public void GetImageCallback(Action<T> callback) => WhenLoaded(() =>
    {
        if (TryGetImage(out var image))
            callback(image);
    });

    /// <summary>Nobody is called back for an unknown key.</summary>
    public void GetImageCallback(string key, Action<T> callback) => WhenLoaded(() =>
    {
        if (TryGetImage(key, out var image))
            callback(image);
    });

    protected override void OnStarted()
    {
        if (m_DefaultLeaderboardCollection == null)
            LoadLeaderboardImagesCollection();
    }

    void LoadLeaderboardImagesCollection() => DefaultLeaderboardAvatarsCollection.Load(m_DefaultImageBundle, m_DefaultImageName, this, UpdateImage);

    void UpdateImage(DefaultLeaderboardAvatarsCollection collection)
    {
        m_DefaultLeaderboardCollection = collection;
        pending?.Invoke();
        pending = null;
    }

    void WhenLoaded(Action answer)
    {
        if (m_DefaultLeaderboardCollection != null)
            answer();
        else
            pending += answer;
    }
}

public class PlayerAvatarLoader : BasePlayerIconLoader<IPlayerAvatar>
{
    protected override bool TryGetImage(out IPlayerAvatar image) => TryGetImage(Profile.AvatarId, out image);

    protected override bool TryGetImage(string key, out IPlayerAvatar image) => m_DefaultLeaderboardCollection.TryGetPlayerAvatar(key, out image);
}

public class PlayerFrameLoader : BasePlayerIconLoader<IPlayerFrame>
{
    public void GetFrameCallback(string key, Action<IPlayerFrame> callback) => GetImageCallback(key, callback);

    protected override bool TryGetImage(out IPlayerFrame image) =>
        m_DefaultLeaderboardCollection.TryGetPlayerFrame(Profile.FrameData.FrameId, out image, onlyAvailable: true);

    protected override bool TryGetImage(string key, out IPlayerFrame image) =>
        m_DefaultLeaderboardCollection.TryGetPlayerFrame(key, out image, onlyAvailable: false);
}
