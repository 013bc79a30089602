using System.Globalization;

namespace Engine;

/// <summary>A device that only remembers what was asked of it.</summary>
public sealed class ScriptedDevice : IDevice
{
    public string Name { get; init; } = "device";
    public string Clipboard { get; set; } = "";
    public List<string> OpenedAddresses { get; } = [];
    public CultureInfo Culture { get; set; } = CultureInfo.GetCultureInfo("en-US");
    public string Language => Culture.TwoLetterISOLanguageName;
    public bool IsOnline { get; set; } = true;
    public bool TakesText { get; private set; }
    public bool IsKeptAwake { get; private set; }
    public DeviceOrientation Orientation { get; set; }

    public void OpenAddress(string address) => OpenedAddresses.Add(address);
    public void BeginTextInput(Rect area) => TakesText = true;
    public void EndTextInput() => TakesText = false;
    public void KeepAwake() => IsKeptAwake = true;
}
