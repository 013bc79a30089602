using System;
using System.Collections;
using Engine;
using RorirIzido;

namespace Meta.Story;

/// <summary>Types one text, a step each frame.</summary>
public class InputString(string text, float char_time, Action<string> onTextChange) : IEnumerator
{
    public Action OnInputStart;

    float CurrentTimer;
    bool IsCompleted;

    public bool IsStarted { get; private set; }
    public object Current => null;

    /// <summary>The next step shows all of it.</summary>
    public void Break() => IsCompleted = true;
    public void Reset() { }

    /// <summary>True while letters are left.</summary>
    public bool MoveNext()
    {
        if (!IsStarted)
        {
            IsStarted = true;
            OnInputStart?.Invoke();
        }
        CurrentTimer += World.Current.Time.Delta;
        var shown = IsCompleted ? text.Length : (int)Math.Min(MathF.Round(CurrentTimer / char_time), text.Length);
        onTextChange(text[..shown]);
        return shown < text.Length;
    }
}

/// <summary>Types a dialog's phrases one after another, as the player asks for them. Skipped, it still starts every phrase that is left.</summary>
public class DialogAction : CTween
{
    const float CharInputTime = 0.02f;

    readonly Dialog m_Dialog;
    readonly Func<bool> ButtonDownPredicate;
    readonly Func<bool> WaitAnimationPredicate;
    readonly Action<string> OnTextChange;
    readonly Action<int, int> OnChangeCharacter;

    InputString InputString;
    int CurrentPhrase;

    /// <param name="dialog">With at least one phrase.</param>
    /// <param name="buttonDownPredicate">Uses up the player's tap.</param>
    /// <param name="waitAnimationPredicate">Holds everything while it is true.</param>
    /// <param name="onTextChange">Hears what is to be seen of the phrase.</param>
    /// <param name="onChangeCharacter">Hears speaker and emotion of every phrase but the first.</param>
    public DialogAction(Dialog dialog, Func<bool> buttonDownPredicate, Func<bool> waitAnimationPredicate, Action<string> onTextChange, Action<int, int> onChangeCharacter)
    {
        m_Dialog = dialog;
        ButtonDownPredicate = buttonDownPredicate;
        WaitAnimationPredicate = waitAnimationPredicate;
        (OnTextChange, OnChangeCharacter) = (onTextChange, onChangeCharacter);
        InputString = TypewriterOf(dialog[0]);
    }

    public override void Destroy(bool complete)
    {
        if (IsDestroyed)
            return;
        base.Destroy(complete);
        if (!complete || InputString is null)
            return;
        for (var i = CurrentPhrase + (InputString.IsStarted ? 1 : 0); i < m_Dialog.Count; i++)
            m_Dialog[i].onStart?.Raise();
    }

    protected override bool Validate()
    {
        if (WaitAnimationPredicate())
            return true;
        if (InputString is null)
            return false;
        var isTyping = InputString.MoveNext();
        if (!ButtonDownPredicate())
            return true;
        if (isTyping)
            InputString.Break();
        else
            InputString = GetNextString();
        return true;
    }

    InputString GetNextString()
    {
        if (++CurrentPhrase == m_Dialog.Count)
            return null;
        var phrase = m_Dialog[CurrentPhrase];
        OnChangeCharacter(phrase.Character, phrase.Emotion);
        return TypewriterOf(phrase);
    }

    InputString TypewriterOf(DialogPhrase phrase) => new(phrase.Text, CharInputTime, OnTextChange) { OnInputStart = () => phrase.onStart?.Raise() };
}
