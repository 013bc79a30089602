/*
 * Creates the settings window when it is first needed and stands between it and the rest of the
 * HUD. Access to Window leads to CreateWindow, which wires buttons, switches, pointer events and
 * profile updates; the Get methods and the download text go through the same property and so can
 * create it, too. OnCreated links the avatar controller to the HUD's picture before OnStarted asks
 * for the first update. The download panel's state is kept in one flag and one tween id.
 */
using System;
using System.Numerics;
using Engine;
using Game.Services;
using Game.Tester;
using Game.Ui;
using MatchAudio;
using Meta.Core;
using OvellPlugins.ContentManagement;
using OvellPlugins.Patterns.Factory.Scene;
using RorirIzido;
using RorirIzido.Extentions;

namespace Meta.Hud;

/// <summary>Makes the window of the settings and binds its controls. Keeps the player's picture on the HUD up to date.</summary>
public class SettingsWindowController : Component, IVersionDependent
{
    public ProfileAvatarController m_ProfileAvatarController = new();
    public ContentLoader m_WindowLoader;
    public ProfilePlayerAvatarUI m_TopUIAvatar;
    public UserProfileController m_UserProfileController;
    public RestoreProgressWindow m_RestoreWindow;
    public TestingWizard m_TestingWizard;

    SettingsWindow window;
    Guid fieldTweenID;
    bool showsDownloadingField;

    public event Action<PointerEvent> TesterPointerDawn, TesterPointerUp;

    /// <summary>From this version on the profile can be edited.</summary>
    public Version TargetVersion { get; } = new(1, 4, 0);

    public Version AppVersion => Globals.AppVersion;

    /// <summary>
    /// A destroyed window counts as missing and is replaced at the next access. Code that mustn't
    /// create one has to use the field instead.
    /// </summary>
    public SettingsWindow Window => window = window.IfAlive() ?? CreateWindow();

    /// <summary>
    /// Version compares number by number, so 1.3.9 fails and 1.10.0 passes. A plain 1.4 fails as
    /// well, because an absent third part ranks below 0.
    /// </summary>
    public bool ValidateVersion() => TargetVersion <= AppVersion;

    public void OpenWindow() => Window.OpenWindow();
    public void CloseWindow() => Window.TryCloseWindow();

    public void OpenEditProfileWindow(bool disableCancelButton) => m_UserProfileController.OpenEditProfileWindow(disableCancelButton);

    public void UpdateAvatar() => m_ProfileAvatarController.UpdateAvater();

    public InputField GetTesterField() => Window.m_TesterField;
    public Button GetTesterButtion() => Window.m_TesterButton;
    public Rectangle GetRemoveProfileButtonParent() => Window.m_RemoveProfileButtonParent;

    public void UseSound(bool on) => AudioManager.Sound.Unmuted = on;

    public void UseMusic(bool on)
    {
        AudioManager.Music.Unmuted = on;
        // Only switching on fades, and only if there is music of this type.
        if (!on || AudioManager.Music.GetMusicByType(MusicType.MetaFon) is not { } music)
            return;
        // Begins in silence and rises to the global volume, which is read again at each step: at a
        // volume of 0.8, half the way gives 0.4.
        music.audioSource.Volume = 0;
        // The switch may be turned again meanwhile.
        Tween.Value(0, 1, 0.3f, part => music.ApplyVolume(part * music.GetGlobalVolume())).Of(music);
    }

    public void SetDownloadingInfoText(string text) => Window.m_DownloadingInfoText.Content = text;

    /// <summary>
    /// The target scales differ in y alone, so the panel unfolds and folds in its height.
    /// </summary>
    public void ShowDownloadingField() => MoveDownloadingField(true, new(1, 1, 0), 0.3f, CTweenEase.EaseOutBack);
    public void HideDownloadingField() => MoveDownloadingField(false, new(1, 0, 0), 0.4f, CTweenEase.EaseInBack);

    protected override void OnCreated()
    {
        m_ProfileAvatarController.Owner = this;
        m_UserProfileController.SetProfileAvatarController(m_ProfileAvatarController);
        m_ProfileAvatarController.OnUpdate += m_TopUIAvatar.Show;
    }

    protected override void OnStarted() => UpdateAvatar();

    protected override void OnDestroyed()
    {
        // The event is static and outlives this component, so it would go on calling the window
        // and keep it in memory. The field is tested, not the property, which could create a
        // window during destruction.
        if (window is not null)
            UserProfileController.OnProfileUpdate -= window.OnUpdateName;
    }

    SettingsWindow CreateWindow()
    {
        var made = new BehaviourFactory<SettingsWindow>(m_WindowLoader, Transform).Create();
        made.m_TesterRaycast.Add(PointerEventKind.Down, pointer => TesterPointerDawn?.Invoke(pointer));
        made.m_TesterRaycast.Add(PointerEventKind.Up, pointer => TesterPointerUp?.Invoke(pointer));
        made.m_TesterButton.OnClick.Add(() => m_TestingWizard.Open());

        UserProfileController.OnProfileUpdate += made.OnUpdateName;
        m_ProfileAvatarController.OnUpdate += made.OnUpdateAvatar;
        made.AddListener(Game.Ui.WindowManager.Window.CallbackType.OnOpen, UpdateAvatar);
        made.m_EditProfileButton.OnClick.Add(() => OpenEditProfileWindow(false));
        made.m_AvatarProfileButton.OnClick.Add(() => OpenEditProfileWindow(false));
        made.m_EditProfileButton.SceneObject.Active = ValidateVersion();

        made.m_RestoreWindowButton.OnClick.Add(m_RestoreWindow.OpenWindow);
        made.m_OpenAuthManagerButton.IfAlive()?.OnClick.Add(() => BaseAuthenticationManager.Instance.Open());
        // Both switches get their state before their handlers are added, so that setting it can't
        // call UseSound or start the fade in UseMusic.
        made.m_SoundSlideButton.IsOn = AudioManager.Sound.Unmuted;
        made.m_MusicSlideButton.IsOn = AudioManager.Music.Unmuted;
        made.m_SoundSlideButton.OnValueChanged.Add(UseSound);
        made.m_MusicSlideButton.OnValueChanged.Add(UseMusic);
        return made;
    }

    void MoveDownloadingField(bool shows, Vector3 scale, float time, CTweenEase ease)
    {
        // Leaves before Window is touched. As the flag starts as false, a call to hide at startup
        // doesn't create the window.
        if (showsDownloadingField == shows)
            return;
        showsDownloadingField = shows;
        var field = Window.m_DownloadingField;
        // Active in both directions, since the folding has to be visible, too; the completion
        // handler sets the final state.
        field.SceneObject.Active = true;
        // Both directions share one id, so a new move replaces one that still runs. Completing a
        // replaced hide would switch the panel off just as it is being shown.
        Tweening.Replace(
            ref fieldTweenID,
            () => CTween.Group(field.DOScale(scale, time).SetEase(ease), Window.m_DownloadingFieldGroup.DoFade(shows ? 1 : 0, time))
                .AddListenerOnComplete(() => field.SceneObject.Active = shows),
            finishes: false);
    }
}
