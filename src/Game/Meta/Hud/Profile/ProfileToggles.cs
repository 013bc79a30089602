using System;
using System.Collections.Generic;
using Engine;
using GameCore;

namespace Meta.Hud;

/// <summary>One of the pictures that the player can choose between.</summary>
public abstract class ProfileToggle : Component
{
    public SimpleProfileAvatar m_Icon;
    public Material m_GrayscaleMat;
    public List<SceneObject> bgSelect = [];
    public SceneObject lockIcon;
    public Toggle m_Toggle;

    /// <summary>The player has chosen it.</summary>
    public event Action OnSelect;

    /// <summary>Being on from the beginning is no choice of the player's.</summary>
    public void Initialize(ToggleGroup group, bool isOn, bool isLock)
    {
        m_Toggle.SetWithoutNotice(isOn && !isLock);
        m_Toggle.Group = group;
        m_Toggle.OnValueChanged.Add(Select);
        ShowSelection();
        Lock(isLock);
    }

    public void SetAvatar(IPlayerAvatar avatar) => m_Icon.SetAvatar(avatar);

    public void Lock(bool isLock)
    {
        m_Toggle.Interactable = !isLock;
        m_Icon.SetAvatarMaterial(isLock ? m_GrayscaleMat : null);
        lockIcon.IfAlive()?.Active = isLock;
    }

    void Select(bool isOn)
    {
        if (isOn)
            OnSelect?.Invoke();
        ShowSelection();
    }

    void ShowSelection() => bgSelect.ForEach(background => background.Active = m_Toggle.IsOn);
}

public class PlayerAvatarUIToggle : ProfileToggle, IPlayerAvatarUI
{
    public string AvatarId => m_Icon.AvatarId;

    public void SelectAvatar() => m_Toggle.IsOn = true;
    public void LockAvatar(bool isLock) => Lock(isLock);
}

public class PlayerFrameUIToggle : ProfileToggle, IPlayerFrameUI
{
    public BaseFrameConditionView m_ConditionView;

    public string FrameId => m_Icon.FrameId;
    public BaseFrameData FrameData => m_Icon.FrameData;

    public void SelectFrame() => m_Toggle.IsOn = true;
    public void LockFrame(bool isLock) => Lock(isLock);

    public void SetFrame(IPlayerFrame frame)
    {
        m_Icon.SetFrame(frame);
        m_ConditionView.IfAlive()?.SetFrameData(frame.FrameData);
    }
}
