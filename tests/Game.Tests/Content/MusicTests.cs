using Engine;

namespace Game.Tests.Content;

public class MusicTests
{
    [Theory]
    [InlineData("music/home")]
    [InlineData("music/level")]
    public void Tunes_loop_without_a_gap_or_a_click(string name)
    {
        var tune = Assets.Sound(name);
        var around = Mix(Playing(tune, from: tune.Length - 1), seconds: 2);
        var seam = around.Length / 2;
        Assert.Equal(Mix(Playing(tune, from: 0), seconds: 1), around[seam..]);
        Assert.InRange(Math.Abs(around[seam] - around[seam - 2]), 0, 0.01f);
    }

    // A decoder that seeks never comes back from some places, such as these, and fails at others.
    [Theory]
    [InlineData("music/home", 130092, 1355418)]
    [InlineData("music/level", 196952, 1233258)]
    public async Task A_tune_goes_on_at_any_place(string name, params int[] frames)
    {
        var tune = Assets.Sound(name);
        var places = Enumerable.Range(0, 400).Select(i => i / 400f * tune.Length).Concat(frames.Select(frame => frame / (float)Mixer.Rate)).Order();
        var heard = await Task.Factory.StartNew(() =>
        {
            var source = Playing(tune, from: 0);
            return places.Select(place =>
            {
                source.World.Step(place - source.Time);
                return (At: (int)MathF.Round(source.Time * Mixer.Rate), Sample: Mix(source, 0.01f)[0]);
            }).ToList();
        }, TaskCreationOptions.LongRunning).WaitAsync(TimeSpan.FromSeconds(20));
        var whole = Mix(Playing(tune, from: 0), tune.Length);
        Assert.All(heard, place => Assert.Equal(whole[place.At * 2], place.Sample, 0.01f));
    }

    static SoundSource Playing(SoundClip tune, float from)
    {
        var source = new World().Create("music").Add(new SoundSource { Clip = tune, Loop = true });
        source.Play();
        source.World.Step(from);
        return source;
    }

    static float[] Mix(SoundSource source, float seconds)
    {
        var mixed = new float[(int)(seconds * Mixer.Rate) * 2];
        source.World.Mixer.Mix(mixed);
        return mixed;
    }
}
