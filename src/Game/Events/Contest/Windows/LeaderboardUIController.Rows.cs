using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using DataManagement;
using Engine;
using Meta.Hud;
using RorirIzido;
using RorirIzido.Extentions;

namespace Game.Events;

// The rows. The player's own is there twice: unseen in the list, and above it as one that follows and never leaves the view.
partial class LeaderboardUIController
{
    /// <summary>So many places are seen without scrolling.</summary>
    const int PlacesAtTop = 5;

    public ScrollView m_ScrollRect;
    public LeaderboardPlayerInfoUIContainer m_PlayerInfoUIContainerSample, m_UserInfoUIContainer;

    /// <summary>The parent of the own row, and what that stays within.</summary>
    public Rectangle m_UserClampRect;

    /// <summary>By place.</summary>
    public List<Sprite> m_WinnerCup = [], m_GiftIcons = [];
    public Sprite m_DefaultGiftIcon;
    public DefaultLeaderboardAvatarsCollection m_DefaultLeaderboardAvatarsCollection;
    public RewardsCollectionPreviewUIBubble m_RewardBubble;
    public float m_ContainerHeight = 130, m_Spacing;

    /// <summary>Seconds that the own row takes to its new place: at least, and across the whole list.</summary>
    public float m_MinScrollTime = 2, m_MaxScrollTime = 2;
    public Curve m_ScrollCurve = Curve.Smooth(0, 1);

    /// <summary>In the world: where the bubble rests from the gift, and where it starts from the pointer.</summary>
    public Vector3 m_FingerOffset = new(-0.5f, 0, 0), m_OpenOffset = new(-0.5f, -0.5f, 0);

    readonly Dictionary<string, LeaderboardPlayerInfoUIContainer> LeaderboardPlayerInfoUIContainers = [];
    LeaderboardPlayerInfoUIContainer UserInfoUIContainerInDictionary;
    LeaderboardRoomInfo room;
    Sprite target;
    float scrollPosition = 1;
    CTween bubbleTween, rankTween;
    int bubblePlace;

    /// <summary>Of the table that is shown.</summary>
    public int? EventId => room?.EventId;

    float SlotHeight => m_ContainerHeight + m_Spacing;

    public void CreateLeaderboardInfo(LeaderboardRoomInfo roomInfo, Sprite eventTargetSprite)
    {
        target = eventTargetSprite;
        m_InfoTargetImage.Sprite = eventTargetSprite;
        isOver = false;
        Fill(roomInfo);
        SetScrollTo(ScrollPositionOf(room.OwnPlace));
    }

    public Vector2 GetContainerPosition(float i) => new(0, -m_ContainerHeight / 2 - SlotHeight * i);

    /// <param name="percentPosition">1 is the top.</param>
    public void SetScrollTo(float percentPosition)
    {
        m_ScrollRect.Stop();
        m_ScrollRect.VerticalPosition = scrollPosition = percentPosition;
        OnLeaderboardScroll();
    }

    public void UpdatePlayerInfo(string userName, string avatarId, string frameId) => Dress(m_UserInfoUIContainer, userName, avatarId, frameId);

    public CTween BouncePlayerInfo(float duration) => CTween.Queue(
        m_UserInfoUIContainer.Transform.DoScale(1.1f, duration / 2).SetEase(CTweenEase.EaseInOutQuad),
        m_UserInfoUIContainer.Transform.DoScale(1, duration / 2).SetEase(CTweenEase.EaseInOutQuad));

    /// <summary>Shows the new room with the player where they last saw themselves. In the tween their row moves on, and the others make way.</summary>
    public CTween UpdatePlayerPositionTween(LeaderboardRoomInfo newRoomInfo)
    {
        var data = LeaderboardEventData.Stored;
        var seen = data.GetLastViewedLeaderboard();
        if (data.EventIndex == newRoomInfo.EventId)
            data.UpdateLastViewedLeaderboard();
        DataManager<EventDataManager>.Save();
        Fill(newRoomInfo);
        seen?.Sort();
        var (from, to) = (seen?.EventId == room.EventId ? seen.OwnPlace : -1, room.OwnPlace);
        if (from < 0 || to < 0 || (from, seen[from].Score) == (to, room[to].Score))
            return CTween.Empty;

        var (oldScore, first) = (seen[from].Score, Math.Min(from, room.Count - 1));
        var (oldScroll, newScroll) = (ScrollPositionOf(first), ScrollPositionOf(to));
        m_InputLock.Active = true;
        Move(0);
        var duration = Math.Max(m_MinScrollTime, m_MaxScrollTime * Math.Abs(newScroll - oldScroll));
        return rankTween = CTween.Queue(CTween.DoValue(duration, Move).Of(this).SetEase(m_ScrollCurve), CTween.Action(() => m_InputLock.Active = false));

        void Move(float part)
        {
            part = Math.Clamp(part, 0, 1);
            var place = float.Lerp(first, to, part);
            UserInfoUIContainerInDictionary.Rectangle.AnchoredPosition = GetContainerPosition(place);
            ShowStanding(m_UserInfoUIContainer, (int)MathF.Round(place), (int)MathF.Round(float.Lerp(oldScore, room[to].Score, part)));
            // Each row in between slides by one slot while the player's crosses it.
            var way = Math.Sign(first - to);
            for (var passed = first; passed != to; passed -= way)
            {
                var row = RowOf(room[passed]);
                var slot = passed - way * Math.Clamp(way * (place - passed) + 1, 0, 1);
                row.Rectangle.AnchoredPosition = GetContainerPosition(slot);
                ShowStanding(row, (int)MathF.Round(slot), room[passed].Score);
            }
            SetScrollTo(float.Lerp(oldScroll, newScroll, part));
        }
    }

