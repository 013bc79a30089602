/*
 * Opens the currency panel with m_Text and gives it InvokeOnClick, which raises m_OnClick when the
 * panel calls it. GetFrame wraps this in an action, so the movie goes on once the opening has been
 * asked for.
 */
using Engine;
using Game.Delivery;
using Meta.Hud;
using RorirIzido;

namespace Meta.Story;

/// <summary>Lets Tamsin point at the Play button, and doesn't wait for the player.</summary>
public class StartGameFrame : Frame
{
    public NotEnoughCurrencyController m_NotEnoughCurrencyController;
    public LocalizedString m_Text = new();
    public SceneEvent m_OnClick = new();

    public override CTween GetFrame() => CTween.Action(() => m_NotEnoughCurrencyController.OpenPanelWithText(m_Text, InvokeOnClick));

    public override string GetName() => "[Start Game Panel]";

    public override string FindFault() => m_NotEnoughCurrencyController == null ? "it has no panel" : null;

    public void InvokeOnClick() => m_OnClick?.Raise();
}
