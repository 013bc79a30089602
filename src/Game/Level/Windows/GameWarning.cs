using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Engine;
using Game.Delivery;
using Game.Events;
using Game.Ui;

namespace GameCore;

/// <summary>Tells a player who declines more moves what the events would take: one reward at a time, or all their coins together.</summary>
public sealed class GameWarning : Component
{
    public DirectionPopup m_WarningPopup;
    public CurrencyWarningPanel m_CurrencyWarningPanel;
    public RewardWarningPanel m_RewardWarningPanel;
    public LocalizedString m_CommonCurrencyWarningText;

    readonly List<IGameEventWarning> _warnings = [];

    /// <summary>Those that this opening of the offer has not shown yet, and those to show now.</summary>
    List<IGameEventWarning> _allWarnings = [], _activeWarnings = [];

    /// <summary>In the whole level.</summary>
    int _viewedWarningsCount;

    /// <summary>A warning comes or goes: the player hasn't read it yet.</summary>
    public bool IsChanging => m_CurrencyWarningPanel.IsChanging || m_RewardWarningPanel.IsChanging;

    public void AddWarning(IGameEventWarning item) => _warnings.Add(item);

    public void Init()
    {
        _allWarnings = [.. _warnings.Where(warning => warning.Enabled).OrderBy(warning => warning.Order)];
        _activeWarnings = [];
    }

    /// <summary>Takes up the next warning for <see cref="Show"/>, if there is one and the player has not seen enough of them.</summary>
    public bool Available()
    {
        _activeWarnings = _viewedWarningsCount >= Profile.WarningLoseCount ? [] : _allWarnings switch
        {
            [IGameEventCurrencyWarning, ..] => _allWarnings.FindAll(warning => warning is IGameEventCurrencyWarning),
            [var first, ..] => [first],
            _ => [],
        };
        _allWarnings.RemoveAll(_activeWarnings.Contains);
        return _activeWarnings.Count > 0;
    }

    public void Show()
    {
        if (!m_WarningPopup.IsActive)
            m_WarningPopup.OpenPanel();
        if (m_CurrencyWarningPanel.SetInfo(_activeWarnings))
        {
            if (_activeWarnings.Count > 1)
                m_CurrencyWarningPanel.SetCommonText(m_CommonCurrencyWarningText);
            m_RewardWarningPanel.Hide();
            m_CurrencyWarningPanel.Show();
        }
        else if (m_RewardWarningPanel.SetInfo(_activeWarnings))
        {
            m_CurrencyWarningPanel.Hide();
            m_RewardWarningPanel.Show();
        }
        _viewedWarningsCount++;
    }

    public void Close()
    {
        if (m_WarningPopup.IsActive)
            m_WarningPopup.ClosePanel();
        m_CurrencyWarningPanel.Hide();
        m_RewardWarningPanel.Hide();
    }
}

public abstract class WarningPanel : Component
{
    public Text m_WarningText;

    Tween scaling;

    public bool IsChanging => scaling.IsActive;

    public void Show() => ScaleTo(1);

    public void Hide() => ScaleTo(0);

    void ScaleTo(float scale)
    {
        scaling.Kill();
        scaling = Transform.ScaleTo(scale, 0.2f).Eased(scale == 0 ? Ease.InQuad : Ease.OutBack).Delayed(scale == 0 ? 0 : 0.2f);
    }

    protected static void Empty(Transform parent)
    {
        foreach (var child in parent.SceneObject.Children.ToArray())
            child.DestroyNow();
    }
}

public sealed class CurrencyWarningPanel : WarningPanel
{
    /// <summary>With a text and a picture; not below the parent.</summary>
    public SceneObject m_WarningSample;

    public Transform m_WarningParent;

    /// <returns>False when they are of another kind.</returns>
    public bool SetInfo(List<IGameEventWarning> warnings)
    {
        if (!warnings.TrueForAll(warning => warning is IGameEventCurrencyWarning))
            return false;
        Empty(m_WarningParent);
        foreach (var warning in warnings.Cast<IGameEventCurrencyWarning>())
        {
            var entry = m_WarningSample.Clone(m_WarningParent.SceneObject);
            entry.Active = true;
            entry.Find<Text>().Content = warning.GetCount().ToString(CultureInfo.InvariantCulture);
            entry.Find<Image>().Sprite = warning.CurrencySprite;
            m_WarningText.Content = warning.WarningText;
        }
        return true;
    }

    public void SetCommonText(string text) => m_WarningText.Content = text;
}

public sealed class RewardWarningPanel : WarningPanel
{
    public Transform m_RewardParent;

    /// <returns>False when they are of another kind.</returns>
    public bool SetInfo(List<IGameEventWarning> warnings)
    {
        if (!warnings.TrueForAll(warning => warning is IGameEventRewardWarning))
            return false;
        Empty(m_RewardParent);
        foreach (var warning in warnings.Cast<IGameEventRewardWarning>())
        {
            m_WarningText.Content = warning.WarningText;
            if (warning.RewardObject.IfAlive() is { } picture)
                picture.Clone(m_RewardParent.SceneObject).Active = true;
            else
                EngineLog.Error($"[Reward Warning Panel]: Can't get reward object from: [{warning}]");
        }
        return true;
    }
}
