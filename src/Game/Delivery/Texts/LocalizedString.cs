using System;
using Engine;

namespace Game.Delivery;

/// <summary>A text of a table, in the player's language.</summary>
[Stored]
public class LocalizedString
{
    public string m_Tag = "";
    public string m_Key = "";

    static LocalizedString() => World.OnNewWorld(() => Translate = (_, _) => null);

    public LocalizedString() { }

    public LocalizedString(string tag, string key) => (m_Tag, m_Key) = (tag, key);

    /// <summary>Looks up the text of a table and key, or nothing. Set by whoever holds the tables.</summary>
    public static Func<string, string, string> Translate { get; set; }

    public static implicit operator LocalizedString(TextKey text) => new(text.Table, text.Key);

    public static implicit operator string(LocalizedString text) =>
        text is null or { m_Tag: "" } or { m_Key: "" } ? "" : Translate(text.m_Tag, text.m_Key) ?? $"Key {text.m_Key} not found!";

    public override string ToString() => this;
}
