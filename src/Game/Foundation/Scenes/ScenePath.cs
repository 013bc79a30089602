using System.Text.RegularExpressions;
using Engine;
using SceneManagement.Navigation;

namespace GlobalExtentions;

/// <summary>The field holds a scene path.</summary>
public sealed class ScenePathAttribute : FieldNoteAttribute
{
    public static string GetScenePath(SceneObject obj) => SceneHierarchyController.GetSceneHierarchy(obj);
}

public static class ScenePath
{
    /// <summary>An active object of any scene, else one of this scene, inactive ones included.</summary>
    public static SceneObject Find(this Scene scene, string path) => Reported(SceneHierarchyController.Find(scene, path), path);

    /// <summary>Each piece of the path is a regular expression, which fits anywhere in a name.</summary>
    public static SceneObject FindByRegexPath(this Scene scene, string path_of_patterns) =>
        Reported(SceneHierarchyController.Walk(scene, path_of_patterns, Regex.IsMatch), path_of_patterns);

    static SceneObject Reported(SceneObject found, string path)
    {
        if (found is null)
            EngineLog.Error($"Nothing found by given path [{path}]!");
        return found;
    }
}
