using Content.Rewards;
using Engine;
using Game.App;
using Interfaces.Meta;
using Meta.Hud;
using Meta.Management.Mail;

namespace Content.Hud;

/// <summary>The envelope on the HUD, and the letters in it.</summary>
static class Mail
{
    /// <summary>Where a letter has its rewards.</summary>
    public const float RewardsY = -84;

    const string Path = "Windows/Mail";

    public static void AddTo(HomeScene home)
    {
        const float size = HomeHud.CornerSize;
        var box = home.Layout.Corner.Add<DefaultInterfaceElement>(HudKeys.Mail, size, size).SceneObject.FullBox("Box");
        var button = box.FullBox("Envelope").HudButton(Art.Ui.IconMail, size);
        var count = button.SceneObject.Badge("1", 34);
        count.SceneObject.Parent!.Name = "Count";
        home.ShowInHud(HudKeys.Mail);
        home.AddManager(new MailManager
        {
            m_PopupContaner = home.Windows.Transform,
            m_WindowLoader = Stage.Loader(Path),
            m_MailBox = box.Add(new MailBox
            {
                m_AnimatedObject = box.Add<ClipPlayer>(),
                m_ShowMailClip = Pop("Envelope"),
                m_ShowCountClip = Pop($"Envelope/{button.Name}/Count"),
                m_MailCountText = count,
                m_OpenButton = button,
                m_EnvelopeCanvas = button.SceneObject.Add<CanvasGroup>(),
            }),
        });
    }

    [Asset(Path)]
    public static SceneObject Window()
    {
        var window = Frame.Bare(new MailWindow
        {
            m_Replacer = new CharacterNameReplace(),
            m_AppealString = Texts.UiHome.Mail.Appeal,
            m_FlyCurrency = RewardViews.Flight(),
        });
        var root = window.SceneObject;
        window.m_Blocker = Blocker(root);
        (window.m_EnvelopeCanvas, window.m_Letter) = Letter(root);
        window.m_NameEnvelope = NameOn(window.m_EnvelopeCanvas).AsTyped();

        var sheet = window.m_Letter.SceneObject;
        window.m_AppealText = sheet.Label("", 36, 560, 50, y: 206).Bold().AsTyped();
        window.m_Body = BodyOn(sheet);
        window.m_Signature = sheet.Label(Texts.UiHome.Mail.Signature, TypeSize.Body, 560, 44, y: -110).Bold(Kit.Teal).Hidden();
        window.m_Tap = sheet.Title(Texts.UiGeneral.Common.TapToContinue, TypeSize.Body, 600, 44, y: -312, rim: Kit.Ink).Hidden();
        window.m_CloseButton = window.m_Tap.SceneObject.Anywhere();
        window.m_ApplyButton = ClaimOn(sheet);

        window.m_RewardViewFactory = root.WidgetRow(RewardsY);
        window.m_RewardViewFactory.m_Parent.LocalScale = new(0.72f);
        window.m_RewardsRect = window.m_RewardViewFactory.m_Parent.SceneObject.Add<CanvasGroup>();
        return root;
    }

    /// <summary>An envelope, and the sheet that comes out of it: 720 × 560.</summary>
    public static (CanvasGroup Envelope, CanvasGroup Sheet) Letter(SceneObject root) =>
        (root.Picture(Art.Ui.Envelope, 560).SceneObject.Add<CanvasGroup>(), root.Plate(Art.Ui.Letter, 720, 560, borders: 1.1f).Add<CanvasGroup>());

    /// <summary>Whom the envelope is for, or what about.</summary>
    public static Text NameOn(CanvasGroup envelope) => envelope.SceneObject.Label("", 44, 330, 56, y: -34).Bold();

    public static Text BodyOn(SceneObject sheet) => sheet.Label("", TypeSize.Body, 600, 190, y: 80);
    public static Button ClaimOn(SceneObject sheet) => sheet.Button(Texts.UiGeneral.Common.Claim, width: 300, y: -206);

    /// <summary>Keeps the pointer from the HUD while rewards fly to it.</summary>
    public static SceneObject Blocker(SceneObject root) => root.FullBox("Blocker").Add(new Image { Color = Color.Clear }).SceneObject;

    static Clip Pop(string path) => new("pop", 0.36f, Kit.Scaling(Curve.Through((0, 0), (0.22f, 1.2f), (0.36f, 1)), path));
}
