namespace Engine;

/// <summary>What the game asks of the machine that it runs on. The window gives the real one, <see cref="ScriptedDevice"/> serves tests.</summary>
public interface IDevice
{
    string Clipboard { get; set; }

    /// <summary>Opens a web address in the player's browser.</summary>
    void OpenAddress(string address);

    /// <summary>Text events come from now on; an input method shows its choices beside the area, in pixels from the lower left corner.</summary>
    void BeginTextInput(Rect area);

    void EndTextInput();
}
