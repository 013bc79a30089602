namespace MatchAudio;

/// <summary>Plays a sound that isn't started anew while it plays. A change of the group's switch counts from its next start on.</summary>
public class CharacterSoundController : BaseAudio
{
    public override void Play()
    {
        if (!IsPlaying())
            base.Play();
    }
}
