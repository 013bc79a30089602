using System;
using Engine;
using Interfaces.Meta;
using static Game.Ui.WindowManager.Window;

namespace Velmora.RateUs;

/// <summary>Opens the simple request for a rating, and tells of its opening or of its closing, whichever was asked for last.</summary>
public class RateUsView : Component
{
    public RateUsDialogPanel m_DialogPanel;

    public void SetOnOpen(Action callback) => Listen(CallbackType.OnOpened, callback);
    public void SetOnClose(Action callback) => Listen(CallbackType.OnClosed, callback);

    public void Open() => m_DialogPanel.Open();
    public void Close() => m_DialogPanel.Close();

    void Listen(CallbackType type, Action callback)
    {
        m_DialogPanel.RemoveAllListeners();
        m_DialogPanel.AddListener(type, callback);
    }
}
