using System.Globalization;
using System.Net.NetworkInformation;

namespace Engine;

public enum DeviceOrientation { Unknown, Portrait, PortraitUpsideDown, LandscapeLeft, LandscapeRight, FaceUp, FaceDown }

/// <summary>What the game asks of the machine that it runs on. The window gives the real one, <see cref="ScriptedDevice"/> serves tests.</summary>
public interface IDevice
{
    /// <summary>Tells it from others that the player has. It is the same in every run, in whatever network.</summary>
    string Name { get; }

    string Clipboard { get; set; }

    /// <summary>Opens an address outside the game; called through <see cref="Addresses.Open"/>, which lets only harmless ones pass.</summary>
    void OpenAddress(string address);

    /// <summary>Text events come from now on; an input method shows its choices beside the area, in pixels from the lower left corner.</summary>
    void BeginTextInput(Rect area);

    void EndTextInput();

    /// <summary>From now on the screen doesn't go dark by itself.</summary>
    void KeepAwake();

    /// <summary>How it is held; a computer doesn't know.</summary>
    DeviceOrientation Orientation => DeviceOrientation.Unknown;

    CultureInfo Culture => CultureInfo.CurrentCulture;

    /// <summary>The language that the system speaks, in two letters: "de".</summary>
    string Language => CultureInfo.CurrentUICulture.TwoLetterISOLanguageName;

    /// <summary>Whether any network is up. The game asks <see cref="World.IsOnline"/>.</summary>
    bool IsOnline => NetworkInterface.GetIsNetworkAvailable();
}
