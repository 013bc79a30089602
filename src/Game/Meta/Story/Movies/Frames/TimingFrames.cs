/*
 * Holds small frames that wait, raise an event, play a tween from outside or scale an object. Most
 * of their settings are read when GetFrame is called, so they have to be in place by then.
 * SceneEventFrame raises its event and goes on, while ActionFrame waits for an answer.
 */
using System.Numerics;
using Engine;
using Game.Foundation;
using RorirIzido;
using RorirIzido.Extentions;

namespace Meta.Story;

public class IntervalFrame : Frame
{
    public float m_Interval = 1;

    public override CTween GetFrame() => CTween.Interval(m_Interval);
    public override string GetName() => $"[Interval: {m_Interval}]";
}

public class SceneEventFrame : Frame
{
    public SceneEvent m_Event = new();

    public override CTween GetFrame() => CTween.Action(m_Event.Raise);
    public override string GetName() => "[Scene event]";
}

/// <summary>Lasts until whoever hears its event calls back.</summary>
public class ActionFrame : Frame
{
    public ActionEvent m_Action = new();

    /// <summary>
    /// The listener receives the callback that ends the frame, and the movie stands still until it
    /// is called.
    /// </summary>
    public override CTween GetFrame() => Await(m_Action.Raise);
    public override string GetName() => "ActionFrame";
}

/// <summary>Plays what the booster tutorial hands it.</summary>
public class BoosterTutorFrame : Frame
{
    /// <summary>
    /// Null until SetTween is called, which must come before GetFrame; without it the frame is
    /// empty and the movie passes on.
    /// </summary>
    CTween tutorialTween;

    public void SetTween(CTween tween) => tutorialTween = tween;
    public override CTween GetFrame() => tutorialTween ?? CTween.Empty;
    public override string GetName() => "Booster Tutor Frame";
}

public class ChangeScaleFrame : Frame
{
    public Transform m_Target;
    public Vector3 m_To = Vector3.One;
    public float m_Duration = 1;
    public CTweenEase m_Ease = CTweenEase.EaseOutCirc;

    /// <summary>The movie goes on while the object still grows.</summary>
    public bool m_SkipDuration;

    public override bool CantAppendMultipleTask => false;

    public override CTween GetFrame()
    {
        if (m_Target == null)
            return CTween.Empty;
        // When skipped, the tween is made and started inside the action, so it runs on its own.
        // Otherwise it is part of the movie, which waits m_Duration for it.
        return m_SkipDuration ? CTween.Action(() => Scaling().Play()) : Scaling();
    }

    public override string GetName() => $"Change scale of [{m_Target}]";

    CTween Scaling() => m_Target.DOScale(m_To, m_Duration).SetEase(m_Ease);
}
