using System;
using System.Collections.Generic;
using System.Linq;
using DataManagement;
using Engine;
using Game.Delivery;
using GameCore;
using GlobalExtentions;
using Rewards;

namespace Game.Events;

/// <summary>The contest in a level: counts the gems of its colour, and makes them the player's points when the level is won.</summary>
public class LeaderboardGameController : GameEventController, IGameEventCurrencyWarning, IGemScoreView
{
    const string POOL_KEY = "LeaderboardEventObject";

    public LeaderboardAddedScoreView m_EventImage;
    public LocalizedString m_WarningText;

    int score;
    bool isActive;
    Pool<LeaderboardAddedScoreView> markers;

    // An answer in the midst of the level may bring the next contest.
    int eventId;
    PureGemColors color;

    public override RewardCollection Rewards { get; set; }
    public override bool EventIsActive => isActive;
    public Point[] startPoints { get; set; } = [];

    public LocalizedString WarningText => m_WarningText;
    public Sprite CurrencySprite { get; private set; }
    bool IGameEventWarning.Enabled => score > 0;
    public int Order => 0;

    static LeaderboardEventData Data => LeaderboardEventData.Stored;

    public int GetCount() => score;
    public PureGemColors GetEventColor() => color;

    public override void Initialize(ImagineTable table, List<Module> modules)
    {
        if (!Data.IsCollecting)
            return;
        Initialize(true);
        LeaderboardModulesInitialization(modules);
    }

    public void Initialize(bool isActive)
    {
        this.isActive = isActive;
        eventId = Data.EventIndex;
        color = Data.GetEventTarget();
        if (isActive)
            (markers ??= new()).Add(POOL_KEY, m_EventImage);
    }

    public void LeaderboardModulesInitialization(List<Module> modules)
    {
        modules.OfType<PureColorModule>().FirstOrDefault()?.SetLeaderboardController(this);
        modules.OfType<RainbowModule>().FirstOrDefault()?.SetLeaderboardController(this);
    }

    public void SetEventColor(RealAttribute[] attribute_prefabs) => CurrencySprite = attribute_prefabs.ElementAtOrDefault((int)color)?.Renderer.Sprite;

    public void UpdateScore(int value)
    {
        score += Math.Max(0, value);
        if (Globals.SendBuildLogs)
            EngineLog.Info($"<color=magenta>Current leaderboard score - {score}</color>");
    }

    public void SetAnimationStartPoint(Point[] points) => startPoints = points;
    public Point GetAnimationPoint(Point[] points) => startPoints.Intersect(points).ToArray() is [var first, ..] ? first : points.GetRandomElement();

    public void EventAnimation(float x, float y, int count) =>
        markers.Spawn(POOL_KEY, new(x, y, 0)).AnimateAt(x, y, CurrencySprite, count, marker => markers.Despawn(POOL_KEY, marker));

    public override void AppendEventProgress(int progress)
    {
        if (Data.EventIndex != eventId)
            return;
        Data.Points.Earn(score, default);
        DataManager<EventDataManager>.Save();
        Data.SendAccumulatedScoreOrRegistration();
    }

    public override void DiscardProgressOnLose(bool spendLive) => Data.UpdateEventInfo();

    protected override void OnDestroyed() => Pool<LeaderboardAddedScoreView>.RemovePool();
}

public class LeaderboardAddedScoreView : RisingScore
{
    public void AnimateAt(float x, float y, Sprite icon, int count, Action<LeaderboardAddedScoreView> onComplete)
    {
        m_Renderer.Sprite = icon;
        Rise(0, new(x, y), 2, count, () => onComplete(this));
    }
}
