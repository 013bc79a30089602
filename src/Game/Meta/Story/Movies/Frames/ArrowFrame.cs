/*
 * Points the tutorial arrow at an object, or hides it, as m_IsActive says. To show it, GetFrame
 * queues Show and then a wait of m_Time; Show finds the target, places the arrow and ties it to
 * the target. To hide it, the movie either waits for the arrow's tween or only starts the hiding
 * and goes on.
 */
using System.Numerics;
using Engine;
using RorirIzido;

namespace Meta.Story;

public class ArrowFrame : TargetedFrame
{
    public bool m_IsActive;
    public TutorialArrow m_TutorialArrow;
    public float m_Time = 0.7f;

    /// <summary>When set, the path isn't used.</summary>
    public Transform m_Target;
    public string m_TargetPath = "";
    public Vector2 m_Direction;
    public bool m_IsRegexPath;

    /// <summary>The movie goes on while the arrow fades.</summary>
    public bool m_DontIncludeDisableEffectDuration;

    public override string TargetPath { get => m_TargetPath; protected set => (m_Target, m_TargetPath) = (null, value); }
    public override bool CantAppendMultipleTask => false;
    protected override bool IsPattern => m_IsRegexPath;

    public override void SetTarget(SceneObject target) => m_Target = target.Transform;

    public override CTween GetFrame() =>
        m_IsActive ? CTween.Queue().AppendCallback(Show).AppendInterval(m_Time)
        : m_DontIncludeDisableEffectDuration ? CTween.Action(() => m_TutorialArrow.HideArrow(m_Time))
        : m_TutorialArrow.HideArrowTween(m_Time);

    public override string GetName() => $"[Arrow: {OnOff(m_IsActive)}]";
    public override string FindFault() => m_TutorialArrow == null ? "it has no arrow" : null;

    void Show()
    {
        // The object found is kept in m_Target, so a later play doesn't search again until
        // TargetPath is set.
        if (m_Target == null)
            m_Target = FindTarget()?.Transform;
        if (m_Target == null)
        {
            EngineLog.Info($"cant find object at path {m_TargetPath}");
            // Only the callback ends here; the queue still waits m_Time and then the movie goes on
            // without an arrow.
            return;
        }
        m_TutorialArrow.ShowArrow(m_Target.Position, m_Direction, m_Time);
        Follower.Tie(m_TutorialArrow, m_Target);
    }
}
