/*
 * Opens and closes windows, popups and HUD elements from a movie. EventWindowFrame and WindowFrame
 * do so in a single action and let the movie go on. PopupActivationFrame returns the panel's own
 * tween, so the movie waits for it, and OpenInterfaceFrame waits a set time after its change.
 */
using Engine;
using Game.Ui;
using RorirIzido;

namespace Meta.Story;

public class EventWindowFrame : Frame
{
    public bool m_OpenWindow;
    public SceneEvent m_OpenWindowEvent = new();
    public SceneEvent m_CloseWindowEvent = new();

    /// <summary>
    /// The flag is read when the action runs, so a change made after GetFrame still counts.
    /// </summary>
    public override CTween GetFrame() => CTween.Action(() => (m_OpenWindow ? m_OpenWindowEvent : m_CloseWindowEvent).Raise());
    public override string GetName() => $"[EventWindowFrame {OpenClose(m_OpenWindow)}]";
}

/// <summary>Opens or closes a window of the stack, and doesn't wait for it.</summary>
public class WindowFrame : Frame
{
    public bool m_OpenWindow;
    public WindowManager.Window m_SceneReferenceWindow;

    /// <summary>
    /// The window and the choice of method are fixed when GetFrame is called, so the window must be
    /// set by then and a later change of the flag has no effect.
    /// </summary>
    public override CTween GetFrame() => CTween.Action(m_OpenWindow ? m_SceneReferenceWindow.OpenWindow : m_SceneReferenceWindow.CloseWindow);
    public override string GetName() => $"{OpenClose(m_OpenWindow)} {m_SceneReferenceWindow.IfAlive()?.ToString() ?? "NULL"}]";
    public override string FindFault() => m_SceneReferenceWindow == null ? "it has no window" : null;
}

public class PopupActivationFrame : Frame
{
    public PopupPanel m_Panel;
    public bool m_Activate;

    public override bool CantAppendMultipleTask => false;

    /// <summary>
    /// The tween is made here for the state that m_Activate has now; switching the flag later needs
    /// a new GetFrame.
    /// </summary>
    public override CTween GetFrame() => m_Panel.ActivationTween(m_Activate);
    public override string GetName() => $"{OpenClose(m_Activate)} {m_Panel.IfAlive()?.ToString() ?? "NULL"}]";
    public override string FindFault() => m_Panel == null ? "it has no panel" : null;
}

/// <summary>Shows these elements of the HUD, and no others.</summary>
public class OpenInterfaceFrame : Frame
{
    public InterfaceController m_InterfaceController;
    public string[] m_DefaultInterfaceKeys = [];
    public float m_Delay = 0.5f;

    /// <summary>
    /// The keys are read when the callback runs. The pause after it is m_Delay, whatever the HUD
    /// itself does meanwhile.
    /// </summary>
    public override CTween GetFrame() =>
        CTween.Queue().AppendCallback(() => m_InterfaceController.SetActiveInterfaces(m_DefaultInterfaceKeys)).AppendInterval(m_Delay);

    /// <summary>
    /// With the keys "coins" and "lives" this reads "[Open interface]: coins, lives".
    /// </summary>
    public override string GetName() => $"[Open interface]: {string.Join(", ", m_DefaultInterfaceKeys)}";
    public override string FindFault() => m_InterfaceController == null ? "it has no HUD" : null;
}
