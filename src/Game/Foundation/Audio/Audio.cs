using System;
using System.Collections.Generic;
using Engine;

namespace MatchAudio;

/// <summary>A group of players that the player of the game mutes as one.</summary>
public abstract class Audio
{
    /// <summary>Sound effects.</summary>
    public sealed class Sound : Audio;

    /// <summary>Music: one track of each kind, known by it.</summary>
    public sealed class Music : Audio
    {
        readonly Dictionary<MusicType, MusicController> tracks = [];

        public IReadOnlyDictionary<MusicType, MusicController> Music_List => tracks;

        public MusicController GetMusicByType(MusicType type) => tracks.GetValueOrDefault(type);
        public bool ContainsMusic(MusicType type) => tracks.ContainsKey(type);

        /// <exception cref="ArgumentException">There is a track of that kind already.</exception>
        public void AddMusic(MusicType type, MusicController track) => tracks.Add(type, track);
        public void RemoveMusic(MusicType type) => tracks.Remove(type);

        public override void ApplyVolume()
        {
            foreach (var track in tracks.Values)
                track.ApplyVolume(GetVolume());
        }
    }

    public List<BaseAudio> Base_audio_list { get; private set; } = [];

    readonly string key;

    // Devices keep the switches under the names of these classes.
    protected Audio() => key = $"mute_audio_{GetType().FullName}";

    /// <summary>Stays on the device, and reaches all players of the group at once.</summary>
    public bool Unmuted
    {
        get => World.Current.Storage.Values.GetInt(key, 1) == 1;
        set
        {
            if (value == Unmuted)
                return;
            World.Current.Storage.Values.Set(key, value ? 1 : 0);
            ApplyVolume();
            World.Current.Storage.Values.Save();
        }
    }

    public float GetVolume() => Unmuted ? 1 : 0;

    /// <summary>The first player whose object has that name.</summary>
    public virtual BaseAudio GetAudio(string name) => Base_audio_list.Find(audio => audio != null && audio.Name == name);

    public virtual bool ContainsAudio(BaseAudio audio) => Base_audio_list.Contains(audio);
    public virtual void RemoveAudio(BaseAudio audio) => Base_audio_list.Remove(audio);
    public virtual void AddAudio(BaseAudio audio) => Base_audio_list.Add(audio);

    public virtual void ApplyVolume()
    {
        foreach (var audio in Base_audio_list)
            audio.ApplyVolume(GetVolume());
    }

    public void PauseAllLoops() => Loops.ForEach(audio => audio.Pause());
    public void UnpauseAllLoops() => Loops.ForEach(audio => audio.UnPause());
    public void StopAllLoops() => Loops.ForEach(audio => audio.Stop());
    public void ClearBaseAudioList() => Base_audio_list = [];

    List<BaseAudio> Loops => Base_audio_list.FindAll(audio => audio.audioSource.Loop);
}
