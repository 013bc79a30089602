namespace MatchAudio;

/// <summary>Plays what content may have left out.</summary>
public static class OptionalSounds
{
    public static void PlayIfAny(this SoundController sound)
    {
        if (sound != null) sound.Play();
    }

    public static void PlayOneShotIfAny(this SoundController sound)
    {
        if (sound != null) sound.PlayOneShot();
    }
}
