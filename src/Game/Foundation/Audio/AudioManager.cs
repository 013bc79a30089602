/*
 * Creates a group on the first request for its type and hands out that same instance until a new
 * world begins, so its players share one list.
 */
using System;
using System.Collections.Generic;
using Engine;

namespace MatchAudio;

/// <summary>The groups of sounds, each with its own switch.</summary>
public static class AudioManager
{
    static readonly Dictionary<Type, Audio> Audios = [];

    static AudioManager() => World.OnNewWorld(Audios.Clear);

    public static Audio.Music Music => GetAudio<Audio.Music>();
    public static Audio.Sound Sound => GetAudio<Audio.Sound>();

    public static T GetAudio<T>() where T : Audio => (T)GetAudio(typeof(T));

    public static Audio GetAudio(Type type)
    {
        if (Audios.TryGetValue(type, out var audio))
            return audio;
        // Audio itself is refused too: no type is its own subclass, and an abstract class can't be
        // instantiated.
        if (!type.IsSubclassOf(typeof(Audio)))
            throw new ArgumentException($"{type} is no group of sounds", nameof(type));
        return Audios[type] = (Audio)Activator.CreateInstance(type);
    }
}
