/*
 * Holds back the apply button until the typed text matches a localized word, then tells one
 * observer how the player decided. Initialize has to run before Open, since it finds the window
 * and wires the field and the buttons. Each opening empties the field through OnOpen, so an
 * earlier answer doesn't carry over. Both buttons report to the observer only if the window could
 * be closed.
 */
using System;
using Engine;
using Game.Delivery;
using Game.Ui;
using Meta.Hud;

namespace Meta.RemoveProfile;

/// <summary>Takes a yes only from a player who types a certain word.</summary>
public class ProfileDeletionConfirmationWindow : Component
{
    public Text m_DescriptionLabel;

    /// <summary>"&lt;confirm_text&gt;" in it stands for the word.</summary>
    public LocalizedString m_Description;

    public LocalizedString m_AcceptText;
    public InputField m_InputField;
    public Button m_ApplyButton, m_CancelButton;

    WindowManager.Window m_Window;
    IConfirmObserver m_Observer;

    public void Initialize()
    {
        m_DescriptionLabel.Content = m_Description.ToString().Replace("<confirm_text>", m_AcceptText);
        m_Window = Get<WindowManager.Window>();
        if (m_Window == null)
        {
            EngineLog.Error("Not found window component!");
            return;
        }
        m_Window.AddListener(WindowManager.Window.CallbackType.OnOpen, OnOpen);
        m_InputField.OnValueChanged.Add(_ => UpdateApplyButtonState());
        m_InputField.OnEndEdit.Add(_ =>
        {
            if (!CheckAcceptText())
                m_InputField.Refuse();
        });
        m_ApplyButton.OnClick.Add(Apply);
        m_CancelButton.OnClick.Add(Cancel);
    }

    public void AttachObserver(IConfirmObserver observer) => m_Observer = observer;
    public void DetachObserver() => m_Observer = null;

    public void Open() => m_Window.IfAlive()?.OpenWindow();
    public void Close() => m_Window.IfAlive()?.CloseWindow();

    /// <summary>
    /// Case is ignored but blanks count: if the word is "Delete", then "DELETE" passes and "delete
    /// " with a trailing blank doesn't.
    /// </summary>
    public bool CheckAcceptText() => string.Equals(m_InputField.Text, m_AcceptText, StringComparison.InvariantCultureIgnoreCase);

    public void UpdateApplyButtonState() => m_ApplyButton.Interactable = CheckAcceptText();

    // It closes first: the observer closes the window below, which has to be on top for that.
    public void Apply()
    {
        // The word is checked again because Apply is public and can be called without the button.
        if (CheckAcceptText() && m_Window.TryCloseWindow())
            m_Observer?.ApplyAction();
    }

    public void Cancel()
    {
        if (m_Window.TryCloseWindow())
            m_Observer?.CancelAction();
    }

    void OnOpen()
    {
        m_InputField.Text = "";
        // Called explicitly, so the button's state doesn't depend on whether the assignment above
        // raises OnValueChanged.
        UpdateApplyButtonState();
    }
}
