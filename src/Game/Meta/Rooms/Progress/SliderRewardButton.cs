using Engine;
using Game.Ui;
using Rewards;

namespace Meta.Rooms;

/// <summary>A gift on a room's bar.</summary>
public class SliderReward(SerializableRewardContainer stage)
{
    /// <summary>The number of pieces that brings it.</summary>
    public int furnitureLvl = stage.lvl;

    public RewardCollection rewards = stage.Rewards;

    /// <summary>Its marker, if it has one.</summary>
    public SceneObject rewardItem;
}

/// <summary>The marker of a gift. A tap shows what is in it.</summary>
public class SliderRewardButton : Component
{
    static SliderRewardButton _activeToolTip;

    public RewardsCollectionViewBehaviour toolTip;
    public Sprite interimRewardIcon, rewardIcon;

    ShowHiddenUI _toolTipShower;

    static SliderRewardButton() => World.OnNewWorld(() => _activeToolTip = null);

    /// <summary>Puts a marker at a distance from the left end of a bar. False when the template is none.</summary>
    internal static bool Place(SliderReward reward, SceneObject template, Rectangle parent, float x, bool isInterim)
    {
        if (template.Get<SliderRewardButton>() is null)
            return false;
        var marker = reward.rewardItem = template.Clone(parent.SceneObject);
        marker.Active = true;
        marker.Get<SliderRewardButton>().Initialize(reward, null, isInterim);
        marker.Rectangle.AnchoredPosition = new(x, marker.Rectangle.Height / 2);
        return true;
    }

    /// <summary>A group that is given fades in place of the tooltip's own.</summary>
    public void Initialize(SliderReward reward, CanvasGroup sliderCanvasGroup, bool isInterimRewards)
    {
        _toolTipShower = Get<ShowHiddenUI>();
        if (sliderCanvasGroup != null)
            _toolTipShower.SetCanvasGroup(sliderCanvasGroup);
        toolTip.UpdateUI(reward.rewards.GetPreviews());
        var button = Get<Button>();
        button.IsSwitch = true;
        button.OnClick.Add(Click);
        Get<Image>().Sprite = isInterimRewards ? interimRewardIcon : rewardIcon;
    }

    public void ShowToolTip()
    {
        if (_activeToolTip != null && _activeToolTip != this)
            _activeToolTip.HideToolTip();
        _activeToolTip = this;
        _toolTipShower.Show();
    }

    public void HideToolTip()
    {
        if (_toolTipShower.IsShown)
            _toolTipShower.Hidden();
    }

    void Click()
    {
        if (_toolTipShower.IsShown)
            HideToolTip();
        else
            ShowToolTip();
    }
}
