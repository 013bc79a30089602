using Content.Board;
using Content.Levels;
using Engine;
using Game.App;
using Game.Delivery;
using GameCore;
using Meta.Story;

namespace Content;

/// <summary>Follows tutorials to what they point at.</summary>
static class TutorialCheck
{
    /// <summary>Times that a level's steps are followed, each with other luck.</summary>
    const int Games = 20;

    public static void Levels(List<string> problems)
    {
        var content = ContentFolder.Open();
        _ = new World { Resources = content };
        var scene = ContentFolder.OpenScenes(content).Build(BaseSceneController.GAME_SCENE_INDEX).ToList();
        problems.AddRange(from kind in Kind.All let key = Syllabus.KeyOf(kind.Type) where key != null && !HasText(key) select $"{kind.Name}: no text {key} explains it");
        var levels = Check.BuiltLevels().Where(level => level.Tutorials.Count > 0 && LevelCheck.FindFault(level) is null).ToList();
        foreach (var level in levels)
            problems.AddRange(Faults(level, scene, content).Concat(HintCheck.Faults(level)).Select(fault => $"{level.Name}: {fault}"));
    }

    /// <summary>Of the movies in a running scene, which has its room and its buttons by then.</summary>
    public static IEnumerable<string> LostPaths(World world)
    {
        var parts = world.ActiveScene.Roots.SelectMany(root => root.FindAll<Component>(inactiveToo: true)).ToList();
        foreach (var frame in parts.OfType<TargetedFrame>().Where(frame => !frame.FindsTarget()))
            yield return $"{world.ActiveScene.Name}: {Story.Guide.PathOf(frame)}, {frame.GetType().Name}: nothing lies at {frame.TargetPath}";
        foreach (var path in parts.OfType<InterfactiveActionTutorPathHelper>().SelectMany(helper => helper.m_VariantArgs))
            if (path.Contains('/') && !Leads(path, world.ActiveScene.Roots))
                yield return $"{world.ActiveScene.Name}: a choice leads to {path}, where nothing lies";
    }

    static IEnumerable<string> Faults(LevelData level, List<SceneObject> scene, Resources content)
    {
        foreach (var step in level.Tutorials.Select(step => step.TutorialData))
        {
            if (!HasText(step.m_Text.Key))
                yield return $"the table {Lesson.Table} has no text {step.m_Text.Key}";
            if (step.UIPath is { Length: > 0 } path && !Leads(path, scene))
                yield return $"step {step.m_Text.Key}: nothing lies at {path}";
        }
        for (var seed = 1; seed <= Games; seed++)
        {
            _ = new World(seed: (ulong)seed) { Resources = content };
            LevelFacts.GameLevel = () => level.levelId;
            foreach (var fault in new LevelBot(level).FollowTutorial())
                yield return fault;
        }
    }

    static bool Leads(string path, IEnumerable<SceneObject> roots) =>
        roots.Any(root => root.Name == path || path.StartsWith(root.Name + '/') && Leads(path[(root.Name.Length + 1)..], root.Children));

    static bool HasText(string key) => TranslationManager.Translate(key, Lesson.Table, out _);
}