    void Fill(LeaderboardRoomInfo roomInfo)
    {
        rankTween?.Destroy(true);
        CloseBubble();
        (room, rankTween) = (roomInfo, null);
        room.Sort();
        foreach (var row in LeaderboardPlayerInfoUIContainers.Values)
            row.SceneObject.Active = false;
        m_ScrollRect.Content.Height = room.Count * SlotHeight - m_Spacing;
        for (var place = 0; place < room.Count; place++)
        {
            var (player, row) = (room[place], RowOf(room[place]));
            (row.Rectangle.AnchoredPosition, row.SceneObject.Active) = (GetContainerPosition(place), place != room.OwnPlace);
            Dress(row, player.UserName, player.ImageId, player.FrameId);
            ShowStanding(row, place, player.Score);
        }
        UserInfoUIContainerInDictionary = room.OwnPlace < 0 ? null : RowOf(room[room.OwnPlace]);
        m_UserInfoUIContainer.SceneObject.Active = room.OwnPlace >= 0;
        if (room.OwnPlace < 0)
            return;
        UpdatePlayerInfo(Profile.UserName, Profile.AvatarId, Profile.FrameData.FrameId);
        ShowStanding(m_UserInfoUIContainer, room.OwnPlace, room[room.OwnPlace].Score);
        OnLeaderboardScroll();
    }

    LeaderboardPlayerInfoUIContainer RowOf(Player player)
    {
        if (!LeaderboardPlayerInfoUIContainers.TryGetValue(player.Id, out var row))
        {
            row = m_PlayerInfoUIContainerSample.SceneObject.Clone(m_ScrollRect.Content.SceneObject).Get<LeaderboardPlayerInfoUIContainer>();
            LeaderboardPlayerInfoUIContainers[player.Id] = row;
        }
        return row;
    }

    void Dress(LeaderboardPlayerInfoUIContainer row, string name, string avatarId, string frameId)
    {
        var looks = m_DefaultLeaderboardAvatarsCollection;
        row.SetPlayerInfo(name, looks.TryGetPlayerAvatar(avatarId, out var avatar) ? avatar : looks.GetDefaultAvatar());
        if (looks.TryGetPlayerFrame(frameId, out var frame, onlyAvailable: false))
            row.SetFrame(frame);
    }

    void ShowStanding(LeaderboardPlayerInfoUIContainer row, int place, int score)
    {
        var (gift, count) = room.PrizeOf(place) switch
        {
            [] => (null, 0),
            _ when place < m_GiftIcons.Count => (m_GiftIcons[place], 0),
            [var only] => (only.Icon, only.Count),
            _ => (m_DefaultGiftIcon, 0),
        };
        row.SetEventInfo(target);
        row.UpdatePlayerScore(place, score, m_WinnerCup.ElementAtOrDefault(place), gift, count);
        row.SetInteractiveGiftTrigger(place, (PointerEventKind.Click, OnGiftPointerClick));
    }

    float ScrollPositionOf(int place) => place < PlacesAtTop ? 1 : 1 - (float)place / (room.Count - 1);

    void OnLeaderboardScroll()
    {
        if (UserInfoUIContainerInDictionary == null)
            return;
        var own = m_UserInfoUIContainer.Rectangle;
        var reach = (m_UserClampRect.Height - own.Height) / 2;
        var fromTop = UserInfoUIContainerInDictionary.Rectangle.AnchoredPosition.Y + m_ScrollRect.Content.AnchoredPosition.Y;
        own.AnchoredPosition = new(0, Math.Clamp(m_UserClampRect.Height / 2 + fromTop, -reach, reach));
    }

    // ---- what is in a gift

    void OnGiftPointerClick(int place)
    {
        var prize = room.PrizeOf(place);
        if (place >= m_GiftIcons.Count && prize.Count == 1)
            return;
        var wasShown = bubbleTween is not null && bubblePlace == place;
        CloseBubble();
        if (wasShown)
            return;
        m_ScrollRect.Stop();
        m_RewardBubble.UpdateUI(prize);
        var row = place == room.OwnPlace ? m_UserInfoUIContainer : RowOf(room[place]);
        var start = World.Camera.ScreenToWorld(World.Input.PointerPosition);
        bubblePlace = place;
        bubbleTween = CTween.Queue()
            .AppendCallback(() => m_RewardBubble.OpenAt(new Vector3(start.X, start.Y, Transform.Position.Z) + m_OpenOffset))
            .Append(m_RewardBubble.Transform.DOMove(row.GiftPosition() + m_FingerOffset, 0.25f).SetEase(CTweenEase.EaseOutCirc))
            .AppendInterval(2)
            .AddListenerOnComplete(CloseBubble);
        bubbleTween.Play();
    }

    void CloseBubble()
    {
        if (bubbleTween is not { } running)
            return;
        bubbleTween = null;
        running.Destroy(false);
        m_RewardBubble.Close();
    }
}
