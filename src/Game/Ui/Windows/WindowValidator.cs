using System;
using Engine;

namespace Game.Ui;

/// <summary>Says whether the player has typed a word, in whatever case: for what must not be confirmed by accident.</summary>
public class WindowValidator : Component
{
    public InputField m_ValidationInputField;
    public string m_ValidateionText = "OK";
    public SceneEvent<bool> OnValidate = new();

    [Operation] public void SetValidationText(string text) => m_ValidateionText = text;

    protected override void OnCreated()
    {
        if (m_ValidationInputField == null)
            return;
        m_ValidationInputField.OnEndEdit.Add(Validate);
        m_ValidationInputField.Text = "";
        Validate("");
    }

    protected override void OnDestroyed() => m_ValidationInputField?.OnEndEdit.Remove(Validate);

    void Validate(string text) => OnValidate?.Raise(string.Equals(text, m_ValidateionText, StringComparison.OrdinalIgnoreCase));
}
