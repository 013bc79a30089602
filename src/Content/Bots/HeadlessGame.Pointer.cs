using System.Numerics;
using Engine;

namespace Content;

// A tap waits until a player could make it: the thing is on the screen, nothing covers it, and it has come to rest.
public sealed partial class HeadlessGame
{
    /// <summary>Seconds after which something that never stands still is tapped all the same.</summary>
    const float LongestAim = 0.5f;

    // Where to try, as fractions of a thing's size from its middle; the nearest first.
    static readonly Vector2[] aims =
        [.. Enumerable.Range(0, 49).Select(i => new Vector2(i % 7 - 3, i / 7 - 3) / 7).OrderBy(aim => aim.LengthSquared())];

    public Pointer Pointer { get; }

    /// <summary>Taps the object of that name; "Window/Close" is one that lies anywhere below the other.</summary>
    public void Tap(string name, float limit = 30) => TapAny(() => Named(name), name, limit);

    /// <summary>Taps the first thing of that kind that is within reach and fits.</summary>
    public void Tap<T>(Func<T, bool>? fits = null, float limit = 30) where T : Component =>
        TapAny(() => World.FindAll<T>().Where(fits ?? (_ => true)).Select(part => part.SceneObject), $"a {typeof(T).Name}", limit);

    public void Tap(Component part, float limit = 30) => Tap(part.SceneObject, limit);
    public void Tap(SceneObject thing, float limit = 30) => TapAny(() => [thing], thing.Name, limit);

    /// <summary>In pixels from the lower left corner, whatever is there.</summary>
    public void TapAt(Vector2 pixel) => Pointer.Click(pixel);

    public void Drag(Vector2 from, Vector2 to, int frames = 4) => Pointer.Drag(from, to, frames);

    public void Press(Key key)
    {
        World.Input.KeyDown(key);
        World.Input.KeyUp(key);
        Step();
    }

    public bool CanTap(string name) => Named(name).Any(CanTap);
    public bool CanTap(SceneObject thing) => PixelOf(thing) is not null;

    /// <summary>All controls that the player could use now.</summary>
    public List<Selectable> Buttons() => World.FindAll<Selectable>().FindAll(control => CanTap(control.SceneObject));

    /// <summary>Whether an active text holds these words.</summary>
    public bool Shows(string words) => World.FindAll<Text>().Exists(text => text.Content.Contains(words));

    /// <summary>A pixel at which the pointer meets the thing; null when it is out of reach.</summary>
    public Vector2? PixelOf(SceneObject thing)
    {
        if (thing is not { IsDestroyed: false, ActiveInScene: true } || thing.Get<Selectable>() is { IsUsable: false } || !World.Interaction.Enabled)
            return null;
        var area = thing.Transform is Rectangle box ? Bounds.Around(box.LocalRect, box) : thing.Find<Collider>()?.Bounds ?? new(thing.Transform.Position, default);
        foreach (var aim in aims)
            if (World.Camera.WorldToScreen(area.Center + area.Size * new Vector3(aim, 0)) is var pixel && World.SafeArea.Contains(pixel)
                && World.Interaction.HitsAt(pixel) is [var top, ..] && top.IsWithin(thing) && World.Interaction.Counts(thing, pixel))
                return pixel;
        return null;
    }

    void TapAny(Func<IEnumerable<SceneObject>> candidates, string what, float limit)
    {
        var (at, since) = ((Vector2?)null, 0.0);
        WaitUntil(() =>
        {
            var before = at;
            at = candidates().Select(PixelOf).FirstOrDefault(pixel => pixel is not null);
            since = before is null ? World.Time.RealNow : since;
            return at is not null && (at == before || World.Time.RealNow - since > LongestAim);
        }, $"{what} to come within reach", limit);
        TapAt(at!.Value);
    }

    IEnumerable<SceneObject> Named(string name)
    {
        var path = name.Split('/');
        return World.Scenes.SelectMany(scene => scene.Roots).SelectMany(root => Below(root, 0));

        IEnumerable<SceneObject> Below(SceneObject thing, int step) =>
            !thing.Active ? []
            : thing.Name == name || thing.Name == path[step] && step == path.Length - 1 ? [thing]
            : thing.Children.SelectMany(child => Below(child, thing.Name == path[step] ? step + 1 : step));
    }
}
