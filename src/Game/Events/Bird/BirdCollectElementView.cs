/*
 * Draws one collection's cells, its ready or not-ready state and its rewards from a view handler
 * and the player's record. SetupView has to come first: it stores both before it activates the
 * object, since OnEnabled does nothing without a handler. UpdateCollectionView asks the handler
 * afresh on enabling and after a claim, so the handler decides what is full, and this view keeps
 * just its cells and previews. Claim hands the reward over, then tells listeners through
 * OnClaimed.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Game.Delivery;
using MatchAudio;
using Rewards;

namespace Velmora.BirdCollect;

/// <summary>One collection in the box: its things, and what a full set brings.</summary>
public sealed class BirdCollectElementView : Component, ICenterPosition
{
    public BirdCollectionElementView m_ItemTemplate;
    public Transform m_ElementsRoot;
    public Text m_CollectionName;

    /// <summary>By the ids of collections. One that the game doesn't know shows its id.</summary>
    public Dictionary<string, LocalizedString> m_Titles = [];

    public Button m_GetCollects;
    public List<SceneObject> m_RewardReadyViews = [], m_RewardNotReadyViews = [];
    public SimpleRewardPreview m_RewardSample;
    public SceneObject m_OneRewardParent, m_ManyRewardParent;
    public Transform m_ManyRewardSpawnRoot;
    public Particles m_ClaimEffect;
    public SoundController m_ClaimSound;

    readonly Dictionary<string, BirdCollectionElementView> items = [];
    List<(Reward Reward, SimpleRewardPreview View)> rewardPreviews = [];
    IBirdCollectionViewHandler viewHandler;
    /// <summary>
    /// Null until SetupView, and NameElement falls back to the component's Name for that time.
    /// </summary>
    BirdCollectionData found;

    /// <summary>What was given, with pictures that may fly off.</summary>
    public event Action<IEnumerable<(Reward, Image)>> OnClaimed;

    /// <summary>Its middle, counted down from the top of the list.</summary>
    public float CenterPosition => Math.Abs(Transform.LocalPosition.Y);

    public string NameElement => found?.CollectionName ?? Name;

    public void SetupView(IBirdCollectionViewHandler handler, BirdCollectionData collectionData)
    {
        viewHandler = handler;
        found = collectionData;
        Name = collectionData.CollectionName;
        m_CollectionName.Content = m_Titles.TryGetValue(NameElement, out var title) ? title : NameElement;
        ShowRewards([.. handler.RewardsOf(NameElement)]);
        SceneObject.Active = true;
    }

    public void UpdateCollectionView()
    {
        var collection = viewHandler.CollectionListInfo.Find(info => NameElement.Equals(info.CollectionId, StringComparison.OrdinalIgnoreCase));
        if (collection is null)
            return;
        foreach (var item in collection.CollectionItemIds)
        {
            // A cell is cloned when its item first turns up and only refreshed afterwards, so
            // repeated updates add no duplicates.
            if (!items.ContainsKey(item))
                items[item] = m_ItemTemplate.SceneObject.Clone(m_ElementsRoot.SceneObject).Get<BirdCollectionElementView>();
            // An item without an entry gets a count of 0, yet is still passed on as found once
            // CollectionRewardedData is 1 or more.
            var wasFound = found.CollectionData.TryGetValue(item, out var count);
            items[item].SetInfo($"{NameElement}/{item}", count, wasFound || found.CollectionRewardedData >= 1);
        }

        var isFull = viewHandler.CanClaim(NameElement);
        m_RewardReadyViews.ForEach(view => view.Active = isFull);
        m_RewardNotReadyViews.ForEach(view => view.Active = !isFull);

        // "birds/feather" gives owner "birds" and taken "feather"; a text without a slash has one
        // part and stops here. A view of another collection returns before SetReadyItemToAdd,
        // which leaves the newcomer to its own view.
        if (viewHandler.TakenElement.Split('/') is not [var owner, var taken, ..] || owner != NameElement)
            return;
        items.GetValueOrDefault(taken)?.AnimationAppearItem();
        viewHandler.SetReadyItemToAdd();
    }

    protected override void OnCreated() => m_GetCollects.OnClick.Add(Claim);

    protected override void OnEnabled()
    {
        if (viewHandler is null)
            return;
        UpdateCollectionView();
        viewHandler.WaitToUnload(false);
    }

    protected override void OnDisabled() => viewHandler?.WaitToUnload(true);

    void Claim()
    {
        if (!viewHandler.CanClaim(NameElement))
            return;
        viewHandler.ClaimCollectionReward(NameElement);
        m_ClaimEffect.Play();
        m_ClaimSound.PlayIfAny();
        UpdateCollectionView();
        // The query is lazy: each listener that runs through it clones the pictures anew, beside
        // the originals, and without listeners nothing is cloned.
        OnClaimed?.Invoke(rewardPreviews.Select(shown => (shown.Reward, CopyOf(shown.View.m_IconImage))));
    }

    /// <summary>
    /// One reward goes under m_OneRewardParent, two or more under m_ManyRewardSpawnRoot; with none,
    /// both parents are hidden and the list stays empty.
    /// </summary>
    void ShowRewards(List<Reward> rewards)
    {
        m_OneRewardParent.Active = rewards.Count == 1;
        m_ManyRewardParent.Active = rewards.Count > 1;
        // At once: the layout would still count them.
        rewardPreviews.ForEach(preview => preview.View.SceneObject.DestroyNow());
        rewardPreviews = [.. rewards.Select(reward =>
        {
            var preview = m_RewardSample.SceneObject.Clone(rewards.Count == 1 ? m_OneRewardParent : m_ManyRewardSpawnRoot.SceneObject).Get<SimpleRewardPreview>();
            preview.UpdateUI(reward);
            preview.SceneObject.Active = true;
            return (reward, preview);
        })];
    }

    static Image CopyOf(Image picture) => picture.SceneObject.Clone(picture.SceneObject.Parent).Get<Image>();
}
