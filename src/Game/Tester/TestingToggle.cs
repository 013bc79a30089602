using Engine;
using Testing.Extentions;

namespace Game.Tester;

/// <summary>A switch of the testers' window, which stands for one of their stored toggles.</summary>
public sealed class TestingToggle : Component
{
    public string m_Key = "";
    public Toggle m_Toggle;

    protected override void OnCreated() => m_Toggle.OnValueChanged.Add(isOn => Utils.SetToggle(m_Key, isOn));
    protected override void OnEnabled() => m_Toggle.IsOn = Utils.GetToggle(m_Key);
}
