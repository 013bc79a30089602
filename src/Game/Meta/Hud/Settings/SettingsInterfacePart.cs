/*
 * Connects the HUD's buttons with the settings and profile windows, and writes the state of the
 * asset bundle queue into the settings window. Initialize attaches this object to the queue and
 * ForceDestroy detaches it; in between, the queue's callbacks drive the status bar and its text. A
 * second path starts at the pointer events of the settings window: a quick swipe opens the
 * password field, and the end of the edit there stores the text, updates the testing button and
 * closes the field.
 */
using System;
using System.Globalization;
using DataManagement;
using Engine;
using Game.Delivery;
using Game.Ui;
using RorirIzido;
using Testing.Extentions;

namespace Meta.Hud;

/// <summary>The HUD's way into settings and profile. Shows what is being downloaded, and lets testers in.</summary>
public class SettingsInterfacePart : InterfaceElement, IAsyncOperationObserver
{
    /// <summary>A swipe for the testers' field takes less than so many seconds for so many units of the canvas, up or down.</summary>
    const float SwipeTime = 0.2f, SwipeLength = 150;

    /// <summary>Stands for a password of any length.</summary>
    const string Stars = "********";

    public SettingsWindowController m_SettingsWindowController;
    public Button m_OpenSettingButton, m_OpenProfileButton;
    public UserProfileController m_UserProfileController;
    public LocalizedString m_DownloadingString, _noConnectionString;
    public SceneObject m_DownloadingIcon;
    public string m_InputTextLabel = "Password";

    /// <summary>The middle of the player's picture, which a frame that was won flies to.</summary>
    public Transform m_CenterAvatarTransform;

    ILoadingQueue<IDownloadingOperation> downloads;
    /// <summary>
    /// Set at the first opening of the settings, so that later openings don't add ComparePassword
    /// to the field again.
    /// </summary>
    bool testerFieldIsWired;
    (double Time, float Y) swipeStart;

    public Transform CenterAvatarTransform => m_CenterAvatarTransform;
    public InputField TesterField => m_SettingsWindowController.GetTesterField();
    public Button TestingButton => m_SettingsWindowController.GetTesterButtion();

    public override void Initialize()
    {
        base.Initialize();
        m_SettingsWindowController.TesterPointerDawn += DetectPointerDown;
        m_SettingsWindowController.TesterPointerUp += DetectPointerUp;
        m_OpenSettingButton.OnClick.Add(OpenSettings);
        m_OpenProfileButton.OnClick.Add(() => m_UserProfileController.OpenEditProfileWindow(false));
        downloads = AssetBundleManager.Instance.DownloadQueue;
        downloads.EventProducer.Attach(this);
        // A download may be running already, and its OperationStarted would have come before this
        // object was attached.
        SetDownloadingStatusBarEnabled(downloads.IsInProgress);
        ShowMissingConnection();
    }

    public override void ForceDestroy() => downloads?.EventProducer.Detach(this);

    public void UpdateView() => m_SettingsWindowController.UpdateAvatar();

    /// <summary>
    /// Switches the input of the whole canvas group along with the button, so it reaches further
    /// than its name says.
    /// </summary>
    public void SettingButtonEnable(bool enable) => m_OpenSettingButton.SceneObject.Active = m_CanvasGroup.Interactable = enable;

    void OpenSettings()
    {
        if (!testerFieldIsWired)
            TesterField.OnEndEdit.Add(ComparePassword);
        testerFieldIsWired = true;
        TestingButton.SceneObject.Active = Utils.PasswordIsActual();
        m_SettingsWindowController.OpenWindow();
    }

    // ---- downloads

    public void SetDownloadingStatusBarEnabled(bool on)
    {
        if (on)
            m_SettingsWindowController.ShowDownloadingField();
        else
            m_SettingsWindowController.HideDownloadingField();
        m_DownloadingIcon.Active = on;
    }

    public void AllContentLoaded() => SetDownloadingStatusBarEnabled(false);

    public void OperationStarted() => SetDownloadingStatusBarEnabled(true);

    public void OperationProgressed(float progress)
    {
        // Without a current operation there is no id or size to show, and the text stays as it
        // was.
        if (downloads.CurrentOperation is not { } operation)
            return;
        var prefix = Utils.PasswordIsActual() ? $"[{operation.Id}]" : m_DownloadingString.ToString();
        // One is added for the current operation: with a Lenght of 2 the line shows (3).
        m_SettingsWindowController.SetDownloadingInfoText(DownloadLine(prefix, downloads.Lenght + 1, operation.Size, progress, World.Device.Culture));
    }

