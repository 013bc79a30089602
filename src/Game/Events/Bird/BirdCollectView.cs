using System;
using System.Collections;
using System.Collections.Generic;
using DataManagement;
using Engine;
using Game.Ui;
using MatchAudio;

namespace Velmora.BirdCollect;

public interface IBirdCollectView
{
    bool IsOpenBoxCollection { get; }

    void Open();
    void Close();
    void ShowCollectionBoxButton();
    void OpenCollectionBox();
    void SetupEventData(IBirdCollectInfoHandler handler);
}

/// <summary>The window at which the bird sits, with the box of all that it has brought.</summary>
public sealed class BirdCollectView : Component, IBirdCollectView
{
    public WindowManager.Window m_Window;
    public MovieManager m_MovieManager;
    public BirdCollectionAnimation m_BirdCollectionAnimation;
    public SceneObject m_BirdView;
    public SoundController m_FlySound, m_HelloSound, m_EatSound;

    // The bird has brought something. Each "tap view" says what to do, and has a button for it.
    public SceneObject m_BirdCollectionTapView;
    public Button m_BirdItemButton;
    public Image m_BirdCollectionItemViewButton;

    /// <summary>Stands for a thing whose picture hasn't come.</summary>
    public Sprite m_UnknownItem;

    // It is hungry, without feed and with.
    public SceneObject m_HungryView, m_BirdButtonTapView, m_BirdFeedItemView;
    public Button m_BirdButton;
    public Image m_BirdFeedImage;

    // It is away.
    public SceneObject m_BirdCallerTapView;
    public Button m_BirdCallerTapButton;
    public Text m_CallerPrice, m_FlightLeft;

    // The box.
    public SceneObject m_BoxCollectionTapView, m_BoxCollectionView, m_CollectionHint;
    public Button m_BoxCollectionButton;
    public ScrollView m_ScrollRect;
    public Rectangle m_RootCollects;
    public BirdCollectElementView m_PanelTemplate;

    readonly Dictionary<string, BirdCollectElementView> panels = [];
    IBirdCollectInfoHandler infoHandler;
    int secondsShown;

    public bool IsOpenBoxCollection => m_BoxCollectionView.Active;
    public new bool IsActive => m_Window.SceneObject.Active;

    IBirdCollectionStatus Status => infoHandler.StatusHandler;
    IBirdCollectionViewHandler Handler => infoHandler.ViewHandler;
    bool IsBusy => m_BirdCollectionAnimation.IsPlaying;

    public void SetupEventData(IBirdCollectInfoHandler handler) => infoHandler = handler;

    public void Open()
    {
        if (!m_Window.TryOpenWindow())
            return;
        CloseCollectionBox();
        m_MovieManager.StartMovie(null);
    }

    public void Close() => m_Window.CloseWindow();

    public void ShowCollectionBoxButton() => m_BoxCollectionButton.SceneObject.Active = true;

    [Operation]
    public void ButtonBirdCallerClick()
    {
        if (IsBusy || !Handler.BirdCaller())
            return;
        HideHints();
        m_BirdView.Active = true;
        m_FlySound.PlayIfAny();
        m_BirdCollectionAnimation.BirdArrive(ShowState);
    }

    [Operation]
    public void PutCollectionInBox()
    {
        if (IsBusy || Status.BirdStatus != BirdStatus.Arrive)
            return;
        Handler.AddNewCollectionItem();
        if (Handler.NewCollectionElement == "")
        {
            ShowState();
            return;
        }
        HideHints();
        ShowCollectionBoxButton();
        m_HelloSound.PlayIfAny();
        m_BirdCollectionAnimation.NewItemAnimation(OpenCollectionBox);
    }

    [Operation]
    public void FeedBird()
    {
        if (IsBusy || !Status.BirdReadyToEat)
            return;
        Handler.FeedBird();
        HideHints();
        m_EatSound.PlayIfAny();
        m_BirdCollectionAnimation.EatBirdAnimation(() =>
        {
            m_BirdFeedItemView.Active = false;
            m_FlySound.PlayIfAny();
            m_BirdCollectionAnimation.FlyBirdFly(ShowState);
        });
    }

