using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows glass bubbles.</summary>
public sealed class GlassModule : Module<GlassImagineModule>
{
    public SoundController DestractionSounds;
    public SoundController DecreaseSounds;

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table)
    {
        SimpleWinConditionCheck(collapse);
        return ShowHits(collapse, table)?.AppendCallback(() =>
        {
            SoundIf(collapse, ReactionType.Destroy, Varied(DestractionSounds));
            SoundIf(collapse, ReactionType.Decrease, Varied(DecreaseSounds));
        });
    }

    SoundController Varied(SoundController sound)
    {
        if (sound != null)
            sound.audioSource.Pitch = World.Random.Range(0.9f, 1.1f);
        return sound;
    }
}
