using System;
using Engine;

namespace Velmora.UI;

/// <summary>A button of a menu that its presenter shows and hides.</summary>
public interface IMenuButton
{
    event Action OnClick;

    bool IsEnabled { get; }

    void SetEnable(bool enabled);
}

public class DefaultMenuButton : Selectable, IMenuButton, IClickable, ISubmittable
{
    public Button m_Button;

    /// <summary>Comes and goes with the button; without it, the button's own object does.</summary>
    public Rectangle m_RootRect;
    public bool m_EnabledOnAwake;

    public event Action OnClick;

    public bool IsEnabled { get; private set; }

    public void SetEnable(bool enabled)
    {
        if (enabled != IsEnabled)
            ForceSetEnable(enabled);
    }

    public void ForceSetEnable(bool enabled)
    {
        IsEnabled = enabled;
        (m_RootRect.IfAlive()?.SceneObject ?? m_Button.IfAlive()?.SceneObject)?.Active = enabled;
    }

    // A button on the same object hears the pointer by itself.
    bool PassesOn => m_Button != null && m_Button.SceneObject != SceneObject;

    public void OnPointerClick(PointerEvent pointer)
    {
        if (PassesOn)
            m_Button.OnPointerClick(pointer);
    }

    public void OnSubmit(PointerEvent keys)
    {
        if (PassesOn)
            m_Button.OnSubmit(keys);
    }

    protected override void OnCreated()
    {
        m_Button.IfAlive()?.OnClick.Add(RaiseClick);
        ForceSetEnable(m_EnabledOnAwake);
    }

    protected override void OnDestroyed() => m_Button?.OnClick.Remove(RaiseClick);

    void RaiseClick() => OnClick?.Invoke();
}
