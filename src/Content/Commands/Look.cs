/*
 * Finds what a name stands for, puts it into a world without a window, lets time pass and saves a
 * picture. Run makes the world, has Show fill it, plays the taps and saves. Show tries the
 * meanings of a name in a fixed order and takes the first that fits: demonstration, element kind,
 * scene, window or panel, other template, and last a sheet of pictures. Show needs a world that is
 * still empty, and Play calls it too, for a world in a real window.
 */
using System.CommandLine;
using System.Numerics;
using Content.Board;
using Content.Levels;
using Engine;
using Game.App;
using Game.Delivery;
using Game.Ui;
using GameCore;

namespace Content;

/// <summary>Draws what a name stands for, as the game would show it.</summary>
static class Look
{
    static readonly Color ground = Color.Parse("#456475");

    public static Command Command()
    {
        var name = new Argument<string>("NAME") { Description = "A scene, an element kind, a demonstration, a template, a picture, or \"ui/icon-*\" for a sheet of all that fit." };
        var file = Options.PictureFile();
        var time = Options.Seconds("--time", 2, "Seconds after which it is drawn.");
        var taps = new Option<(int X, int Y)[]>("--tap")
        {
            // Each word after the option becomes one pair, and the order is kept, since the taps
            // are played in that order.
            HelpName = "X,Y", Description = "Click there first, counted from the upper left; more than once if you like.",
            CustomParser = said => [.. said.Tokens.Select(place => Options.Pair(said, place, ','))],
        };
        var level = new Option<int?>("--level") { Description = "Where the player is." };
        var (size, language) = (Options.Size(), Options.Language());
        var command = new Command("look", "Draws what a name stands for, as the game would show it.") { name, file, time, size, taps, language, level };
        command.SetAction(said => Run(said.GetRequiredValue(name), said.GetRequiredValue(file), said.GetValue(time), said.GetValue(size),
            said.GetValue(taps) ?? [], said.GetRequiredValue(language), said.GetValue(level)));
        return command;
    }

    static void Run(string name, string file, float time, (int Width, int Height) size, (int X, int Y)[] taps, string language, int? level)
    {
        // After the last one a player is at the next.
        if (level > HouseLevels.All.Count + 1)
            throw new ArgumentException($"There are {HouseLevels.All.Count} levels");

        // Listens before the world is made, so that errors during loading count too.
        EngineLog.Written += TellErrors;
        var world = new World { Resources = ContentFolder.Open(), Device = new ScriptedDevice { Culture = new(language) } };
        world.Resize(size.Width, size.Height);
        Show(world, name, level);
        // Nothing is seen of a world before its first frame has laid it out.
        world.Step(0);
        // The time runs before the taps, and each tap adds half a second: with a time of 2 and two
        // taps, the picture shows the world after 3 seconds.
        world.Run(time);
        foreach (var tap in taps)
        {
            // Counted from the upper left, as a picture viewer shows it.
            var pixel = new Vector2(tap.X, size.Height - tap.Y);
            // The world counts its height from the bottom: in a picture 720 high, a tap at 100,50
            // is pressed at 100,670. The half second afterwards lets the game answer, so that the
            // next tap meets what this one has brought up.
            world.Input.Press(pixel);
            world.Input.Release(pixel);
            world.Run(0.5f);
        }
        using var picture = Picture.Of(world, size.Width, size.Height);
        picture.Save(file);
    }

    /// <summary>
    /// Sets the exit code instead of throwing, so the picture is still saved while a calling script
    /// learns of the error. Messages that are no fault are dropped.
    /// </summary>
    public static void TellErrors(string message, string trace, LogSeverity severity)
    {
        if (!severity.IsFault())
            return;
        Console.Error.WriteLine($"{severity}: {message}\n{trace}".TrimEnd());
        Environment.ExitCode = 1;
    }

    /// <summary>Fills an empty world with what the name stands for.</summary>
    public static void Show(World world, string name, int? level = null)
    {
        TranslationManager.Initialize();
        if (Demonstration.Exists(name))
        {
            Demonstration.Enter(world, name);
            return;
        }
        // A kind with a level of its own is shown by playing that level: the level is set first,
        // then the name is changed so that the search below finds the game's scene. A kind without
        // one goes on to the later meanings under its own name. Kinds have to be spelled exactly,
        // while scenes are found in any case.
        if (Kind.All.FirstOrDefault(kind => kind.Name == name) is { Level: not null } shown)
        {
            LevelManager.StartAt(shown.OwnLevel().Build());
            name = "Game";
        }
        var scenes = ContentFolder.OpenScenes(world.Resources);
        for (var i = 0; i < scenes.Count; i++)
            if (scenes.NameOf(i).Equals(name, StringComparison.OrdinalIgnoreCase))
            {
                // The game's scene can be entered directly as long as no player's level is asked
                // for. All other scenes, and this one with a level, go through the whole start of
                // the game.
                if (i == BaseSceneController.GAME_SCENE_INDEX && level is null)
                    world.Enter(name, scenes.Build(i));
                else
                    StartGame(world, scenes, i, level);
                return;
            }

        // Only templates with a window or a panel on them need to be opened; others are found
        // again below and just cloned.
        if (world.Resources.Load<SceneObject>(name) is { } window && (window.Get<IWindow>() is not null || window.Get<PopupPanel>() is not null))
        {
            ShowOpened(world, window);
            return;
        }

        world.Create("Camera").Add<Camera>().Background = ground;
        if (world.Resources.Load<SceneObject>(name) is { } template)
        {
            // A template with a Rectangle is laid out within a canvas; any other stands in the
            // scene by itself.
            template.Clone(template.Transform is Rectangle ? CreateCanvas(world) : null);
            return;
        }
        // Ordinal order gives the same sheet whatever the system's language is.
        var pictures = world.Resources.LoadAll<Sprite>("")
            .Where(picture => PictureFacts.IsAbout(name, picture.Name))
            .OrderBy(picture => picture.Name, StringComparer.Ordinal)
            .ToList();
        if (pictures.Count == 0)
            throw new ArgumentException($"Nothing is called {name}");
        ShowSheet(world, pictures);
    }

