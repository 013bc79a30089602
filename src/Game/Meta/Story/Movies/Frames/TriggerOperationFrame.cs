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

    public override string TargetPath { get => m_TriggerAnchorPath; protected set => m_TriggerAnchorPath = value; }
    protected override bool IsPattern => m_IsRegexPath;

    public override CTween GetFrame() => Await(done =>
    {
        if (FindTarget() is { } anchor)
        {
            m_EventTrigger.Cover(anchor.Transform, m_EventTriggerType, done);
            return;
        }
        EngineLog.Info($"cant find object at path {m_TriggerAnchorPath}");
        done();
    }).AppendCallback(() =>
    {
        m_EventTrigger.SceneObject.Active = false;
        m_EventTrigger.Entries.Clear();
    });

    public override string GetName() => $"[Trigger at: {m_TriggerAnchorPath}]";
    public override string FindFault() => m_EventTrigger == null ? "it has no trigger" : null;
}
