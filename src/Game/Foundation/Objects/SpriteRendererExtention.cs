using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Game.Foundation;

public static class SpriteRendererExtention
{
    /// <summary>Takes over the sprite and its place in the drawing order.</summary>
    public static SpriteRenderer CopyFrom(this SpriteRenderer img, SpriteRenderer source)
    {
        img.Sprite = source.Sprite;
        img.CopyOrderFrom(source);
        return img;
    }

    public static SortingGroup CopyFrom(this SortingGroup sg, SortingGroup source)
    {
        sg.CopyOrderFrom(source);
        return sg;
    }

    /// <summary>A routine for the caller to run. The first picture comes after one frame time too.</summary>
    /// <param name="frameTime">Seconds of game time.</param>
    public static IEnumerator PlayFrameAnimation(this SpriteRenderer renderer, IEnumerable<Sprite> collection, float frameTime, bool reverse = false, Action onComplete = null)
    {
        foreach (var sprite in reverse ? collection.Reverse() : collection)
        {
            yield return Wait.Seconds(frameTime);
            renderer.Sprite = sprite;
        }
        onComplete?.Invoke();
    }

    static void CopyOrderFrom(this Drawable drawn, Drawable source) => (drawn.Order, drawn.Layer) = (source.Order, source.Layer);
}
