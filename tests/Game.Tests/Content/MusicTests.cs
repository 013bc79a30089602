using Engine;

namespace Game.Tests.Content;

public class MusicTests
{
    [Theory]
    [InlineData("music/home")]
    [InlineData("music/level")]
    [InlineData("music/event")]
    public void Tunes_loop_without_a_gap_or_a_click(string name)
    {
        var tune = Assets.Sound(name);
        var aroundTheSeam = Mix(tune, from: tune.Length - 1, seconds: 2);
        var seam = aroundTheSeam.Length / 2;
        Assert.Equal(Mix(tune, from: 0, seconds: 1), aroundTheSeam[seam..]);
        Assert.InRange(Math.Abs(aroundTheSeam[seam] - aroundTheSeam[seam - 2]), 0, 0.01f);
    }

    static float[] Mix(SoundClip tune, float from, int seconds)
    {
        var source = new World().Create("music").Add(new SoundSource { Clip = tune, Loop = true });
        source.Play();
        source.Time = from;
        var mixed = new float[seconds * Mixer.Rate * 2];
        source.World.Mixer.Mix(mixed);
        return mixed;
    }
}
