using System.Numerics;

namespace Engine;

/// <summary>
/// Moves a content that is larger than the view: it follows the finger, glides on, gives way at its ends and returns.
/// If it snaps, it comes to rest with a child in the middle.
/// </summary>
public class ScrollView : Component, IDraggable, IScrollable
{
    /// <summary>Per second: how much of a speed is left, and how fast goals and ends are neared.</summary>
    const float Glide = 0.13f;
    const float Pull = 12;

    const float WheelStep = 90;
    const float SlowestGlide = 20;

    /// <summary>A touchpad tells of a swipe in many small parts of a notch, which go on when the fingers have left it. So many notches bring the next child.</summary>
    const float LeastSwipe = 0.25f;

    /// <summary>Seconds without a part after which the next one begins another swipe.</summary>
    const double SwipePause = 0.15;

    public Rectangle? Content;

    /// <summary>What the content moves in, its parent; null for the own rectangle.</summary>
    public Rectangle? Viewport;

    public bool Horizontal;
    public bool Vertical = true;

    /// <summary>Whether it comes to rest with a child in the middle.</summary>
    public bool SnapsToChildren;

    /// <summary>Shows the position, and can be dragged to set it; hidden while all fits into the view.</summary>
    public Slider? Bar;

    /// <summary>Tells the normalized position whenever it changed.</summary>
    public SceneEvent<Vector2> OnScrolled = new();

    /// <summary>Tells which child is now nearest to the middle.</summary>
    public SceneEvent<int> OnChildChanged = new();

    Vector2 velocity;
    Vector2? goal;

    /// <summary>Notches of the swipe that goes on, and when its last part came.</summary>
    float swiped;
    double lastSwipe = double.NegativeInfinity;

    /// <summary>The finger that the content follows; others on the view don't count meanwhile.</summary>
    PointerEvent? dragging;
    Vector2 gripped;
    Vector2 placeWhenGripped;
    Vector2 lastPlace;
    Vector2 told = new(float.NaN);
    bool isTelling;

    /// <summary>Index of the child nearest to the middle of the view; -1 when there is none.</summary>
    public int CurrentChild { get; private set; } = -1;

    /// <summary>0 to 1 from the left and from the bottom: 1 is the top.</summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            var (from, to) = Range();
            var place = Place;
            return new(Part(to.X, from.X, place.X, 0), Part(to.Y, from.Y, place.Y, 1));

