namespace Engine;

/// <summary>A field's reference to content that is loaded only when it is needed. Stored as the content's key alone.</summary>
[Stored]
public sealed class ContentReference
{
    [Stored] string key = "";

    ContentHandle? handle;

    public ContentReference() { }
    public ContentReference(string key) => this.key = key;

    public string Key => key;
    public bool IsSet => key != "";

    /// <summary>The load under way or done; null before the first and after a release.</summary>
    public ContentHandle? Handle => handle is { IsValid: true } ? handle : null;

    /// <summary>What was loaded, or null.</summary>
    public object? Asset => Handle?.Result;

    /// <summary>Loads the content. Those who ask while a load runs share it; after a failed one it is tried again.</summary>
    public ContentHandle Load<T>() where T : class =>
        handle = Handle is { Status: not ContentStatus.Failed } held ? held : World.Current.Catalogue.Load<T>(key);

    public void Release()
    {
        Handle?.Release();
        handle = null;
    }
}
