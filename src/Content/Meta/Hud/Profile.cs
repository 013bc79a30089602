using Engine;
using Game.Delivery;
using Interfaces.Meta;
using Meta.Hud;

namespace Content.Hud;

/// <summary>The avatars and frames of all players, and the window in which this one chooses them and a name.</summary>
static class Profile
{
    /// <summary>The ids of the frames that the tower gives for a time.</summary>
    public const string LaurelFrame = "tower_laurel", CrownFrame = "tower_crown";

    const string Path = "Windows/Profile";

    /// <summary>The side of a picture's place among those to choose from.</summary>
    const float Cell = 97;

    public static readonly Material Grey = new(new Shader("Locked picture", """
        uniform shader _MainTex;
        half4 main(float2 texel)
        {
            half4 color = _MainTex.eval(texel);
            return half4(dot(color.rgb, half3(0.3, 0.55, 0.15)) * half3(0.9, 0.82, 0.72), color.a);
        }
        """));

    /// <summary>Lets any scene show avatars.</summary>
    public static void AddLoaders(ScenePlan scene)
    {
        scene.AddPart(new PlayerAvatarLoader { m_DefaultLeaderboardCollection = Made.By(Avatars) });
        scene.AddPart(new PlayerFrameLoader { m_DefaultLeaderboardCollection = Made.By(Avatars) });
    }

    public static void AddTo(HomeScene home)
    {
        AddLoaders(home);
        home.Windows.SceneObject.FullBox("Profile").Add(new UserProfileController { m_WindowLoader = Stage.Loader(Path) });
        const float size = 104;
        var corner = home.Layout.Portrait.Add<DefaultInterfaceElement>(HudKeys.Setting, size, size).SceneObject;
        corner.OwnAvatar(size).SceneObject.Pressable();
    }

    [Asset("Home/Avatars")]
    public static DefaultLeaderboardAvatarsCollection Avatars() => new()
    {
        m_MainCharacterAvatars =
        {
            ["tamsin"] = Art.Characters.PortraitTamsin, ["imola"] = Art.Characters.PortraitImola, ["alder"] = Art.Characters.PortraitAlder,
            ["carpenter"] = Art.Characters.PortraitCarpenter, ["cat"] = Art.Avatars.Cat, ["dog"] = Art.Avatars.Dog, ["fox"] = Art.Avatars.Fox,
            ["rabbit"] = Art.Avatars.Rabbit, ["duck"] = Art.Avatars.Duck, ["hedgehog"] = Art.Avatars.Hedgehog, ["frog"] = Art.Avatars.Frog,
            ["cactus"] = Art.Avatars.Cactus,
        },
        // One for each finished room of the story.
        m_RoomCharacterAvatars =
        {
            ["0_1"] = Art.Avatars.Canary, ["1_1"] = Art.Avatars.Teapot, ["2_1"] = Art.Avatars.Bear, ["3_1"] = Art.Avatars.Owl, ["4_1"] = Art.Avatars.TheatreMask,
        },
        m_FramesCollections =
        [
            new BaseLeaderboardFramesCollection { m_FrameInfos = [new("pearls", Art.Ui.Frame2, Art.Ui.FrameMask), new("daisies", Art.Ui.Frame3, Art.Ui.FrameMask)] },
            new TowerOfChampionsFrameCollection { m_FrameInfos = [new(LaurelFrame, Art.Ui.Frame4, Art.Ui.FrameMask), new(CrownFrame, Art.Ui.Frame5, Art.Ui.FrameMask)] },
        ],
        m_DefaultAvatar = Art.Avatars.Default,
        m_DefaultFrame = new(null, Art.Ui.Frame1, Art.Ui.FrameMask, "default"),
    };

    /// <summary>Anybody's picture in its frame.</summary>
    public static SimpleProfileAvatar Avatar(this SceneObject parent, float size, float x = 0, float y = 0)
    {
        var made = parent.Box("Avatar", size, size, x, y);
        var within = made.FullBox("Picture");
        // Portraits have no background of their own.
        within.FullBox("Back").Add(new Image { Color = Color.Parse("#BFE8E2"), CatchesPointer = false });
        return made.Add(new SimpleProfileAvatar
        {
            m_MaskImage = within.Add(new Mask { Shape = Art.Ui.FrameMask }),
            m_DefaultAvatar = within.Icon(Art.Avatars.Default, size * 0.86f),
            m_Icon = within.Icon(Art.Avatars.Default, size * 0.86f).Hidden(),
            m_FrameImage = made.Icon(Art.Ui.Frame1, size),
        });
    }

