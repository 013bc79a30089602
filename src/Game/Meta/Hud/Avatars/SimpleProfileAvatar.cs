using Engine;
using GameCore;

namespace Meta.Hud;

/// <summary>Draws an avatar in a frame.</summary>
public class SimpleProfileAvatar : Component, IPlayerAvatarUI, IPlayerFrameUI
{
    public Image m_Icon;
    public Image m_FrameImage;
    public Mask m_MaskImage;

    /// <summary>Shown while there is no avatar.</summary>
    public Image m_DefaultAvatar;

    public string AvatarId { get; private set; }
    public string FrameId { get; private set; }
    public BaseFrameData FrameData { get; private set; }

    public void SetAvatar(IPlayerAvatar avatar)
    {
        AvatarId = avatar?.AvatarId;
        m_DefaultAvatar.SceneObject.Active = avatar is null;
        m_Icon.Sprite = avatar?.AvatarIcon;
        m_Icon.SceneObject.Active = m_Icon.Sprite != null;
    }

    public void SetFrame(IPlayerFrame frame)
    {
        m_FrameImage.IfAlive()?.SceneObject.Active = frame is not null;
        if (frame is null)
            return;
        (FrameId, FrameData) = (frame.FrameId, frame.FrameData);
        m_FrameImage.IfAlive()?.Sprite = frame.FrameImage;
        m_MaskImage.IfAlive()?.Shape = frame.MaskImage;
    }

    /// <summary>Without one the avatar looks as it was drawn.</summary>
    public void SetAvatarMaterial(Material material) => m_Icon.Material = material;
}
