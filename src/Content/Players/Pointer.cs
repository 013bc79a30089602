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
}

/// <summary>Puts clicks and drags into a world as such a hand makes them. Places are pixels from the lower left corner.</summary>
/// <param name="hand">Whose it is.</param>
/// <param name="world">Gets the events.</param>
/// <param name="step">Runs a frame.</param>
public sealed class Pointer(Hand hand, World world, Action step)
{
    const float LongPress = 0.6f, BetweenClicks = 0.15f, Tremble = 4;

    readonly int pointer = hand == Hand.Finger ? 0 : InputEvent.Mouse;

    /// <summary>Where one click is meant.</summary>
    public void Click(Vector2 at)
    {
        ClickOnce(at);
        if (hand != Hand.Double)
            return;
        Wait(BetweenClicks);
        ClickOnce(at);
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
        if (hand == Hand.Touchpad)
            ClickOnce(from);
        Press(from);
        step();
        if (hand == Hand.Slow)
            Hold(from);
        for (var i = 1; i <= frames; i++)
        {
            world.Input.Move(Vector2.Lerp(from, to, (float)i / frames), pointer);
            step();
        }
        Release(to);
    }

    void ClickOnce(Vector2 at)
    {
        Press(at);
        if (hand != Hand.Touchpad)
            step();
        if (hand == Hand.Slow)
            Hold(at);
        Release(at);
    }

    void Press(Vector2 at)
    {
        if (hand != Hand.Finger)
            world.Input.Move(at);
        world.Input.Press(at, pointer: pointer);
    }

    void Release(Vector2 at)
    {
        world.Input.Release(at, pointer: pointer);
        step();
    }

    void Hold(Vector2 at)
    {
        for (var (start, now) = (world.Time.RealNow, 0.0); now < LongPress; now = world.Time.RealNow - start)
        {
            world.Input.Move(at + Tremble * new Vector2((float)Math.Sin(37 * now), (float)Math.Cos(23 * now)), pointer);
            step();
        }
    }

    void Wait(float seconds)
    {
        for (var end = world.Time.RealNow + seconds; world.Time.RealNow < end;)
            step();
    }
}
