using System.Collections.Generic;
using Engine;

namespace MatchAudio;

/// <summary>Plays matches: each that follows quickly sounds one step higher, up to the last step.</summary>
public class SymphonySounds : SoundController
{
    /// <summary>Seconds without a match after which the sounds begin at the first step again.</summary>
    const int breaker_duration = 1;

    /// <summary>The steps, from low to high.</summary>
    public List<SoundSource> MatchSounds = [];

    int current_combo_id;
    double lastMatch = double.NegativeInfinity;

    protected override void Initialization()
    {
        base.Initialization();
        foreach (var source in MatchSounds)
            source.PlaysOnCreation = false;
    }

    public override void ApplyVolume(float volume)
    {
        foreach (var source in MatchSounds)
            source.Volume = LocalVolume * volume;
    }

    public override void Stop()
    {
        foreach (var source in MatchSounds)
            source.Stop();
    }

    protected override SoundSource NextSource()
    {
        if (MatchSounds.Count == 0)
            return null;
        var now = World.Time.RealNow;
        if (now - lastMatch >= breaker_duration)
            current_combo_id = 0;
        lastMatch = now;
        var source = MatchSounds[current_combo_id];
        if (current_combo_id + 1 < MatchSounds.Count)
            current_combo_id++;
        return source;
    }
}
