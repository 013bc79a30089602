using System;
using Engine;
using Game.Delivery;
using Game.Foundation;
using OvellPlugins.Tweens;

namespace Meta.Story;

/// <summary>A text that comes in with a motion.</summary>
public interface IVFXTextField
{
    /// <summary>The motion has ended, or was broken off.</summary>
    event Action OnTextTyped;

    bool TypeInProgress { get; }

    void SetAnimationTime(float time);
    void TypeText(string text);
    void TypeText(string text, float animationTime);
    void Show(float animationTime);
    void Hide(float animationTime);
    void SetText(string text);
    void BreakCurrentTween(bool complete);
}

public abstract class DefaultVFXTextFiled : Component, IVFXTextField
{
    public float m_DefaultAnimationTime = 0.25f;
    public TextEvent m_OnTextChanged = new();

    CTween _tween;

    public event Action OnTextTyped;

    public bool TypeInProgress => _tween is not null;

    public void SetAnimationTime(float time) => m_DefaultAnimationTime = time;
    public void SetText(string text) => m_OnTextChanged.Raise(text);
    public void TypeText(string text) => TypeText(text, m_DefaultAnimationTime);
    public void TypeText(string text, float animationTime) => Play(() => CreateTextTween(text, animationTime));
    public virtual void Show(float animationTime) { }
    public virtual void Hide(float animationTime) { }

    public void BreakCurrentTween(bool complete)
    {
        if (_tween is null)
            return;
        _tween.Destroy(complete);
        if (!complete)
            End();
    }

    protected abstract CTween CreateTextTween(string text, float duration);

    protected void Play(Func<CTween> make)
    {
        BreakCurrentTween(complete: true);
        _tween = make().AddListenerOnComplete(End);
        _tween.Play();
    }

    void End()
    {
        _tween = null;
        OnTextTyped?.Invoke();
    }
}

/// <summary>Types a phrase letter by letter.</summary>
public class DialogMainTextField : DefaultVFXTextFiled
{
    /// <summary>The whole one that is typed, or was last.</summary>
    public string Phrase { get; private set; } = "";

    protected override CTween CreateTextTween(string text, float duration)
    {
        Phrase = text;
        return duration > 0
            ? CTween.DoValue(duration, part => SetText(Beginning(text, (int)MathF.Round(text.Length * part))))
            : CTween.Action(() => SetText(text));
    }

    // A rare letter of the player's name takes two places, and half of one would show as a box.
    static string Beginning(string text, int length)
    {
        var cutsLetter = length > 0 && char.IsHighSurrogate(text[length - 1]);
        return text[..(cutsLetter ? length - 1 : length)];
    }
}

/// <summary>Lays out the whole phrase from its first letter on, so that no word moves to another line while it is typed.</summary>
public sealed class TypedPhraseHandler : TextMeshHandler
{
    public override void ModifySettings(Text textComp, ref TextSettings settings) => settings.Shown = textComp.Content.Length;

    public override string ModifyText(Text textComp, string text) =>
        textComp.Get<DialogMainTextField>() is { Phrase: var phrase } && phrase.StartsWith(text, StringComparison.Ordinal) ? phrase : text;
}
