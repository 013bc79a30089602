using System;
using System.Globalization;
using System.Numerics;
using Engine;
using Game.Foundation;
using Meta.Hud;

namespace Game.Events;

/// <summary>One row of the contest's table.</summary>
public class LeaderboardPlayerInfoUIContainer : Component
{
    const int PlacesWithCup = 3;

    public SimpleProfileAvatar m_Avatar;
    public Text m_NickName, m_ScoreText, m_PlaceText;
    public Image m_EventTargetImage, m_CapImage, m_GiftImage;
    public TextEvent m_OnSetRewardCountText = new();

    public void SetPlayerInfo(string nickName, IPlayerAvatar playerAvatar)
    {
        m_NickName.Content = nickName ?? "";
        m_Avatar.SetAvatar(playerAvatar);
    }

    public void SetFrame(IPlayerFrame playerFrame) => m_Avatar.SetFrame(playerFrame);
    public void SetEventInfo(Sprite eventTarget) => m_EventTargetImage.Sprite = eventTarget;

    /// <param name="place">From 0.</param>
    /// <param name="score">The player's points.</param>
    /// <param name="capIcon">Stands for the number of one of the first places.</param>
    /// <param name="rewardIcon">None for a place without a prize.</param>
    /// <param name="rewardCount">Shown from 1 on.</param>
    public void UpdatePlayerScore(int place, int score, Sprite capIcon, Sprite rewardIcon, int rewardCount)
    {
        var hasCup = place < PlacesWithCup && capIcon != null;
        m_CapImage.Sprite = capIcon;
        m_CapImage.SceneObject.Active = hasCup;
        m_PlaceText.SceneObject.Active = !hasCup;
        (m_GiftImage.Sprite, m_GiftImage.SceneObject.Active) = (rewardIcon, rewardIcon != null);
        m_OnSetRewardCountText.Raise(rewardCount > 0 ? Number(rewardCount) : "");
        UpdatePlayerScore(score);
        UpdatePlayerRank(place + 1);
    }

    public void UpdatePlayerScore(int score) => m_ScoreText.Content = Number(score);
    public void UpdatePlayerRank(int rank) => m_PlaceText.Content = Number(rank);

    /// <summary>Takes the place of all earlier actions; each is called with <paramref name="i"/>.</summary>
    public void SetInteractiveGiftTrigger(int i, params (PointerEventKind Kind, Action<int> Action)[] actions)
    {
        var trigger = m_GiftImage.SceneObject.GetOrAdd<EventTrigger>();
        trigger.Entries.Clear();
        foreach (var (kind, action) in actions)
            trigger.Add(kind, _ => action(i));
    }

    public Vector3 GiftPosition() => m_GiftImage.Transform.Position;

    static string Number(int number) => number.ToString(CultureInfo.InvariantCulture);
}
