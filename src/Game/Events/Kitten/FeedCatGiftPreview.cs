using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using DataManagement;
using Engine;
using Rewards;

namespace Game.Events;

/// <summary>A gift on the kitten's bar. A click shows what is in it.</summary>
public sealed class FeedCatGiftPreview : Component
{
    const float ClickTime = 0.15f;

    public Image m_GiftIcon;
    public SimpleRewardPreview m_RewardTemplate;
    public Transform m_GiftsAnchor;
    public Transform m_Bubble;

    Tween bubbleTween;
    List<FeedCatGiftPreview> gifts = [];

    /// <summary>Stands copies of itself along a bar, one for each of today's gifts that has a picture and rewards.</summary>
    /// <param name="bar">Its parent gets them.</param>
    /// <param name="width">Of the whole way to the goal.</param>
    /// <param name="offset">How far the last one is pulled back, and how high all stand.</param>
    /// <param name="pictures">One for each gift.</param>
    /// <param name="rewards">The same.</param>
    public List<FeedCatGiftPreview> LineUp(Image bar, float width, Vector2 offset, IEnumerable<Sprite> pictures, IEnumerable<RewardCollection> rewards)
    {
        var kitten = DataManager<EventDataManager>.Data.GetEvent<FeedKittenEventData>();
        var goal = kitten.GetEventMaxValue();
        List<FeedCatGiftPreview> all = [];
        foreach (var (wins, picture, collection) in kitten.GetGifts().Zip(pictures, rewards))
        {
            var gift = SceneObject.Clone(bar.SceneObject.Parent).Get<FeedCatGiftPreview>();
            gift.SceneObject.Rectangle.AnchoredPosition = new(width / goal * wins - (wins == goal ? offset.X : 0), offset.Y);
            gift.Init(picture, collection);
            gift.SetGifts(all);
            all.Add(gift);
        }
        return all;
    }

    public void Init(Sprite giftIcon, RewardCollection collection)
    {
        m_Bubble.LocalScale = Vector3.Zero;
        m_GiftIcon.Sprite = giftIcon;
        foreach (var reward in collection)
        {
            var line = m_RewardTemplate.SceneObject.Clone(m_GiftsAnchor.SceneObject);
            line.Get<SimpleRewardPreview>().UpdateUI(reward);
            line.Active = true;
        }
        SceneObject.Active = true;
    }

    /// <summary>All of the same bar.</summary>
    public void SetGifts(List<FeedCatGiftPreview> list) => gifts = list;

    public Tween ScaleGifts(float value, float time)
    {
        bubbleTween.Kill();
        return bubbleTween = m_Bubble.ScaleTo(value, time);
    }

    [Operation]
    public void Click()
    {
        if (m_Bubble.LocalScale.X == 1)
            ScaleGifts(0, ClickTime);
        if (m_Bubble.LocalScale.X != 0)
            return;
        gifts.ForEach(gift => gift.ScaleGifts(0, 0));
        ScaleGifts(1, ClickTime);
    }
}
