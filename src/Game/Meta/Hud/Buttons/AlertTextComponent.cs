using Engine;

namespace Meta.Hud;

/// <summary>Lets a text flash and swell a few times.</summary>
public class AlertTextComponent : Component
{
    public Graphic m_Target;
    public int m_RepeatCount = 3;

    /// <summary>Seconds there, and as many back.</summary>
    public float m_Time = 0.2f;

    public float m_ScaleValue = 1.2f;
    public Color m_ChangeColor = new(1, 0, 0);

    Color? m_OldColor;
    Sequence? alert;

    [Operation]
    public void PlayTween()
    {
        if (alert is not { IsActive: true })
            alert = ShowAlert();
    }

    public Sequence ShowAlert()
    {
        m_OldColor ??= m_Target.Color;
        var rounds = new Sequence();
        for (var i = 0; i < m_RepeatCount; i++)
            rounds.Append(m_Target.ColorTo(m_ChangeColor, m_Time)).Join(Transform.ScaleTo(m_ScaleValue, m_Time))
                .Append(m_Target.ColorTo(m_OldColor.Value, m_Time)).Join(Transform.ScaleTo(1, m_Time));
        return rounds;
    }
}
