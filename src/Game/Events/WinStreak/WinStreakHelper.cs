using System;
using System.Numerics;
using Engine;
using Rewards;

namespace Game.Events;

/// <summary>Lays a stage's rewards into a grid.</summary>
public static class WinStreakHelper
{
    /// <summary>The last reward comes first. Gives its picture; null without rewards.</summary>
    public static Image CreateRewards(RewardCollection rewards, GridLayoutGroup layoutGroup, Image sample)
    {
        Image made = null;
        foreach (var reward in rewards)
        {
            var own = (reward as IHasRewardView)?.GetView();
            made = Put(own?.SceneObject ?? sample.SceneObject, layoutGroup, place: 0);
            if (own is null)
                made.Sprite = reward.Icon;
            else
                made.Get<BoosterRewardUIView>().SetCount(reward.Count);
        }
        return made;
    }

    public static void SetRewardsInLayout(RewardCollection rewards, GridLayoutGroup layoutGroup, Image sample, bool setCustomLayoutOnLast)
    {
        (layoutGroup.StartAxis, layoutGroup.Spacing) = (Axis.Horizontal, Vector2.Zero);
        SetRewardsInBigLayout(rewards, layoutGroup, sample, setCustomLayoutOnLast);
    }

    /// <param name="setCustomLayoutOnLast">A reward that would begin a row of its own stands in the middle; if it is the only one, as large as fits.</param>
    public static void SetRewardsInBigLayout(RewardCollection rewards, GridLayoutGroup layoutGroup, Image sample, bool setCustomLayoutOnLast)
    {
        var last = CreateRewards(rewards, layoutGroup, sample);
        var columns = layoutGroup.ConstraintCount;
        layoutGroup.ChildAlignment = TextAnchor.MiddleCenter;
        if (!setCustomLayoutOnLast || last is null || columns > 0 && rewards.Count % columns == 0)
            return;

        last.SceneObject.GetOrAdd<LayoutElement>().IgnoresLayout = true;
        var (area, place) = (layoutGroup.Rectangle, last.Rectangle);
        if (rewards.Count == 1)
            layoutGroup.CellSize = new(0.9f * Math.Min(Math.Min(area.Width, area.Height), last.Sprite.IfAlive()?.Texture.Height ?? area.Height));
        else
            layoutGroup.ChildAlignment = TextAnchor.UpperLeft;
        place.SetAnchors(new(0.5f), new(0.5f));
        place.AnchoredPosition = new(0, rewards.Count == 1 ? 0 : -layoutGroup.CellSize.Y / Math.Max(columns, 1));
        place.Size = layoutGroup.CellSize;
    }

    /// <summary>Two rewards, in opposite corners.</summary>
    public static void SetDiagonalRewards(RewardCollection rewards, GridLayoutGroup layoutGroup, Image sample)
    {
        CreateRewards(rewards, layoutGroup, sample);
        Put(sample.SceneObject, layoutGroup, place: 1).Enabled = false;
        Put(sample.SceneObject, layoutGroup, place: 2).Enabled = false;
        layoutGroup.Rectangle.Size = new(175, 200);
        layoutGroup.StartAxis = Axis.Vertical;
        layoutGroup.Spacing = new(-25, -10);
        layoutGroup.CellSize = new(100);
    }

    static Image Put(SceneObject sample, GridLayoutGroup layoutGroup, int place)
    {
        var copy = sample.Clone(layoutGroup.SceneObject);
        copy.Active = true;
        copy.SiblingIndex = place;
        return copy.Get<Image>();
    }
}
