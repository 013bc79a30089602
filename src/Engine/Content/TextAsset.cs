namespace Engine;

/// <summary>A file of text as content holds it.</summary>
public sealed class TextAsset : EngineObject
{
    public string Text = "";

    TextAsset() { }

    public TextAsset(string name, string text) => (Name, Text) = (name, text);
}
