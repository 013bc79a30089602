/*
 * Marks a field that holds scene numbers, and checks them against the scene count of the world.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;

/// <summary>The field holds the number of a scene, or several.</summary>
public sealed class SceneAttribute(string loadInPlayModeMethod = "") : FieldNoteAttribute
{
    public readonly string LoadInPlayModeMethod = loadInPlayModeMethod;

    public static int GetActiveSceneIndex() => World.Current.ActiveScene.Index;

    public override string FaultIn(object value, World world)
    {
        // A value of another type, or null, becomes an empty list and so passes.
        var scenes = value as IEnumerable<int> ?? (value is int index ? [index] : []);
        // With 3 scenes, [1, 3] fails, and the message lists both numbers.
        return scenes.Any(scene => scene < 0 || scene >= world.SceneSource.Count) ? $"there is no scene {string.Join(", ", scenes)}" : null;
    }
}
