using System.Numerics;
using Engine;
using Game.Delivery;
using Meta.Story;

namespace Content.Story;

/// <summary>What tutorials lay over a scene: a shield, darkness, a trigger, an arrow, a hand and a message. Gives the frames that use them.</summary>
sealed record Guide(PointerShield Cover, Vignette Vignette, EventTrigger Trigger, TutorialArrow Arrow, TutorialPointer Hand, TutorialMessageBox Box)
{
    public static Guide AddTo(SceneObject overlay)
    {
        var root = overlay.FullBox("Guide");
        var shield = root.FullBox("Shield").Add(new Image { Color = Color.Clear }).SceneObject.Add<PointerShield>().Hidden();
        var (vignette, trigger, arrow) = (MakeVignette(root), MakeTrigger(root), MakeArrow(root));
        return new(shield, vignette, trigger, arrow, MakeHand(root), MakeBox(root, vignette, arrow));
    }

    public static string PathOf(Component part) => RarozUzod.SceneHierarchyController.GetSceneHierarchy(part);

    /// <summary>While it is up, only the trigger and the message can be touched.</summary>
    public SceneEventFrame Shield(bool isUp)
    {
        var frame = new SceneEventFrame();
        frame.m_Event.Bind(Cover.Cover, isUp);
        return frame;
    }

    /// <param name="path">Of the object that stays lit.</param>
    /// <param name="radius">1 is a fifth of the screen's height.</param>
    /// <param name="blocks">False lets the pointer through the darkness.</param>
    public VignetteFrame Darken(string path, float radius = 0.7f, bool blocks = true) => new()
    {
        m_Vignette = Vignette,
        m_Activate = true,
        m_CirclePositionObjectPath = path,
        m_CircleRadius = radius,
        m_UseSpirteCenter = true,
        m_DisableRaycast = !blocks,
    };

    public ArrowFrame Point(string path, Vector2 direction) => new()
    {
        m_TutorialArrow = Arrow,
        m_IsActive = true,
        m_TargetPath = path,
        m_Direction = direction,
    };

    public PointerClickFrame Tap(string path) => new() { m_TutorialPointer = Hand, m_IsActive = true, m_ClickTargetPath = path };

    public PointerDragAndDropFrame Carry(Transform piece, Transform place) => new()
    {
        m_TutorialPointer = Hand,
        m_IsActive = true,
        m_DragTarget = piece,
        m_ClickTarget = place,
    };

    /// <summary>The tap is the trigger's: what lies below hears nothing of it.</summary>
    public TriggerOperationFrame AwaitTap(string path) => new() { m_EventTrigger = Trigger, m_TriggerAnchorPath = path };

    /// <param name="text">A sentence or two.</param>
    /// <param name="place">-1 to 1 from the lower left of the screen.</param>
    /// <param name="waits">For the box's button.</param>
    public MessageBoxFrame Say(LocalizedString text, Vector2 place, bool waits = false) => new()
    {
        m_MessageBox = Box,
        m_Acitvate = true,
        m_TutorialText = text,
        m_Alignment = place,
        m_NeedConfirmation = waits,
    };

    /// <summary>Takes away all that is seen.</summary>
    public global::Meta.Story.Frame[] Clear() =>
    [
        new VignetteFrame { m_Vignette = Vignette },
        new ArrowFrame { m_TutorialArrow = Arrow, m_Time = 0.2f },
        new PointerClickFrame { m_TutorialPointer = Hand },
        new MessageBoxFrame { m_MessageBox = Box },
    ];

    /// <summary>The same, and gives the scene back to the player.</summary>
    public global::Meta.Story.Frame[] End() => [.. Clear(), Shield(false)];

    public static Vignette MakeVignette(SceneObject parent)
    {
        var made = parent.FullBox("Vignette");
        return made.Add(new Vignette { m_Image = made.Add(new RawImage { CatchesPointer = false, Enabled = false }) });
    }

