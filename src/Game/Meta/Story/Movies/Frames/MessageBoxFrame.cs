/*
 * Opens or closes the message box with a text that the subclasses supply through Message. The
 * queue clears m_Confirmed, plays the box's tween and then waits for the flag, or passes straight
 * on if no confirmation is needed. OfferButton, handed to OpenPanel, enables the button that sets
 * the flag, or disables it.
 */
using System.Numerics;
using Game.Delivery;
using RorirIzido;

namespace Meta.Story;

/// <summary>Opens or closes the tutorials' message box, and may wait for its button.</summary>
public abstract class MessageFrame : Frame
{
    const float OpenTime = 0.3f;
    const float CloseTime = 0.15f;

    public TutorialMessageBox m_MessageBox;
    public bool m_Acitvate;
    public bool m_NeedConfirmation;

    /// <summary>-1 to 1 on both axes; 0 is the middle of the screen.</summary>
    public Vector2 m_Alignment = new(0.5f);

    bool m_Confirmed;

    protected abstract string Message { get; }

    /// <summary>
    /// The flag is cleared within the queue, since a press left from an earlier play would end the
    /// wait at once. Message is read earlier, while the queue is built.
    /// </summary>
    public override CTween GetFrame() => CTween.Queue()
        .AppendCallback(() => m_Confirmed = false)
        .Append(m_Acitvate ? m_MessageBox.OpenPanel(Message, m_Alignment, OpenTime, OfferButton) : m_MessageBox.ClosePanel(CloseTime))
        .Append(CTween.WaitUntil(() => m_Confirmed || !m_NeedConfirmation));

    public override string GetName() => $"[Message Box: {OnOff(m_Acitvate)}]";
    /// <summary>
    /// Closing never offers the button, so a wait for it could not end.
    /// </summary>
    public override string FindFault() => m_MessageBox == null ? "it has no box" : m_NeedConfirmation && !m_Acitvate ? "it waits for the button of a closed box" : null;

    void OfferButton()
    {
        if (m_NeedConfirmation)
            m_MessageBox.EnableButton(() => m_Confirmed = true);
        else
            m_MessageBox.DisableButton();
    }
}

public class MessageBoxFrame : MessageFrame
{
    public LocalizedString m_TutorialText = new();

    protected override string Message => m_TutorialText;
}

public class HolidayRulesFrame : MessageFrame
{
    public LocalizedString m_RulesText = new();
    public LocalizedString m_ValueNameText = new();

    /// <summary>
    /// The text names the currency by a placeholder: if the value's name is "shells", a rule that
    /// says to collect the placeholder reads as collect shells.
    /// </summary>
    protected override string Message => m_RulesText.ToString().Replace("<currency_name>", m_ValueNameText);
}
