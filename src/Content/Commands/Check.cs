/*
 * Run takes one world and one list of problems through a row of checks, and throws a single
 * ContentException at the end if anything was found. Problems reach the list in three ways: checks
 * add them, the engine logs a fault, or a check breaks off with a ContentException. Two sources
 * feed the checks on bundles: AllObjects leaves out the folder of levels, and BuiltLevels reads
 * just that one. CheckLayouts has to stay at the end of the row.
 */
using Content.Board;
using Engine;
using GameCore;
using Meta.Hud;
using Service;

namespace Content;

/// <summary>Opens all content as the game would and says what is missing or broken.</summary>
static class Check
{
    static string BundlesFolder => Path.Combine(ContentFolder.Path, Game.Delivery.Utility.GetPlatformName());

    public static void Run()
    {
        var problems = new List<string>();
        // Errors name the object and field that they are about.
        EngineLog.Written += (message, _, severity) =>
        {
            if (severity.IsFault())
                problems.Add(message);
        };
        // The listener is attached by now, so faults that are logged while the content opens count
        // as problems, too.
        var world = new World { Resources = ContentFolder.Open() };
        var scenes = world.SceneSource = ContentFolder.OpenScenes(world.Resources);
        var fields = new FieldCheck(world, problems);
        Action[] checks =
        [
            () => CheckPictures(world, problems),
            () => CheckTexts(problems),
            () => problems.AddRange(FaultsInLetters(new ServiceSettings())),
            () => CheckObjects(world, fields),
            () => CheckScenes(scenes, fields, problems),
            () => CheckLevels(problems),
            () => DesignCheck.Levels(problems),
            () => TutorialCheck.Levels(problems),
            () => CheckLayouts(world.Resources, scenes, problems),
        ];
        // A ContentException ends only the check that threw it: what that check had already added
        // stays in the list, and the next one begins. Exceptions of other types end the whole run.
        foreach (var check in checks)
            try
            {
                check();
            }
            catch (ContentException exception)
            {
                problems.Add(exception.Message);
            }
        if (problems.Count > 0)
            throw new ContentException($"{problems.Count} problems\n{string.Join('\n', problems.Distinct())}");
        Console.WriteLine("All content is in order.");
    }

    static void CheckPictures(World world, List<string> problems)
    {
        var pictures = world.Resources.LoadAll<Sprite>("").ToList();
        // NamesIn gives null for blank lines and pure comments, which are passed over. Any other
        // line must match at least one loaded picture, in the same case: "ui/row*" is a problem if
        // no name begins with "ui/row".
        foreach (var line in File.ReadLines(Folders.PictureFacts))
            if (PictureFacts.NamesIn(line) is { } names && !pictures.Exists(picture => PictureFacts.IsAbout(names, picture.Name)))
                problems.Add($"{Folders.PictureFacts}: there is no picture \"{names}\"");
        // X and Z are the left and right borders, Y and W the lower and upper ones. In a picture
        // 100 wide, 60 and 50 make 110 and are reported, while 60 and 40 just fit.
        foreach (var picture in pictures)
            if (picture.Border is var border && (border.X + border.Z > picture.Size.X || border.Y + border.W > picture.Size.Y))
                problems.Add($"{picture.Name}: its borders are larger than the picture");
    }

    static void CheckTexts(List<string> problems)
    {
        foreach (var path in Directory.GetFiles(Folders.Texts, "*.csv"))
            problems.AddRange(TableCheck.Faults($"assets/texts/{Path.GetFileName(path)}", Story.Script.Completed(path)));
    }

