using System;
using System.Linq;
using Engine;
using Game.Events;
using GameCore.Modules;
using GlobalExtentions;
using MatchAudio;

namespace GameCore;

/// <summary>Shows the coins of the event that runs, and gives it each that is collected.</summary>
public sealed class EventAttributeModule : Module<EventAttributeImagineModule>
{
    const string POOL_KEY = "SpecialEventObject";
    const float Stagger = 0.1f;

    /// <summary>One for each look, like the views.</summary>
    public SpecialEventAddedScoreView[] m_ScorePrefabs = [];
    public SoundController m_CollectSound;

    GameEventController _gameEvent;
    int _atrIndex;
    Pool<SpecialEventAddedScoreView> _eventPool;

    /// <summary>Before the board draws its first coins: it decides their look.</summary>
    public void SetEventController(GameEventController controller, int count, float drop)
    {
        _gameEvent = controller;
        _atrIndex = controller.GetAttributeIndex();
        Rules.InitEvent(count, drop);
        if (_eventPool is not null)
            return;
        _eventPool = new();
        if (m_ScorePrefabs.ElementAtOrDefault(_atrIndex) is { } template)
            _eventPool.Add(POOL_KEY, template);
    }

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table)
    {
        var collected = collapse.Of(Type);
        if (collected.Count == 0)
            return null;
        _gameEvent.EarnEventCurrency(collected.Count);
        return ShowHits(collected, table, (coin, view) =>
        {
            AnimateAddedScore(view, view.SceneObject.Find<SpriteRenderer>(inactiveToo: true), collected.IndexOf(coin) * Stagger);
            return null;
        }, _ => m_CollectSound.PlayOneShotIfAny());
    }

    public void AnimateAddedScore(RealAttribute realAtr, SpriteRenderer boldAttributeRenderer, float delay)
    {
        var place = boldAttributeRenderer.Transform.Position;
        realAtr.Destroy();
        _eventPool.Spawn(POOL_KEY, place)?.AnimateAt(delay, place.X, place.Y, 1, popup => _eventPool.Despawn(POOL_KEY, popup));
    }

    protected override RealAttribute TemplateOf(Attribute attribute) => attribute_prefabs[_atrIndex];
    protected override void OnDestroyed() => Pool<SpecialEventAddedScoreView>.RemovePool();
}

public class EventAttributeRealAttribute : RealAttribute
{
    public SpriteRenderer m_Coin, m_ShadowRenderer;

    public override void Init(Attribute attribute)
    {
        ren = m_Coin;
        base.Init(attribute);
    }

    public override Tween? HideAttribute(float fadeTime)
    {
        m_ShadowRenderer.IfAlive()?.Enabled = false;
        return base.HideAttribute(fadeTime);
    }
}

/// <summary>It shows the coin of the holiday that runs, where that is known.</summary>
public sealed class HolidayAttributeRealAttribute : EventAttributeRealAttribute
{
    protected override void OnEnabled() => m_Coin.Sprite = HolidayIconsProvider.IconSmall.IfAlive() ?? m_Coin.Sprite;
}

public sealed class SpecialEventAddedScoreView : RisingScore
{
    public bool m_ShowsHolidayIcon;

    public void AnimateAt(float delay, float x, float y, int count, Action<SpecialEventAddedScoreView> onComplete) =>
        Rise(delay, new(x, y), 1.5f, count, () => onComplete(this));

    protected override void OnEnabled()
    {
        if (m_ShowsHolidayIcon)
            m_Renderer.Sprite = HolidayIconsProvider.IconSmall.IfAlive() ?? m_Renderer.Sprite;
    }
}