    public static ProfilePlayerAvatarUI OwnAvatar(this SceneObject parent, float size, float x = 0, float y = 0)
    {
        var avatar = parent.Avatar(size, x, y);
        return avatar.SceneObject.Add(new ProfilePlayerAvatarUI { m_AvatarObj = avatar });
    }

    /// <summary>A field for the player's name.</summary>
    public static InputField NameInput(this SceneObject parent, float width, float x = 0, float y = 0)
    {
        var input = parent.Input("", "", width, x, y);
        ((Text)input.Placeholder!).Translate(Texts.UiHome.Profile.NameHint);
        input.CharacterLimit = UserProfileController.LongestName;
        return input;
    }

    [Asset(Path)]
    public static SceneObject Window()
    {
        var frame = Frame.Of<UserProfileWindow>(Texts.UiHome.Profile.Title, 900, 600);
        var (window, body) = (frame.Window, frame.Body);
        window.m_PlayerAvatar = body.OwnAvatar(132, -200, 160);
        const float nameWidth = 380, nameX = 76;
        window.m_NameUser = body.Label("", TypeSize.Heading, nameWidth, 44, nameX, 198).Bold().AsTyped();
        window.m_InputTextField = body.NameInput(nameWidth, nameX, 140);

        var avatars = body.Paper(frame.Width, 212, y: -16);
        var grid = avatars.Box("Avatars", 9 * Cell, 2 * Cell, y: 14).InReadingOrder();
        grid.Transform.LocalScale = new(0.82f);
        grid.Add(new GridLayoutGroup { CellSize = new(Cell), ChildAlignment = TextAnchor.MiddleCenter });
        window.m_ProfileIconController = avatars.Add(new ProfileIconController
        {
            m_TargetGroup = grid.Rectangle,
            m_ToggleGroup = grid.Add<ToggleGroup>(),
            m_AvatarSample = Made.By(AvatarToggle).Get<PlayerAvatarUIToggle>(),
            m_LockedText = avatars.Label(Texts.UiHome.Profile.Locked, TypeSize.Small, frame.Width - 40, 28, y: -84),
        });

        const float framesWidth = 520;
        var frames = body.Paper(framesWidth, 118, (framesWidth - frame.Width) / 2, -190);
        var row = frames.Line(500, 100, spacing: 2);
        window.m_ProfileFrameController = frames.Add(new ProfileFrameController
        {
            m_TargetGroup = row.Rectangle,
            m_ToggleGroup = row.Add<ToggleGroup>(),
            m_FrameSample = Made.By(FrameToggle).Get<PlayerFrameUIToggle>(),
        });
        var done = body.Button(Texts.UiHome.Profile.Done, x: (frame.Width - Kit.ButtonWidth) / 2, y: -192);
        done.OnClick.Bind(window.Cansel);
        // Whoever has typed a name goes on to the end, not to the pictures.
        window.m_InputTextField.Neighbours.Right = done;
        return frame.Root;
    }

    [Asset("Home/AvatarToggle")]
    public static SceneObject AvatarToggle() => Choice<PlayerAvatarUIToggle>().SceneObject;

    [Asset("Home/FrameToggle")]
    public static SceneObject FrameToggle()
    {
        // The time of a frame that is lent stands at its foot.
        var choice = Choice<PlayerFrameUIToggle>(tickY: 28);
        var time = choice.SceneObject.TimerPlate(96, 28, y: -38, hasClock: false);
        choice.m_ConditionView = time.SceneObject.Parent!.Add(new TemporalFrameConditionView { m_TimerText = time });
        return choice.SceneObject;
    }

    static T Choice<T>(float tickY = -28) where T : ProfileToggle, new()
    {
        var made = new SceneObject("Choice", new Rectangle(Cell, Cell));
        made.Add(new Image { Color = Color.Clear });
        var (chosen, avatar) = (made.Picture(Art.Ui.SlotChosen, 102, y: -2).Hidden(), made.Avatar(90));
        return made.Add(new T
        {
            m_Icon = avatar,
            m_GrayscaleMat = Grey,
            bgSelect = [chosen.SceneObject, made.Icon(Art.Ui.IconCheck, 38, 32, tickY).Hidden().SceneObject],
            lockIcon = made.Icon(Art.Ui.IconPadlock, 40, 28, -26).SceneObject,
            m_Toggle = made.Add(new Toggle { TargetGraphic = avatar.m_FrameImage, Looks = new() { Disabled = Color.White } }),
        });
    }
}
