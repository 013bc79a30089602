/*
 * Shows the question in a window and passes each button's click to the controller through the
 * mediator.
 */
using Engine;
using Game.Ui;

namespace Game.Services;

/// <summary>The question whether notifications may be sent. Its window closes by an answer only.</summary>
public sealed class NotificationPermissionView : Component, INotificationPermissionView
{
    public WindowManager.Window m_Window;
    public Button m_ApplyButton, m_RejectButton, m_MaybeLater;

    /// <summary>
    /// Handlers are added, not replaced, so a second call would answer twice per click; the
    /// controller calls this once, on creation.
    /// </summary>
    public void Initialize(NotificationPermissionViewMediator viewMediator)
    {
        m_ApplyButton.IfAlive()?.OnClick.Add(viewMediator.Apply);
        m_RejectButton.IfAlive()?.OnClick.Add(viewMediator.Reject);
        m_MaybeLater.IfAlive()?.OnClick.Add(viewMediator.MaybeLater);
    }

    public bool Open() => m_Window != null && m_Window.TryOpenWindow();
    public void Close() => m_Window.IfAlive()?.CloseWindow();
}
