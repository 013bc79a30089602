/*
 * Shows the contents of a gift as icons with counts, each in a preview cloned from one sample.
 * UpdateUI hides all previews and then takes one per content by its index. Clones stay in
 * RewardPreviews for reuse, so their number follows the largest gift shown so far.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Game.Ui;

namespace Meta.Hud;

public class RewardPreviewUIBubble : Component
{
    public Text m_CountText;
    public Image m_IconImage;

    public void UpdateUI(IGameContent content) => (m_CountText.Content, m_IconImage.Sprite) = (content.GetCountLabel(), content.Icon);
}

/// <summary>A bubble that tells what is in a gift.</summary>
public class RewardsCollectionPreviewUIBubble : Component
{
    public RewardPreviewUIBubble m_Sample;
    public Rectangle m_ParentRect;
    public PopupPanel m_Panel;

    public List<RewardPreviewUIBubble> RewardPreviews { get; } = [];

    /// <param name="position">In the world.</param>
    public void OpenAt(Vector3 position)
    {
        Transform.Position = position;
        m_Panel.OpenPanel();
    }

    public void Close() => m_Panel.ClosePanel();

    public void UpdateUI(IEnumerable<IGameContent> contents)
    {
        // The sample isn't in the list but has to be hidden with it, as it only serves for
        // cloning.
        foreach (var preview in RewardPreviews.Append(m_Sample))
            preview.SceneObject.Active = false;
        foreach (var (index, content) in contents.Index())
            PopSample(index).UpdateUI(content);
    }

    public RewardPreviewUIBubble PopSample(int index)
    {
        // Fills the list up to the index: with 2 previews, index 4 adds 3. Clones come from a
        // hidden sample, hence the activation below.
        while (RewardPreviews.Count <= index)
            RewardPreviews.Add(m_Sample.SceneObject.Clone(m_ParentRect.SceneObject).Get<RewardPreviewUIBubble>());
        RewardPreviews[index].SceneObject.Active = true;
        return RewardPreviews[index];
    }
}
