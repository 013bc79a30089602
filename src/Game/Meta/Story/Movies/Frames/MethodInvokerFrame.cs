using System.Linq;
using Engine;
using RorirIzido;

namespace Meta.Story;

/// <summary>Calls an operation of a component in the next frame. Content may call only what is marked as one.</summary>
public class MethodInvokerFrame : TargetedFrame
{
    public string m_BehaviourPath = "";
    public string m_MethodName = "";

    /// <summary>The full name of the component's type.</summary>
    public string m_TypeName = "";

    public override string TargetPath { get => m_BehaviourPath; protected set => m_BehaviourPath = value; }

    public override CTween GetFrame() => CTween.Action(() =>
    {
        if (FindTarget()?.Components.FirstOrDefault(component => component.GetType().FullName == m_TypeName) is not { } target)
            return;
        var call = new SceneEvent();
        call.Bind(new Binding { Target = target, Operation = m_MethodName });
        World.Post(call.Raise);
    });

    public override string GetName() => $"[Invoke {m_MethodName}]";

    public override string FindFault() =>
        GetType().Assembly.GetType(m_TypeName)?.GetMethod(m_MethodName, [])?.IsDefined(typeof(OperationAttribute), inherit: true) is true
            ? null : $"{m_TypeName} has no operation {m_MethodName}";
}
