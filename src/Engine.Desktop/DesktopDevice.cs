using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>The player's computer, as far as the window's library knows it.</summary>
sealed unsafe class DesktopDevice(GameWindow window) : IDevice
{
    static readonly string[] openedSchemes = [Uri.UriSchemeHttp, Uri.UriSchemeHttps, Uri.UriSchemeMailto];

    public string Name { get; } = ComputerId.Find();

    public string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    public void OpenAddress(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || !openedSchemes.Contains(uri.Scheme))
            EngineLog.Error($"\"{address}\" is not opened: it is no web or mail address");
        else if (!SDL_OpenURL(uri.AbsoluteUri))
            EngineLog.Error($"{uri.AbsoluteUri} can't be opened: {SDL_GetError()}");
    }

    public void BeginTextInput(Rect area)
    {
        var corner = window.ToWindow(new(area.X, area.Max.Y));
        var size = window.ToWindow(new(area.Max.X, area.Y)) - corner;
        var place = new SDL_Rect { x = (int)corner.X, y = (int)corner.Y, w = (int)size.X, h = (int)size.Y };
        SDL_SetTextInputArea(window.Handle, &place, 0);
        SDL_StartTextInput(window.Handle);
    }

    public void EndTextInput() => SDL_StopTextInput(window.Handle);

    public void KeepAwake() => SDL_DisableScreenSaver();
}
