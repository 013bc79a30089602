using Game.Delivery;

/// <summary>Names one text: a table of texts and the key of its line.</summary>
public readonly record struct TextKey(string Table, string Key)
{
    /// <summary>What it says in the player's language, now. A label that is to follow the language takes the key itself.</summary>
    public string Text => (LocalizedString)this;

    /// <inheritdoc cref="LocalizedString.Format"/>
    public string Format(params object[] values) => ((LocalizedString)this).Format(values);

    public override string ToString() => Text;
}
