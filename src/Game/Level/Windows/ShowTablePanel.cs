using System;
using Engine;
using Game.Services;
using Game.Ui;
using RorirIzido;
using RorirIzido.Extentions;

namespace GameCore;

/// <summary>Holds the button that lets the player look at the board before deciding about more moves.</summary>
public sealed class ShowTablePanel : Component
{
    public const string EVENT_NAME = "NoMoves_ViewBoard";
    public const string LEVEL_PARAM = "level_id";

    public CTweenEase m_OpenPanelEase = CTweenEase.EaseOutExpo;
    public CTweenEase m_ClosePanelEase = CTweenEase.EaseInExpo;
    public AnalyticsEvent m_AnalyticsEvent;

    Guid scaling;

    public void Open() => Tweening.Replace(ref scaling, () => Transform.DoScale(1, 0.5f).SetEase(m_OpenPanelEase));

    public void Close() => Tweening.Replace(ref scaling, () => Transform.DoScale(0, 0.25f).SetEase(m_ClosePanelEase));

    [Operation]
    public void OnPanelClick() => m_AnalyticsEvent?.Raise(new AnalyticsArgs(EVENT_NAME, new() { [LEVEL_PARAM] = $"{LevelManager.LevelId}" }));
}
