using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// What the player does with pointer, fingers and keys. The window or a test puts it in at any time; each frame takes up
/// what came since the last one and shows it unchanged until the next. A finger also counts as the pointer's button 0.
/// </summary>
public sealed class Input
{
    const int Buttons = 3;

    readonly bool[] down = new bool[Buttons];
    readonly bool[] wentDown = new bool[Buttons];
    readonly bool[] wentUp = new bool[Buttons];
    readonly List<Touch> touches = [];
    List<InputEvent> coming = [];
    List<InputEvent> events = [];
    int leader = InputEvent.Mouse;

    /// <summary>What happened for this frame, in order.</summary>
    public ReadOnlySpan<InputEvent> Events => CollectionsMarshal.AsSpan(events);

    /// <summary>Where mouse or finger was last, in pixels from the lower left corner.</summary>
    public Vector2 PointerPosition { get; private set; }

    /// <summary>Notches that the wheel turned for this frame.</summary>
    public Vector2 Wheel { get; private set; }

    public IReadOnlyList<Touch> Touches => touches;

    public bool IsDown(int button = 0) => down[button];

    /// <summary>Pressed for this frame, perhaps released already.</summary>
    public bool WentDown(int button = 0) => wentDown[button];

    public bool WentUp(int button = 0) => wentUp[button];

    /// <summary>What went up for this frame was not released by the player: it means nothing.</summary>
    public bool WasCancelled { get; private set; }

    // ---- what the window and tests put in

    /// <summary>When the next thing that is put in happened, in seconds: the window says so, since a frame can last long. Else it was at the last frame.</summary>
    public double Now { get; set; }

    public void Move(Vector2 to, int pointer = InputEvent.Mouse) =>
        Add(new(InputKind.Move) { Position = to, Pointer = pointer });

    public void Press(Vector2 at, int button = 0, int pointer = InputEvent.Mouse) =>
        Add(new(InputKind.Press) { Position = at, Button = button, Pointer = pointer });

    public void Release(Vector2 at, int button = 0, int pointer = InputEvent.Mouse) =>
        Add(new(InputKind.Release) { Position = at, Button = button, Pointer = pointer });

    /// <summary>The press ends without meaning anything, as when the system takes the finger for itself. Of the mouse, all buttons.</summary>
    public void Cancel(Vector2 at, int pointer = InputEvent.Mouse) =>
        Add(new(InputKind.Cancel) { Position = at, Pointer = pointer });

    /// <summary>Cancels all presses: whoever turns to another program may release there, and nobody would hear of it.</summary>
    public void CancelAll()
    {
        var touching = touches.Select(static touch => touch.Finger);
        var pressing = coming.Where(static it => it.Kind == InputKind.Press).Select(static it => it.Pointer);
        int[] pressed = [InputEvent.Mouse, .. touching, .. pressing];
        foreach (var pointer in pressed.Distinct())
            Cancel(PointerPosition, pointer);
    }

    public void TurnWheel(Vector2 at, Vector2 notches) =>
        Add(new(InputKind.Wheel) { Position = at, Wheel = notches });

    public void KeyDown(Key key, KeyModifiers modifiers = KeyModifiers.None, bool isRepeat = false) =>
        Add(new(InputKind.KeyDown) { Key = key, Modifiers = modifiers, IsRepeat = isRepeat });

    public void KeyUp(Key key, KeyModifiers modifiers = KeyModifiers.None) =>
        Add(new(InputKind.KeyUp) { Key = key, Modifiers = modifiers });

    public void Type(string text) => Add(new(InputKind.Text) { Text = text });

    /// <summary>What an input method shows at the cursor until it is settled; empty when it gives up.</summary>
    public void Compose(string text) => Add(new(InputKind.Composition) { Text = text });

    void Add(in InputEvent happened) => coming.Add(happened with { Time = Now });

    // ---- the frame

    internal void Advance(double now)
    {
        Now = now;
        events.Clear();
        (events, coming) = (coming, events);
        Array.Clear(wentDown);
        Array.Clear(wentUp);
        Wheel = Vector2.Zero;
        WasCancelled = false;
        AgeTouches();
        foreach (var happened in events)
            Follow(happened);
    }

    void Follow(in InputEvent happened)
    {
        if (happened.Kind == InputKind.Wheel)
            Wheel += happened.Wheel;
        if (happened.Kind > InputKind.Wheel)
            return;
        if (happened.Pointer != InputEvent.Mouse)
            FollowTouch(happened);
        if (happened.Kind == InputKind.Press && !down[0])
            leader = happened.Pointer;
        // Further fingers are touches only: they don't move the pointer.
        if (happened.Pointer == InputEvent.Mouse || happened.Pointer == leader)
            FollowPointer(happened);
    }

    void FollowPointer(in InputEvent happened)
    {
        PointerPosition = happened.Position;
        if (happened.Kind == InputKind.Press)
            down[happened.Button] = wentDown[happened.Button] = true;
        if (happened.Kind == InputKind.Release)
            Lift(happened.Button);
        if (happened.Kind != InputKind.Cancel)
            return;
        WasCancelled |= down[0];
        for (var button = 0; button < Buttons; button++)
            Lift(button);
    }

    void Lift(int button)
    {
        wentUp[button] |= down[button];
        down[button] = false;
    }

    void FollowTouch(in InputEvent happened)
    {
        if (happened.Kind == InputKind.Press)
            touches.Add(new(happened.Pointer, TouchPhase.Began, happened.Position, happened.Position));
        foreach (ref var touch in CollectionsMarshal.AsSpan(touches))
            if (touch.Finger == happened.Pointer)
                Follow(ref touch, happened);
    }

    static void Follow(ref Touch touch, in InputEvent happened)
    {
        touch.Position = happened.Position;
        var phase = happened.Kind switch
        {
            InputKind.Release => TouchPhase.Ended,
            InputKind.Cancel => TouchPhase.Canceled,
            InputKind.Move => TouchPhase.Moved,
            _ => touch.Phase,
        };
        if (touch.Phase != TouchPhase.Began)
            touch.Phase = phase;
        else if (phase is TouchPhase.Ended or TouchPhase.Canceled)
            touch.NextPhase = phase;
    }

    void AgeTouches()
    {
        touches.RemoveAll(static touch => touch.Phase is TouchPhase.Ended or TouchPhase.Canceled);
        foreach (ref var touch in CollectionsMarshal.AsSpan(touches))
            touch.Phase = touch.NextPhase;
    }
}
