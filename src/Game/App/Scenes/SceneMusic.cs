using MatchAudio;

namespace Game.App;

/// <summary>The tracks outlive the scenes, which only say what is to be heard.</summary>
static class SceneMusic
{
    public static MusicController Playing(MusicType type) => AudioManager.Music.GetMusicByType(type) is { IsDestroyed: false } track && track.IsPlaying() ? track : null;

    public static void Play(MusicType type)
    {
        if (Playing(type) is null) AudioManager.Music.GetMusicByType(type)?.Play();
    }

    /// <summary>Leaves the track at its usual volume, for the next time.</summary>
    public static void FadeOut(MusicType type, float seconds)
    {
        if (Playing(type) is not { } track) return;
        var fade = track.FadeVolumeTweener(0, seconds, pauseOnZero: false).AddListenerOnComplete(() => Stop(type));
        fade.SetDontDestoryOnLoad();
        fade.Play();
    }

    public static void Stop(MusicType type)
    {
        if (Playing(type) is not { } track) return;
        track.Stop();
        track.ApplyVolume(track.GetGlobalVolume());
    }
}
