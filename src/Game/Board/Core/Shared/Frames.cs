using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace GameCore;

public static class Frames
{
    /// <summary>Shows the pictures one after the other, each for that many seconds; the last one stays.</summary>
    public static Tween PlayFrames(this SpriteRenderer renderer, IReadOnlyList<Sprite> frames, float frameTime) =>
        Tween.Value(0, frames.Count, frames.Count * frameTime, frame => renderer.Sprite = frames[Math.Min((int)frame, frames.Count - 1)]).Of(renderer);

    /// <summary>The same from the last to the first.</summary>
    public static Tween PlayFramesBack(this SpriteRenderer renderer, IReadOnlyList<Sprite> frames, float frameTime) =>
        renderer.PlayFrames([.. frames.Reverse()], frameTime);
}
