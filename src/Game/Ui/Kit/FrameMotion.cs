using System;
using System.Numerics;
using Engine;
using Game.Foundation;

namespace Game.Ui;

/// <summary>
/// Lets the frame of a window or panel move as all others do, whatever effects its kind has: it springs up before those that
/// are there already, shrinks a little as it leaves, and takes no more clicks from then on.
/// </summary>
public sealed class FrameMotion : Component
{
    const float SmallScale = 0.8f, LeavingScale = 0.92f;
    const float GrowTime = 0.34f, ShrinkTime = 0.16f;

    public Transform Body;

    /// <summary>For panels; windows get theirs from the stack.</summary>
    public SoundClip OpenSound, CloseSound;

    WindowManager.Window window;
    PopupPanel panel;
    bool wasOpen;
    float time;

    public bool IsOpen => window != null ? window.IsVisible && !window.IsLeaving : panel == null || panel.IsActive;

    protected override void OnCreated() => (window, panel) = (Get<WindowManager.Window>(), Get<PopupPanel>());

    protected override void OnEnabled() => (wasOpen, time) = (false, float.PositiveInfinity);

    protected override void OnFrame()
    {
        if (IsOpen != wasOpen)
            Turn();
        var length = wasOpen ? GrowTime : ShrinkTime;
        if (time >= length)
            return;

        time += World.Time.RealDelta;
        var part = Math.Min(time / length, 1);
        Body.SetScale(wasOpen ? float.Lerp(SmallScale, 1, Ease.OutBack.At(part, 2.2f)) : float.Lerp(1, LeavingScale, Ease.InQuad.At(part)));
    }

    void Turn()
    {
        (wasOpen, time) = (!wasOpen, 0);
        InterfaceSounds.Play(wasOpen ? OpenSound : CloseSound);
        if (wasOpen && window != null && SceneObject.Parent.IfAlive() is { } parent)
            SceneObject.SiblingIndex = parent.Children.Count - 1;
    }
}

/// <summary>Lies unseen over a frame, and swallows its clicks from the moment that it begins to leave.</summary>
public sealed class WindowShield : Graphic
{
    public FrameMotion Frame;

    protected override void DrawPicture(DrawBatch batch, Material material) { }

    protected override bool IsHit(Vector2 point) => !Frame.IsOpen;
}
