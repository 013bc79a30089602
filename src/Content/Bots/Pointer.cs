using System.Numerics;
using Engine;

namespace Content;

/// <summary>How somebody clicks and drags. Every hand has to get through the game.</summary>
public enum Hand
{
    /// <summary>Clicks once, for a frame, and is quite still.</summary>
    Precise,

    /// <summary>Each press lasts, and trembles.</summary>
    Slow,

    /// <summary>Clicks twice wherever one click is meant.</summary>
    Double,

    /// <summary>Touches: hovers over nothing, and is nowhere once it is lifted.</summary>
    Finger,

    /// <summary>Press and release come within one frame, and each drag begins with a tap.</summary>
    Touchpad,

    /// <summary>Clicks on at the same place, whatever has come there meanwhile.</summary>
    Eager,
}

/// <summary>Puts clicks and drags into a world as such a hand makes them. Places are pixels from the lower left corner.</summary>
/// <param name="findWorld">The one of this run, which gets the events.</param>
/// <param name="step">Runs a frame.</param>
public sealed class Pointer(Func<World> findWorld, Action step)
{
    const float LongPress = 0.6f, BetweenClicks = 0.15f, Tremble = 4, Patience = 0.45f;
    const int ClicksTooMany = 2;

    Vector2 last;

    public Hand Hand { get; set; }

    /// <summary>The last click was one too many: nothing that it does was meant.</summary>
    public bool IsClickingOn { get; private set; }

    World World => findWorld();
    int Finger => Hand == Hand.Finger ? 0 : InputEvent.Mouse;

    /// <summary>Where one click is meant.</summary>
    public void Click(Vector2 at)
    {
        ClickOnce(at);
        if (Hand == Hand.Double)
        {
            Wait(BetweenClicks);
            ClickOnce(at);
        }
        ClickOn();
    }

    /// <summary>An eager hand clicks a little longer where it was last; others wait.</summary>
    public void ClickOn()
    {
        for (var i = 0; Hand == Hand.Eager && i < ClicksTooMany; i++)
        {
            Wait(Patience);
            ClickOnce(last, isMeant: false);
        }
    }

    /// <summary>Where two are.</summary>
    public void DoubleClick(Vector2 at)
    {
        ClickOnce(at);
        ClickOnce(at);
    }

    /// <param name="from">Where it begins.</param>
    /// <param name="to">Where it ends.</param>
    /// <param name="frames">Of the way.</param>
    public void Drag(Vector2 from, Vector2 to, int frames)
    {
        if (Hand == Hand.Touchpad)
            ClickOnce(from);
        Press(from);
        step();
        if (Hand == Hand.Slow)
            Hold(from);
        for (var i = 1; i <= frames; i++)
        {
            World.Input.Move(Vector2.Lerp(from, to, (float)i / frames), Finger);
            step();
        }
        Release(to);
    }

    void ClickOnce(Vector2 at, bool isMeant = true)
    {
        Press(at, isMeant);
        if (Hand != Hand.Touchpad)
            step();
        if (Hand == Hand.Slow)
            Hold(at);
        Release(at);
    }

    void Press(Vector2 at, bool isMeant = true)
    {
        IsClickingOn = !isMeant;
        if (Hand != Hand.Finger)
            World.Input.Move(at);
        World.Input.Press(at, pointer: Finger);
    }

    void Release(Vector2 at)
    {
        last = at;
        World.Input.Release(at, pointer: Finger);
        step();
    }

    void Hold(Vector2 at)
    {
        for (var (start, now) = (World.Time.RealNow, 0.0); now < LongPress; now = World.Time.RealNow - start)
        {
            World.Input.Move(at + Tremble * new Vector2((float)Math.Sin(37 * now), (float)Math.Cos(23 * now)), Finger);
            step();
        }
    }

    void Wait(float seconds)
    {
        for (var end = World.Time.RealNow + seconds; World.Time.RealNow < end;)
            step();
    }
}