    [Operation]
    public void OpenCollectionBox()
    {
        if (IsBusy || IsOpenBoxCollection)
            return;
        var taken = Handler.TakenElement.Split('/')[0];
        foreach (var found in BirdCollectionHandler.BirdEventData.CollectionDataList)
        {
            BirdCollectionBundleManager.AddLoadingBundle(found.CollectionName);
            if (!panels.TryGetValue(found.CollectionName, out var panel))
                panels[found.CollectionName] = panel = m_PanelTemplate.SceneObject.Clone(m_RootCollects.SceneObject).Get<BirdCollectElementView>();
            panel.SetupView(Handler, found);
        }
        BirdCollectionBundleManager.StartLoading();
        m_CollectionHint.Active = panels.Count == 1;
        m_BoxCollectionView.Active = true;
        ShowState();
        if (panels.TryGetValue(taken, out var target))
            StartRoutine(LerpToChild(target));
    }

    [Operation]
    public void CloseCollectionBox()
    {
        m_BoxCollectionView.Active = false;
        ShowState();
    }

    // Also back from under another window, which has cut a movement short.
    protected override void OnEnabled()
    {
        if (infoHandler?.ViewHandler is not null)
            ShowState();
    }

    protected override void OnFrame()
    {
        if (!m_BirdCallerTapView.Active || infoHandler?.ViewHandler is null)
            return;
        if (Status.IsTimeToArrive)
        {
            ButtonBirdCallerClick();
            return;
        }
        var seconds = (int)Math.Ceiling(Status.FlightLeft.TotalSeconds);
        if (seconds == secondsShown)
            return;
        secondsShown = seconds;
        m_FlightLeft.Content = TimeHelper.ToLocalizedString(seconds);
    }

    void ShowState()
    {
        m_BirdCollectionAnimation.PutBack();
        m_BirdView.Active = Status.BirdOnWindow;
        m_BirdButtonTapView.Active = m_BirdFeedItemView.Active = m_BirdFeedImage.Enabled = m_BirdButton.Interactable = Status.BirdReadyToEat;
        m_HungryView.Active = Status is { BirdStatus: BirdStatus.WaitFeed, BirdReadyToEat: false };
        m_BirdCallerTapView.Active = m_BirdCallerTapButton.SceneObject.Active = !Status.BirdOnWindow;
        m_CallerPrice.Content = $"{Handler.CallerPrice}";

        var found = BirdCollectionHandler.BirdEventData.CollectionDataList;
        m_BoxCollectionButton.SceneObject.Active = found.Count > 0;
        m_BoxCollectionTapView.Active = found.Exists(collection => Handler.CanClaim(collection.CollectionName));
        ShowItem();
    }

    void ShowItem()
    {
        var item = Handler.NewCollectionElement;
        m_BirdCollectionTapView.Active = Status.BirdStatus == BirdStatus.Arrive;
        m_BirdItemButton.SceneObject.Active = m_BirdCollectionTapView.Active && item != "";
        if (!m_BirdItemButton.SceneObject.Active)
            return;
        m_BirdCollectionItemViewButton.Sprite = m_UnknownItem;
        BirdCollectionBundleManager.GetBundleAsset<Sprite>(item, picture =>
        {
            if (this != null && item == Handler.NewCollectionElement)
                m_BirdCollectionItemViewButton.Sprite = picture;
        });
    }

    void HideHints() => m_BirdCollectionTapView.Active = m_BirdButtonTapView.Active = m_BirdCallerTapView.Active = false;

    IEnumerator LerpToChild(BirdCollectElementView target)
    {
        // It has no place until the list is laid out.
        yield return null;
        m_ScrollRect.ShowChild(target.SceneObject.SiblingIndex);
    }
}
