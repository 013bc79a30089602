/*
 * Runs a dialog from its first phrase to the closed window, and keeps the window for the next one.
 * Run creates the view if there is none, casts the characters to their sides and opens it; once
 * open, the view calls RunNextPhrase, and from then on MoveNext chooses between completing,
 * advancing and closing. A normal close, an empty dialog and a failed view creation meet in
 * CompleteCurrentDialog, which clears the cast and _asset and then raises OnDialogCompleted. While
 * _opened is false, taps and late callbacks do nothing.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using OvellPlugins.Patterns.Factory;
using OvellPlugins.Patterns.Factory.Scene;

namespace Meta.Story;

/// <summary>Takes one dialog after another through its window: a tap completes a phrase, the next goes on.</summary>
public class DialogPresenter(
    IFactory<IDialogView> viewFactory, DialogAnimationSettings dialogSettings, DialogCharacterViewSettings viewSettings, DialogSideSettings sideSetting,
    CharacterInfoAsset[] mainCharacters) : IDisposable
{
    public const string Signature = "Dialog Presenter";

    readonly List<DialogSidePresenter> _dialogSidePresenters = [];
    readonly Dictionary<int, int> _charIndexToSide = [];

    DialogAsset _asset;
    IDialogView _view;
    /// <summary>
    /// Index of the next phrase to start, so the one on show is _currentPhrase - 1: while the first
    /// is typed this is 1, and OnPhraseEnded reports 0.
    /// </summary>
    int _currentPhrase;
    int? _currentCharacter;
    DialogSidePresenter _currentSide;
    bool _opened;

    /// <summary>The window has closed.</summary>
    public event Action OnDialogCompleted;
    public event Action<int> OnPhraseStarted;

    /// <summary>Its typing is over, by itself or cut short.</summary>
    public event Action<int> OnPhraseEnded;

    public bool IsRunning => _asset != null;

    Dialog Dialog => _asset.GetDialog();
    IVFXTextField Field => _view.DialogTextField;

    /// <summary>
    /// An empty dialog completes inside this call, so listeners must subscribe to OnDialogCompleted
    /// beforehand.
    /// </summary>
    public void Run(DialogAsset asset)
    {
        _asset = asset;
        if (Dialog.Count == 0)
        {
            EngineLog.Error($"[{Signature}]: Dialog asset '{asset}' is empty!");
            CompleteCurrentDialog();
        }
        else if (_view is not null)
            CreateCharactersAndOpen();
        else
            viewFactory.CreateAsync(OnViewCreated);
    }

    public void MoveNext()
    {
        if (!_opened || _view.OpeningInProcess)
            return;
        if (Field.TypeInProgress)
            BreakAnimations(complete: true);
        else if (_currentPhrase < Dialog.Count)
            RunNextPhrase();
        else
            CloseDialog();
    }

    /// <summary>Skips what is left; phrases that never started tell nobody.</summary>
    public void Break()
    {
        if (!_opened || _asset.DisableSkip)
            return;
        // Breaking off the text without completing it still raises OnTextTyped, so the phrase
        // under way reports its end before the window closes.
        if (Field.TypeInProgress)
            BreakAnimations(complete: false);
        CloseDialog();
    }

    public void Dispose()
    {
        _opened = false;
        DismissCast();
    }

    void OnViewCreated(IDialogView view, bool isCreated)
    {
        if (!isCreated)
        {
            CompleteCurrentDialog();
            return;
        }
        // Field reads through _view, so this must be set before the subscription to OnTextTyped.
        // Later dialogs reuse the view and skip this method, which keeps the handlers from being
        // added twice.
        _view = view;
        view.Initialize();
        view.OnMoveNextButtonClick += MoveNext;
        view.OnBreakButtonClick += Break;
        Field.OnTextTyped += () => OnPhraseEnded?.Invoke(_currentPhrase - 1);
        CreateCharactersAndOpen();
    }

    void CreateCharactersAndOpen()
    {
        _currentPhrase = 0;
        _currentCharacter = null;
        _currentSide = null;
        Field.SetText("");
        // The sides must exist before Cast, which picks one by number; their order, left then
        // right, comes from CharacterNameFields.
        _dialogSidePresenters.AddRange(_view.CharacterNameFields.Select(name => new DialogSidePresenter(sideSetting, name)));
        for (var i = 0; i < _asset.CharactersCount; i++)
            Cast(i, _asset.GetCharacter(i));
        _view.DisableBreakAction(_asset.DisableSkip);
        // Set before Open, since RunNextPhrase returns at once while it is false.
        _opened = true;
        _view.Open(RunNextPhrase, _asset.m_Pause);
    }

    void Cast(int index, DialogAsset.DialogCharacter character)
    {
        if (character.infoAsset == null)
            return;
        // A side of 3 becomes 1, and -2 becomes 0. A character without a record gets no entry
        // here, so its phrases are shown with no speaker selected.
        var side = _charIndexToSide[index] = Math.Clamp(character.side, 0, 1);
        var view = _view.CharacterViewFactory.Create(new BehaviourFactoryArgs(_view.Sides[side]));
        var record = Array.Find(mainCharacters, main => main.Name == character.infoAsset.Name) ?? character.infoAsset;
        var presenter = new DialogCharacterPresenter(view, record, side, viewSettings);
        presenter.SetDefaultStatement();
        _dialogSidePresenters[side].AddCharacter(index, presenter);
    }

    void RunNextPhrase()
    {
        if (!_opened || _currentPhrase >= Dialog.Count)
            return;
        OnPhraseStarted?.Invoke(_currentPhrase);
        var phrase = Dialog[_currentPhrase++];
        var time = dialogSettings.SelectCharacterDuration;
        // A phrase of nobody who is there is still shown.
        if (_charIndexToSide.TryGetValue(phrase.Character, out var side))
        {
            // Select comes first because it sets _currentSide, which then receives the emotion.
            Select(side, phrase.Character, time);
            _currentSide.SetCharacterEmotion(phrase.Character, phrase.Emotion, time);
        }
        // Each replacement works on the result of the one before, so their order in the list
        // counts. The typing time below uses the replaced text: 40 characters at 0.05 seconds each
        // take 2 seconds.
        var text = _asset.Replaces.Aggregate(phrase.Text, (replaced, replacer) => replacer.Replace(replaced));
        Field.Show(time);
        Field.TypeText(text, dialogSettings.SingleCharacterTypeDuration * text.Length);
        phrase.onStart?.Raise();
    }

    void Select(int side, int character, float time)
    {
        if (character == _currentCharacter)
            return;
        // A change of side also hides the old side's plate; within one side, SelectCharacter
        // deselects the earlier speaker itself.
        if (_currentSide != _dialogSidePresenters[side])
            _currentSide?.Deselect(time);
        _currentSide = _dialogSidePresenters[side];
        _currentCharacter = character;
        _currentSide.SelectCharacter(character, time);
        _view.ShowTail(side, _currentSide.GetPosition(character));
    }

    void BreakAnimations(bool complete)
    {
        Field.BreakCurrentTween(complete);
        _currentSide?.BreakAnimations(complete);
    }

    void CloseDialog()
    {
        // Cleared first, so that taps during the closing motion do nothing.
        _opened = false;
        Dialog.CompleteDialog();
        _view.Close(CompleteCurrentDialog);
    }

    void CompleteCurrentDialog()
    {
        DismissCast();
        Array.ForEach(mainCharacters, character => character.UnloadAll());
        // Cleared before the event, so that a listener may call Run at once; a cleanup after the
        // event would hit the new dialog.
        _asset = null;
        OnDialogCompleted?.Invoke();
    }

    void DismissCast()
    {
        _dialogSidePresenters.ForEach(side => side.Dispose());
        _dialogSidePresenters.Clear();
        _charIndexToSide.Clear();
    }
}
