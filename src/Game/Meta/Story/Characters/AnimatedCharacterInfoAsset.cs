/*
 * Gives a story character's emotions as the animations of one skeleton figure, chosen by index.
 * Reading the emotions loads the figure, and UnloadAll or Dispose releases it.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Game.Delivery;

namespace Meta.Story;

public interface IAnimatedCharacterInfoAsset : IDisposable
{
    string Name { get; }

    bool GetEmotion(int index, out SkeletonAnimation animation);
    void UnloadAll();
}

/// <summary>Somebody in the story whose emotions are the animations of a figure.</summary>
public class AnimatedCharacterInfoAsset : Record, IAnimatedCharacterInfoAsset
{
    public LocalizedString CharacterName = new();
    public ContentReference _skeletonDataLoader = new();

    /// <summary>Holds the game until the figure is loaded.</summary>
    public SkeletonData SkeletonData => _skeletonDataLoader.Load<SkeletonData>().WaitNow() as SkeletonData;

    /// <summary>
    /// A figure that is gone gives an empty list, so GetEmotion returns false instead of failing.
    /// </summary>
    public IReadOnlyList<SkeletonAnimation> Emotions => SkeletonData.IfAlive()?.Animations ?? [];
    public string[] EmotionNames => [.. Emotions.Select(animation => animation.Name)];

    string IAnimatedCharacterInfoAsset.Name => CharacterName;

    /// <summary>
    /// An index outside the list, such as -1, gives false and null.
    /// </summary>
    public bool GetEmotion(int index, out SkeletonAnimation animation) => (animation = Emotions.ElementAtOrDefault(index)) is not null;
    public void UnloadAll() => _skeletonDataLoader.Release();
    public void Dispose() => UnloadAll();
}
