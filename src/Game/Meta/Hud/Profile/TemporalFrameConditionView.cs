using System;
using Engine;
using GameCore;
using RorirIzido;

namespace Meta.Hud;

/// <summary>Shows on what terms the player has a frame.</summary>
public abstract class BaseFrameConditionView : Component
{
    public abstract void SetFrameData(BaseFrameData data);
}

/// <summary>Counts down the time for which a frame is the player's.</summary>
public class TemporalFrameConditionView : BaseFrameConditionView
{
    public Text m_TimerText;

    readonly ITimeViewHandler m_TimeHandler = new VelmTimeViewHandler();
    TemporalFrameData frame;
    CTween.RealTimer timer;

    public override void SetFrameData(BaseFrameData data)
    {
        frame = data as TemporalFrameData;
        SceneObject.Active = frame is not null;
        if (IsActive)
            OnEnabled();
    }

    protected override void OnEnabled()
    {
        OnDisabled();
        if (frame is null)
            return;
        timer = new CTween.RealTimer((float)frame.TimeLeft.TotalSeconds, 1);
        timer.OnTimerTick += left => m_TimerText.Content = m_TimeHandler.Handle(Math.Max(left, 0));
        timer.Play();
    }

    protected override void OnDisabled() => timer?.Destroy(false);
}
