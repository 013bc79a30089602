using System;
using System.Collections.Generic;
using Engine;
using Game.Delivery;
using Game.Foundation;
using GlobalExtentions.String;
using Rewards;

namespace Meta.Rooms;

/// <summary>The card of one room.</summary>
public class BaseRoomPreviewPanel : Component
{
    public delegate void ClickCallback(BaseRoomPreviewPanel panel);

    public Image m_Icon;
    public SceneObject m_DescriptionObject;
    public TextEvent m_OnLableText = new();
    public TextEvent m_DescriptionText = new();
    public Button m_Button;

    /// <summary>With a place for the name of the room before.</summary>
    public LocalizedString m_LockText = new();

    public Text m_ButtonText;
    public LocalizedString m_OpenString = new();
    public SceneObject m_LockObject;

    /// <summary>Shows how far a download is.</summary>
    public Slider m_Slider;

    public SceneObject m_Rotator;

    protected Material m_Grayscale;
    protected bool _isRewardSpawned;

    ClickCallback OnPreviewButtonClick;

    public int Index { get; private set; }
    public PreviewState State { get; protected set; }
    public bool IsStartEventRoom { get; private set; }
    public Button Button => m_Button;
    public bool ButtonStatement { get => m_Button.SceneObject.Active; set => m_Button.SceneObject.Active = value; }

    /// <summary>The size at which it is shown.</summary>
    public virtual float Scale => 1;

    /// <summary>May be called again at any time. Without a click callback or an index, the card keeps those that it has.</summary>
    public virtual void InitializePreviewPanel(
        Sprite icon, Sprite apartmentOwner, string labelText, string descriptionText, string shortDescriptionText, Material grayscale, PreviewState buttonStatement,
        RoomRewardsCollection reward, ClickCallback onPreviewButtonClick, int? index, bool startEventRoom, string previousRoomName, int productCount, int boughtProductCount)
    {
        Index = index ?? Index;
        State = buttonStatement;
        IsStartEventRoom = startEventRoom;
        m_Grayscale = grayscale;
        OnPreviewButtonClick = onPreviewButtonClick ?? OnPreviewButtonClick;
        m_OnLableText.Raise(labelText);
        m_DescriptionText.Raise(State switch
        {
            PreviewState.Locked => m_LockText.Format(previousRoomName.Bold()),
            PreviewState.Active => descriptionText,
            _ => shortDescriptionText,
        });
        m_Button.OnClick = new();
        m_Button.OnClick.Add(OnButtonClick);
        m_ButtonText.IfAlive()?.Content = m_OpenString;

        var (isLocked, isLoading) = (State == PreviewState.Locked, State == PreviewState.Loading);
        ButtonStatement = !isLocked && !isLoading;
        m_Icon.IfAlive()?.Sprite = icon;
        m_Icon.IfAlive()?.Material = isLocked ? m_Grayscale : null;
        m_LockObject.IfAlive()?.Active = isLocked;
        m_DescriptionObject.IfAlive()?.Active = !isLoading;
        ShowWaiting(isLoading);
    }

    public void OnButtonClick() => OnPreviewButtonClick?.Invoke(this);
    public void ViewLoadingProgress(float progress, float fileLength, string unit) => m_Slider.IfAlive()?.Value = progress;

    public void SetLoadingState(bool state)
    {
        m_Rotator.IfAlive()?.Active = state;
        ButtonStatement = !state;
    }

    /// <summary>Stops all that it does by itself: it goes back to its pool.</summary>
    public virtual void Rest() { }

    public virtual void SetRewards(IEnumerable<IRewardPreviewInfo> rewards) => _isRewardSpawned = true;
    public virtual void UpdateUI(IEnumerable<IGameContent> rewardInfo) => _isRewardSpawned = true;

    protected void ShowWaiting(bool waits)
    {
        m_Slider.IfAlive()?.SceneObject.Active = waits;
        m_Rotator.IfAlive()?.Active = waits;
    }
}

/// <summary>Stands in for a card whose room isn't known yet.</summary>
public class RoomPreviewLoadingPanel : BaseRoomPreviewPanel
{
    Queue<Action> queueLoading;

    public void InitilizePreviewLoadingPanel(Queue<Action> queueLoading)
    {
        this.queueLoading = queueLoading;
        State = PreviewState.LoadingPreview;
        m_LockObject.IfAlive()?.Active = false;
        m_Icon.IfAlive()?.Material = null;
        ShowWaiting(true);
    }

    public void LoadNext()
    {
        EngineLog.Info($"LoadNext count: {queueLoading?.Count ?? 0}");
        if (queueLoading is not null && queueLoading.TryDequeue(out var next))
            next();
    }
}
