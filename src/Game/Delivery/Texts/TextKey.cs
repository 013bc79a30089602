/// <summary>Names one text: a table of texts and the key of its line.</summary>
public readonly record struct TextKey(string Table, string Key);
