using System;
using Engine;
using MatchAudio;
using RorirIzido;

namespace Game.App;

/// <summary>The tracks outlive the scenes, which only say what is to be heard.</summary>
static class SceneMusic
{
    static Guid _fade;

    public static MusicController Playing(MusicType type)
    {
        var track = AudioManager.Music.GetMusicByType(type);
        return track is { IsDestroyed: false } && track.IsPlaying() ? track : null;
    }

    /// <param name="type">The track's.</param>
    /// <param name="tune">What it is to play from now on, if not the same as before.</param>
    public static void Play(MusicType type, SoundClip tune = null)
    {
        // A fade that outlasts the change of scenes would stop the track that has just been asked for.
        CTween.Destroy(_fade, complete: true);
        if (tune != null)
            AudioManager.Music.GetMusicByType(type)?.SetAudioClip(tune);
        if (Playing(type) is null)
            AudioManager.Music.GetMusicByType(type)?.Play();
    }

    /// <summary>Leaves the track at its usual volume, for the next time.</summary>
    public static void FadeOut(MusicType type, float seconds)
    {
        if (Playing(type) is not { } track)
            return;
        var fade = track.FadeVolumeTweener(0, seconds, pauseOnZero: false).AddListenerOnComplete(() => Stop(type));
        _fade = fade.ID;
        fade.SetDontDestoryOnLoad();
        fade.Play();
    }

    public static void Stop(MusicType type)
    {
        if (Playing(type) is not { } track)
            return;
        track.Stop();
        track.ApplyVolume(track.GetGlobalVolume());
    }
}
