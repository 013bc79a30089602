/*
 * Checks muting, lookup by name, sound sequences, tracks that span scenes, fades and cloned
 * sounds. Player puts a source and an audio component on a new object in the test's world, and the
 * static AudioManager then finds that component through its Sound or Music group. Time passes only
 * when a test runs the world, so playback positions can be added up from the seconds run.
 */
using Engine;
using MatchAudio;

namespace Game.Tests.Foundation;

public class AudioTests
{
    readonly World world = new();
    /// <summary>
    /// Silent, and far longer than the roughly three seconds a test plays, so a source that has
    /// stopped was stopped by the code and not by the end of its clip.
    /// </summary>
    readonly SoundClip clip = new("tone", new float[Mixer.Rate * 2 * 10], Mixer.Rate);

    /// <summary>
    /// The source goes on the object before the player that works with it. Callers pass a ready
    /// instance, so its settings are in place before it joins the world.
    /// </summary>
    T Player<T>(T player, string name = "player") where T : BaseAudio
    {
        var host = world.Create(name);
        host.Add(new SoundSource { Clip = clip });
        return host.Add(player);
    }

    [Fact]
    public void Muting_reaches_all_players_of_a_group_and_outlasts_the_run()
    {
        var sound = Player(new SoundController { LocalVolume = 0.5f }, "click");
        var music = Player(new MusicController { music_type = MusicType.GameFon });
        Assert.Equal(0.5f, sound.audioSource.Volume);

        AudioManager.Sound.Unmuted = false;
        Assert.Equal((0, 1), (sound.audioSource.Volume, music.audioSource.Volume));
        AudioManager.Music.Unmuted = false;
        Assert.Equal(0, music.audioSource.Volume);
        // The fallback of 1 differs from the expected 0, so a value that was never stored would
        // fail here.
        Assert.Equal(0, world.Storage.Values.GetInt("mute_audio_MatchAudio.Audio+Sound", 1));
        Assert.Equal(0, world.Storage.Values.GetInt("mute_audio_MatchAudio.Audio+Music", 1));

        // A second world on the same storage folder plays the part of the next run of the game.
        _ = new World { Storage = new Storage(world.Storage.Folder) };
        Assert.False(AudioManager.Sound.Unmuted);
    }

    [Fact]
    public void Players_are_found_by_name_until_they_go()
    {
        var sound = Player(new SoundController(), "click");
        Assert.Same(sound, AudioManager.Sound.GetAudio("click"));
        sound.SceneObject.DestroyNow();
        Assert.Null(AudioManager.Sound.GetAudio("click"));
        Assert.Empty(AudioManager.Sound.Base_audio_list);
    }

    [Fact]
    public void Matches_that_follow_quickly_climb_through_the_sounds()
    {
        var steps = Enumerable.Range(0, 3).Select(i => world.Create($"{i}").Add(new SoundSource { Clip = clip })).ToList();
        var sounds = Player(new SymphonySounds { MatchSounds = steps });

        // Stops every step before playing, so the index returned is that of the sound just started
        // and not of one still ringing from the last match.
        int Match(float later)
        {
            world.Run(later);
            steps.ForEach(step => step.Stop());
            sounds.Play();
            return steps.FindIndex(step => step.IsPlaying);
        }

        // Gaps of 0.4 seconds climb from 0 to 2 and stay on the last sound; the gap of 1.1 starts
        // again at 0. The calls depend on one another, and ToArray makes them in order.
        Assert.Equal([0, 1, 2, 2, 0, 1], new[] { 0.4f, 0.4f, 0.4f, 0.4f, 1.1f, 0.4f }.Select(Match).ToArray());

        sounds.LocalVolume = 0;
        // The match before this one played step 1, so this one plays step 2, whose volume is
        // checked.
        Match(0.4f);
        Assert.Equal(0, steps[2].Volume);
    }

    [Fact]
    public void A_track_plays_on_across_scenes_and_sends_its_double_away()
    {
        // Builds new objects at each call, so the second scene brings a rival track of the same
        // music type.
        SceneObject Scene()
        {
            var root = new SceneObject("scene");
            var track = root.AddChild("track");
            track.Add(new SoundSource { Clip = clip, PlaysOnCreation = true });
            track.Add(new MusicController { music_type = MusicType.MetaFon, Loop = true });
            return root;
        }

        world.Enter("home", Scene());
        var music = AudioManager.Music.GetMusicByType(MusicType.MetaFon);
        world.Run(2);
        world.Enter("rooms", Scene());
        world.Run(1);
        Assert.Same(music, AudioManager.Music.GetMusicByType(MusicType.MetaFon));
        // Inactive objects count too: the double must be gone, not just switched off.
        Assert.Same(music, Assert.Single(world.FindAll<MusicController>(inactiveToo: true)));
        Assert.Equal(3, music.audioSource.Time, 1);
    }

    [Fact]
    public void A_faded_track_goes_on_where_it_stopped()
    {
        var music = Player(new MusicController { music_type = MusicType.GameFon });
        music.Play();
        world.Run(2);
        music.FadeVolume();
        world.Run(1);
        Assert.False(music.IsPlaying());
        music.FadeVolume(1);
        world.Run(1);
        Assert.True(music.IsPlaying());
        Assert.Equal(1, music.audioSource.Volume);
        // Two seconds of play, about 0.3 until the fade stopped the track, and one more after its
        // return. A restart would give about 1, and running on in silence 4.
        Assert.Equal(3.3f, music.audioSource.Time, 1);
    }

    [Fact]
    public void A_fade_that_a_change_of_scenes_cuts_off_is_completed_by_the_next()
    {
        var music = Player(new MusicController { music_type = MusicType.GameFon });
        music.Play();
        music.FadeVolume();
        world.Run(0.1f);
        world.Enter("next");
        world.Run(1.9f);
        music.FadeVolume(1);
        // The new fade first takes the volume to 0, where the interrupted one was heading, but the
        // track was not stopped: 0.1 + 1.9 + 1 seconds give the 3 checked below.
        Assert.Equal((true, 0), (music.IsPlaying(), music.audioSource.Volume));
        world.Run(1);
        Assert.Equal(1, music.audioSource.Volume);
        Assert.Equal(3, music.audioSource.Time, 1);
    }

    [Fact]
    public void A_fade_that_overtakes_another_is_heard()
    {
        var music = Player(new MusicController { music_type = MusicType.GameFon });
        music.Play();
        world.Run(2);
        music.FadeVolume();
        world.Run(0.1f);
        music.FadeVolume(1);
        world.Run(1);
        Assert.True(music.IsPlaying());
        Assert.Equal(1, music.audioSource.Volume);
        // 2 + 0.1 + 1 seconds: the overtaken fade neither stops the track nor sets it back.
        Assert.Equal(3.1f, music.audioSource.Time, 1);
    }

    [Fact]
    public void A_cloned_sound_leaves_the_player_alone_and_goes_after_two_seconds()
    {
        var sound = Player(new SoundController());
        sound.PlayClone();
        Assert.False(sound.IsPlaying());
        Assert.Single(world.FindAll<SoundSource>(), source => source.IsPlaying);
        // Just past the clone's two seconds. The clip is much longer, so the clone goes by time,
        // and the player's own source is the one left.
        world.Run(2.1f);
        Assert.Single(world.FindAll<SoundSource>());
    }
}
