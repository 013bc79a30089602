using System;
using System.Numerics;
using Engine;

namespace Game.Ui;

/// <summary>A button that swells under the pointer, gives way when it is pressed, and clicks.</summary>
public class SpringButton : Button
{
    const float Stiffness = 900, Damping = 26;

    /// <summary>A longer step would let the spring run away.</summary>
    const float LongestStep = 1 / 50f;

    public float HoverScale = 1.05f;
    public float PressScale = 0.94f;
    public SoundClip Sound;

    /// <summary>Rims of its words, which turn grey with it.</summary>
    public Outline[] Rims = [];
    public Color RimColor, DisabledRimColor;

    float size = 1, goal = 1, speed;

    // Others may scale the button too: what differs from the scale written last is their doing, and the new rest.
    Vector3 rest, written;

    public override void OnPointerClick(PointerEvent pointer)
    {
        PlaySound();
        base.OnPointerClick(pointer);
    }

    public override void OnSubmit(PointerEvent keys)
    {
        PlaySound();
        base.OnSubmit(keys);
    }

    void PlaySound()
    {
        if (IsUsable)
            InterfaceSounds.Play(Sound);
    }

    protected override void ShowState(ControlState state, bool instantly)
    {
        base.ShowState(state, instantly);
        foreach (var rim in Rims)
            rim.Color = state == ControlState.Disabled ? DisabledRimColor : RimColor;
        goal = state switch { ControlState.Hovered or ControlState.Selected => HoverScale, ControlState.Pressed => PressScale, _ => 1 };
        if (instantly && size != goal)
            Settle();
    }

    protected override void OnFrame()
    {
        if (size == goal && speed == 0)
            return;
        var step = MathF.Min(World.Time.RealDelta, LongestStep);
        speed += (Stiffness * (goal - size) - Damping * speed) * step;
        if (MathF.Abs(goal - size) < 0.001f && MathF.Abs(speed) < 0.02f)
            Settle();
        else
            Resize(size + speed * step);
    }

    void Settle()
    {
        speed = 0;
        Resize(goal);
    }

    void Resize(float to)
    {
        if (Transform.LocalScale != written)
            rest = Transform.LocalScale;
        size = to;
        written = rest * to;
        Transform.LocalScale = written;
    }
}
