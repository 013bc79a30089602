using System.Numerics;
using Content;
using Engine;
using MatchAudio;

namespace Game.Tests.Content;

public class TouchDemonstrationTests
{
    readonly World world = new() { Resources = ContentFolder.Open() };

    string Told => world.FindObject("Touch/Interface/Told")!.Get<Text>()!.Content;

    void Play(Action<Input> act)
    {
        act(world.Input);
        world.Run(0.1f);
    }

    int Bursts() => world.FindAll<Particles>().Count(effect => effect.Name == "Burst");

    [Fact]
    public void The_mouse_plays_sounds_music_and_pooled_particles()
    {
        Demonstration.Enter(world, "touch");
        world.Run(0.5f);
        var music = AudioManager.Music.GetMusicByType(MusicType.MetaFon);
        Assert.True(music.IsPlaying());

        var ground = new Vector2(300, 500);
        Play(input => input.Press(ground));
        Assert.Equal("Down", Told);
        Assert.Equal(1, Bursts());
        Assert.Contains(world.FindAll<SoundSource>(), source => source.IsPlaying && source.Clip == Sounds.Match1);
        Play(input => input.Move(ground + new Vector2(80, 0)));
        Assert.Equal(2, Bursts());
        Play(input => input.Release(ground + new Vector2(80, 0)));
        Assert.Equal("Click", Told);
        world.Run(1.1f);
        Assert.Equal(0, Bursts());

        var fade = world.FindObject("Touch/Interface/Panel/Fade music")!;
        var button = world.Camera.WorldToScreen(fade.Transform.Position);
        Play(input => input.Press(button));
        Assert.Equal("Click", Told);
        Play(input => input.Release(button));
        world.Run(1.1f);
        Assert.False(music.IsPlaying());
        Assert.Equal("Click", Told);
    }
}
