using System.Linq;
using Engine;
using RorirIzido;

namespace Game.Ui;

/// <summary>Shows its panels one after another; a click anywhere closes it, and they leave together.</summary>
public class HowToPlayPopup : WindowManager.Window
{
    const float SettleTime = 0.3f;

    public PopupPanel[] Panels = [];

    /// <summary>Says that a click closes the window.</summary>
    public PopupPanel m_TapInfo;

    /// <summary>Each panel waits this much longer than the one before it did.</summary>
    public float Delay = 0.05f;

    /// <summary>Covers the screen.</summary>
    public Button m_BlockRaycast;

    /// <summary>Lets the pointer meet the window.</summary>
    public CanvasGroup m_GraphicRaycaster;

    public override void Initialize() => m_BlockRaycast.OnClick.Add(() => TryCloseWindow());

    protected override CTween OnOpenEffects() => CTween.Queue()
        .AppendCallback(() => m_GraphicRaycaster.BlocksPointer = true)
        .Append(CTween.Queue(Panels.Select((panel, i) => CTween.DelayCall(Delay * i, panel.OpenPanel))))
        .AppendInterval(SettleTime)
        .AppendCallback(() => m_BlockRaycast.Interactable = true)
        .AppendCallback(m_TapInfo.OpenPanel);

    protected override CTween OnCloseEffects() => CTween.Group(Panels.Append(m_TapInfo).Select(panel => panel.ActivationTween(false)));

    protected override void OnClose() => m_BlockRaycast.Interactable = false;
    protected override void OnClosed() => m_GraphicRaycaster.BlocksPointer = false;
}
