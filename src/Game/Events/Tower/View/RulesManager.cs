using System;
using System.Collections;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Game.Delivery;
using Game.Ui;

namespace Velmora.TowerOfChampions.View;

/// <summary>Its texts are keys of the events' table.</summary>
[Stored]
public class RuleInfo
{
    public string m_RuleTitle = "", m_RuleDescription = "";
    public Sprite m_RuleImage;

    public string Title => m_RuleTitle;
    public string Description => m_RuleDescription;
    public Sprite Image => m_RuleImage;
}

public interface IRuleViewer
{
    void SetInfo(RuleInfo info);
}

public interface IActivatable
{
    void SetActive(int activeIndex);
}

/// <summary>Explains the tower on cards that turn without end: by themselves, by hand, or to the one whose dot is clicked.</summary>
public class RulesManager : Component
{
    /// <summary>The rule that is shown, between its neighbours.</summary>
    const int _countSpawnedViews = 3;

    public Rectangle m_RuleRoot, m_RulePointRoot;
    public RuleView m_RuleSample;
    public RulePointView m_RulePointSample;
    public ClampedScrollRect m_ScrollRect;
    public List<RuleInfo> m_RuleInfos = [];
    public float m_TimeBeetweenMove = 3;

    readonly List<IRuleViewer> _ruleViewList = [];
    readonly List<IActivatable> _rulePointList = [];
    int _currentIndex;
    Routine turning;

    public int CurrentIndex => _currentIndex;

    public static bool NearFloat(float a, float b) => Math.Abs(a - b) < 0.01f;

    public void SetRuleIndex(int index)
    {
        _currentIndex = Wrapped(index);
        UpdateView();
        StartMove();
    }

    public void StartMove()
    {
        StopMove();
        turning = StartRoutine(Turn());
    }

    public void StopMove() => turning?.Stop();

    protected override void OnCreated()
    {
        for (var i = 0; i < m_RuleInfos.Count; i++)
        {
            var point = Copy(m_RulePointSample, m_RulePointRoot);
            point.SetButtonClick(SetRuleIndex, i);
            _rulePointList.Add(point);
        }
        for (var i = 0; i < _countSpawnedViews; i++)
            _ruleViewList.Add(Copy(m_RuleSample, m_RuleRoot));
        Layouts.Rebuild(m_RuleRoot);
    }

    protected override void OnEnabled()
    {
        SetRuleIndex(0);
        m_ScrollRect.OnScrolled.Add(OnValueChangeHandler);
    }

    protected override void OnDisabled()
    {
        m_ScrollRect.OnScrolled.Remove(OnValueChangeHandler);
        StopMove();
    }

    void OnValueChangeHandler(Vector2 position)
    {
        // In Arabic the next card stands on the left.
        var next = m_RuleRoot.MirrorsChildren ? 0 : 1;
        if (NearFloat(position.X, next))
            SetRuleIndex(_currentIndex + 1);
        else if (NearFloat(position.X, 1 - next))
            SetRuleIndex(_currentIndex - 1);
    }

    void UpdateView()
    {
        m_ScrollRect.LetGo();
        m_ScrollRect.HorizontalPosition = 0.5f;
        _rulePointList.ForEach(point => point.SetActive(_currentIndex));
        for (var i = 0; i < _ruleViewList.Count; i++)
            _ruleViewList[i].SetInfo(m_RuleInfos[Wrapped(_currentIndex + i - 1)]);
    }

    IEnumerator Turn()
    {
        while (true)
        {
            yield return Wait.RealSeconds(m_TimeBeetweenMove);
            m_ScrollRect.SmoothSlideTo(_countSpawnedViews - 1);
        }
    }

    int Wrapped(int index) => (index + m_RuleInfos.Count) % m_RuleInfos.Count;

    static T Copy<T>(T sample, Transform parent) where T : Component
    {
        var copy = sample.SceneObject.Clone(parent.SceneObject);
        copy.Active = true;
        return copy.Get<T>();
    }
}

public class RuleView : Component, IRuleViewer
{
    const string _tag = "ui_events";

    public Text m_TitleText, m_DescriptionText;
    public Image m_RuleImage;

    public void SetInfo(RuleInfo info)
    {
        m_TitleText.Translate(new LocalizedString(_tag, info.Title));
        m_DescriptionText.Translate(new LocalizedString(_tag, info.Description));
        m_RuleImage.Sprite = info.Image;
    }
}

public class RulePointView : Component, IActivatable
{
    public Button m_Button;
    public Image m_ActiveImage, m_InActiveImage;

    int _index;

    public void SetButtonClick(Action<int> callback, int index)
    {
        _index = index;
        m_Button.OnClick.Add(() => callback(index));
    }

    public void SetActive(int activeIndex)
    {
        m_ActiveImage.SceneObject.Active = activeIndex == _index;
        m_InActiveImage.SceneObject.Active = activeIndex != _index;
    }
}
