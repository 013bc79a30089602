using Engine;

namespace Meta.Hud;

/// <summary>Shows the player's own avatar and frame.</summary>
public class PlayerAvatarView : Component
{
    public SimpleProfileAvatar m_AvatarUI;

    protected override void OnEnabled()
    {
        World.Find<PlayerFrameLoader>()?.GetImageCallback(m_AvatarUI.SetFrame);
        World.Find<PlayerAvatarLoader>()?.GetImageCallback(m_AvatarUI.SetAvatar);
    }
}

/// <summary>Shows the avatar and the frame with certain ids; without an id, the player's own avatar.</summary>
public class CustomFrameView : Component
{
    public string m_FrameKey = "";
    public string m_AvatarKey = "";
    public SimpleProfileAvatar m_Avatar;

    public void SetFrameKey(string key)
    {
        m_FrameKey = key;
        World.Find<PlayerFrameLoader>()?.GetFrameCallback(key, m_Avatar.SetFrame);
    }

    public void SetAvatarKey(string key)
    {
        m_AvatarKey = key;
        World.Find<PlayerAvatarLoader>()?.GetImageCallback(key, m_Avatar.SetAvatar);
    }

    protected override void OnEnabled()
    {
        if (!string.IsNullOrEmpty(m_FrameKey))
            SetFrameKey(m_FrameKey);
        if (!string.IsNullOrEmpty(m_AvatarKey))
            SetAvatarKey(m_AvatarKey);
        else
            World.Find<PlayerAvatarLoader>()?.GetImageCallback(m_Avatar.SetAvatar);
    }
}
