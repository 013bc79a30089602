/*
 * Checks what comes out of the mixer sample by sample, and what sources report about themselves.
 * Without a device, world.Run moves sounds on; with HasDevice set, time in a sound passes only as
 * Mix takes samples, so the tests play the device themselves. The test sounds are 100 Hz waves
 * with a peak of 0.25, which makes loudness readable as a sum of peaks and a gap or click visible
 * as a large step between neighbouring samples. The streamed music tests also involve threads, and
 * use readers that deliver from memory or wait on a semaphore until the test lets a piece through.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;
using Engine;

namespace Tests;

public class MixerTests
{
    readonly World world = new();

    /// <summary>
    /// Samples are stereo pairs, left then right. The integer division i / 2 gives both of a pair
    /// the same moment and so the same value.
    /// </summary>
    static SoundClip Tone(float seconds, int rate = Mixer.Rate)
    {
        var samples = new float[(int)(seconds * rate) * 2];
        for (var i = 0; i < samples.Length; i++)
            samples[i] = 0.25f * MathF.Sin(MathF.Tau * 100 * (i / 2) / rate);
        return new SoundClip("tone", samples, rate);
    }

    SoundSource Source(SoundClip clip) => world.Create("source").Add(new SoundSource { Clip = clip });

    /// <summary>
    /// Asks in blocks of 960 floats, which is 480 stereo pairs, as a device would, and not for the
    /// whole time at once. The last block may be shorter.
    /// </summary>
    float[] Mix(float seconds)
    {
        var mixed = new float[(int)(seconds * Mixer.Rate) * 2];
        for (var at = 0; at < mixed.Length; at += 960)
            world.Mixer.Mix(mixed.AsSpan(at, Math.Min(960, mixed.Length - at)));
        return mixed;
    }

    /// <summary>
    /// Compares each left sample with the left one before it, two floats back. The right channel is
    /// left out, as the test sounds have the same on both sides.
    /// </summary>
    static float LargestJump(float[] stereo) =>
        Enumerable.Range(1, stereo.Length / 2 - 1).Max(i => Math.Abs(stereo[i * 2] - stereo[i * 2 - 2]));

    [Fact]
    public void WithoutADeviceSoundsKeepTime()
    {
        var source = Source(Tone(0.5f));
        source.Play();
        world.Run(0.3f);
        Assert.True(source.IsPlaying);
        Assert.Equal(0.3f, source.Time, 2);
        source.Pause();
        Assert.False(source.IsPlaying);
        // A second of pause must not count. After resuming, 0.3 + 0.3 goes past the clip's 0.5, so
        // the sound is over.
        world.Run(1);
        Assert.Equal(0.3f, source.Time, 2);
        source.Resume();
        world.Run(0.3f);
        Assert.False(source.IsPlaying);

        source.Loop = true;
        source.Play();
        // 1.2 seconds are two rounds of 0.5 and 0.2 of a third.
        world.Run(1.2f);
        Assert.True(source.IsPlaying);
        Assert.Equal(0.2f, source.Time, 2);
        source.SceneObject.Active = false;
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void WithADeviceTimePassesAsItTakesTheSamples()
    {
        world.Mixer.HasDevice = true;
        var source = Source(Tone(2));
        source.Play();
        // The world's clock alone must not move the sound on, or its time would run ahead of what
        // the device has been given.
        world.Run(0.5f);
        Assert.Equal(0, source.Time);
        Mix(0.5f);
        Assert.Equal(0.5f, source.Time, 2);
    }

    [Fact]
    public void SoundsThatAreOverTakeNoPartInLaterOnes()
    {
        var (early, late) = (Source(Tone(0.1f)), Source(Tone(0.5f)));
        early.Play();
        world.Run(0.2f);
        late.Play();
        // The early sound is long over and the late one may have taken its place in the mixer.
        // Stopping through the early source must not reach the late one.
        early.Stop();
        world.Run(0.1f);
        Assert.True(late.IsPlaying && !early.IsPlaying);
        Assert.Equal((0, 0.1f), (early.Time, MathF.Round(late.Time, 2)));
    }

    // The tone has whole waves, so any gap or jump at the seam would show as a step between two samples.
    [Theory]
    [InlineData(Mixer.Rate)]
    [InlineData(32000)]
    public void LoopsWithoutAGap(int rate)
    {
        var source = Source(Tone(0.1f, rate));
        source.Loop = true;
        source.Play();
        // Crosses five seams and ends in the middle of a round.
        var mixed = Mix(0.55f);
        // The lower bound matters as well: silence would have no steps at all and would pass a
        // check for an upper bound alone.
        Assert.InRange(LargestJump(mixed), 0.002f, 0.0045f);
        Assert.InRange(mixed.AsSpan(mixed.Length - 2000).ToArray().Max(), 0.24f, 0.26f);
    }

    [Fact]
    public void OneShotsOverlapAndStopsDontClick()
    {
        var source = Source(Tone(1));
        source.PlayOneShot();
        // A tenth of a second is ten whole waves, so the second shot starts in step with the first
        // and their peaks add up to 0.5.
        Mix(0.1f);
        source.PlayOneShot();
        Assert.False(source.IsPlaying);
        Assert.InRange(Mix(0.1f).Max(), 0.49f, 0.51f);
        // Volume also reaches shots that are already sounding: half of 0.5 is 0.25. The first 0.1
        // after the change isn't checked, which leaves room for a gradual change.
        source.Volume = 0.5f;
        Mix(0.1f);
        Assert.InRange(Mix(0.1f).Max(), 0.24f, 0.26f);

        var other = Source(Tone(1));
        other.Play();
        // 0.0125 seconds are one and a quarter waves, so the stop meets the wave at its peak,
        // where a sudden cut would click the loudest.
        Mix(0.0125f);
        other.Stop();
        Assert.InRange(LargestJump(Mix(0.1f)), 0, 0.02f);
    }

    [Fact]
    public void AnEffectThatHasOnlyJustBegunIsNotStartedAgain()
    {
        var clip = Tone(1);
        var (one, other) = (Source(clip), Source(clip));
        one.Play();
        world.Run(0.05f);
        // The clip began 0.05 ago, too recently for another start from either source. The running
        // sound goes on, as its time of 0.05 shows, and isn't set back to zero.
        one.Play();
        other.Play();
        Assert.Equal((true, 0.05f), (one.IsPlaying, MathF.Round(one.Time, 2)));
        Assert.False(other.IsPlaying);
        world.Run(0.05f);
        other.Play();
        Assert.True(other.IsPlaying);
        // A stopped sound no longer holds back the next start of its clip, so this one begins
        // without any wait.
        other.Stop();
        other.Play();
        Assert.True(other.IsPlaying);
    }

    [Fact]
    public void WhatFollowsWhileTheLastSoundsClimbs()
    {
        var clip = Tone(0.5f);
        float PitchOfNext(float later)
        {
            world.Run(later);
            var source = Source(clip);
            source.Steps = [1, 1.5f, 2];
            source.Play();
            world.Run(0.1f);
            // A sound's time advances by its pitch, so 0.1 seconds at pitch 1.5 give 0.15, and ten
            // times that is the pitch again.
            return MathF.Round(source.Time * 10, 1);
        }

        // Each call has a new source, so the climb belongs to the clip. It stays on the last step
        // once it is there, and begins anew after a second in which the last sound has run out.
        Assert.Equal([1, 1.5f, 2, 2, 1], new[] { 0, 0, 0, 0, 1f }.Select(PitchOfNext));
    }

    [Fact]
    public void WhatClimbsMayFollowSoonerThanWhatRepeatsItself()
    {
        var clip = Tone(0.5f);
        bool IsNextHeard()
        {
            var source = Source(clip);
            source.Steps = [1, 1.5f, 2];
            source.Play();
            world.Run(0.05f);
            return source.IsPlaying;
        }

        // Starts come 0.05 apart. The first three differ in pitch and are heard; the fourth would
        // repeat pitch 2 and is refused. In the test above, 0.1 apart, the same repeat is allowed.
        Assert.Equal([true, true, true, false], Enumerable.Range(0, 4).Select(_ => IsNextHeard()));
    }

    [Fact]
    public void ManySoundsAtOnceGetQuieterTogether()
    {
        var quiet = Source(Tone(2));
        quiet.Play();
        Mix(0.5f);
        // Each has a clip of its own, since a shared one would be refused as just begun. Added up
        // plainly, the thirteen peaks would make 3.25.
        for (var i = 0; i < 12; i++)
            Source(Tone(0.5f)).Play();
        var loud = Mix(0.5f);
        Assert.InRange(loud.Max(MathF.Abs), 0.7f, 0.89f);
        // Cut off waves would have flat tops.
        Assert.InRange(loud.Count(sample => MathF.Abs(sample) > 0.83f), 1, 6000);
        // Passes over the time in which the level recovers. Afterwards the quiet tone must be back
        // at its full 0.25.
        Mix(0.5f);
        Assert.InRange(Mix(0.1f).Max(), 0.24f, 0.26f);
    }

    // A device asks for samples all the time, and the game's thread shares a lock with it.
    [Fact]
    public async Task NobodyWaitsForMusicThatCannotBeUnpacked()
    {
        using var log = new LogLines();
        var pieces = new SemaphoreSlim(0);
        var stuck = Source(LateMusic(pieces));
        var damaged = Source(new SoundClip("damaged", [1, 2, 3], isStreamed: true, Mixer.Rate, Mixer.Rate * 60));
        world.Mixer.HasDevice = true;
        // Runs on another thread with a time limit, so that a mixer that waits for the music fails
        // the test instead of hanging it.
        await Task.Run(() =>
        {
            stuck.Play();
            damaged.Play();
            Mix(0.1f);
            var other = Source(Tone(1));
            other.Play();
            Assert.Equal(0.25f, Mix(0.1f).Max(), 2);
            // Mix never returns null; it stands in the condition to let time pass in the mixer
            // with each try until the damaged sound is given up.
            SpinWait.SpinUntil(() => Mix(0.1f) is not null && !damaged.IsPlaying);
            // Long enough for the music that gets no piece to be given up too, which is why its
            // line comes second in the log.
            Mix(11);
        }).WaitAsync(TimeSpan.FromSeconds(20));
        pieces.Release(EnoughPieces);
        Assert.False(stuck.IsPlaying);
        Assert.Equal(2, log.Count);
        Assert.Contains("sound damaged: ", log[0]);
        Assert.Contains("sound late: ", log[1]);
    }

    [Fact]
    public void MusicThatIsOftenALittleLateIsNeverGivenUp()
    {
        using var log = new LogLines();
        var pieces = new SemaphoreSlim(0);
        world.Mixer.HasDevice = true;
        var source = Source(LateMusic(pieces));
        source.Play();
        // The waits add up to about 30 seconds, far beyond the 11 after which the stuck music
        // above had been dropped. What counts must therefore be the length of one wait, not their
        // sum.
        for (var gap = 0; gap < 30; gap++)
        {
            Mix(1);
            pieces.Release();
            // By single samples, so that hardly any time passes in the sound while its thread is waited for.
            var sample = new float[2];
            Assert.True(SpinWait.SpinUntil(() =>
            {
                world.Mixer.Mix(sample);
                return sample[0] != 0 || !source.IsPlaying;
            }, TimeSpan.FromSeconds(10)));
        }
        pieces.Release(EnoughPieces);
        Assert.True(source.IsPlaying);
        Assert.Empty(log);
    }

    /// <summary>Music of whole waves, so that a gap or a jump would show as a step between two samples.</summary>
    static SoundClip Music(float seconds)
    {
        var samples = new float[(int)(seconds * Mixer.Rate) * 2];
        for (var i = 0; i < samples.Length; i++)
            samples[i] = 0.25f * MathF.Sin(MathF.Tau * 100 * (i / 2) / Mixer.Rate);
        // The clip holds no packed data, as Decode supplies the samples instead. Its length is
        // given in stereo pairs, hence the half.
        return new("music", [], isStreamed: true, Mixer.Rate, samples.Length / 2) { Decode = () => new KeptSamples(samples) };
    }

    /// <summary>
    /// Fills in counts for the caller given by the first argument and returns 0 on success. On
    /// 64-bit Linux it writes 18 longs, so the array must not be shorter.
    /// </summary>
    [DllImport("libc")]
    static extern int getrusage(int whose, long[] usage);

    /// <summary>How often this thread has waited for something other than its turn on a core. Only Linux tells.</summary>
    static long WaitsOfThread()
    {
        const int thread = 1, voluntarySwitches = 16;
        var usage = new long[18];
        // Elsewhere, or if the call fails, the result is 0, and callers then see no waits.
        return OperatingSystem.IsLinux() && getrusage(thread, usage) == 0 ? usage[voluntarySwitches] : 0;
    }

    // With the cores busy, a thread that would have to be started for the next piece comes too late, and is waited for.
    [Fact]
    public void AtTheDevicesPaceMusicHasNoGapHoweverBusyTheMachineIs()
    {
        const int block = 512;
        // Stops the threads below, one for each core, which do nothing but keep it busy.
        using var done = new CancellationTokenSource();
        var others = Enumerable.Range(0, Environment.ProcessorCount).Select(_ => new Thread(() =>
        {
            while (!done.IsCancellationRequested)
                Thread.SpinWait(1000);
        })
        { IsBackground = true }).ToList();
        world.Mixer.HasDevice = true;
        var source = Source(Music(0.9f));
        source.Loop = true;
        source.Play();
        // The first piece may come late.
        SpinWait.SpinUntil(() => Mix(0.001f).Max() > 0);
        others.ForEach(thread => thread.Start());

        var (heard, waits) = (new List<float>(), 0);
        while (heard.Count < 4 * Mixer.Rate * 2)
        {
            // A device that was kept waiting itself asks no faster afterwards.
            var (samples, start, waitsBefore) = (new float[block * 2], Stopwatch.GetTimestamp(), WaitsOfThread());
            world.Mixer.Mix(samples);
            // Counts blocks in which this thread had to wait, however often it did so in one. The
            // sleep that keeps the pace comes later and isn't included.
            waits += WaitsOfThread() > waitsBefore ? 1 : 0;
            heard.AddRange(samples);
            while (Stopwatch.GetElapsedTime(start).TotalSeconds < block / (double)Mixer.Rate)
                Thread.Sleep(1);
        }
        done.Cancel();
        Assert.InRange(LargestJump([.. heard]), 0.002f, 0.0045f);
        Assert.InRange(waits, 0, 2);
    }

    // Loading a scene may keep all shared threads busy for seconds.
    [Fact]
    public async Task MusicGoesOnWhileAllSharedThreadsAreBusy()
    {
        using var isLoaded = new ManualResetEventSlim();
        world.Mixer.HasDevice = true;
        var source = Source(Music(60));
        source.Play();
        SpinWait.SpinUntil(() => Mix(0.001f).Max() > 0);
        // Far more blocked tasks than the shared pool starts threads for in a short time, so music
        // that needed the pool for its next piece would fall silent.
        var loading = Enumerable.Range(0, 100).Select(_ => Task.Run(() => isLoaded.Wait())).ToArray();
        var heard = new List<float>();
        for (var i = 0; i < 120; i++)
        {
            heard.AddRange(Mix(0.01f));
            Thread.Sleep(10);
        }
        // Must come before the await, as the tasks end only once this is set.
        isLoaded.Set();
        await Task.WhenAll(loading);
        Assert.InRange(LargestJump([.. heard]), 0.002f, 0.0045f);
    }

    [Fact]
    public void QuickStartsAndStopsLeaveNothingBehind()
    {
        world.Mixer.HasDevice = true;
        var source = Source(Music(60));
        var block = new float[64];
        void Play(int times)
        {
            for (var i = 0; i < times; i++)
            {
                source.Play();
                // Mixing now and then lets some of the starts get as far as the mixer, while the
                // rest are replaced before a sample is taken.
                if (i % 10 == 0)
                    world.Mixer.Mix(block);
            }
            source.Stop();
            Mix(0.1f);
        }

        // A first round brings up whatever is made once and kept, so the comparison shows only
        // what grows with the number of starts.
        Play(100);
        var (threads, memory) = (ThreadsNow(), GC.GetTotalMemory(forceFullCollection: true));
        Play(10_000);
        // The runtime has some that come and go.
        Assert.InRange(ThreadsNow(), 0, threads + 10);
        Assert.InRange(GC.GetTotalMemory(forceFullCollection: true), 0, memory + 5_000_000);
        source.Play();
        Assert.True(SpinWait.SpinUntil(() => Mix(0.001f).Max() > 0, TimeSpan.FromSeconds(10)));

        static int ThreadsNow() => Process.GetCurrentProcess().Threads.Count;
    }

    /// <summary>
    /// Released at the end of a test so that a reader still waiting for a piece can go on and its
    /// thread isn't left blocked.
    /// </summary>
    const int EnoughPieces = 10_000;

    /// <summary>
    /// Ten minutes long, so it can't reach its end within a test: if it no longer plays, it was
    /// given up.
    /// </summary>
    static SoundClip LateMusic(SemaphoreSlim pieces) =>
        new("late", [], isStreamed: true, Mixer.Rate, Mixer.Rate * 600) { Decode = () => new LateSamples(pieces) };

    /// <summary>Each piece comes when the test lets it.</summary>
    sealed class LateSamples(SemaphoreSlim pieces) : ISampleReader
    {
        /// <summary>
        /// Blocks the calling thread until a piece is released, then fills all that was asked for.
        /// The result counts stereo pairs, not floats.
        /// </summary>
        public int Read(Span<float> stereo)
        {
            pieces.Wait();
            stereo.Fill(0.25f);
            return stereo.Length / 2;
        }

        public void Dispose() { }
    }
}
