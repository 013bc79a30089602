using Engine;

namespace Game.Foundation;

/// <summary>Clicks a button without a pointer, even one that can't be used now.</summary>
public class ButtonClicker : Component
{
    public Button m_Button;

    [Operation]
    public void ClickOnButton() => m_Button.OnClick?.Raise();
}
