/*
 * Builds the windows for a lost connection, for permission to notify and for consent. The first
 * two are registered under paths and built when asked for, and PermissionController names the
 * second through its loader. Consent is different: it is built straight onto a canvas that the
 * caller supplies, and its words arrive later through the manager's text events, which are bound
 * to labels made empty.
 */
using Engine;
using Game.Services;
using Game.Shop;
using Game.Ui;
using Words = Texts.UiGeneral;

namespace Content.Services;

/// <summary>What the game says and asks on behalf of the world outside. A desktop only ever shows the first.</summary>
static class PlatformWindows
{
    const string PermissionPath = "Windows/NotificationPermission";

    [Asset(IAPConnectionPresenter.Path)]
    public static SceneObject Connection()
    {
        var frame = Frame.Of<DialogDirectionWindow>(Words.Connection.Title, 620, 400);
        frame.Message(Words.Connection.Text);
        frame.Window.m_ApplyButton = frame.Foot(Words.Common.Ok);
        // Agreeing does nothing but close the window.
        frame.Window.onApply.Bind(frame.Window.CloseWindow);
        return frame.Root;
    }

    [Asset(PermissionPath)]
    public static SceneObject NotificationPermission()
    {
        var frame = Frame.Of<DirectionWindow>(Words.Notifications.AskTitle, 620, closes: false);
        frame.Hero(Art.Ui.IconBell, 130);
        frame.Message(Words.Notifications.Ask);
        var (no, yes) = frame.Foot(Words.Notifications.No, Words.Notifications.Yes);
        // The frame is made without a way to close it, and this cross is added by hand, so that
        // putting the question off reaches the view as a third answer beside yes and no.
        var later = frame.Body.Cross();
        frame.Root.Add(new NotificationPermissionView { m_Window = frame.Window, m_ApplyButton = yes, m_RejectButton = no, m_MaybeLater = later });
        return frame.Root;
    }

    /// <summary>Its window is made below its object, which so belongs on the canvas of the windows.</summary>
    public static NotificationPermissionController PermissionController() => new()
    {
        m_ViewLoader = Stage.Loader(PermissionPath),
        m_NotificationPermissionModels = new()
        {
            [ABCohort.A1] = new NotificationPermissionModelB { m_AnalyticsEvent = Reports.ToAll() },
            [ABCohort.A2] = new NotificationPermissionModelA { m_AnalyticsEvent = Reports.ToAll() },
            [ABCohort.B] = new NotificationPermissionModelUIUpdate { m_AnalyticsEvent = Reports.ToAll(), m_RequestsLevels = [5, 15, 30] },
        },
    };

    /// <summary>The question for consent, in the platform's own words. It belongs on a canvas above all else.</summary>
    public static AndroidGDPRManager Consent(SceneObject canvas)
    {
        var frame = Frame.Of<CanvasGroup>(null, 720, 560, closes: false);
        var consent = canvas.FullBox("Consent").Add(new AndroidGDPRManager { GdprWindow = frame.Root, agreeBtn = frame.Foot(null) });
        // The window hangs below the manager's object and is hidden on its own, which leaves the
        // manager's object active while nothing shows.
        consent.SceneObject.AddChild(frame.Window.Hidden().SceneObject);
        // Both links have to exist before the loop below, which asks them for their captions.
        consent.termsButton = Link(-1);
        consent.privacyButton = Link(1);
        var message = frame.Body.Label("", TypeSize.Body, frame.Width, 240, y: frame.Top - 120);
        // Pairs the manager's texts with the labels that show them; a pair left out would leave
        // its label without words.
        foreach (var (text, label) in new[]
        {
            (consent.title, frame.Title), (consent.message, message), (consent.termsBtn, consent.termsButton.Caption()),
            (consent.privacyBtn, consent.privacyButton.Caption()), (consent.OkBtn, consent.agreeBtn.Caption()),
        })
            text.Bind(label, nameof(Text.Content));
        return consent;

        // The side is -1 or 1, which puts the centres at -156 and 156. With a width of 300 the
        // links end 6 short of the middle, so 12 lies between them.
        Button Link(int side) => frame.Body.Button(null, Role.Quiet, 300, 60, side * 156, frame.AboveFoot + 34);
    }
}