    /// <summary>What ships is for players of all languages, so it names texts. An operator's own file may hold the words themselves.</summary>
    internal static IEnumerable<string> FaultsInLetters(ServiceSettings settings)
    {
        var letters = settings["mail"]["letters"].Items.ToList();
        // The bodies and the what's-new text are tested whether or not they are set, and must be
        // keys. Titles and senders may be left out, and are tested only if they exist.
        var lost = letters.Select(letter => letter["body"]).Append(settings["live_ops"]["whats_new"]["text_id"]).Where(text => !Letters.IsKey(text.Text));
        // Nobody sees these: they may be in one language.
        var lostUnseen = letters.SelectMany(letter => (Setting[])[letter["title"], letter["sender"]]).Where(text => text.Exists && !Letters.HasTextOf(text.Text));
        return lost.Concat(lostUnseen).Select(text => $"{ServiceSettings.FileName}: \"{text.Key}\" is \"{text.Text}\", which is no key of ui_general.csv");
    }

    // Comes last: it begins a new world.
    static void CheckLayouts(Resources resources, ISceneSource scenes, List<string> problems)
    {
        var layouts = new LayoutCheck();
        // Faults in hints are known at once, tree by tree, but those of the layouts are asked for
        // only after every template and scene root has been added.
        void Inspect(SceneObject tree, string name)
        {
            layouts.Add(tree, name);
            problems.AddRange(HintCheck.Faults(tree).Select(fault => $"{name}: {fault}"));
        }

        foreach (var template in AllObjects(resources).OfType<SceneObject>())
            Inspect(template, template.Name);
        for (var i = 0; i < scenes.Count; i++)
            foreach (var root in scenes.Build(i))
                Inspect(root, $"{scenes.NameOf(i)}: {root.Name}");
        problems.AddRange(layouts.Faults());
    }

    /// <summary>Those of the game itself, and those of its bundles but the levels.</summary>
    static IEnumerable<EngineObject> AllObjects(Resources resources) => resources.LoadAll<EngineObject>("").Concat(
        from path in Directory.GetFiles(BundlesFolder, $"*{BundleFolder.Ending}", SearchOption.AllDirectories)
        where Path.GetFileName(Path.GetDirectoryName(path)) != LevelManager.BundleName.Trim('/')
        from thing in Bundle.Open(path, resources).LoadAll<EngineObject>()
        select thing);

    static void CheckObjects(World world, FieldCheck fields)
    {
        foreach (var thing in AllObjects(world.Resources))
        {
            (thing as SceneObject)?.CopyTemplate();
            fields.Look(thing);
        }
    }

    static void CheckScenes(ISceneSource scenes, FieldCheck fields, List<string> problems)
    {
        for (var i = 0; i < scenes.Count; i++)
            foreach (var root in scenes.Build(i))
                fields.Look(root);
        // Scene 0 has its fields looked at above, but isn't launched. Each of the others gets a
        // game of its own, which has to run a little before its tutorial paths are looked up.
        for (var i = 1; i < scenes.Count; i++)
        {
            using var game = new HeadlessGame { FailsOnErrors = false };
            game.Launch(destination: i).Run(4);
            problems.AddRange(TutorialCheck.LostPaths(game.World));
        }
    }

    static void CheckLevels(List<string> problems)
    {
        // The FormatException is caught for each kind, so that one level that can't be read
        // doesn't keep the others from being checked. FindFault gives null for a level in order.
        foreach (var kind in Kind.All.Where(kind => kind.Level is not null))
            try
            {
                if (LevelCheck.FindFault(kind.OwnLevel().Build()) is { } fault)
                    problems.Add($"{kind.Name}'s own level: {fault}");
            }
            catch (FormatException fault)
            {
                problems.Add($"{kind.Name}'s own level: {fault.Message}");
            }
        foreach (var level in BuiltLevels())
            if (LevelCheck.FindFault(level) is { } fault)
                problems.Add($"{level.Name}: {fault}");
    }

    /// <summary>As the game reads them from its bundles.</summary>
    public static IEnumerable<LevelData> BuiltLevels() =>
        Directory.GetFiles(Path.Combine(BundlesFolder, LevelManager.BundleName)).SelectMany(path => Bundle.Open(path).LoadAll<LevelData>());
}
