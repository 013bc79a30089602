using Engine;
using MatchAudio;

namespace Game.Ui;

/// <summary>Lets the button of its object click, or sound locked while it can't be used.</summary>
public class TapSoundController : Component, IClickable
{
    public SoundController BaseClickSound, LockClickSound;

    public Button Button => Get<Button>();

    public void OnPointerClick(PointerEvent pointer) => (Button.Interactable ? BaseClickSound : LockClickSound).PlayIfAny();
}
