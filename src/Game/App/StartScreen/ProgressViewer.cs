/*
 * Eases a bar and its percentage towards the last value given to SetProgress, once per frame, and
 * shows only increases.
 */
using Engine;
using Game.Foundation;

namespace Game.App;

/// <summary>A bar that follows a progress softly, and never goes back.</summary>
public sealed class ProgressViewer : Component
{
    const float _smoothTime = 0.15f, _maxSpeed = 5;

    public BooleanEvent m_OnActivateContainer = new();
    public Slider m_ProgressSlider;
    public Text m_ProgressText;

    /// <summary>
    /// The eased value may fall with its target, while m_CurrentValue keeps the highest value
    /// shown.
    /// </summary>
    float _currentProgress, _targetProgress, _currentVelocity, m_CurrentValue;

    public void SetProgress(float value) => _targetProgress = value;

    [Operation] public void Show() => m_OnActivateContainer.Raise(true);
    [Operation] public void Hide() => m_OnActivateContainer.Raise(false);

    protected override void OnFrame()
    {
        _currentProgress = Smoothing.Follow(_currentProgress, _targetProgress, ref _currentVelocity, _smoothTime, World.Time.Delta, _maxSpeed);
        // With 60% shown and a target lowered to 0.4, the eased value sinks but the bar waits at
        // 60% until it is exceeded.
        if (_currentProgress <= m_CurrentValue)
            return;
        m_CurrentValue = _currentProgress;
        m_ProgressSlider.IfAlive()?.SetWithoutNotice(m_CurrentValue);
        m_ProgressText.IfAlive()?.Content = $"{m_CurrentValue:0%}";
    }
}
