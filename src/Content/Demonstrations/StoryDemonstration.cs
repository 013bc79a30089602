using Content.Story;
using Engine;
using Game.App;
using Game.Ui;
using Meta.Story;
using RarozUzod.MetaMovie;

namespace Content;

/// <summary>The story's dialogs one after another, the tutorials' widgets, and the level's own kind of movie with the classic dialog player: to look at, and to test with.</summary>
static class StoryDemonstration
{
    public static void Dialogs(World world)
    {
        var scene = Begin();
        var (wizard, movie) = (DialogStage.AddTo(scene), new Screenplay(scene, "Story"));
        foreach (var (file, moment) in Script.Moments)
            movie.Tell(wizard, file, moment);
        Play(world, scene, movie.Behaviour.PlayMovie);
    }

    public static void Guidance(World world)
    {
        var scene = Begin();
        var (guide, movie) = (Guide.AddTo(scene.Overlay), new Screenplay(scene, "Guidance"));
        var (piece, place) = (scene.Screen.HudButton(Art.Ui.IconBasket, x: -300, y: -140), scene.Screen.HudButton(Art.Ui.IconCup, x: 300, y: -140));
        var path = $"Screen/{piece.Name}";
        movie.Then(guide.Darken(path), guide.Point(path, new(-1, -1)), guide.Say(Texts.UiGeneral.Common.TapToContinue, new(0, 0.6f)), guide.AwaitTap(path))
            .Then(guide.Clear())
            .Then(guide.Carry(piece.Transform, place.Transform))
            .Then(guide.Say(Texts.UiGeneral.Story.Choice.Question, new(-1, 1), waits: true))
            .Then(guide.Clear());
        Play(world, scene, movie.Behaviour.PlayMovie);
    }

    public static void Classic(World world)
    {
        var scene = Begin();
        var dialog = Script.Dialog("kitchen", "end");
        dialog.m_Characters = [.. dialog.m_Characters.Select(Portrait)];
        Play(world, scene, InSteps(scene, [new TutorialDialogFrame { m_DialogAsset = dialog, m_DialogController = ClassicPlayer(scene.Screen) }]).PlayMovie);
    }

    /// <summary>An arrow and a message stay until a panel is closed. Beside them stands a character whose emotions are animations.</summary>
    public static void MatchMovie(World world)
    {
        var scene = Begin();
        var (_, _, _, arrow, _, box) = Guide.AddTo(scene.Overlay);
        var frame = Frame.Of<DirectionPopup>(Texts.UiHome.News.Title, 420, 340);
        frame.Hero(Art.Ui.IconCup);
        var panel = scene.Add(frame);

        var place = scene.Screen.Box("Character", 0, 0, -440).Hang(0.5f, 0);
        place.Add(new DialogAnimatedCharacterWizard
        {
            m_CharacterAsset = new() { _skeletonDataLoader = new("Figures/Imola") },
            m_StartingAnimation = "cheer",
            m_CharacterView = place.Add(new DialogAnimatedCharacterView { m_SkeletonAnimation = place.Figure(Characters.Imola, 480, y: 200) }),
            m_CharacterSettings = Made.By(Cast.Looks),
            m_DialogSettings = Made.By(Cast.Pace),
            m_InitializeOnAwake = true,
            m_SetEmotionOnStart = true,
        });

        var movie = InSteps(scene,
            [
                new PopupFrame { m_Panel = panel, m_Activate = true, m_PopupActionType = PopupAction.ActionType.WaitWhileChanging },
                new TutorialArrowFrame { m_TutorialArrow = arrow, m_IsActive = true, m_Position = new(2.3f, 1.3f, 0), m_Direction = new(-1, 0) },
                new TutorialBoxFrame { m_MessageBox = box, m_Activate = true, m_Text = "Close the panel, and the movie goes on.", m_Alignment = new(1, -1) },
            ],
            [new WaitForPanelFrame { m_Panel = panel }],
            [new TutorialArrowFrame { m_TutorialArrow = arrow }, new TutorialBoxFrame { m_MessageBox = box }]);
        Play(world, scene, movie.PlayMovie);
    }

    static GameTutorialMovieBehaviour InSteps(ScenePlan scene, params GameTutorialFrame[][] steps)
    {
        var holder = scene.Managers.SceneObject.AddChild("Movie");
        return holder.Add(new GameTutorialMovieBehaviour { m_Moveis = [.. steps.Select(Movie)] });

        GameTutorialMovie Movie(GameTutorialFrame[] frames) =>
            holder.Add(new GameTutorialMovie { m_Frames = [.. frames.Select(frame => holder.Add(frame))] });
    }

    static CharacterInfoAsset Portrait(CharacterInfoAsset who) =>
        new() { CharacterName = who.CharacterName, Emotions = [new EmotionReference { m_Avatar = Assets.Picture($"characters/portrait-{who.Name.ToLowerInvariant()}") }] };

    static DialogPlayer ClassicPlayer(SceneObject screen)
    {
        var root = screen.FullBox("Classic dialog");
        var player = root.Add(new DialogPlayer { m_SkipString = Texts.UiGeneral.Story.Skip });
        root.Add(new Image { Color = Color.Clear }).SceneObject.Add<Button>().OnClick.Bind(player.Click);
        for (var place = 0; place < 2; place++)
        {
            const float size = 256;
            var panel = root.Box("Place", size, size, place == 0 ? -320 : 320, 300).Hang(0.5f, 0);
            var picture = panel.FullBox("Picture");
            player.m_CharactersImages[place] = picture.Add(new ImageSpriteSmoothChanger
            {
                m_Back = picture.Icon(Art.Characters.PortraitTamsin, size),
                m_Front = picture.Icon(Art.Characters.PortraitTamsin, size),
            });
            player.m_CharactersNameText[place] = panel.Title("", TypeSize.Heading, 300, 44, y: 170);
            player.m_NameTextCanvasGroup[place] = player.m_CharactersNameText[place].SceneObject.Add<CanvasGroup>();
            player.m_CharacterPanels[place] = panel.Add<TweenPanel>();
        }
        var bubble = root.Plate(Art.Characters.Bubble, 960, 160, y: 110).Hang(0.5f, 0);
        (player.m_Panel, player.m_PhraseText) = (bubble.Add<TweenPanel>(), bubble.Label("", TypeSize.Body, 860, 110));
        var skip = bubble.Button(null, Role.Quiet, 190, 56, y: 90);
        skip.OnClick.Bind(player.SkipDialog);
        player.m_SkipText = skip.Caption();
        return player;
    }

    static ScenePlan Begin()
    {
        var scene = new ScenePlan(new ManagersController());
        scene.Screen.Box("House", 0, 0).Wide(Art.Title.HouseOld);
        return scene;
    }

    static void Play(World world, ScenePlan scene, Action play)
    {
        world.Enter("story", scene.Roots);
        scene.Start();
        world.Post(play);
    }
}
