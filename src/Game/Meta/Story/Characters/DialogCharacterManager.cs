/*
 * Shows the emotions of one character by passing them to a presenter. The constructor highlights
 * the character, SetEmotion switches the face, and the two subclasses choose the presenter for
 * pictures or for an animated figure. They differ in whether Dispose frees view and asset.
 */
using System;

namespace Meta.Story;

/// <summary>Changes the face of a character who stands alone, as on a reward window.</summary>
public interface IDialogCharacterManager : IDisposable
{
    void SetEmotion(int index);
    void SetEmotion(int index, float duration);
}

public abstract class CharacterManager : IDialogCharacterManager
{
    protected readonly CharacterPresenter _presenter;

    readonly DialogAnimationSettings _dialogSettings;

    protected CharacterManager(DialogAnimationSettings dialogSettings, CharacterPresenter presenter)
    {
        (_dialogSettings, _presenter) = (dialogSettings, presenter);
        // The highlight is there from the start, though the character itself stays unseen until
        // SetEmotion succeeds.
        presenter.Select(new Highlight(CharacterPresenter.Instant));
    }

    public void SetEmotion(int index) => SetEmotion(index, _dialogSettings.SelectCharacterDuration);
    /// <summary>
    /// An emotion that is already shown or doesn't exist changes nothing. For an animated figure
    /// the duration only decides between looping and playing once.
    /// </summary>
    public void SetEmotion(int index, float duration) => _presenter.SwitchEmotion(index, duration);
    public abstract void Dispose();
}

public class DialogCharacterManager(
    DialogCharacterViewSettings characterSettings, DialogAnimationSettings dialogSettings, ICharacterInfoAsset characterAsset, IDialogCharacterView characterView, int side)
    : CharacterManager(dialogSettings, new DialogCharacterPresenter(characterView, characterAsset, side, characterSettings))
{
    public override void Dispose() => _presenter.Dispose();
}

public class DialogAnimatedCharacterManager(
    DialogCharacterViewSettings characterSettings, DialogAnimationSettings dialogSettings, IAnimatedCharacterInfoAsset characterAsset, IDialogAnimatedCharacterView characterView, int side)
    : CharacterManager(dialogSettings, new DialogAnimatedCharacterPresenter(characterSettings, characterView, characterAsset, side))
{
    /// <summary>Its wizard lets go of view and figure.</summary>
    public override void Dispose() { }
}
