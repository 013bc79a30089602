using System.Collections;
using Engine;
using GameCore;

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

    public override void SetFrameData(BaseFrameData data)
    {
        frame = data as TemporalFrameData;
        SceneObject.Active = frame is not null;
        if (IsActive)
            OnEnabled();
    }

    protected override void OnEnabled()
    {
        StopAllRoutines();
        StartRoutine(Tick());
    }

    protected override void OnDisabled() => StopAllRoutines();

    IEnumerator Tick()
    {
        while (frame is not null)
        {
            m_TimerText.Content = m_TimeHandler.Handle(frame.Available ? frame.TimeLeft : default);
            yield return Wait.RealSeconds(1);
        }
    }
}