    /// <summary>
    /// The result isn't looked at: the bar goes once the queue is empty, however the last operation
    /// ended.
    /// </summary>
    public void OperationCompleted(LoadingStatus result)
    {
        ShowMissingConnection();
        if (downloads.Lenght < 1)
            AllContentLoaded();
    }

    /// <summary>
    /// Units are decimal, and megabytes begin above 500,000 bytes: exactly 500,000 gives 500.00KB.
    /// With a count of 3, 2,500,000 bytes and a progress of 0.5, an English culture shows "(3):"
    /// after the prefix, then 1.25MB and 2.50MB on the next line.
    /// </summary>
    public static string DownloadLine(string prefix, int count, ulong bytes, float progress, CultureInfo culture)
    {
        var (total, unit) = bytes > 500_000 ? (bytes / 1e6, "MB") : (bytes / 1e3, "KB");
        return string.Create(culture, $"{prefix} ({count}):\n{total * progress:0.00}{unit}/\t{total:0.00}{unit}");
    }

    void ShowMissingConnection()
    {
        if (!World.IsOnline)
            m_SettingsWindowController.SetDownloadingInfoText(_noConnectionString);
    }

    // ---- the testers' entry

    public void DetectPointerDown(PointerEvent pointer) => swipeStart = (World.Time.RealNow, pointer.Position.Y);

    public void DetectPointerUp(PointerEvent pointer)
    {
        // Dividing by the scale factor turns screen distance into canvas units, so the same swipe
        // works at different resolutions: 330 at a factor of 2 is 165, which is over the limit of
        // 150.
        var length = Math.Abs(pointer.Position.Y - swipeStart.Y) / Canvas.Above(m_SettingsWindowController.SceneObject).ScaleFactor;
        if (World.Time.RealNow - swipeStart.Time < SwipeTime && length > SwipeLength)
            OpenTesterPlace();
    }

    public void OpenTesterPlace()
    {
        if (!Utils.CanBeUnlocked)
            return;
        TesterField.SceneObject.Active = true;
        SwitchText(UserProfile.PlayerId, m_InputTextLabel, 0.4f, SetPrompt).Play();
    }

    /// <summary>
    /// The text is stored whether it matches or not, and only then is PasswordIsActual asked. A
    /// match marks the profile as a tester's and saves it; the field is emptied and closed in both
    /// cases.
    /// </summary>
    public void ComparePassword(string text)
    {
        Utils.PrefsPassword = text;
        Utils.AnalyticsDebugPassword = text;
        TesterField.Text = "";
        TestingButton.SceneObject.Active = Utils.PasswordIsActual();
        if (Utils.PasswordIsActual())
        {
            Profile.SetTester();
            DataManager<Repository>.Save();
        }
        CloseTesterPlace(UserProfile.PlayerId);
    }

    /// <summary>
    /// The field is hidden only when the animation completes, otherwise the player id wouldn't be
    /// seen returning.
    /// </summary>
    public void CloseTesterPlace(string message) =>
        SwitchText(Stars, message, 0.5f, SetPrompt).AddListenerOnComplete(() => TesterField.SceneObject.Active = false).Play();

    /// <summary>Erases one text and types the other, at an even pace.</summary>
    public static CTween SwitchText(string text0, string text1, float time, Action<string> show)
    {
        // Time is shared out by length: for 8 and 12 characters in 0.5 seconds, erasing gets 0.2
        // and typing 0.3, which is 0.025 a character. The lower bound of 1 avoids a division by
        // zero when both texts are empty.
        var erasing = time * text0.Length / Math.Max(text0.Length + text1.Length, 1);
        // The part has to stay between 0 and 1, because a slice past the end of a text throws. An
        // ease that overshoots can't be used here.
        return CTween.Queue(
            CTween.DoValueInvert(erasing, part => show(text0[..(int)MathF.Round(text0.Length * part)])),
            CTween.DoValue(time - erasing, part => show(text1[..(int)MathF.Round(text1.Length * part)])));
    }

    /// <summary>
    /// The cast requires the field's placeholder to be a Text; another kind of graphic would throw.
    /// </summary>
    void SetPrompt(string text) => ((Text)TesterField.Placeholder).Content = text;
}
