using System;
using Engine;
using Testing.Extentions;
using Attribute = GameCore.Attribute;

namespace Game.Tester;

/// <summary>A row of elements in a level, of which a tester chooses one to put on the cells tapped next.</summary>
public sealed class TestingBoostersPanel : Component
{
    /// <summary>The tester's switch that shows the rows.</summary>
    public const string Switch = "boosters_panel";

    public Toggle[] m_Toggles = [];

    /// <summary>One for each toggle.</summary>
    public Attribute[] m_Attributes = [];

    public bool BoosterIsSelected(out Attribute attribute)
    {
        var chosen = IsActive && Utils.PasswordIsActual() ? Array.FindIndex(m_Toggles, toggle => toggle.IsOn) : -1;
        attribute = chosen < 0 ? null : m_Attributes[chosen];
        return chosen >= 0;
    }

    protected override void OnCreated() => SceneObject.Active = Utils.GetToggle(Switch);
}
