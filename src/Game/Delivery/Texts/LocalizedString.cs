using System;
using System.Globalization;
using System.Linq;
using System.Runtime.CompilerServices;
using Engine;
using Game.Foundation;

namespace Game.Delivery;

/// <summary>A text of a table, in the player's language.</summary>
[Stored]
public class LocalizedString
{
    /// <summary>Those that somebody listens to. Held weakly: nobody destroys a text.</summary>
    static readonly ConditionalWeakTable<LocalizedString, object> heard = [];

    public string m_Tag = "";
    public string m_Key = "";

    Action<string> textUpdated;

    static LocalizedString() => World.OnNewWorld(heard.Clear);

    public LocalizedString() { }

    /// <summary>The text of the first table that has the key now.</summary>
    public LocalizedString(string key) : this(TranslationManager.FindTag(key), key) { }

    public LocalizedString(string tag, string key) => (m_Tag, m_Key) = (tag, key);

    /// <summary>Tells the new text when its table or the language changes.</summary>
    public event Action<string> OnTextUpdated
    {
        add
        {
            textUpdated += value;
            heard.AddOrUpdate(this, null);
        }
        remove => textUpdated -= value;
    }

    public string Tag => m_Tag;
    public string Key => m_Key;

    /// <summary>Whether the key was found when it was last turned into a text.</summary>
    public bool IsValid { get; set; }

    public bool IsEmpty => string.IsNullOrEmpty(m_Tag) || string.IsNullOrEmpty(m_Key);

    public static implicit operator LocalizedString(TextKey text) => new(text.Table, text.Key);

    public static implicit operator string(LocalizedString text)
    {
        if (text is null || text.IsEmpty)
            return "";
        text.IsValid = TranslationManager.Translate(text.m_Key, text.m_Tag, out var translation);
        return translation;
    }

    /// <summary>Puts values in the places {0}, {1}, … of a mask. One that is broken, or asks for more values, is shown as it is.</summary>
    public static string Fill(string mask, params object[] values)
    {
        try
        {
            return string.Format(CultureInfo.InvariantCulture, mask ?? "", values);
        }
        catch (FormatException)
        {
            EngineLog.Warning($"The text \"{mask}\" doesn't take {values.Length} values");
            return mask;
        }
    }

    /// <summary>The text with values in its places {0}, {1}, …; never throws.</summary>
    public string Format(params object[] values) => Fill(this, values);

    /// <summary>The text as its table has it, untouched by the language's handler.</summary>
    public string Raw() => IsEmpty ? "" : TranslationManager.TranslateRaw(m_Key, m_Tag);

    public string ToUpper() => ToString().ToUpperInvariant();
    public string ToLower() => ToString().ToLowerInvariant();
    public override string ToString() => this;

    public void InvokeOnTextUpdated() => textUpdated?.Tell(ToString());

    internal static void Localization_OnTranslationChanged(string tag)
    {
        foreach (var (text, _) in heard.Where(entry => entry.Key.m_Tag == tag).ToList())
            text.InvokeOnTextUpdated();
    }
}
