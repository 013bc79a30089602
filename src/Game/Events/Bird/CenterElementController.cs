using System;
using System.Collections;
using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Velmora.BirdCollect;

public interface ICenterPosition
{
    float CenterPosition { get; }
    string NameElement { get; }
}

/// <summary>Lets the collections that the player has scrolled to get their pictures first.</summary>
public sealed class CenterElementController : Component
{
    /// <summary>Seconds for which the list has to stay there.</summary>
    public float m_WaitTime = 1;

    public int m_MaxQueue = 3;
    public ScrollView m_ScrollRect;

    /// <summary>The nearest last.</summary>
    readonly List<string> nearest = [];

    List<ICenterPosition> panels = [];
    string closest;
    Routine waiting;

    protected override void OnCreated() => m_ScrollRect.OnScrolled.Add(Scrolled);
    protected override void OnEnabled() => panels = [.. m_ScrollRect.Content.SceneObject.FindAll<ICenterPosition>(inactiveToo: true)];
    protected override void OnDisabled() => waiting?.Stop();

    void Scrolled(Vector2 position)
    {
        var best = m_ScrollRect.Content.Height;
        foreach (var panel in panels)
        {
            var distance = Math.Abs(m_ScrollRect.Content.LocalPosition.Y - panel.CenterPosition);
            if (distance >= best)
                continue;
            best = distance;
            nearest.Remove(panel.NameElement);
            nearest.Add(panel.NameElement);
            if (nearest.Count > m_MaxQueue)
                nearest.RemoveAt(0);
        }
        if (nearest is not [.., var last] || last == closest)
            return;
        closest = last;
        waiting?.Stop();
        waiting = StartRoutine(Hurry());
    }

    IEnumerator Hurry()
    {
        yield return Wait.Seconds(m_WaitTime);
        BirdCollectionBundleManager.SetLoadingBundleTopPriority(nearest);
    }
}
