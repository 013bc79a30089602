namespace Engine;

/// <summary>What an object asks for on one axis; below 0 where it has nothing to say. Room that is left goes to flexible ones.</summary>
public readonly record struct LayoutSize(float Min, float Preferred, float Flexible = 0)
{
    public static readonly LayoutSize Unsaid = new(-1, -1, -1);
}

/// <summary>Tells how large its object would like to be: a text, a picture, a group of others.</summary>
public interface ILayoutSize
{
    /// <summary>Works the size on one axis out, after those of the children. The width is settled before the height is asked for.</summary>
    void Measure(Axis axis) { }

    LayoutSize SizeOn(Axis axis);

    /// <summary>Of several on one object, the highest that has something to say counts.</summary>
    int Priority => 0;
}

/// <summary>Sets sizes and places: of the objects below it, or of its own.</summary>
public interface ILayoutArranger
{
    /// <summary>Whether it sets its own size. That happens as soon as it is measured, so that the parent already finds it.</summary>
    bool ArrangesItself => false;

    /// <summary>Runs for the parents before the children, once all are measured.</summary>
    void Arrange(Axis axis);
}

/// <summary>Keeps sizes and places of a world's interface up to date: what changed is worked out anew before the frame is drawn.</summary>
public sealed class Layouts
{
    const int MostRounds = 10;

    /// <summary>Sizes that change now are the layouts' own doing.</summary>
    static bool isArranging;

    readonly List<Canvas> canvases = [];
    readonly List<Rectangle> changed = [];
    readonly List<Rectangle> resized = [];

    /// <summary>Works out all sizes and places on an object and below it at once, active or not. The next statement can rely on them.</summary>
    public static void Rebuild(Rectangle top)
    {
        var wasArranging = isArranging;
        isArranging = true;
        try
        {
            Measure(top.SceneObject, Axis.Horizontal);
            Arrange(top.SceneObject, Axis.Horizontal);
            Measure(top.SceneObject, Axis.Vertical);
            Arrange(top.SceneObject, Axis.Vertical);
        }
        finally
        {
            isArranging = wasArranging;
        }
        top.SceneObject.World?.Layouts.TellSizes();
    }

    /// <summary>What an object asks for, as found when it was last measured.</summary>
    public static LayoutSize SizeOf(Rectangle rectangle, Axis axis)
    {
        var (min, preferred, flexible) = ((int.MinValue, -1f), (int.MinValue, -1f), (int.MinValue, -1f));
        foreach (var component in rectangle.SceneObject.ComponentList)
        {
            if (component is not ILayoutSize part || !component.Enabled)
                continue;
            var size = part.SizeOn(axis);
            min = Stronger(min, (part.Priority, size.Min));
            preferred = Stronger(preferred, (part.Priority, size.Preferred));
            flexible = Stronger(flexible, (part.Priority, size.Flexible));
        }
        var least = Math.Max(min.Item2, 0);
        return new(least, Math.Max(preferred.Item2, least), Math.Max(flexible.Item2, 0));

        static (int, float) Stronger((int, float) a, (int, float) b) => b.Item2 >= 0 && b.CompareTo(a) > 0 ? b : a;
    }

    /// <summary>Has the layout that the rectangle belongs to worked out before the next frame is drawn.</summary>
    public void Mark(Rectangle rectangle)
    {
        var top = rectangle;
        while (top.Parent is Rectangle above && IsArranger(above.SceneObject))
            top = above;
        if (top.IsToArrange || !IsArranger(top.SceneObject))
            return;
        top.IsToArrange = true;
        changed.Add(top);
    }

    /// <summary>Does now what else happens at the end of the frame: all canvases then show what was changed.</summary>
    public void Update()
    {
        foreach (var canvas in canvases)
            canvas.FitToView();
        for (var round = 0; round < MostRounds && changed.Count + resized.Count > 0; round++)
        {
            // One that lies below another is done with it.
            for (var i = 0; i < changed.Count; i++)
                if (changed[i] is { IsToArrange: true, SceneObject.ActiveInScene: true } top && !HasMarkedAbove(top))
                    Guard.Run(top, Rebuild);
            foreach (var top in changed)
                top.IsToArrange = false;
            changed.Clear();
            TellSizes();
        }
    }

    internal static void Changed(Component part)
    {
        if (!isArranging && part.SceneObject is { ActiveInScene: true, World: { } world, Transform: Rectangle rectangle })
            world.Layouts.Mark(rectangle);
    }

    internal void Add(Canvas canvas) => canvases.Add(canvas);
    internal void Remove(Canvas canvas) => canvases.Remove(canvas);
    internal void NoteSize(Rectangle rectangle) => resized.Add(rectangle);

    void TellSizes()
    {
        // Who is told may change more sizes, which join the list.
        for (var i = 0; i < resized.Count; i++)
            Guard.Run(resized[i], static rectangle => rectangle.TellSize());
        resized.Clear();
    }

    static bool HasMarkedAbove(Rectangle top)
    {
        for (var above = top.Parent; above is not null; above = above.Parent)
            if (above is Rectangle { IsToArrange: true })
                return true;
        return false;
    }

    static bool IsArranger(SceneObject at)
    {
        foreach (var component in at.ComponentList)
            if (component is ILayoutArranger && component.Enabled)
                return true;
        return false;
    }

    static void Measure(SceneObject at, Axis axis)
    {
        foreach (var child in at.ChildList)
            if (child.Active)
                Measure(child, axis);
        foreach (var component in at.ComponentList)
            if (component is ILayoutSize part && component.Enabled)
                part.Measure(axis);
        Arrange(at, axis, itself: true);
    }

    static void Arrange(SceneObject at, Axis axis)
    {
        Arrange(at, axis, itself: false);
        foreach (var child in at.ChildList)
            if (child.Active)
                Arrange(child, axis);
    }

    static void Arrange(SceneObject at, Axis axis, bool itself)
    {
        foreach (var component in at.ComponentList)
            if (component is ILayoutArranger part && component.Enabled && part.ArrangesItself == itself)
                part.Arrange(axis);
    }
}
