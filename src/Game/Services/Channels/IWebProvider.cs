using Engine;

namespace Game.Services;

/// <summary>Opens pages outside the game.</summary>
public interface IWebProvider
{
    void OpenURL(string url);
}

public class DefaultEngineWebProvider : IWebProvider
{
    public void OpenURL(string url) => Addresses.Open(url);
}
