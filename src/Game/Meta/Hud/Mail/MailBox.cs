using System;
using System.Globalization;
using System.Numerics;
using Engine;
using Game.Foundation;
using Game.Ui;
using RorirIzido;
using RorirIzido.Extentions;
using RorirIzido.Extentions.Animations;

namespace Interfaces.Meta;

/// <summary>The envelope on the HUD, there while letters wait. A tap lets it fly to the middle of the screen.</summary>
public class MailBox : Component
{
    const float FlightTime = 0.45f, FadeTime = 0.15f;

    public ClipPlayer m_AnimatedObject;
    public Clip m_ShowMailClip, m_ShowCountClip;
    public Text m_MailCountText;
    public Button m_OpenButton;
    public CanvasGroup m_EnvelopeCanvas;

    Guid tweenID;
    bool isFlying;

    public event Action OnOpenWindowButtonClick;

    public bool mailButtonIsActive { get; private set; }

    public void Initilize()
    {
        m_OpenButton.OnClick.Add(MoveToOpen);
        ForceActive(false);
    }

    public void ForceActive(bool activate)
    {
        CTween.Destroy(tweenID, false);
        isFlying = false;
        m_OpenButton.Rectangle.AnchoredPosition = Vector2.Zero;
        m_OpenButton.Transform.SetScale(1);
        m_EnvelopeCanvas.Alpha = 1;
        m_ShowMailClip.Pose(m_AnimatedObject.SceneObject, activate ? m_ShowMailClip.Length : 0);
        m_ShowCountClip.Pose(m_AnimatedObject.SceneObject, activate ? m_ShowCountClip.Length : 0);
        SceneObject.Active = mailButtonIsActive = activate;
    }

    public void ActiveMailInterface(int mailCount)
    {
        m_MailCountText.Content = mailCount.ToString(CultureInfo.InvariantCulture);
        ShowMail(mailCount > 0);
    }

    public void ShowMail(bool activate)
    {
        if (activate == mailButtonIsActive || isFlying)
            return;
        ForceActive(!activate);
        mailButtonIsActive = activate;
        SceneObject.Active = true;
        var box = m_AnimatedObject.SceneObject;
        Tweening.Replace(ref tweenID, () => activate
            ? CTween.Group(box.DoClip(m_ShowMailClip), box.DoClip(m_ShowCountClip).SetDelay(m_ShowMailClip.Length / 2))
            : CTween.Group(box.DoClipInvert(m_ShowMailClip), box.DoClipInvert(m_ShowCountClip)).AddListenerOnComplete(() => SceneObject.Active = false));
    }

    public void MoveToOpen()
    {
        if (isFlying || !mailButtonIsActive)
            return;
        ForceActive(true);
        isFlying = true;
        var envelope = m_OpenButton.Transform;
        var start = envelope.Position;
        var end = World.Camera.Transform.Position with { Z = envelope.Position.Z };
        CTween.Group(
            CTween.DoBezier(start, start with { Y = end.Y }, end, FlightTime, place => envelope.Position = place),
            m_AnimatedObject.SceneObject.DoClipInvert(m_ShowCountClip),
            envelope.DoScale(1, 3, FlightTime)).AddListenerOnComplete(() =>
        {
            // Something else has come meanwhile, and the HUD leaves for it: the letter waits.
            if (SceneObject.Parent.Get<InterfaceElement>() is { IsLeaving: true })
            {
                ForceActive(true);
                return;
            }
            OnOpenWindowButtonClick?.Invoke();
            // It makes way for the one in the window, and doesn't leave with the HUD.
            CTween.DoValueInvert(FadeTime, alpha => (m_EnvelopeCanvas.Alpha, envelope.Position) = (alpha, end)).AddListenerOnComplete(() => ForceActive(false)).Play();
        }).Play();
    }
}
