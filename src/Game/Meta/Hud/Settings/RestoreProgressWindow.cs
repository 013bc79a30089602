using DataManagement;
using Engine;
using Game.Delivery;
using Game.Shop;
using Game.Ui;
using GlobalExtentions.String;
using static DataManagement.UserProfile.Json;

namespace Meta.Hud;

/// <summary>Shows the key of this game's copy in the cloud, and takes the progress that belongs to another key.</summary>
public class RestoreProgressWindow : DirectionWindow
{
    public const int SecretKeyLength = 32;

    public Button m_CopySecretKeyButton, m_ApplyButton;
    public Text m_SecretKeyText;
    public InputField m_RestoreProgressField;

    /// <summary>Only a shared service knows another computer's key. Without one the window shows which folder to copy instead.</summary>
    public SceneObject m_KeyPage, m_FolderPage;

    public Text m_FolderText;

    /// <summary>Covers the screen while the answer is on its way.</summary>
    public PopupPanel m_ProgressPopup;

    public PopupPanel m_CopyingWasSuccessful;
    public WindowManager.Window m_RestartGameWindow, m_FailedToFindSaveWindow;
    public DialogWindow m_ResetProgressDialogWindow;
    public Text m_FailedText;

    /// <summary>With a place for the error.</summary>
    public LocalizedString m_FailedToConnect;

    public LocalizedString m_SaveNotFound, m_SaveDamaged, m_NoKey;

    /// <summary>For an account that has no copy yet.</summary>
    public LocalizedString m_NotSaved;

    /// <summary>Seconds for which it says that the key was copied.</summary>
    public float m_DefaultTimer = 1;

    Tween m_CloseTimer;

    public override void Initialize()
    {
        base.Initialize();
        m_RestoreProgressField.CharacterLimit = SecretKeyLength;
        // A key that was copied from a message brings blanks along.
        m_RestoreProgressField.Filter = (_, _, character) => char.IsWhiteSpace(character) ? '\0' : character;
        m_RestoreProgressField.OnValueChanged.Add(OnInputSecretKey);
        OnInputSecretKey(m_RestoreProgressField.Text);
        m_CopySecretKeyButton.OnClick.Add(CopySecretKey);
        m_ApplyButton.OnClick.Add(TryToRestoreProgress);
        m_ResetProgressDialogWindow.onApply.Add(Request);
    }

    public void OnInputSecretKey(string text) => m_ApplyButton.Interactable = text.Length == SecretKeyLength;

    public void CopySecretKey()
    {
        UserProfile.RestoreKey.CopyToClipboard();
        if (!m_CopyingWasSuccessful.IsActive)
            m_CopyingWasSuccessful.OpenPanel();
        m_CloseTimer.Kill();
        m_CloseTimer = Tween.After(m_DefaultTimer, m_CopyingWasSuccessful.ClosePanel).Of(this);
    }

    public void TryToRestoreProgress()
    {
        if (World.IsOnline)
            m_ResetProgressDialogWindow.OpenWindow();
        else
            IAPConnectionPresenter.Instance.Open();
    }

    public void GetRestoredData(DataContainer reply, bool success, string error)
    {
        if (this == null)
            return;
        m_ProgressPopup.ClosePanel();
        if (!success || reply is null)
        {
            Fail(m_FailedToConnect.Format(string.IsNullOrEmpty(error) ? "42" : error));
        }
        else if (!reply.ValidateStatus())
        {
            EngineLog.Warning($"User can't restore progress! Error causing: [{reply.error}]");
            Fail(m_SaveNotFound);
        }
        else
        {
            ApplyResetProgress(reply.data);
        }
    }

    /// <summary>All of it or nothing.</summary>
    public void ApplyResetProgress(UserData userData)
    {
        if (userData is { player_id.Length: > 0, restore_key.Length: > 0 } && CloudCopy.TakeOver(userData))
            m_RestartGameWindow.OpenWindow();
        else
            Fail(userData is { restore_key.Length: > 0, data: "" } ? m_NotSaved : m_SaveDamaged);
    }

    /// <summary>The scene that runs still shows the progress before.</summary>
    [Operation]
    public void QuitGame() => World.RequestQuit();

    protected override void OnOpen()
    {
        m_FolderPage.Active = World.Web is null or { IsBuiltIn: true };
        m_KeyPage.Active = !m_FolderPage.Active;
        m_FolderText.Content = World.Storage.Folder;
        var hasKey = UserProfile.RestoreKey != "";
        m_SecretKeyText.Content = hasKey ? UserProfile.RestoreKey : m_NoKey;
        m_CopySecretKeyButton.SceneObject.Active = hasKey;
    }

    void Request()
    {
        if (!m_ResetProgressDialogWindow.TryCloseWindow())
            return;
        m_ProgressPopup.OpenPanel();
        UserProfile.GetUserDataByRestoreKey(m_RestoreProgressField.Text, GetRestoredData);
    }

    void Fail(string why)
    {
        m_FailedText.Content = why;
        m_FailedToFindSaveWindow.OpenWindow();
    }
}
