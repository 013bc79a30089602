using System.Numerics;

namespace Engine;

/// <summary>Finds what lies under a pixel, in the order in which it is drawn, backwards.</summary>
sealed class HitTest(World world)
{
    readonly List<Collider> colliders = [];
    readonly List<Renderer?> shownBy = [];
    readonly List<SceneObject> found = [];

    public SceneObject? First(Vector2 pixel)
    {
        found.Clear();
        Run(pixel, found, onlyFirst: true);
        return found is [var first, ..] ? first : null;
    }

    public void Run(Vector2 pixel, List<SceneObject> into, bool onlyFirst = false)
    {
        var place = world.Camera.ScreenToWorld(pixel);
        var point = new Vector2(place.X, place.Y);
        FindColliders(point);
        if (Collect(world.Drawn, point, into, onlyFirst, isHeard: true, isSolid: false))
            return;
        // Those that nothing shows lie behind all the rest.
        foreach (var collider in colliders)
            into.Add(collider.SceneObject);
    }

    /// <summary>A collider lies as high as the picture on its object, or the first below.</summary>
    void FindColliders(Vector2 point)
    {
        colliders.Clear();
        shownBy.Clear();
        world.Colliders.At(point, colliders);
        foreach (var collider in colliders)
            shownBy.Add(collider.SceneObject.Find<Renderer>());
    }

    /// <summary>Returns whether the search is over.</summary>
    bool Collect(DrawList drawn, Vector2 point, List<SceneObject> into, bool onlyFirst, bool isHeard, bool isSolid)
    {
        for (var i = drawn.Count - 1; i >= 0; i--)
        {
            var item = drawn[i];
            if (item is DrawGroup group)
            {
                var (isHeardWithin, isSolidWithin) = group is Canvas canvas ? (canvas.CatchesPointer, canvas.IsSolid) : (isHeard, isSolid && group.IsVisible);
                if (group.LetsPointerIn(point) && Collect(group.Contents, point, into, onlyFirst, isHeardWithin, isSolidWithin))
                    return true;
            }
            else if (item is Graphic graphic)
            {
                if (isHeard && (graphic.CatchesPointer || isSolid) && LiesUnder(point, graphic))
                    into.Add(graphic.SceneObject);
            }
            else
                AddCollidersOf((Renderer)item, into);
            if (onlyFirst && into.Count > 0)
                return true;
        }
        return false;
    }

    static bool LiesUnder(Vector2 point, Graphic graphic) =>
        graphic.Rectangle.TryToLocal(point, out var local) && graphic.Rectangle.LocalRect.Contains(local) && graphic.IsHit(local);

    void AddCollidersOf(Renderer renderer, List<SceneObject> into)
    {
        for (var i = 0; i < colliders.Count; i++)
        {
            if (!ReferenceEquals(shownBy[i], renderer))
                continue;
            into.Add(colliders[i].SceneObject);
            colliders.RemoveAt(i);
            shownBy.RemoveAt(i--);
        }
    }
}
