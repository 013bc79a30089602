using System.Linq;
using Engine;

namespace RarozUzod.Extentions;

public static class SceneExtentions
{
    /// <summary>What survived scene changes until now belongs to this scene, and goes with it.</summary>
    public static void MoveAllDontDestroyObjectsToScene(this Scene current)
    {
        foreach (var root in current.World.Kept.Roots.ToArray())
            current.Add(root);
    }
}
