using System.Numerics;
using Engine;
using GlobalExtentions.Math;
using RorirIzido;

namespace Game.Ui;

/// <summary>A button with an arrow to what is out of sight. It slides and fades in as its value goes from 0 to 1.</summary>
public class MoveToActiveButton : Component
{
    public Rectangle m_RectTransform;
    public CanvasGroup m_CanvasGroup;
    public Rectangle m_Arrow;
    public float m_OffsetDistance = 200;
    public Button m_Button;
    public CTweenEase m_Ease;
    public float m_Value;
    public bool m_InverArrowDirection;

    public float value { get => float.Clamp(m_Value, 0, 1); set => SetActivationValue(value); }

    /// <summary>Where it rests.</summary>
    public Vector2 anchoredPosition { get; set; }

    /// <summary>-1, 0 or 1.</summary>
    public int direction { get; set; }

    public SceneEvent onClick => m_Button.OnClick;

    /// <summary>It moves there with the next change of its value.</summary>
    public void SetupPostion(Vector2 anchorMin, Vector2 anchorMax, Vector2 anchoredPosition)
    {
        m_RectTransform.SetAnchors(anchorMin, anchorMax);
        this.anchoredPosition = anchoredPosition;
    }

    public void SetupDirection(int direction)
    {
        this.direction = int.Sign(m_InverArrowDirection ? -direction : direction);
        m_Arrow.LocalScale = new(this.direction, 1, 1);
    }

    [Operation]
    public void SetActivationValue(float value)
    {
        value = float.Clamp(value, 0, 1);
        if (value.NearTo(m_Value))
            return;
        m_Value = value;
        m_CanvasGroup.Alpha = value;
        m_CanvasGroup.BlocksPointer = value > 0;
        var away = 1 - CTween<float>.GetEasedMethod(m_Ease)(value);
        m_RectTransform.AnchoredPosition = anchoredPosition - new Vector2(away * m_OffsetDistance * direction, 0);
    }
}
