using System;
using System.Numerics;
using Engine;
using RorirIzido.Extentions;

namespace Meta.Rooms;

public delegate void FurnitureButtonAction(int index);

/// <summary>Shows one design of a piece, in a frame while it is the chosen one.</summary>
public class FurnitureEditButton : Component
{
    public Image Icon;
    public Image Frame;
    public Button m_Button;
    public Color Clear = Color.White.WithAlpha(0);

    FurnitureButtonAction OnFurnitureButtonClick;
    Guid m_TweenID;

    public Vector2 Position => Icon.Transform.Position.AsVector2();

    public void SetInfo(FurnitureButtonAction click_callback, int index, Sprite icon)
    {
        OnFurnitureButtonClick = click_callback;
        Icon.Sprite = icon;
        m_Button.OnClick = new();
        m_Button.OnClick.Add(() => OnFurnitureButtonClick(index));
    }

    public void ShowFrame(bool show) => Game.Ui.Tweening.Replace(ref m_TweenID, () => Frame.DOColor(show ? Color.White : Clear, 0.1f));

    [Operation] public void ClickButton() => m_Button.OnClick.Raise();

    public void UnloadIcon()
    {
        Icon.Sprite.Release();
        Icon.Sprite = null;
    }
}
