/*
 * Builds the popups in which a figure plays a part: the sad and the cheering Tamsin, Imola as
 * host, the cupid and the question about reminders. The methods with an Asset attribute are entry
 * points, and they share the helpers at the end. Figures start out empty: EmptyFigure makes the
 * skeleton component, and the animation component beside it names the figure and its animations.
 * The helmet consists of layers whose figures are registered here as well, so that it can change
 * its skin and turn to gold.
 */
using System.Numerics;
using Content.Board;
using Content.Rewards;
using Engine;
using Game.Ui;
using Meta.Rooms;
using RorirIzido;
using Asking = Texts.UiGeneral.Notifications;

namespace Content.Popups;

/// <summary>Popups in which somebody appears.</summary>
static class FigurePopups
{
    const float FigureWidth = 440, FigureHeight = 540;
    const string HelmetPath = "Figures/Helmet", GoldenHelmetPath = "Figures/GoldenHelmet";

    /// <summary>Tamsin at the left edge, and a heart that breaks beside her.</summary>
    [Asset("Popups/SadGirl")]
    public static SceneObject SadGirl()
    {
        var panel = new SceneObject("Sad girl", Rectangle.Filling());
        const float heartSize = 200;
        // Measured from the lower left corner, the centre is at 220 and 250. The box is 540 high,
        // so its lowest 20 lie below the edge of the screen.
        var girl = panel.Box("Girl", FigureWidth, FigureHeight, FigureWidth / 2, FigureHeight / 2 - 20).Hang(0, 0);
        var hearts = panel.Box("Hearts", heartSize, heartSize, 540, 60).Hang(0, 0.5f);
        // The whole heart is added last and covers the two halves until it is moved or hidden. Of
        // the halves, only the left one is handed to the panel; the right one stays where it is.
        hearts.Picture(Art.Ui.HeartRight, heartSize);
        var half = hearts.Picture(Art.Ui.HeartLeft, heartSize);
        var whole = hearts.Picture(Art.Ui.IconHeart, heartSize);
        // The lament has an object of its own, so that its source and the controller of its volume
        // stay apart from the panel's other sound.
        var lament = panel.AddChild("Lament");
        lament.Add(new SoundSource { Clip = Sounds.LevelLose });
        // The text "-1" sits off centre inside a box without size, and it is the rectangle of the
        // text's parent that the panel gets.
        panel.Add(new SadGirlPanel
        {
            SadGirl = girl.Rectangle, m_GirlAnim = Finisher(girl, "Figures/Tamsin", "sigh", "sad"),
            HeartContainer = hearts.Rectangle, BrokenHeart = half.Rectangle, Heart = whole.Rectangle,
            MinusOneText = hearts.Box("Loss", 0, 0).Title("-1", 64, 110, 80, 36, 14).SceneObject.Parent!.Rectangle,
            InfinityLifeImage = hearts.Picture(Art.Ui.IconHeartInfinite, heartSize),
            BrokeParticles = Shards(hearts),
            Broken_Heart_Sound = Audio.Sound(panel, Sounds.GlassCrack),
            Lose_Music = lament.Add(new MatchAudio.MusicController { LocalVolume = 0.6f }),
            MoveCurve = Curve.Through((0, 0), (0.3f, 0.85f), (1, 1)),
        });
        return panel;
    }

    /// <summary>Tamsin cheers, and is given a helmet that turns golden.</summary>
    [Asset("Popups/Champion")]
    public static SceneObject Champion()
    {
        var place = new SceneObject("Champion", new Rectangle(FigureWidth, FigureHeight));
        var popup = Finisher(place, "Figures/Tamsin", "cheer", "happy", isOwnObject: true);
        // Placed below the figure's object, the helmet follows when that object moves. Its
        // position is therefore in the figure's small units, not in those of the canvas.
        var helmet = popup.m_GirlGraphic.SceneObject.AddChild("Helmet");
        helmet.Active = false;
        helmet.Transform.LocalPosition = new(0.03f, 2.25f, 0);
        var body = helmet.AddChild("Body");
        // All layers start with the skin "blue", including the golden one. That is why
        // GoldenHelmet gives its only skin that name, although the picture is gold.
        Skeleton Layer(string name, SkeletonData figure, Material? material = null) => body.AddChild(name).Add(new Skeleton
        {
            Data = figure,
            Material = material,
            StartSkin = "blue",
        });
        // The tint's colour multiplies the picture, and its alpha then scales all four channels,
        // so the layer fades as a whole: an alpha of 0.5 halves colour and opacity alike, and 0
        // leaves nothing to see.
        var gilding = new Material(new Shader("Tinted", "uniform shader _MainTex; uniform half4 _Tint; half4 main(float2 texel) { return _MainTex.eval(texel) * half4(_Tint.rgb, 1) * _Tint.a; }"));
        var back = Layer("Back", Made.By(Helmet));
        var front = Layer("Front", Made.By(Helmet));
        // The gold layer and m_GoldTintColorProperty below are given the same material, which is
        // how a change of the tint reaches this layer alone.
        var gold = Layer("Gold", Made.By(GoldenHelmet), gilding);
        Particles Stars(float seconds) => body.AddChild("Stars").Add(Bursts.Sparks(24, 4, seconds, Kit.Sunshine, Color.White));
        // The entries of m_Animations and m_SkeletonPath belong together by index: back and front
        // use the plain helmet, gold the golden one. A layer added to one list needs its path in
        // the other.
        popup.m_Helmet = helmet.Add(new HelmetAnimation
        {
            m_HelmetBody = body.Transform,
            m_HelmetBack = back, m_HelmetFront = front, m_HelmetGold = gold,
            m_Animations = [back, front, gold],
            m_SkeletonPath = [HelmetPath, HelmetPath, GoldenHelmetPath],
            m_HelmetSkins = ["blue", "red"],
            m_GoldTintColorProperty = new(gilding, "_Tint"),
            m_GoldParts = Stars(1), m_GoldOffParts = Stars(0.5f),
        });
        popup.m_Helmet.m_GoldParts.Duration = 1.1f;
        return place;
    }

