using System.Globalization;
using Engine;

namespace Rewards;

/// <summary>The count of a reward that a level uses.</summary>
public class BoosterRewardUIView : Component
{
    const float LowHeight = 60;
    const float TextHeightWhenLow = -25;

    public Text m_CountText;
    public string m_Prefix = "";

    public void SetCount(int count) => m_CountText.Content = m_Prefix + count.ToString(CultureInfo.InvariantCulture);

    protected override void OnEnabled()
    {
        if (Rectangle.SizeDelta.Y <= LowHeight)
            m_CountText.Rectangle.SizeDelta = m_CountText.Rectangle.SizeDelta with { Y = TextHeightWhenLow };
    }
}
