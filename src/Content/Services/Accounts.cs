/*
 * Builds the objects and windows with which a player signs in, signs out and settles which
 * progress to keep. The session guard and the sign-in objects are put on a stage directly, while
 * Blocker, Conflict and Replace are registered under the path constants that the loaders here
 * name. Conflict leads on to Replace through the loader given to its resolver. Both ways of
 * signing in share one sign-out window, so that window and the root object have to exist before
 * Way is called.
 */
using DataManagement;
using Engine;
using Game.Services;
using Game.Ui;
using Words = Texts.UiGeneral.Account;

namespace Content.Services;

/// <summary>The guard of the player's session, and signing in.</summary>
static class Accounts
{
    const string BlockerPath = "Windows/OpenElsewhere", ConflictPath = "Windows/WhichProgress", ReplacePath = "Windows/ReplaceProgress";
    /// <summary>
    /// The guard and the authentication manager both take this index as the scene to leave out when
    /// they reload, so the two have to agree.
    /// </summary>
    const int StartScene = 0;

    /// <summary>For the first scene, which it outlasts.</summary>
    public static SessionConflictWizard AddSessionGuardTo(Stage stage)
    {
        var root = stage.AddCanvas("Session", "OverlayUI", 1000);
        root.Add<DontDestroyContainer>();
        root.Add<AabTestValidator>();
        return root.Add(new SessionConflictWizard
        {
            m_Model = new()
            {
                m_ReloadViewSettings = new() { m_Title = Words.Elsewhere, m_Description = Words.ElsewhereRetry, m_ButtonText = Words.TryAgain },
                m_AbortViewSettings = new() { m_Title = Words.Elsewhere, m_Description = Words.ElsewhereQuit, m_ButtonText = Words.Quit },
                m_BehindViewSettings = new() { m_Title = Words.Restored, m_Description = Words.PlayedElsewhere, m_ButtonText = Words.Quit },
                m_MainSettings = new() { m_ViewLoader = Stage.Loader(BlockerPath), m_IgnoreReloadScenes = [StartScene] },
            },
        });
    }

    /// <summary>For a scene with a sign-in button. On a device without providers nothing of it shows.</summary>
    public static void AddSignInTo(Stage stage)
    {
        var frame = Frame.Of<DirectionWindow>(Words.Title, 600);
        frame.Hero(Art.Ui.IconKey, 140);
        frame.Message(Words.Invitation);
        // One question window serves both ways of signing in. Its message is made without words,
        // and the question travels with each way as m_LogoutConfirmationText. Only cancelling is
        // bound here; the apply button is just handed to the window.
        var signOut = Frame.Of<DialogTextWindow>(null, 620, 390);
        (signOut.Window.m_LocalizationTitleText, signOut.Window.m_LocalizationText) = (signOut.Title, signOut.Message(null));
        (signOut.Window.m_CancelButton, signOut.Window.m_ApplyButton) = signOut.Foot(Texts.UiGeneral.Common.Cancel, Words.SignOut, rightRole: Role.Danger);
        signOut.Window.onCancel.Bind(signOut.Window.CloseWindow);

        var root = stage.Add(new SceneObject("Accounts"));
        root.Add(new AuthenticationManager
        {
            m_Window = stage.Add(frame),
            m_RestoreProgressController = AddRestartTo(stage),
            m_UserDataConflictManager = root.Add(new UserDataConflictManager { m_ContentLoader = Stage.Loader(ConflictPath), m_Parent = stage.Windows.Transform }),
            m_LocalDataString = Words.Local,
            m_LocalDataSubtitle = Words.LocalNote,
            m_ServerDataString = Words.Cloud,
            m_ServerDataSubtitle = Words.CloudNote,
            m_BaseAuthenticationSystems = [Way<SocialLoginController>("social", frame.Foot(null)), Way<PlatformSignInBehaviour>("platform", frame.Foot(null).Hidden())],
            m_IgnoreReloadSceneIndex = StartScene,
        });
        stage.Add(signOut);

        // Makes one way of signing in and ties it to its button. The provider's name becomes the
        // end of both addresses: "social" gives api/login/social and api/logout/social. The first
        // button is shown and the second starts hidden.
        T Way<T>(string provider, Button button) where T : VelmAuthenticationSystem<SignInResult>, new()
        {
            var way = root.Add(new T
            {
                m_LoginButton = button,
                m_LoginLabel = Words.SignIn,
                m_LogoutLabel = Words.SignOut,
                m_DialogWindow = signOut.Window,
                m_LogoutConfirmationText = Words.SignOutQuestion,
                m_LoginUrl = $"api/login/{provider}",
                m_LogoutUrl = $"api/logout/{provider}",
            });
            // The button is made without a caption. Its words come from this event, so they can
            // change between signing in and signing out.
            way.m_OnSetLoginButtonText.Bind(button.Caption(), nameof(Text.Content));
            return way;
        }
    }

