using DataManagement;
using Engine;

namespace Meta.Hud;

/// <summary>Asks for the player's name outside the profile's window.</summary>
public class IntroduceYourselfField : Component
{
    public bool m_InitializeOnAwake = true;
    public InputField m_InputTextField;
    public SceneEvent m_OnValidNameInputted = new();

    /// <summary>Tells after every change whether the name would do.</summary>
    public SceneEvent<bool> m_OnNameInputted = new();

    bool initialized;
    bool _inputtedNameIsValid;

    public void Initialize()
    {
        if (initialized)
            return;
        initialized = true;
        m_InputTextField.Filter = UserProfileController.ValidateNameCharacter;
        m_InputTextField.OnEndEdit.Add(ValidateName);
        m_InputTextField.OnValueChanged.Add(OnValueChanged);
    }

    [Operation]
    public void Select() => m_InputTextField.Select();

    /// <summary>Goes on with or without a name.</summary>
    [Operation]
    public void ConfirmSelection()
    {
        ApplyCharacterName();
        m_OnValidNameInputted.Raise();
    }

    public void ApplyCharacterName()
    {
        if (!_inputtedNameIsValid)
            return;
        Profile.SetUserName(m_InputTextField.Text);
        DataManager<Repository>.Save();
        UserProfileController.TellOfUpdate();
    }

    protected override void OnStarted()
    {
        if (m_InitializeOnAwake)
            Initialize();
    }

    void OnValueChanged(string text)
    {
        _inputtedNameIsValid = UserProfileController.IsValidName(text);
        m_OnNameInputted.Raise(_inputtedNameIsValid);
    }

    void ValidateName(string text)
    {
        OnValueChanged(text);
        if (!_inputtedNameIsValid)
            m_InputTextField.Refuse();
    }
}
