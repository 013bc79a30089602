using System;
using Engine;

namespace Game.Delivery;

public sealed class LocalizedTextEvent : SceneEvent<string>;

/// <summary>Hands a text to what is bound to it, such as a label: when it is enabled, and whenever the language changes.</summary>
public sealed class Translator : Component
{
    public LocalizedString m_String = new();
    public LocalizedTextEvent m_OnTextChanged = new();

    /// <summary>For the text's places {0}, {1}, …</summary>
    public string[] m_Values = [];

    LocalizedString followed;

    /// <summary>An enabled translator shows the new text from the next time that it is enabled; <see cref="Show"/> does at once.</summary>
    public static Translator AddComponent(SceneObject gameObject, string tag, string key)
    {
        var translator = gameObject.Get<Translator>() ?? gameObject.Add<Translator>();
        translator.m_String = new(tag, key);
        return translator;
    }

    public void Show(LocalizedString text, params object[] values)
    {
        m_String = text ?? new();
        m_Values = Array.ConvertAll(values, value => LocalizedString.Fill("{0}", value));
        InvokeOnTextChanged();
        if (followed is not null)
            Follow(m_String);
    }

    public void InvokeOnTextChanged() => InvokeOnTextChanged(m_String);
    public void InvokeOnTextChanged(string text) => m_OnTextChanged.Raise(m_Values.Length == 0 ? text : LocalizedString.Fill(text, m_Values));

    protected override void OnEnabled()
    {
        InvokeOnTextChanged();
        Follow(m_String);
    }

    protected override void OnDisabled() => Follow(null);

    void Follow(LocalizedString text)
    {
        followed?.OnTextUpdated -= InvokeOnTextChanged;
        followed = text;
        followed?.OnTextUpdated += InvokeOnTextChanged;
    }
}

public static class Labels
{
    /// <summary>Lets a label show a text in the player's language, now and after it changes. For content and for running code alike.</summary>
    public static Text Translate(this Text label, LocalizedString text, params object[] values)
    {
        TranslatorOf(label).Show(text, values);
        return label;
    }

    /// <inheritdoc cref="Translate(Text, LocalizedString, object[])"/>
    public static TextMesh Translate(this TextMesh label, LocalizedString text, params object[] values)
    {
        TranslatorOf(label).Show(text, values);
        return label;
    }

    static Translator TranslatorOf(Component label)
    {
        if (label.SceneObject.Get<Translator>() is { } known)
            return known;
        var translator = new Translator();
        translator.m_OnTextChanged.Bind(label, nameof(Text.Content));
        return label.SceneObject.Add(translator);
    }
}
