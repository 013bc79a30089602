using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Game.Foundation;
using Game.Ui;
using OvellPlugins.ContentManagement;
using OvellPlugins.Patterns.Factory.Scene;
using Rewards;
using RorirIzido;
using RorirIzido.Extentions;

namespace Meta.Rooms;

/// <summary>Shows gifts between two of the house's people. Whoever opens it gives them when it closes.</summary>
public class RoomRewardController : WindowManager.Window
{
    const int m_MaxGiftsInLine = 3;

    public TweenPanel m_PersLeftPanel, m_PersRightPanel;
    public Text m_ContinueText;
    public PopupPanel m_LabelPanel;
    public Text m_LabelText;
    public Rectangle m_GiftPlace;

    /// <summary>Alone in a parent that is copied with it: the row places that, and the gift floats in it.</summary>
    public GiftGroup m_GiftSample;

    /// <summary>One row of gifts.</summary>
    public SceneObject m_HorizontalPrefab;

    public Button m_CloseButton;

    readonly List<GiftGroup> _gifts = [];
    PopupPanel m_EffectPanel;
    Action _closeCallback;

    public void SetEffectPanel(PopupPanel effectPanel) => m_EffectPanel = effectPanel;
    public void SetOnCloseCallback(Action action) => _closeCallback = action;

    public override void Initialize()
    {
        m_ContinueText.SetAlpha(0);
        m_CloseButton.OnClick = new();
        m_CloseButton.OnClick.Add(CloseWindow);
    }

    public void SetGifts(RewardCollection rewardCollection, string label)
    {
        StartInitialization();
        RemoveGifts();
        foreach (var rewards in rewardCollection.Chunk(m_MaxGiftsInLine))
        {
            var row = m_HorizontalPrefab.Clone(m_GiftPlace.SceneObject);
            row.Active = true;
            foreach (var reward in rewards)
            {
                var place = m_GiftSample.SceneObject.Parent.Clone(row);
                place.Active = true;
                var gift = place.Find<GiftGroup>(inactiveToo: true);
                gift.SetGift(reward.Icon, reward.GetCountLabel());
                gift.SetFade(0);
                _gifts.Add(gift);
            }
        }
        Layouts.Rebuild(m_GiftPlace);
        m_LabelText.Content = string.IsNullOrEmpty(label) ? Texts.UiRooms.Gift.Any.Text : label;
    }

    protected override void OnOpen() => m_CloseButton.Interactable = false;
    protected override void OnOpened() => m_CloseButton.Interactable = true;

    /// <summary>Here, so that the gifts are given whatever closes the window.</summary>
    protected override void OnClose()
    {
        m_CloseButton.Interactable = false;
        var then = _closeCallback;
        _closeCallback = null;
        then?.Invoke();
    }

    protected override void OnClosed()
    {
        RemoveGifts();
        World.Resources.UnloadUnused();
    }

    protected override CTween OnOpenEffects() => CTween.Queue()
        .Append(CTween.Group(((PopupPanel[])[m_LabelPanel, m_PersLeftPanel, m_PersRightPanel, m_EffectPanel]).Select(panel => panel?.ActivationTween(true)))
            .Join(_gifts.Select((gift, index) => gift.ShowGift().SetDelay(0.15f + index * 0.12f))))
        .AppendCallback(() => m_ContinueText.DoFade(1, 1).Play())
        .AppendCallback(() => m_EffectPanel.IfAlive()?.ClosePanel());

    protected override CTween OnCloseEffects() => CTween.Queue()
        .AppendCallback(m_PersLeftPanel.ClosePanel)
        .AppendCallback(m_PersRightPanel.ClosePanel)
        .AppendCallback(() => m_ContinueText.DoFade(0, 0.3f).Play())
        .Append(CTween.Group(_gifts.Select((gift, index) => gift.HideGift().SetDelay(index * 0.07f))).Join(m_LabelPanel.ActivationTween(false)))
        .AppendInterval(0.5f);

    void RemoveGifts()
    {
        foreach (var row in _gifts.Select(gift => gift.SceneObject.Parent.Parent).Distinct())
        {
            row.Active = false;
            row.Destroy();
        }
        _gifts.Clear();
    }
}

/// <summary>Makes the window of a room's gifts when it is first needed.</summary>
public class RoomRewardControllerPopup : Component
{
    public ResourcesTemplateLoader m_RoomRewardControllerPrefab;
    public PopupPanel m_EffectPanel;

    RoomRewardController _RoomRewardController;

    /// <summary>Null when it can't be loaded.</summary>
    public RoomRewardController RoomRewardController
    {
        get
        {
            if (_RoomRewardController != null)
                return _RoomRewardController;
            _RoomRewardController = new BehaviourFactory<RoomRewardController>(m_RoomRewardControllerPrefab, Transform).Create();
            _RoomRewardController.IfAlive()?.SetEffectPanel(m_EffectPanel);
            return _RoomRewardController;
        }
    }
}
