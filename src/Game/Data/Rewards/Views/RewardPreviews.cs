/*
 * Hands a reward's icon and count label to a preview widget: UpdateUI reads them from the content,
 * and the subclass decides how they appear. The simple one sets an image and raises a text event
 * with the label.
 */
using Engine;
using Game.Foundation;

namespace Rewards;

public interface IRewardPreviewUI
{
    void UpdateUI(IGameContent rewardInfo);
}

/// <summary>Shows one reward without giving it.</summary>
public abstract class RewardPreviewBase : Component, IRewardPreviewUI
{
    public virtual void UpdateUI(IGameContent rewardInfo)
    {
        SetRewardIcon(rewardInfo.Icon);
        SetCountLabel(rewardInfo.Count, rewardInfo.GetCountLabel());
    }

    public abstract void SetCountLabel(int count, string countText);
    public abstract void SetRewardIcon(Sprite icon);
}

public class SimpleRewardPreview : RewardPreviewBase
{
    public Image m_IconImage;

    /// <summary>What the count stands on.</summary>
    public Rectangle m_CountBack;
    public TextEvent m_SetCountText = new();

    public override void SetRewardIcon(Sprite icon) => m_IconImage.IfAlive()?.Sprite = icon;

    public override void SetCountLabel(int count, string countText)
    {
        // A count of zero or less hides the backing, but the text is still raised below.
        m_CountBack.IfAlive()?.SceneObject.Active = count > 0;
        m_SetCountText?.Raise(countText);
    }
}
