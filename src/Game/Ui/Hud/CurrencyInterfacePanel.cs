using System;
using Engine;
using Game.Ui;
using RorirIzido;

namespace Interfaces.Meta;

/// <summary>A counter as an element of the HUD, with the icon that rewards fly to.</summary>
public class CurrencyInterfacePanel : InterfaceElement, IHasBodyInterface
{
    public ViewValuePanel m_Panel;
    public Image m_Icon;

    public ViewValuePanel Panel => m_Panel;

    public SceneObject GetBody() => m_Icon.SceneObject;
    public SceneObject GetRewardIcon() => m_Icon.SceneObject;

    public override void Initialize()
    {
        base.Initialize();
        m_Panel.Initialize();
    }

    public override void OnInterfaceFocus(bool focus) => m_Panel.OnInterfaceFocus(focus);

    public override void ForceDestroy() => m_Panel.IfAlive()?.ForceDestroy();

    // The player wants to see what was paid.
    protected override CTween HideTween() => CTween.Queue(CTween.WaitWhile(() => m_Panel.IsCounting), base.HideTween());
}

/// <summary>Several counters as one element.</summary>
public class TopInterfaceTest : InterfaceElement
{
    public ViewValuePanel[] m_Panels = [];

    bool _destoried;

    public override void Initialize()
    {
        base.Initialize();
        Array.ForEach(m_Panels, panel => panel.Initialize());
    }

    public override void OnInterfaceFocus(bool focus) => Array.ForEach(m_Panels, panel => panel.OnInterfaceFocus(focus));

    public override void ForceDestroy()
    {
        if (_destoried)
            return;
        _destoried = true;
        Array.ForEach(m_Panels, panel => panel.ForceDestroy());
    }
}

/// <summary>The top bar: it slides in, but is gone at once.</summary>
public class TopInterfacePanel : TopInterfaceTest
{
    protected override CTween HideTween() => CTween.Queue();
}
