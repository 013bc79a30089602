/*
 * Keeps the cast of one side and who of them is speaking, and turns a change of speaker into
 * effects on the characters and a new name on the plate. AddCharacter fills the side first, under
 * the index that phrases use; SelectCharacter then swaps the speaker, and Deselect clears it and
 * hides the plate. The side disposes of the characters it was given.
 */
using System;
using System.Collections.Generic;

namespace Meta.Story;

/// <summary>The characters on one side of a dialog, side by side in the order in which they came, with the name plate that they share.</summary>
public class DialogSidePresenter(DialogSideSettings sideSettings, IVFXTextField characterNameField) : IDisposable
{
    readonly OrderedDictionary<int, IDialogCharacterPresenter> _characters = [];

    IDialogCharacterPresenter _currentCharacter;

    /// <summary>
    /// With a spacing of 200, the third character added stands at 400. An index that isn't on this
    /// side gives -200, as IndexOf returns -1.
    /// </summary>
    public float GetPosition(int index) => sideSettings.CharacterSpacing * _characters.IndexOf(index);

    public void AddCharacter(int index, IDialogCharacterPresenter presenter)
    {
        _characters.Add(index, presenter);
        // This must follow Add, since the position comes from the place in _characters.
        presenter.Select([new Move(0.01f, GetPosition(index))]);
    }

    public void SelectCharacter(int index, float time)
    {
        if (!_characters.TryGetValue(index, out var speaker) || speaker == _currentCharacter)
            return;
        _currentCharacter?.Deselect(CreateDeselectionEffects(time));
        _currentCharacter = speaker;
        characterNameField.TypeText(speaker.Name, time);
        (characterNameField as IHasPosition)?.SetPosition(GetPosition(index));
        speaker.Select(CreateSelectionEffects(time));
    }

    public void DeselectCharacter(float time)
    {
        _currentCharacter?.Deselect(CreateSelectionEffects(time));
        _currentCharacter = null;
    }

    public void Deselect(float time)
    {
        DeselectCharacter(time);
        characterNameField.Hide(time);
    }

    /// <summary>
    /// Throws for an index that wasn't added to this side.
    /// </summary>
    public void SetCharacterEmotion(int index, int emotion, float time) => _characters[index].SwitchEmotion(emotion, time);

    public void BreakAnimations(bool complete)
    {
        characterNameField.BreakCurrentTween(complete);
        _currentCharacter?.BreakAnimations(complete);
    }

    public void Dispose()
    {
        foreach (var character in _characters.Values)
            character.Dispose();
    }

    static IEffectInfo[] CreateSelectionEffects(float time) => [new Scale(time), new Highlight(time), new Order(time / 2)];

    IEffectInfo[] CreateDeselectionEffects(float time) => _characters.Count > 1 ? [new Scale(time), new Highlight(time)] : [new Scale(time)];
}
