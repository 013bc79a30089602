/*
 * Gives other code access to the profile window's input field, avatar, frame and icon parts, while
 * the name, the tap beside the window and the cancel event go through small methods. The avatar
 * component passes pictures and frames on to one SimpleProfileAvatar and reads the ids back from
 * it, so it holds no copy that could differ.
 */
using Engine;
using Game.Ui;
using GameCore;

namespace Meta.Hud;

public class UserProfileWindow : DirectionWindow
{
    public InputField m_InputTextField;
    public ProfilePlayerAvatarUI m_PlayerAvatar;
    public ProfileFrameController m_ProfileFrameController;
    public ProfileIconController m_ProfileIconController;
    public Text m_NameUser;
    public SceneEvent onCancel = new();

    public InputField InputTextField => m_InputTextField;
    public ProfilePlayerAvatarUI PlayerAvatar => m_PlayerAvatar;
    public ProfileFrameController ProfileFrameController => m_ProfileFrameController;
    public ProfileIconController ProfileIconController => m_ProfileIconController;

    public void SetUserName(string name) => m_NameUser.Content = name;

    /// <summary>Whether a tap beside the window closes it.</summary>
    public void SetCancelEnabled(bool enabled) => CloseOnFadeClick = enabled;

    /// <summary>
    /// Only raises the event; what a cancel leads to is up to the listeners of onCancel or to an
    /// override.
    /// </summary>
    [Operation]
    public virtual void Cansel() => onCancel.Raise();
}

/// <summary>The player's own picture.</summary>
public class ProfilePlayerAvatarUI : Component, IPlayerAvatarUI, IPlayerFrameUI
{
    public SimpleProfileAvatar m_AvatarObj;

    public string AvatarId => m_AvatarObj.AvatarId;
    public string FrameId => m_AvatarObj.FrameId;
    public BaseFrameData FrameData => m_AvatarObj.FrameData;

    public void Show(IPlayerAvatar avatar, IPlayerFrame frame)
    {
        SetAvatar(avatar);
        SetFrame(frame);
    }

    public void SetAvatar(IPlayerAvatar avatar) => m_AvatarObj.SetAvatar(avatar);

    /// <summary>
    /// A null frame is logged with the scene object and not passed on, so the frame set before
    /// stays.
    /// </summary>
    public void SetFrame(IPlayerFrame frame)
    {
        if (frame is not null)
            m_AvatarObj.SetFrame(frame);
        else
            EngineLog.Error($"Frame empty, {SceneObject}");
    }
}
