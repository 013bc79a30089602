namespace Engine;

public static class Addresses
{
    /// <summary>Opens a web page or a new mail outside the game. Any other kind of address could start a program and is refused.</summary>
    public static bool Open(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https" or "mailto"))
        {
            EngineLog.Warning($"refused to open \"{address}\"");
            return false;
        }
        World.Current.Device.OpenAddress(uri.AbsoluteUri);
        return true;
    }
}
