namespace Engine;

/// <summary>Keeps at most one of its toggles on. None on at all is a fine beginning: it never chooses by itself.</summary>
public sealed class ToggleGroup : Component
{
    readonly List<Toggle> toggles = [];

    /// <summary>Whether the player may switch the last one off.</summary>
    [Stored, Operation] public bool AllowSwitchOff { get; set; }

    /// <summary>The active toggles of the group.</summary>
    public IReadOnlyList<Toggle> Toggles => toggles;

    public Toggle? Chosen => toggles.Find(static toggle => toggle.IsOn);

    /// <summary>Switches all off, whatever the player may do.</summary>
    [Operation]
    public void SetAllOff()
    {
        var allowed = AllowSwitchOff;
        AllowSwitchOff = true;
        foreach (var toggle in toggles.ToArray())
            toggle.IsOn = false;
        AllowSwitchOff = allowed;
    }

    internal void Add(Toggle toggle)
    {
        if (toggles.Contains(toggle))
            return;
        toggles.Add(toggle);
        if (toggle.IsOn)
            SwitchOthersOff(toggle);
    }

    internal void Remove(Toggle toggle) => toggles.Remove(toggle);

    internal bool AllowsOff(Toggle toggle) =>
        AllowSwitchOff || toggles.Exists(other => other != toggle && other.IsOn);

    internal void SwitchOthersOff(Toggle chosen)
    {
        foreach (var toggle in toggles.ToArray())
            if (toggle != chosen)
                toggle.IsOn = false;
    }
}
