using System;
using Engine;
using Game.Ui;

namespace Game.Events;

/// <summary>The kitten's button as an element of its own, for a HUD that has no column of events.</summary>
public sealed class FeedTheKittenButtonInterfacePart : InterfaceElement
{
    public Button m_Button;

    Action m_ButtonClickCallback;

    public override void Initialize()
    {
        base.Initialize();
        m_Button.OnClick.Add(() => m_ButtonClickCallback?.Invoke());
    }

    public void ActivateButton(bool value) => m_Button.SceneObject.Active = value;
    public void Subscribe(Action callback) => m_ButtonClickCallback = callback;

    public void Unsubscribe()
    {
        m_Button.OnClick.RemoveAll();
        m_ButtonClickCallback = null;
    }
}
