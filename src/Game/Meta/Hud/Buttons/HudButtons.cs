using Engine;
using Game.Ui;

namespace Meta.Hud;

public delegate void ButtonClickCallback();

/// <summary>Leads to the choice of rooms, or back to where the player came from.</summary>
public class RoomSelectionButton : InterfaceElement
{
    public Button m_GoToRoomSelectionButton;

    ButtonClickCallback m_ButtonClickCallback;

    public override void Initialize()
    {
        base.Initialize();
        m_GoToRoomSelectionButton.OnClick.Add(OnButtonClick);
    }

    /// <summary>Takes the place of the callback before.</summary>
    public void Subscribe(ButtonClickCallback callback) => m_ButtonClickCallback = callback;

    public void OnButtonClick() => m_ButtonClickCallback?.Invoke();
}

public class DailyBonusButton : InterfaceElement
{
    public Button m_DailyBonusButton;

    ButtonClickCallback m_ButtonClickCallback;

    public override void Initialize()
    {
        base.Initialize();
        m_DailyBonusButton.OnClick.Add(OnButtonClick);
    }

    /// <summary>Takes the place of the callback before.</summary>
    public void Subscribe(ButtonClickCallback callback) => m_ButtonClickCallback = callback;

    public void Unsubscribe() => m_ButtonClickCallback = null;

    public void OnButtonClick() => m_ButtonClickCallback?.Invoke();

    public void ActivateButton(bool active) => m_DailyBonusButton.SceneObject.Active = active;
}
