using System;
using Engine;

namespace Game.Ui;

/// <summary>Holds the screen while something slow happens. Any code may ask for it; without a locker in the scene nothing happens.</summary>
public class LoadingLockerPanel : Component
{
    static Action openPanel, closePanel;

    /// <summary>Real seconds until it closes by itself; 0 for never.</summary>
    static float closeDelay;

    public WindowModel m_WaitingPanel;

    static LoadingLockerPanel() => World.OnNewWorld(() =>
    {
        openPanel = null;
        closePanel = null;
        closeDelay = 0;
    });

    public static void Open() => openPanel?.Invoke();

    /// <summary>Closes by itself after that many real seconds; of several times the longest counts.</summary>
    public static void Open(float time)
    {
        Open();
        closeDelay = Math.Max(closeDelay, time);
    }

    public static void Close()
    {
        closePanel?.Invoke();
        closeDelay = 0;
    }

    [Operation] public void OpenEvent() => Open();
    [Operation] public void CloseEvent() => Close();

    protected override void OnCreated()
    {
        if (Transform is Rectangle)
            m_WaitingPanel.SetParent(Transform);
        openPanel += m_WaitingPanel.OpenWindow;
        closePanel += m_WaitingPanel.CloseWindow;
    }

    protected override void OnDestroyed()
    {
        openPanel -= m_WaitingPanel.OpenWindow;
        closePanel -= m_WaitingPanel.CloseWindow;
    }

    protected override void OnFrame()
    {
        if (closeDelay <= 0)
            return;
        closeDelay -= World.Time.RealDelta;
        if (closeDelay <= 0)
            Close();
    }
}
