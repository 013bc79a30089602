using System.Globalization;
using System.Numerics;
using Content.Board;
using Content.Levels;
using Engine;
using Game.App;
using Game.Delivery;
using Game.Ui;
using GameCore;

namespace Content;

/// <summary>
/// Draws what a name stands for into a PNG, as the game would show it: a scene, the small level of an element kind, a demonstration, a template, a picture, or a sheet of all
/// pictures that fit "ui/icon-*".
/// </summary>
static class Look
{
    public const string Usage = "look NAME FILE.png [--time SECONDS, else 2] [--size 1280x720] [--tap X,Y] [--language de] [--level N]";

    static readonly Color ground = Color.Parse("#456475");

    public static void Run(string[] args)
    {
        if (args is not [var name, var file, .. var options])
            throw new ArgumentException(Usage);
        var (size, time, taps, language) = (new Vector2(1280, 720), 2f, new List<Vector2>(), "en");
        int? level = null;
        for (var i = 0; i < options.Length; i += 2)
            switch (options[i..Math.Min(i + 2, options.Length)])
            {
                case ["--time", var seconds]:
                    time = Number(seconds);
                    break;
                case ["--size", var sides] when sides.Split('x') is [var width, var height]:
                    size = new(Number(width), Number(height));
                    break;
                case ["--tap", var place] when place.Split(',') is [var x, var y]:
                    taps.Add(new(Number(x), Number(y)));
                    break;
                case ["--level", var number]:
                    level = (int)Number(number);
                    break;
                case ["--language", var code] when LanguageConvertor.TryParse(code, out _):
                    language = code;
                    break;
                default:
                    throw new ArgumentException(Usage);
            }

        // After the last one a player is at the next.
        if (level > HouseLevels.All.Count + 1)
            throw new ArgumentException($"There are {HouseLevels.All.Count} levels");

        EngineLog.Written += TellErrors;
        var world = new World { Resources = ContentFolder.Open(), Device = new ScriptedDevice { Culture = new(language) } };
        world.Resize((int)size.X, (int)size.Y);
        Show(world, name, level);
        // Nothing is seen of a world before its first frame has laid it out.
        world.Step(0);
        world.Run(time);
        foreach (var tap in taps)
        {
            // Counted from the upper left, as a picture viewer shows it.
            var pixel = tap with { Y = size.Y - tap.Y };
            world.Input.Press(pixel);
            world.Input.Release(pixel);
            world.Run(0.5f);
        }
        using var picture = Picture.Of(world, (int)size.X, (int)size.Y);
        picture.Save(file);
    }

    public static void TellErrors(string message, string trace, LogSeverity severity)
    {
        if (!severity.IsFault())
            return;
        Console.Error.WriteLine($"{severity}: {message}\n{trace}".TrimEnd());
        Environment.ExitCode = 1;
    }

    static float Number(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out var number) && number is >= 0 and < 10000 ? number : throw new ArgumentException(Usage);

    /// <summary>Fills an empty world with what the name stands for.</summary>
    public static void Show(World world, string name, int? level = null)
    {
        TranslationManager.Initialize();
        if (Demonstration.Exists(name))
        {
            Demonstration.Enter(world, name);
            return;
        }
        if (Kind.All.FirstOrDefault(kind => kind.Name == name) is { Level: not null } shown)
        {
            LevelManager.StartAt(shown.OwnLevel().Build());
            name = "Game";
        }
        var scenes = ContentFolder.OpenScenes(world.Resources);
        for (var i = 0; i < scenes.Count; i++)
            if (scenes.NameOf(i).Equals(name, StringComparison.OrdinalIgnoreCase))
            {
                if (i == BaseSceneController.GAME_SCENE_INDEX && level is null)
                    world.Enter(name, scenes.Build(i));
                else
                    StartGame(world, scenes, i, level);
                return;
            }

        if (world.Resources.Load<SceneObject>(name) is { } window && (window.Get<IWindow>() is not null || window.Get<PopupPanel>() is not null))
        {
            ShowOpened(world, window);
            return;
        }

        world.Create("Camera").Add<Camera>().Background = ground;
        if (world.Resources.Load<SceneObject>(name) is { } template)
        {
            template.Clone(template.Transform is Rectangle ? CreateCanvas(world) : null);
            return;
        }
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
        if (level is not null || scene != BaseSceneController.GAME_START_SCENE_INDEX)
            PreparedSave.AtLevel(level ?? 1, coins: 700 * (level - 1 ?? 0))();
        GameWorld.Start(world, scene == BaseSceneController.FIRST_VIEW_SCENE_INDEX ? null : scene);
        for (var frame = 0; frame < 600 && world.Find<FirstViewSceneController>() is { Destination: not null }; frame++)
            world.Step(HeadlessGame.Frame);
    }

    /// <summary>A window or a panel, as it stands once it has opened.</summary>
    static void ShowOpened(World world, SceneObject template)
    {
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
        var view = new Vector2(world.ScreenSize.X / world.ScreenSize.Y, 1) * 2 * new Camera().Size;
        var columns = Math.Min(pictures.Count, (int)Math.Ceiling(Math.Sqrt(pictures.Count * view.X / view.Y)));
        var rows = (pictures.Count + columns - 1) / columns;
        var cell = view / new Vector2(columns, rows);
        foreach (var (i, picture) in pictures.Index())
        {
            var shown = world.Create(picture.Name);
            shown.Add<SpriteRenderer>().Sprite = picture;
            var size = picture.Size / picture.PixelsPerUnit;
            var scale = Math.Min(Math.Min(cell.X / size.X, cell.Y / size.Y) * 0.94f, 2);
            var middle = cell * new Vector2(i % columns + 0.5f, rows - i / columns - 0.5f) - view / 2;
            shown.Transform.LocalScale = new(scale);
            shown.Transform.LocalPosition = new(middle + (picture.Pivot - new Vector2(0.5f)) * size * scale, 0);
        }
    }
}
