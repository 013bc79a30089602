/*
 * Ties the parts of a dropdown line together for the list that fills it, and selects the line when
 * the pointer enters. Cancelling closes the dropdown it belongs to.
 */
using Engine;

namespace OvellPlugins.UI;

/// <summary>One line of an open dropdown.</summary>
public class DropdownItem : Component, IHoverable, ISubmittable
{
    public Text m_Text;
    public Image m_Image;
    public Toggle m_Toggle, m_StartedToggle, m_CompletedToggle;

    public Text text => m_Text;
    public Image image => m_Image;
    public Rectangle rectTransform => Rectangle;
    public Toggle toggle => m_Toggle;
    public Toggle started_toggle => m_StartedToggle;
    public Toggle completed_toggle => m_CompletedToggle;

    public void OnPointerEnter(PointerEvent pointer) => World.Interaction.Select(SceneObject);
    public void OnPointerExit(PointerEvent pointer) { }

    // The toggle takes that.
    public void OnSubmit(PointerEvent keys) { }

    public void OnCancel(PointerEvent keys)
    {
        // Climbs from the line itself to the topmost parent without stopping at the first match,
        // so a dropdown around another one is hidden too.
        for (var above = SceneObject; above is not null; above = above.Parent)
            above.Get<MultiselectDropdown>()?.Hide();
    }
}
