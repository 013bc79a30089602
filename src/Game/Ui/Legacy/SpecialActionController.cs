using System;
using Engine;

namespace Game.Ui;

/// <summary>A button that arms a special action on the board, and tells how many are left.</summary>
public class SpecialActionController : Component
{
    static readonly Color Armed = new(1, 0.92f, 0.016f);

    public Image button_image;
    public Text label;
    public string action_name = "";
    public int actions_count = 1;
    public bool active;

    public event Action OnSwap;

    public bool Active => active;

    public int ActionsCount
    {
        get => actions_count;
        set => (actions_count, label.Content) = (value, $"{action_name}: {value}");
    }

    [Operation]
    public void SwapState()
    {
        active = !active;
        button_image.Color = active ? Armed : Color.White;
        OnSwap?.Invoke();
    }
}
