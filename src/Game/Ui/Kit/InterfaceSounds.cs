using System.Collections.Generic;
using Engine;
using MatchAudio;
using OvellPlugins.Patterns;

namespace Game.Ui;

/// <summary>Plays the short sounds of controls, from an object that outlasts them: a click may well end its own button.</summary>
public sealed class InterfaceSounds : BehaviourSingleton<InterfaceSounds>
{
    // By volume: what still sounds follows its player's.
    readonly Dictionary<float, SoundController> players = [];

    /// <param name="clip">Nothing sounds without one.</param>
    /// <param name="volume">0 to 1.</param>
    public static void Play(SoundClip clip, float volume = 0.6f)
    {
        if (clip == null)
            return;
        var sounds = Instance;
        if (!sounds.players.TryGetValue(volume, out var player))
            player = sounds.players[volume] = sounds.SceneObject.AddChild("Player").Add(new SoundController { LocalVolume = volume });
        player.SetAudioClip(clip);
        player.PlayOneShot();
    }
}
