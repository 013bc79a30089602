/*
 * Covers an object with a trigger and holds the movie until the player touches it. The queue finds
 * and covers the object, waits for isReleased and then calls Uncover. Release is the trigger's
 * handler and also the way out when no object is found, so a wrong path doesn't stall the movie.
 */
using Engine;
using RorirIzido;

namespace Meta.Story;

/// <summary>Lays a trigger over an object, above the darkness, and waits until the player touches it.</summary>
public class TriggerOperationFrame : TargetedFrame
{
    public EventTrigger m_EventTrigger;
    public PointerEventKind m_EventTriggerType = PointerEventKind.Click;
    public string m_TriggerAnchorPath = "";
    public bool m_IsRegexPath;

    bool isReleased;

    public override string TargetPath { get => m_TriggerAnchorPath; protected set => m_TriggerAnchorPath = value; }
    protected override bool IsPattern => m_IsRegexPath;

    public override CTween GetFrame()
    {
        // Cleared for each new tween; a flag left from an earlier play would end the wait at once.
        isReleased = false;
        return CTween.Queue().AppendCallback(() =>
        {
            if (FindTarget() is { } anchor)
            {
                m_EventTrigger.Cover(anchor.Transform, m_EventTriggerType, Release);
                return;
            }
            EngineLog.Info($"cant find object at path {m_TriggerAnchorPath}");
            Release();
        }).Append(CTween.WaitUntil(() => isReleased)).AppendCallback(Uncover);
    }

    /// <summary>For who breaks its movie off.</summary>
    public void Uncover()
    {
        // Switched off so that it no longer catches the pointer, and emptied so that Release
        // doesn't stay among its entries.
        m_EventTrigger.SceneObject.Active = false;
        m_EventTrigger.Entries.Clear();
    }

    void Release() => isReleased = true;

    public override string GetName() => $"[Trigger at: {m_TriggerAnchorPath}]";
    public override string FindFault() => m_EventTrigger == null ? "it has no trigger" : null;
}
