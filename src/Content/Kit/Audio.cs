using Engine;
using MatchAudio;

namespace Content;

/// <summary>Makes the objects that play sounds.</summary>
static class Audio
{
    /// <summary>Plays one sound, from an object of its own below the parent.</summary>
    public static SoundController Sound(SceneObject parent, SoundClip clip, float volume = 0.8f, float pitch = 1)
    {
        var player = parent.AddChild(clip.Name);
        player.Add(new SoundSource { Clip = clip, Pitch = pitch });
        return player.Add(new SoundController { LocalVolume = volume });
    }

    /// <summary>The sounds of matches, each a step higher than the one before.</summary>
    public static SymphonySounds Matches(SceneObject parent)
    {
        SoundClip[] steps = [Sounds.Match1, Sounds.Match2, Sounds.Match3, Sounds.Match4, Sounds.Match5, Sounds.Match6, Sounds.Match7, Sounds.Match8];
        var player = parent.AddChild("Matches");
        return player.Add(new SymphonySounds
        {
            LocalVolume = 0.8f,
            MatchSounds = [.. steps.Select(step => player.AddChild(step.Name).Add(new SoundSource { Clip = step }))],
        });
    }

    /// <summary>A track that plays on until it is stopped, also in other scenes.</summary>
    public static SceneObject Music(SoundClip tune, MusicType type)
    {
        var player = new SceneObject($"Music {type}");
        player.Add(new SoundSource { Clip = tune, PlaysOnCreation = true });
        player.Add(new MusicController { music_type = type, Loop = true, LocalVolume = 0.6f });
        return player;
    }
}
