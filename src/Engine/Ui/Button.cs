namespace Engine;

/// <summary>A control that raises an event when it is clicked, or chosen with a key.</summary>
public class Button : Selectable, IClickable, ISubmittable
{
    /// <summary>May be replaced as a whole, and raised by code.</summary>
    public SceneEvent OnClick = new();

    /// <summary>Clicks it wherever the keys go to, as long as the pointer could.</summary>
    public Key Shortcut;

    /// <summary>The same, where going on and going back are one.</summary>
    public Key OtherShortcut;

    public virtual void OnPointerClick(PointerEvent pointer) => Click();

    public virtual void OnSubmit(PointerEvent keys) => Click();

    void Click()
    {
        if (IsUsable)
            OnClick.Raise();
    }
}
