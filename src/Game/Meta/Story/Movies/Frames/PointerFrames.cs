/*
 * Shows the tutorial hand tapping an object or dragging between two, or hides it; m_IsActive
 * decides when the frame is built. The click frame builds its tapping tween first but looks for
 * the object only when the queue plays, and ties the hand to it once the tapping completes. The
 * drag frame is given its two ends directly and searches for nothing.
 */
using System.Numerics;
using Engine;
using RorirIzido;

namespace Meta.Story;

/// <summary>Shows the hand tapping an object, or hides it.</summary>
public class PointerClickFrame : TargetedFrame
{
    public bool m_IsActive;
    public TutorialPointer m_TutorialPointer;
    public string m_ClickTargetPath = "";
    public Vector2 m_Offset;

    public override string TargetPath { get => m_ClickTargetPath; protected set => m_ClickTargetPath = value; }
    public override bool CantAppendMultipleTask => false;

    public override CTween GetFrame()
    {
        if (!m_IsActive)
            return m_TutorialPointer.HideArrow(TutorialPointer.HideTime);
        // Shared by the lambdas below and filled by the queue's first callback. The position may
        // be asked for only after that, as it reads the target's transform.
        SceneObject target = null;
        var offset = new Vector3(m_Offset, 0);
        var tapping = m_TutorialPointer.ClickTutorial(() => target.Transform.Position + offset)
            .AddListenerOnComplete(() => Follower.Tie(m_TutorialPointer, target?.Transform, offset));
        return CTween.Queue()
            .AppendCallback(() =>
            {
                target = FindTarget();
                // The tapping tween is dropped before the queue reaches it, so nothing asks for
                // the position of a missing object.
                if (target == null)
                    tapping.Destroy(complete: false);
            })
            .Append(tapping);
    }

    public override string GetName() => $"[Pointer Click: {OnOff(m_IsActive)}]";
    public override string FindFault() => m_TutorialPointer == null ? "it has no hand" : null;
}

/// <summary>Shows the hand carrying one object to another, or hides it.</summary>
public class PointerDragAndDropFrame : Frame
{
    public bool m_IsActive;
    public TutorialPointer m_TutorialPointer;

    /// <summary>Where the hand lets go, despite the name.</summary>
    public Transform m_ClickTarget;

    /// <summary>What it carries.</summary>
    public Transform m_DragTarget;

    public override bool CantAppendMultipleTask => false;

    public override CTween GetFrame() =>
        m_IsActive ? m_TutorialPointer.DragAndDropTutorial(m_ClickTarget, m_DragTarget) : m_TutorialPointer.HideArrow(TutorialPointer.HideTime);

    public override string GetName() => $"[Pointer DnD: {OnOff(m_IsActive)}]";
    /// <summary>
    /// The ends matter only for showing; a frame that hides the hand needs no more than the hand.
    /// </summary>
    public override string FindFault() => m_TutorialPointer == null || m_IsActive && (m_ClickTarget == null || m_DragTarget == null) ? "it lacks its hand or an end" : null;
}