            static float Part(float start, float end, float at, float still)
            {
                var way = end - start;
                return Math.Abs(way) < 0.01f ? still : Math.Clamp((at - start) / way, 0, 1);
            }
        }
        set
        {
            var (from, to) = Range();
            Stop();
            Place = to + (from - to) * value;
            Tell();
        }
    }

    [Operation]
    public float HorizontalPosition
    {
        get => NormalizedPosition.X;
        set => NormalizedPosition = NormalizedPosition with { X = value };
    }

    [Operation]
    public float VerticalPosition
    {
        get => NormalizedPosition.Y;
        set => NormalizedPosition = NormalizedPosition with { Y = value };
    }

    Rectangle View => Viewport ?? Rectangle;

    Vector2 Place
    {
        get => Content is null ? default : new(Content.LocalPosition.X, Content.LocalPosition.Y);
        set
        {
            if (Content != null)
                Content.LocalPosition = new(value, Content.LocalPosition.Z);
        }
    }

    /// <summary>Ends all movement where it is.</summary>
    public void Stop()
    {
        (velocity, goal) = (Vector2.Zero, null);
        lastPlace = Place;
    }

    /// <summary>The content no longer follows the finger that holds it.</summary>
    public void LetGo() => dragging = null;

    /// <summary>Brings a child as near to the middle as the ends allow, gliding or at once.</summary>
    public void ShowChild(int index, bool smoothly = true)
    {
        if (PlaceFor(index) is not { } place)
            return;
        Stop();
        if (smoothly)
            goal = place;
        else
            Place = place;
        Tell();
    }

    // ---- the pointer

    public virtual void OnPrepareDrag(PointerEvent pointer) => Stop();

    public virtual void OnBeginDrag(PointerEvent pointer)
    {
        if (dragging is not null || Content == null || !View.TryToLocal(pointer.WorldPosition, out gripped))
            return;
        Stop();
        dragging = pointer;
        placeWhenGripped = Place;
    }

    public virtual void OnDrag(PointerEvent pointer)
    {
        if (pointer != dragging || !View.TryToLocal(pointer.WorldPosition, out var now))
            return;
        var moved = now - gripped;
        var wanted = placeWhenGripped + new Vector2(Horizontal ? moved.X : 0, Vertical ? moved.Y : 0);
        var allowed = Allowed(wanted);
        var size = View.Size;
        Place = allowed + new Vector2(Yield(wanted.X - allowed.X, size.X), Yield(wanted.Y - allowed.Y, size.Y));

        // Beyond an end the content follows ever less.
        static float Yield(float beyond, float room) => room <= 0 ? 0 : beyond / (1 + Math.Abs(beyond) * 1.8f / room);
    }

    public virtual void OnEndDrag(PointerEvent pointer)
    {
        if (pointer != dragging)
            return;
        dragging = null;
        if (SnapsToChildren)
            goal = PlaceFor(Nearest(Place + velocity * 0.25f));
    }

    public virtual void OnScroll(PointerEvent pointer)
    {
        var wheel = pointer.Wheel;
        var step = Vertical ? new Vector2(Horizontal ? -wheel.X : 0, -wheel.Y) : new(wheel.Y - wheel.X, 0);
        var place = goal ?? Place;
        if (SnapsToChildren)
            goal = PlaceFor(Nearest(place) + ChildrenIn(step.Y - step.X, pointer.Time)) ?? goal;
        else
            goal = Allowed(place + step * WheelStep);
        velocity = Vector2.Zero;
    }

    /// <summary>A wheel's notch brings the next child, and so does a whole swipe.</summary>
    int ChildrenIn(float notches, double now)
    {
        var goesOn = now - lastSwipe < SwipePause;
        if (!goesOn && float.IsInteger(notches))
            return Math.Sign(notches);
        var before = goesOn ? swiped : 0;
        (swiped, lastSwipe) = (before + notches, now);
        return Math.Abs(before) < LeastSwipe && Math.Abs(swiped) >= LeastSwipe ? Math.Sign(swiped) : 0;
    }

    // ---- the movement

    protected internal override void OnEnabled()
    {
        dragging = null;
        Stop();
        if (Bar != null)
            Bar.OnValueChanged.Add(FollowBar);
    }

    protected internal override void OnDisabled()
    {
        if (Bar != null)
            Bar.OnValueChanged.Remove(FollowBar);
    }

    void FollowBar(float part) => NormalizedPosition = Vertical ? NormalizedPosition with { Y = part } : NormalizedPosition with { X = part };

    protected internal override void OnFrame()
    {
        var seconds = World.Time.RealDelta;
        if (Content == null || seconds <= 0)
            return;
        var place = Place;
        if (dragging is not null)
            velocity = Vector2.Lerp(velocity, (place - lastPlace) / seconds, Math.Min(seconds * 10, 1));
        else
        {
            var end = Allowed(place);
            var near = 1 - MathF.Exp(-seconds * Pull);
            if (SnapsToChildren && goal is null)
                goal = PlaceFor(Nearest(place));
            if (goal is { } there)
            {
                place = Vector2.Lerp(place, there, near);
                if (Vector2.Distance(place, there) < 0.5f)
                    (place, goal) = (there, null);
            }
            else if (end != place)
            {
                velocity = Vector2.Zero;
                place = Vector2.Distance(place, end) < 0.5f ? end : Vector2.Lerp(place, end, near);
            }
            else if (velocity != Vector2.Zero)
            {
                velocity *= MathF.Pow(Glide, seconds);
                place += velocity * seconds;
                if (velocity.Length() < SlowestGlide)
                    velocity = Vector2.Zero;
            }
            if (place != Place)
                Place = place;
        }
        lastPlace = place;
        Tell();
    }

    /// <summary>The content's places at the view's upper right and lower left ends.</summary>
    (Vector2 From, Vector2 To) Range()
    {
        if (Content == null)
            return default;
        var view = View.LocalRect;
        var scale = new Vector2(Content.LocalScale.X, Content.LocalScale.Y);
        var (low, high) = (Content.LocalRect.Min * scale, Content.LocalRect.Max * scale);
        var (from, to) = (view.Max - high, view.Min - low);
        // What fits into the view stays at its beginning: left and top.
        return (new(Math.Min(from.X, to.X), from.Y), new(to.X, Math.Max(from.Y, to.Y)));
    }

    Vector2 Allowed(Vector2 place)
    {
        var (from, to) = Range();
        return new(Horizontal ? Math.Clamp(place.X, from.X, to.X) : place.X, Vertical ? Math.Clamp(place.Y, from.Y, to.Y) : place.Y);
    }

    void Tell()
    {
        if (isTelling)
            return;
        isTelling = true;
        var position = NormalizedPosition;
        if (Bar != null)
        {
            var (from, to) = Range();
            Bar.SceneObject.Active = Vertical ? from.Y < to.Y : from.X < to.X;
            Bar.SetWithoutNotice(Vertical ? position.Y : position.X);
        }
        if (position != told)
        {
            OnScrolled.Raise(position);
            // Whoever is told may have moved the content, and knows.
            told = NormalizedPosition;
        }
        if (Nearest(Place) is var nearest && nearest != CurrentChild)
        {
            CurrentChild = nearest;
            OnChildChanged.Raise(nearest);
        }
        isTelling = false;
    }

    // ---- children

    /// <summary>Where the content has to be to show that child in the middle.</summary>
    Vector2? PlaceFor(int index) =>
        Content != null && index >= 0 && index < Content.SceneObject.Children.Count ? Allowed(Centred(Content.SceneObject.Children[index])) : null;

    Vector2 Centred(SceneObject child)
    {
        var centre = child.Transform.LocalPosition;
        if (child.Transform is Rectangle rectangle)
            centre += new Vector3(rectangle.LocalRect.Center, 0);
        return View.LocalRect.Center - new Vector2(centre.X, centre.Y) * new Vector2(Content!.LocalScale.X, Content.LocalScale.Y);
    }

    int Nearest(Vector2 place)
    {
        var (found, least) = (-1, float.MaxValue);
        if (Content == null)
            return found;
        var children = Content.SceneObject.ChildList;
        for (var i = 0; i < children.Count; i++)
        {
            var away = Centred(children[i]) - place;
            var distance = (Horizontal ? away.X * away.X : 0) + (Vertical ? away.Y * away.Y : 0);
            if (children[i].Active && distance < least)
                (found, least) = (i, distance);
        }
        return found;
    }
}
