/*
 * Builds windows that aren't tied to one feature. Notice, Question and TimedWait stand in the
 * wooden frame, while Locker and Connecting share Waiting, which has only a plate with words.
 * Texts that the game writes later are handed to the window as fields, and buttons are bound here
 * as far as their effect is known.
 */
using Engine;
using Game.Delivery;
using Game.Ui;

namespace Content;

/// <summary>The plain windows that any feature may need.</summary>
static class Dialogs
{
    public const string LockerPath = "Windows/Locker", ConnectingPath = "Windows/Connecting";

    /// <summary>Tells something. The game writes title and words; its one button closes it.</summary>
    [Asset("Windows/Notice")]
    public static SceneObject Notice()
    {
        var frame = Frame.Of<DialogTextWindow>(null, 600, 380);
        frame.Window.m_LocalizationTitleText = frame.Title;
        frame.Window.m_LocalizationText = frame.Message(null);
        frame.Window.m_ApplyButton = frame.Foot(Texts.UiGeneral.Common.Ok);
        frame.Window.onApply.Bind(frame.Window.CloseWindow);
        return frame.Root;
    }

    /// <summary>Asks something. Declining closes it; what agreeing does is for the caller to bind to <c>onApply</c>.</summary>
    public static Frame<T> Question<T>(LocalizedString title, LocalizedString words, LocalizedString yes, LocalizedString? no = null, Sprite? picture = null, Role role = Role.Main)
        where T : DialogWindow, new()
    {
        var frame = Frame.Of<T>(title, 620, picture is null ? 390 : Frame.UsualHeight);
        if (picture is not null)
            frame.Hero(picture, 140);
        // Has to come after Hero, which notes the picture's size: the words then begin at 174 -
        // 140 = 34 instead of at the frame's Top.
        frame.Message(words);
        (frame.Window.m_CancelButton, frame.Window.m_ApplyButton) = frame.Foot(no ?? Texts.UiGeneral.Common.Cancel, yes, rightRole: role);
        frame.Window.onCancel.Bind(frame.Window.CloseWindow);
        return frame;
    }

    [Asset(LockerPath)]
    public static SceneObject Locker() => Waiting(Texts.UiGeneral.Waiting.Moment).SceneObject;

    [Asset(ConnectingPath)]
    public static SceneObject Connecting()
    {
        var window = Waiting(Texts.UiGeneral.Waiting.Connecting);
        // The view goes on the window's own object and holds the window, so both live and go
        // together.
        return window.SceneObject.Add(new WaitForConnectionView { m_Window = window }).SceneObject;
    }

    [Asset("Windows/TimedWait")]
    public static SceneObject TimedWait()
    {
        var window = new WaitForRequestWindow { m_Prefix = Texts.UiGeneral.Waiting.SecondsLeft, m_Completed = Texts.UiGeneral.Waiting.Almost };
        var frame = Frame.Of(window, Texts.UiGeneral.Waiting.Moment, 520, 300);
        frame.Body.Spinner(80, y: 22);
        window.m_TimerText = frame.Body.Label("", TypeSize.Body, frame.Width, 44, y: -66);
        // Digits of equal width keep the text from shifting as the seconds count down.
        window.m_TimerText.Settings = window.m_TimerText.Settings with { TabularDigits = true };
        return frame.Root;
    }

    static DirectionWindow Waiting(LocalizedString words)
    {
        // There is no cross, and a click beside the plate doesn't close it, so whoever opens it
        // has to close it.
        var window = Frame.Bare(new DirectionWindow { CloseOnFadeClick = false, DontPlaySound = true });
        window.SceneObject.WaitingPlate(words);
        return window;
    }
}
