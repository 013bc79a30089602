/*
 * Shows rewards as a row of preview widgets, borrowed in UpdateUI and given back in ClearUI. Each
 * widget comes from GetUI and goes back through Release, so a subclass that changes where widgets
 * come from has to change both, as the one with prepared widgets does. Previews records what is
 * out and tells ClearUI what to give back.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using OvellPlugins.Patterns.Pool;

namespace Rewards;

public interface IRewardsCollectionPreviewUI
{
    void UpdateUI(IEnumerable<IGameContent> rewardInfo);
    void ClearUI();
}

/// <summary>Shows a list of rewards without giving them.</summary>
public abstract class RewardsCollectionViewBehaviour : Component, IRewardsCollectionPreviewUI
{
    [NotStored] public readonly List<IRewardPreviewUI> Previews = [];

    protected abstract IPool<IRewardPreviewUI> ViewPool { get; }

    /// <summary>Adds them to those that are shown.</summary>
    public virtual void UpdateUI(IEnumerable<IGameContent> rewardInfo)
    {
        foreach (var info in rewardInfo ?? [])
        {
            var preview = GetUI(info);
            Previews.Add(preview);
            preview.UpdateUI(info);
            // A reused widget may still hold an earlier place among its siblings; moved to the
            // end, it follows the order of the list.
            if (preview is Component { SceneObject: { Parent: { } row } shown })
                shown.SiblingIndex = row.Children.Count - 1;
        }
    }

    public virtual void ClearUI()
    {
        // Widgets destroyed meanwhile are skipped, so that the pool gets no dead ones back.
        foreach (var preview in Previews.Where(Alive.Is))
            Release(preview);
        Previews.Clear();
    }

    protected virtual IRewardPreviewUI GetUI(IGameContent info) => ViewPool.Get();

    protected virtual void Release(IRewardPreviewUI preview) => ViewPool.Return(preview);
}

public class RewardUIView : RewardsCollectionViewBehaviour
{
    public RewardPreviewBase m_PreviewSample;
    public Transform m_Parent;

    IPool<IRewardPreviewUI> _viewPool;

    /// <summary>
    /// Made at first use, so sample and parent must be set by then; changing the fields later makes
    /// no new pool.
    /// </summary>
    protected override IPool<IRewardPreviewUI> ViewPool => _viewPool ??= new BehaviourPool<IRewardPreviewUI>(m_PreviewSample, m_Parent);
}

public class RewardPreviewDict : Dictionary<string, RewardPreviewBase>;

/// <summary>Has previews of their own for some kinds of reward. Those never serve another kind.</summary>
public class RewardUIViewWithMain : RewardUIView
{
    public RewardPreviewDict m_PreparedUIs = [];

    protected override IRewardPreviewUI GetUI(IGameContent info)
    {
        if (!m_PreparedUIs.TryGetValue(info.Key, out var prepared))
            return base.GetUI(info);
        prepared.SceneObject.Active = true;
        return prepared;
    }

    protected override void Release(IRewardPreviewUI preview)
    {
        // A prepared widget never came from the pool, so it is switched off and stays out of it.
        // In the pool it could be handed out for another key.
        if (preview is RewardPreviewBase prepared && m_PreparedUIs.ContainsValue(prepared))
            prepared.SceneObject.Active = false;
        else
            base.Release(preview);
    }
}
