using Engine;

namespace Game.Shop;

/// <summary>The picture of a reward, with a badge when there is more than one.</summary>
public class BonusRewardView : Component
{
    public Image m_Icon;
    public SceneObject m_CountBadge;
    public Text m_CountText;

    public void SetReward(Sprite sprite, int count, string countText)
    {
        m_Icon.Sprite = sprite;
        m_CountBadge.Active = count > 1;
        m_CountText.Content = countText;
    }
}
