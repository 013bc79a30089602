/*
 * Checks that pointer input is gathered between frames and shown by the next step of the world.
 * The tests report presses, moves and releases on the world's input, then call Next, which steps
 * once and hands back the input to read. Reading before that step finds no events, and a further
 * step clears the edges of the last one.
 */
using Engine;

namespace Tests;

public class InputTests
{
    readonly World world = new();

    Input Next()
    {
        world.Step(0.1f);
        return world.Input;
    }

    [Fact]
    public void PressAndReleaseInOneFrameBothShow()
    {
        world.Input.Press(new(3, 4));
        world.Input.Release(new(5, 4));
        Assert.Equal(0, world.Input.Events.Length);

        var input = Next();
        Assert.True(input.WentDown() && input.WentUp() && !input.IsDown());
        Assert.Equal(new(5, 4), input.PointerPosition);
        Assert.Equal(2, input.Events.Length);
        input = Next();
        Assert.False(input.WentDown() || input.WentUp());
        Assert.Equal(0, input.Events.Length);
    }

    [Fact]
    public void FirstFingerIsThePointerAndAllAreTouches()
    {
        world.Input.Press(new(1, 1), pointer: 0);
        world.Input.Press(new(9, 9), pointer: 1);
        world.Input.Release(new(9, 8), pointer: 1);
        var input = Next();
        Assert.True(input.IsDown() && !input.WentUp());
        Assert.Equal(new(1, 1), input.PointerPosition);
        Assert.Equal([TouchPhase.Began, TouchPhase.Began], input.Touches.Select(touch => touch.Phase));

        world.Input.Move(new(2, 1), pointer: 0);
        // The second finger was pressed and lifted within one frame, so it shows as Began first
        // and its Ended is held back until this frame.
        Assert.Equal([TouchPhase.Moved, TouchPhase.Ended], Next().Touches.Select(touch => touch.Phase));
        Assert.Equal(TouchPhase.Stationary, Assert.Single(Next().Touches).Phase);
        world.Input.Cancel(new(2, 1), pointer: 0);
        Assert.True(Next().WentUp());
        Assert.Empty(Next().Touches);
    }
}
