/*
 * Follows IsOn with a handle that moves a little each frame. The field part runs evenly from 0
 * (off, at -Reach) to 1 (on, at Reach), and Place alone writes it, easing only the position.
 */
using System;
using Engine;

namespace Game.Ui;

/// <summary>A switch whose handle slides to the right when it is on.</summary>
public class SlidingToggle : Toggle
{
    const float SlideTime = 0.14f;

    public Rectangle Handle;

    /// <summary>From the middle to either end.</summary>
    public float Reach;
    public SoundClip Sound;

    float part;

    public override void OnPointerClick(PointerEvent pointer)
    {
        base.OnPointerClick(pointer);
        if (IsUsable)
            InterfaceSounds.Play(Sound);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Place(IsOn ? 1 : 0);
    }

    protected override void OnFrame()
    {
        // A frame of 0.035 seconds moves part by 0.25. The clamp ends exactly on 0 or 1, so a
        // handle at rest isn't placed again.
        var next = Math.Clamp(part + (IsOn ? 1 : -1) * World.Time.RealDelta / SlideTime, 0, 1);
        if (next != part)
            Place(next);
    }

    void Place(float at)
    {
        part = at;
        Handle.AnchoredPosition = Handle.AnchoredPosition with { X = float.Lerp(-Reach, Reach, Ease.InOutSine.At(at)) };
    }
}
