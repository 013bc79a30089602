using Engine;

namespace Game.Tests.Board;

static class Listening
{
    /// <summary>The test takes the sound device's place, and hears only these. Music would come in at some moment, when another thread has unpacked it.</summary>
    public static void ListenTo(this World world, params IReadOnlyCollection<SoundSource> wanted)
    {
        foreach (var other in world.FindAll<SoundSource>().Except(wanted))
        {
            other.Stop();
            other.Clip = null;
        }
        world.Mixer.HasDevice = true;
    }
}
