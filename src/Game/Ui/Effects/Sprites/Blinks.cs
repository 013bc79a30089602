using System.Collections;
using System.Collections.Generic;
using Engine;

namespace Game.Ui;

/// <summary>Runs through its sprites every few seconds, and stays on the last one between.</summary>
public class BlinkAnimation : Component
{
    public List<Sprite> m_Sprites = [];

    /// <summary>Real seconds of one frame.</summary>
    public float time;
    public int currentFrame;

    SpriteRenderer spriteRenderer;

    protected override void OnCreated()
    {
        spriteRenderer = Get<SpriteRenderer>();
        spriteRenderer.Sprite = m_Sprites[currentFrame];
    }

    protected override void OnEnabled() => StartRoutine(Blink());
    protected override void OnDisabled() => StopAllRoutines();

    IEnumerator Blink()
    {
        for (; ; currentFrame = 0)
        {
            yield return Wait.RealSeconds(World.Random.Range(2f, 5f));
            while (currentFrame + 1 < m_Sprites.Count)
            {
                spriteRenderer.Sprite = m_Sprites[++currentFrame];
                yield return Wait.RealSeconds(time);
            }
        }
    }
}

/// <summary>Lets the skeleton of its object blink every few seconds.</summary>
public class RandomBlink : Component
{
    public string animationName = "blink";

    /// <summary>Real seconds between two blinks, and what they may be set to.</summary>
    public float minVal = 2, minLimit, maxVal = 5, maxLimit = 20;

    protected override void OnEnabled()
    {
        if (Get<Skeleton>() is { } skeletonAnimation)
            StartRoutine(Blink(skeletonAnimation));
    }

    protected override void OnDisabled() => StopAllRoutines();

    IEnumerator Blink(Skeleton figure)
    {
        while (true)
        {
            yield return Wait.RealSeconds(World.Random.Range(minVal, maxVal));
            figure.AnimationName = "";
            figure.AnimationName = animationName;
        }
    }
}