    /// <summary>
    /// Both skins fill the same slot, so changing the skin swaps the picture and leaves the bones
    /// as they are.
    /// </summary>
    [Asset(HelmetPath)]
    public static SkeletonData Helmet() => HelmetBones().Skin("blue", ("shell", Art.Characters.HelmetBlue)).Skin("red", ("shell", Art.Characters.HelmetRed)).Build();

    [Asset(GoldenHelmetPath)]
    public static SkeletonData GoldenHelmet() => HelmetBones().Skin("blue", ("shell", Art.Characters.HelmetGold)).Build();

    /// <summary>Imola, who is glad of a finished room.</summary>
    [Asset("Popups/RoomHost")]
    public static SceneObject RoomHost()
    {
        var place = new SceneObject("Room host", new Rectangle(FigureWidth, FigureHeight));
        // Imola is named only in the reference; the figure handed over is an empty one, as with
        // Tamsin.
        place.Add(new RoomRewardSkeletonAnimation
        {
            m_CharacterGraphic = EmptyFigure(place), m_SkeletonReference = new("Figures/Imola"), Distance = 160,
            m_StartAnim = "cheer", m_MiddleAnim = ["cheer"], m_EndLoopAnim = "happy",
            m_SkinsDictionary = new() { [RoomType.Story] = "", [RoomType.Special] = "", [RoomType.Holiday] = "" },
        });
        return place;
    }

    /// <summary>The house's cupid is its bird. Its ways are places in the world of the usual camera.</summary>
    [Asset("Popups/Cupid")]
    public static SceneObject Cupid()
    {
        var cupid = new SceneObject("Cupid", new Rectangle(150, 150) { AnchoredPosition = new(-760, 200) });
        cupid.Add(new Image(Art.Ui.BirdSing) { CatchesPointer = false });
        // A way is a curve with three points: it starts at zero, is pulled towards the bend and
        // ends at the goal. Opening ends at (0, 0.5), closing far to the left at (-10, 2).
        CTweenBezier3View Way(Vector3 bend, Vector3 goal) => cupid.Add(new CTweenBezier3View { Points = [default, bend, goal] });
        cupid.Add(new CupidPanel { m_BezierOpen = Way(new(-3, -3, 0), new(0, 0.5f, 0)), m_BezierClose = Way(new(-2, 4, 0), new(-10, 2, 0)) });
        return cupid;
    }

    [Asset("Windows/Reminders")]
    public static SceneObject Reminders()
    {
        var frame = Dialogs.Question<NotificationsDialogPanel>(Asking.AskTitle, Asking.Ask, Asking.Yes, Asking.No, Art.Ui.IconBell);
        frame.Window.onApply.Bind(frame.Window.CloseWindow);
        return frame.Root;
    }

    /// <summary>
    /// Both helmets are built on these bones, so the golden layer lies exactly over the plain ones.
    /// The only bone sits in the middle, at half of 256 and half of 160.
    /// </summary>
    static SkeletonBuilder HelmetBones() => new SkeletonBuilder("Helmet", 256, 160, 96).Bone("shell", 128, 80).Slot("shell", "shell");

    /// <summary>
    /// Makes a figure of the usual height without anything to show. Tamsin's data serves only for
    /// the making and is cleared at once, together with the first animation, so she does not appear
    /// in Imola's place.
    /// </summary>
    static Skeleton EmptyFigure(SceneObject parent)
    {
        var figure = parent.Figure(Characters.Tamsin, FigureHeight);
        (figure.Data, figure.StartAnimation) = (null, "");
        return figure;
    }

    /// <summary>
    /// Puts a figure and the component that animates it on one object. As a rule that is a new box
    /// filling the parent; with isOwnObject it is the parent itself, so that Champion has the
    /// component on the popup's root.
    /// </summary>
    static FinishGirlSkeletonAnimation Finisher(SceneObject parent, string figure, string start, string loop, bool isOwnObject = false)
    {
        var place = isOwnObject ? parent : parent.FullBox("Figure");
        return place.Add(new FinishGirlSkeletonAnimation
        {
            m_GirlGraphic = EmptyFigure(place),
            m_SkeletonReference = new(figure),
            m_StartAnim = start,
            m_LoopAnim = loop,
            Distance = 80,
        });
    }

    static Particles Shards(SceneObject heart)
    {
        // Starts from the common sparkles and changes what sets shards apart: small hearts of 16
        // to 36, without start colours, and with gravity.
        var shards = heart.Sparkles();
        shards.Sprites = [Art.Ui.IconHeart];
        shards.StartColors = null;
        shards.Size = (16, 36);
        shards.Gravity = 500;
        return shards;
    }
}
