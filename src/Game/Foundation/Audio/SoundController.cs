using Engine;

namespace MatchAudio;

/// <summary>Plays a sound effect.</summary>
public class SoundController : BaseAudio
{
    public float MusicVolume => AudioManager.Music.GetVolume();

    protected override void Initialization()
    {
        audioSource.PlaysOnCreation = false;
        AudioManager.Sound.AddAudio(this);
        ApplyVolume(GetGlobalVolume());
    }

    protected override void OnDestroyed() => AudioManager.Sound.RemoveAudio(this);

    /// <summary>Plays on a copy of the object, which goes two seconds later.</summary>
    [Operation]
    public void PlayClone()
    {
        var copy = audioSource.SceneObject.Clone();
        copy.Get<SoundSource>().Play();
        copy.Destroy(2);
    }
}
