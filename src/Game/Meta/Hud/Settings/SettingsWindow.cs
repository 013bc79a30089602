/*
 * Holds the controls of the settings window and fills in what depends on the player at each
 * opening. Initialize wires the help button, while SettingsWindowController creates the window and
 * adds handlers for the profile, restore and sound controls. OnOpen reads the name, support
 * address and player id anew; changes in between come through the two OnUpdate methods.
 */
using System;
using System.Runtime.InteropServices;
using DataManagement;
using Engine;
using Game.Delivery;
using Game.Ui;

namespace Meta.Hud;

public class SettingsWindow : DirectionWindow
{
    public Text m_UserNameLabel;
    public Button m_HelpButton;
    public Button m_RestoreWindowButton;
    public ProfilePlayerAvatarUI m_Avatar;
    public Button m_EditProfileButton, m_AvatarProfileButton;
    public Toggle m_SoundSlideButton, m_MusicSlideButton;
    public Button m_OpenAuthManagerButton;
    public Rectangle m_DownloadingField;
    public CanvasGroup m_DownloadingFieldGroup;
    public Text m_DownloadingInfoText;
    public TapToCopy m_TapID;
    public InputField m_TesterField;
    public Button m_TesterButton;

    /// <summary>Where a quick swipe brings the testers' field.</summary>
    public EventTrigger m_TesterRaycast;

    public Rectangle m_RemoveProfileButtonParent;

    string m_FeedbackURL;

    /// <summary>Begins a mail to the makers, with what they need to find the player.</summary>
    public static void OpenMailSender(string address)
    {
        var ids = $"UID: {UserProfile.UserId} | PID: {UserProfile.PlayerId}";
        // ModuleVersionId identifies the build of the assembly that holds Globals, and N writes it
        // as 32 hex digits without dashes.
        var device = string.Join(" | ",
            $"App version: {Globals.AppVersion}", $"Platform: {RuntimeInformation.RuntimeIdentifier}", $"Language: {TranslationManager.DeviceLanguage}",
            "InstallMode: Unknown", $"Build GUID: {typeof(Globals).Module.ModuleVersionId:N}", $"Device: {RuntimeInformation.OSDescription}");
        var body = $"Describe a problem that is preventing you from playing or your proposal to improve the game. [{ids}]; [{device}];";
        // Subject and body are escaped because a bare & or # in them would end the field early.
        // Only the @ of the address is put back after escaping.
        Addresses.Open($"mailto:{MyEscapeURL(address).Replace("%40", "@")}?subject={MyEscapeURL("Velmora support")}&body={MyEscapeURL(body)}");
    }

    public static string MyEscapeURL(string text) => Uri.EscapeDataString(text);

    public override void Initialize()
    {
        base.Initialize();
        // The lambda reads the field at the click, so it gets the address from the last opening,
        // though none is set yet here.
        m_HelpButton.OnClick.Add(() => OpenMailSender(m_FeedbackURL));
    }

    public void OnUpdateName(string name, string avatarId, string frameId) => m_UserNameLabel.Content = name;

    public void OnUpdateAvatar(IPlayerAvatar avatar, IPlayerFrame frame) => m_Avatar.Show(avatar, frame);

    protected override void OnOpen()
    {
        m_UserNameLabel.Content = Profile.UserName;
        m_FeedbackURL = Contacts.Current.SupportMail;
        m_HelpButton.SceneObject.Active = !string.IsNullOrEmpty(m_FeedbackURL);
        // The copy control is optional. Whatever is added below this check won't run in a window
        // without it.
        if (m_TapID == null)
            return;
        m_TapID.SceneObject.Active = UserProfile.PlayerId != "";
        m_TapID.SetCopyText(UserProfile.PlayerId);
    }
}
