using System.Linq;
using Engine;

namespace Game.Ui;

/// <summary>A slider that lights segments up to its value. It tells every setting, also one that changes nothing.</summary>
public class SegmentedSlider : Slider
{
    public Image[] m_Segments = [];

    public Image[] Segments { get => m_Segments; set => m_Segments = value; }

    public void UpdateVisuals()
    {
        foreach (var (i, segment) in m_Segments.Index())
            segment.Enabled = NormalizedValue > (float)i / m_Segments.Length;
    }

    protected override void Set(float input, bool sendCallback = true)
    {
        base.Set(input, false);
        UpdateVisuals();
        if (sendCallback)
            OnValueChanged.Raise(Value);
    }
}
