using System;
using System.Collections.Generic;
using Engine;
using GameCore;

namespace Meta.Hud;

/// <summary>The avatars to choose from.</summary>
public class ProfileIconController : Component
{
    public Rectangle m_TargetGroup;
    public ToggleGroup m_ToggleGroup;
    public PlayerAvatarUIToggle m_AvatarSample;

    /// <summary>Says how the locked ones are opened, while there are any.</summary>
    public Text m_LockedText;

    public event Action<string> OnSelect;

    public List<PlayerAvatarUIToggle> PlayerAvatarToggles { get; } = [];
    public string SelectedAvatarId { get; private set; }

    public void OnAssetLoaded(DefaultLeaderboardAvatarsCollection asset, bool success)
    {
        if (!success)
            return;
        SelectedAvatarId = Profile.AvatarId;
        foreach (var avatar in asset.GetAllAvatars().Values)
            GenerateIcon(avatar);
        m_LockedText.IfAlive()?.SceneObject.Active = PlayerAvatarToggles.Exists(toggle => !toggle.m_Toggle.Interactable);
    }

    void GenerateIcon(IPlayerAvatar avatar)
    {
        var toggle = m_AvatarSample.SceneObject.Clone(m_TargetGroup.SceneObject).Get<PlayerAvatarUIToggle>();
        toggle.SetAvatar(avatar);
        toggle.Initialize(m_ToggleGroup, avatar.AvatarId == SelectedAvatarId, isLock: !avatar.UnlockConditions());
        toggle.OnSelect += () => OnIconSelect(toggle);
        PlayerAvatarToggles.Add(toggle);
    }

    void OnIconSelect(PlayerAvatarUIToggle toggle)
    {
        SelectedAvatarId = toggle.AvatarId;
        OnSelect?.Invoke(SelectedAvatarId);
    }
}

/// <summary>The frames to choose from, each around the player's avatar.</summary>
public class ProfileFrameController : Component
{
    public Rectangle m_TargetGroup;
    public ToggleGroup m_ToggleGroup;
    public PlayerFrameUIToggle m_FrameSample;

    readonly List<PlayerFrameUIToggle> playerFrameToggles = [];

    public event Action<BaseFrameData> OnSelect;

    public string SelectedFrameId { get; private set; }

    /// <summary>Fills the grid anew: frames come and expire.</summary>
    public void OnAssetLoaded(DefaultLeaderboardAvatarsCollection asset, bool success)
    {
        if (!success)
            return;
        playerFrameToggles.ForEach(toggle => toggle.SceneObject.DestroyNow());
        playerFrameToggles.Clear();
        asset.TryGetPlayerFrame(Profile.FrameData.FrameId, out var worn, onlyAvailable: true);
        SelectedFrameId = worn.FrameId;
        foreach (var frame in asset.GetAllAvailableFrames(true, true).Values)
            GenerateIcon(frame, frame.FrameId == SelectedFrameId);
    }

    public void SetAvatar(IPlayerAvatar avatar) => playerFrameToggles.ForEach(toggle => toggle.SetAvatar(avatar));

    void GenerateIcon(IPlayerFrame frame, bool isSelect)
    {
        var toggle = m_FrameSample.SceneObject.Clone(m_TargetGroup.SceneObject).Get<PlayerFrameUIToggle>();
        toggle.SetFrame(frame);
        toggle.Initialize(m_ToggleGroup, isSelect, isLock: !frame.UnlockConditions());
        toggle.OnSelect += () => OnIconSelect(toggle);
        playerFrameToggles.Add(toggle);
    }

    void OnIconSelect(PlayerFrameUIToggle toggle)
    {
        SelectedFrameId = toggle.FrameId;
        OnSelect?.Invoke(toggle.FrameData);
    }
}
