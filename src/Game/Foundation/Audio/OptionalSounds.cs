using System.Collections.Generic;

namespace MatchAudio;

/// <summary>Plays what content may have left out.</summary>
public static class OptionalSounds
{
    public static void PlayIfAny(this SoundController sound)
    {
        if (sound != null)
            sound.Play();
    }

    /// <summary>Plays the sound in that slot once; silent when there is none.</summary>
    public static void PlaySlot(this IReadOnlyList<SoundController> sounds, int slot)
    {
        if (slot >= 0 && slot < sounds.Count)
            sounds[slot].PlayOneShotIfAny();
    }

    public static void PlayOneShotIfAny(this SoundController sound)
    {
        if (sound != null)
            sound.PlayOneShot();
    }
}
