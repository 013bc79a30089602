namespace Engine;

/// <summary>A control that raises an event when it is clicked, or chosen with a key.</summary>
public class Button : Selectable, IClickable, ISubmittable
{
    /// <summary>May be replaced as a whole, and raised by code.</summary>
    public SceneEvent OnClick = new();

    public virtual void OnPointerClick(PointerEvent pointer) => Click();

    public virtual void OnSubmit(PointerEvent keys) => Click();

    void Click()
    {
        if (IsUsable)
            OnClick.Raise();
    }
}
