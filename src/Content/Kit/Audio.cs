using Engine;
using MatchAudio;

namespace Content;

/// <summary>Makes the objects that play sounds.</summary>
static class Audio
{
    /// <summary>Semitones that a rising fourth can go up and stay within the notes of all music.</summary>
    static readonly int[] climb = [-2, 0, 3, 5, 10, 12];

    /// <summary>Plays one sound, from an object of its own below the parent.</summary>
    /// <param name="parent">Of the object.</param>
    /// <param name="clip">What it plays.</param>
    /// <param name="volume">0 to 1.</param>
    /// <param name="pitch">1 as recorded.</param>
    /// <param name="variety">For what is heard all the time: by how much of its pitch it differs each time.</param>
    public static SoundController Sound(SceneObject parent, SoundClip clip, float volume = 0.7f, float pitch = 1, float variety = 0)
    {
        var player = parent.AddChild(clip.Name);
        player.Add(new SoundSource { Clip = clip, Pitch = pitch, Variety = variety });
        return player.Add(new SoundController { LocalVolume = volume });
    }

    /// <summary>Something has reached its goal. What follows at once sounds a step higher.</summary>
    public static SoundController Collected(SceneObject parent)
    {
        var player = Sound(parent, Sounds.GoalCollected, 0.4f, variety: 0.005f);
        player.audioSource.Steps = [.. climb.Select(semitones => MathF.Pow(2, semitones / 12f))];
        return player;
    }

    /// <summary>The sounds of matches, each a step higher than the one before.</summary>
    public static SymphonySounds Matches(SceneObject parent)
    {
        SoundClip[] steps = [Sounds.Match1, Sounds.Match2, Sounds.Match3, Sounds.Match4, Sounds.Match5, Sounds.Match6, Sounds.Match7, Sounds.Match8];
        var player = parent.AddChild("Matches");
        return player.Add(new SymphonySounds
        {
            LocalVolume = 0.5f,
            MatchSounds = [.. steps.Select(step => player.AddChild(step.Name).Add(new SoundSource { Clip = step, Variety = 0.01f }))],
        });
    }

    /// <summary>A track that plays on until it is stopped, also in other scenes. Without a tune it waits for one.</summary>
    public static SceneObject Music(SoundClip? tune, MusicType type)
    {
        var player = new SceneObject($"Music {type}");
        player.Add(new SoundSource { Clip = tune, PlaysOnCreation = true });
        player.Add(new MusicController { music_type = type, Loop = true, LocalVolume = 0.6f });
        return player;
    }
}