    /// <summary>The scenes around the home need all that the game's start brings.</summary>
    static void StartGame(World world, ISceneSource scenes, int scene, int? level)
    {
        world.WithService().SceneSource = scenes;
        // A save is prepared unless the start scene is wanted without a level. At level 5 the
        // player has 700 * 4 = 2800 coins; without a level it is level 1 and no coins. AtLevel
        // only returns the action, which the last brackets run.
        if (level is not null || scene != BaseSceneController.GAME_START_SCENE_INDEX)
            PreparedSave.AtLevel(level ?? 1, coins: 700 * (level - 1 ?? 0))();
        // Steps on while a first view still has a destination, so that the picture shows the scene
        // behind it. The limit of 600 frames keeps a start that never arrives from hanging the
        // command.
        GameWorld.Start(world, scene == BaseSceneController.FIRST_VIEW_SCENE_INDEX ? null : scene);
        for (var frame = 0; frame < 600 && world.Find<FirstViewSceneController>() is { Destination: not null }; frame++)
            world.Step(HeadlessGame.Frame);
    }

    /// <summary>A window or a panel, as it stands once it has opened.</summary>
    static void ShowOpened(World world, SceneObject template)
    {
        // The stage has to be entered and started before the window is cloned into it. Of the
        // three calls, those apply whose component the template has, with Init ahead of OpenPanel.
        // The second at the end lets the opening play out, and comes on top of the time that Run
        // adds.
        var stage = new Stage(background: Color.Parse("#B9875A"));
        world.Enter(template.Name, stage.Roots);
        stage.Start();
        var window = template.Clone(stage.Windows.SceneObject);
        window.Get<IWindow>()?.OpenWindow();
        window.Get<SwitchScenePopup>()?.Init();
        window.Get<PopupPanel>()?.OpenPanel();
        world.Run(1);
    }

    static SceneObject CreateCanvas(World world)
    {
        var canvas = new SceneObject("Canvas", new Rectangle());
        canvas.Add<Canvas>().CoversView = true;
        return world.ActiveScene.Add(canvas);
    }

    static void ShowSheet(World world, List<Sprite> pictures)
    {
        // The view in world units: a camera's Size is half its height, and the width follows from
        // the shape of the screen. A new Camera has the same usual Size as the one that Show has
        // made.
        var view = new Vector2(world.ScreenSize.X / world.ScreenSize.Y, 1) * 2 * new Camera().Size;
        // Taking the root of the count times the view's shape keeps the cells roughly square. In a
        // view of 16:9, 10 pictures give 4.2, so 5 columns and 2 rows. A single picture would give
        // 2 columns, which the count brings down to 1.
        var columns = Math.Min(pictures.Count, (int)Math.Ceiling(Math.Sqrt(pictures.Count * view.X / view.Y)));
        var rows = (pictures.Count + columns - 1) / columns;
        var cell = view / new Vector2(columns, rows);
        foreach (var (i, picture) in pictures.Index())
        {
            var shown = world.Create(picture.Name);
            shown.Add<SpriteRenderer>().Sprite = picture;
            var size = picture.Size / picture.PixelsPerUnit;
            // The picture fills at most 94 % of its cell, which leaves a gap to its neighbours,
            // and is never enlarged more than twice.
            var scale = Math.Min(Math.Min(cell.X / size.X, cell.Y / size.Y) * 0.94f, 2);
            // Rows are counted from the top while y grows upwards: with 2 rows, the first
            // picture's middle is 1.5 cells above the lower edge.
            var middle = cell * new Vector2(i % columns + 0.5f, rows - i / columns - 0.5f) - view / 2;
            shown.Transform.LocalScale = new(scale);
            // A sprite is placed by its pivot, so the position is moved by the pivot's distance
            // from the middle. With the pivot at the lower edge it goes down by half the picture's
            // height, and the picture sits centred in its cell.
            shown.Transform.LocalPosition = new(middle + (picture.Pivot - new Vector2(0.5f)) * size * scale, 0);
        }
    }
}