    public static EventTrigger MakeTrigger(SceneObject parent) =>
        parent.Box("Trigger", 0, 0).Add(new Image { Color = Color.Clear }).SceneObject.Add<EventTrigger>().Hidden();

    public static TutorialArrow MakeArrow(SceneObject parent)
    {
        var made = parent.Box("Arrow", 0, 0);
        var anchor = made.Box("Bounce", 0, 0);
        // Its tip stops a little short of what is meant.
        anchor.Picture(Art.Ui.ArrowStraight, 116, x: -92);
        return made.Add(new TutorialArrow { m_BounceAnchor = anchor.Transform, MovePow = 0.3f, m_CanvasGroup = made.Add(new CanvasGroup { Alpha = 0 }) });
    }

    public static TutorialPointer MakeHand(SceneObject parent)
    {
        var made = parent.Box("Hand", 0, 0);
        var flash = made.Picture(Art.Effects.Ring, 130).Hidden();
        var hand = made.Picture(Art.Ui.HandOpen, 112);
        hand.Rectangle.Pivot = new(40f / 128, 1 - 28f / 128);
        return made.Add(new TutorialPointer
        {
            m_CanvasGroup = made.Add(new CanvasGroup { Alpha = 0 }),
            m_Image = hand,
            m_ClickImage = flash,
            m_PointerUp = Art.Ui.HandOpen,
            m_PointerDown = Art.Ui.HandPress,
            m_Time = 1.7f,
            m_BlinkTime = 0.25f,
            m_MaxScale = 1.25f,
        });
    }

    /// <summary>Tamsin says it, beside the words; or above them, where there is only a narrow strip beside the board.</summary>
    /// <param name="parent">All over the screen.</param>
    /// <param name="vignette">What it leaves lit stays in sight.</param>
    /// <param name="arrow">So does this.</param>
    public static TutorialMessageBox MakeBox(SceneObject parent, Vignette vignette, TutorialArrow arrow)
    {
        var beside = new TutorialMessageBox.Form
        {
            Plate = Around(0, 0, 560, 158),
            Portrait = Around(-218, 20, 170, 170),
            Words = Around(56, 0, 360, 106),
            Button = Around(56, -89, 210, 60),
        };
        var above = new TutorialMessageBox.Form
        {
            Plate = Around(0, 0, 276, 344),
            Portrait = Around(0, 111, 146, 146),
            Words = Around(0, -54, 222, 176),
            Button = Around(0, -182, 210, 60),
            Corner = -Vector2.One,
        };
        var zone = parent.AddChild("Message zone", Rectangle.Filling(32, 50, 20, 44));
        var made = parent.Plate(Art.Characters.Bubble, beside.Plate.Width, beside.Plate.Height);
        made.Name = "Message";
        var portrait = made.Picture(Art.Characters.PortraitTamsin, beside.Portrait.Width);
        var words = made.Label("", TypeSize.Body, beside.Words.Width, beside.Words.Height);
        // Who reads them is new here: a lesson that doesn't fit at this size has to be shorter.
        words.Settings = words.Settings with { RichText = false, MinSize = 24 };
        var box = made.Add(new TutorialMessageBox
        {
            CanvasGroup = made.Add(new CanvasGroup { Alpha = 0 }),
            m_SafeZone = zone.Rectangle,
            m_Vignette = vignette,
            m_Arrow = arrow,
            m_Forms = [beside, above],
            m_Portrait = portrait.Rectangle,
            m_Words = words.Rectangle,
            m_ContinueButton = made.Button(Texts.UiGeneral.Common.Continue, width: beside.Button.Width, height: beside.Button.Height).Hidden(),
        });
        box.m_OnTextChanged.Bind(words, nameof(Text.Content));
        box.Take(form: 0);
        return box.Hidden();
    }

    static Rect Around(float x, float y, float width, float height) => new(x - width / 2, y - height / 2, width, height);
}
