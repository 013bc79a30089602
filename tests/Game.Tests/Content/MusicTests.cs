using Engine;

namespace Game.Tests.Content;

public class MusicTests
{
    public static TheoryData<string> All => [.. Assets.Source.LoadAll(typeof(SoundClip), "music").Select(tune => tune.Name)];

    [Theory]
    [MemberData(nameof(All))]
    public void Tunes_loop_without_a_gap_or_a_click(string name)
    {
        var tune = Assets.Sound(name);
        var around = Mix(Playing(tune, from: tune.Length - 1), seconds: 2);
        var beginning = Mix(Playing(tune, from: 0), seconds: 1);
        var seam = around.Length / 2;
        // What is heard is some milliseconds old, and so is silent at first.
        const int age = Mixer.Rate / 100;
        Assert.Equal(beginning[age..], around[(seam + age)..]);
        Assert.InRange(Enumerable.Range(seam, age).Max(i => Math.Abs(around[i] - around[i - 2])), 0, 0.02f);
    }

    // A decoder that seeks never comes back from some places, such as the frames named here, and fails at others.
    [Theory]
    [MemberData(nameof(All))]
    public async Task A_tune_goes_on_at_any_place(string name)
    {
        var tune = Assets.Sound(name);
        var places = Enumerable.Range(0, 400).Select(i => i / 400f * tune.Length)
            .Concat(new[] { 130092, 196952, 1233258, 1355418 }.Select(frame => frame / (float)Mixer.Rate))
            .Order();
        var heard = await Task.Factory.StartNew(() =>
        {
            var source = Playing(tune, from: 0);
            return places.Select(place =>
            {
                source.World.Step(place - source.Time);
                var sample = Mix(source, 0.01f)[^1];
                return (At: (int)MathF.Round(source.Time * Mixer.Rate) * 2 - 1, Sample: sample);
            }).ToList();
        }, TaskCreationOptions.LongRunning).WaitAsync(TimeSpan.FromSeconds(20));
        var whole = Mix(Playing(tune, from: 0), tune.Length);
        Assert.All(heard, place => Assert.Equal(whole[place.At], place.Sample, 0.01f));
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
