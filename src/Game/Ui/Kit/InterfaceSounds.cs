using Engine;
using MatchAudio;
using OvellPlugins.Patterns;

namespace Game.Ui;

/// <summary>Plays the short sounds of controls, from an object that outlasts them: a click may well end its own button.</summary>
public sealed class InterfaceSounds : BehaviourSingleton<InterfaceSounds>
{
    const float Volume = 0.6f;

    SoundController player;

    public static void Play(SoundClip clip)
    {
        if (clip == null)
            return;
        var sounds = Instance;
        sounds.player = sounds.player.IfAlive() ?? sounds.SceneObject.Add(new SoundController { LocalVolume = Volume });
        sounds.player.SetAudioClip(clip);
        sounds.player.PlayOneShot();
    }
}