    /// <summary>
    /// Covers the whole windows canvas with a fading panel and, added after it, a notice that the
    /// progress was restored. The notice is made without a way to close it, which leaves Quit as
    /// its only button.
    /// </summary>
    static RestoreProgressController AddRestartTo(Stage stage)
    {
        var cover = stage.Windows.SceneObject.FullBox("Restart");
        var fade = Frame.Bare(new TweenPanel());
        cover.AddChild(fade.SceneObject);
        var frame = Frame.Of<DialogDirectionWindow>(Words.Restored, 600, closes: false);
        frame.Hero(Art.Ui.IconCheck, 120);
        frame.Message(Words.Restart);
        frame.Window.m_ApplyButton = frame.Foot(Words.Quit);
        cover.AddChild(frame.SeenOnce().Root);
        return cover.Add(new RestoreProgressController { m_Fade = fade, m_ExitGame = frame.Window });
    }

    /// <summary>
    /// Title, message and button are built without words and follow the view's three events. That
    /// lets this one window serve the reload, abort and behind settings listed in
    /// AddSessionGuardTo.
    /// </summary>
    [Asset(BlockerPath)]
    public static SceneObject Blocker()
    {
        var frame = Frame.Of<DirectionPopup>(null, 620, closes: false);
        frame.Hero(Art.Ui.IconPadlock, 130);
        var view = frame.Root.Add(new SessionConflictView { m_Window = frame.Window, m_Button = frame.Foot(null) });
        view.m_OnTitleChanged.Bind(frame.Title, nameof(Text.Content));
        view.m_OnDescriptionChanged.Bind(frame.Message(null), nameof(Text.Content));
        view.m_OnButtonChanged.Bind(view.m_Button.Caption(), nameof(Text.Content));
        return frame.SeenOnce().Root;
    }

    /// <summary>
    /// Asks which of two sets of progress to keep. Only one card is built here; it stays hidden and
    /// goes to the resolver as a sample, together with the line in which cards are to stand.
    /// </summary>
    [Asset(ConflictPath)]
    public static SceneObject Conflict()
    {
        // The frame is as wide as two cards, the gap between them and both margins: 2 * 330 + 16
        // makes 676 before the margins. A change to width or gap carries through to the frame and
        // the line of cards.
        const float width = 330, height = 392, gap = 16, wordsWidth = width - 50;
        var frame = Frame.Of<DirectionWindow>(Words.WhichProgress, 2 * width + gap + 2 * Frame.Margin, 590, closes: false);
        frame.Body.Label(Words.OnlyOne, TypeSize.Body, frame.Width, 60, y: frame.Top - 30);

        var card = frame.Body.Paper(width, height);
        var sample = card.Add(new UserDataViewer
        {
            m_LevelTranslate = Words.Level,
            m_LabelText = card.Label("", TypeSize.Heading, wordsWidth, 44, y: 150).Bold(Kit.Teal),
            m_SubTitle = card.Label("", TypeSize.Small, wordsWidth, 58, y: 100),
            m_LevelText = card.Label("", TypeSize.Heading, wordsWidth, 46, y: 42).Bold(),
            m_GoldText = Wealth(Art.Ui.IconCoin, -10),
            m_CrystalText = Wealth(Art.Ui.IconCrystal, -58),
            m_SelectButton = card.Button(Words.Keep, Role.Main, width - 80, y: -134),
        }).Hidden();
        // The line's centre lies half a card above the frame's lower bound, so its lower edge
        // rests exactly on that bound.
        frame.Root.Add(new UserDataConflictResolver
        {
            m_Window = frame.Window,
            m_Sample = sample,
            m_DialogLoader = Stage.Loader(ReplacePath),
            m_Placeholder = frame.Body.Line(frame.Width, height, y: frame.Bottom + height / 2, spacing: gap).Transform,
        });
        return frame.Root;

        // Adds an icon and returns the label for the amount beside it. The icon is 44 wide around
        // -62 and so ends at -40; the label is 150 wide around 45 and starts at -30, which leaves
        // a gap of 10.
        Text Wealth(Sprite icon, float y)
        {
            card.Icon(icon, 44, -62, y);
            return card.Label("", TypeSize.Body, 150, 40, 45, y, TextAnchor.MiddleLeft).Bold();
        }
    }

    [Asset(ReplacePath)]
    public static SceneObject Replace() => Dialogs.Question<DialogDirectionWindow>(Words.ReplaceTitle, Words.ReplaceQuestion, Words.Replace, role: Role.Danger).Root;
}
