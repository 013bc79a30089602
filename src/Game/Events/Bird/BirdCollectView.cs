/*
 * Shows the window in the bird's present state and plays the movement from one state to the next.
 * A click first changes the data through the handler, then hides the hints and starts a movement,
 * whose end calls ShowState or opens the box. ShowState draws everything from the handler, so it
 * can be repeated whenever no movement is playing. While IsBusy, clicks on the bird do nothing.
 * SetupEventData must come before Open.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using DataManagement;
using Engine;
using Game.Ui;
using MatchAudio;
using Meta.Hud;
using Rewards;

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
    public PopupPanel m_BirdCollectionTapView;
    public Button m_BirdItemButton;
    public Image m_BirdCollectionItemViewButton;

    /// <summary>Stands for a thing whose picture hasn't come.</summary>
    public Sprite m_UnknownItem;

    // It is hungry, without feed and with.
    public PopupPanel m_HungryView, m_BirdButtonTapView, m_BirdFeedItemView;
    public Button m_BirdButton;
    public Image m_BirdFeedImage;

    // It is away.
    public PopupPanel m_BirdCallerTapView;
    public Button m_BirdCallerTapButton;
    public Text m_CallerPrice, m_FlightLeft;

    // The box.
    public SceneObject m_BoxCollectionTapView, m_CollectionHint;
    public PopupPanel m_BoxCollectionView, m_BoxButtonView;
    public Button m_BoxCollectionButton;
    public ScrollView m_ScrollRect;
    public Rectangle m_RootCollects;
    public BirdCollectElementView m_PanelTemplate;

    public FlyCurrency m_FlyCurrency;

    /// <summary>
    /// Filled once for each collection name and used again at later openings of the box.
    /// </summary>
    readonly Dictionary<string, BirdCollectElementView> panels = [];
    IBirdCollectInfoHandler infoHandler;
    /// <summary>
    /// secondsShown is the time last written to m_FlightLeft; flights counts the reward flights
    /// still in the air.
    /// </summary>
    int secondsShown, flights;

    public bool IsOpenBoxCollection => m_BoxCollectionView.IsActive;
    /// <summary>
    /// Hides the component's own IsActive and asks the window's object instead.
    /// </summary>
    public new bool IsActive => m_Window.SceneObject.Active;

    IBirdCollectionStatus Status => infoHandler.StatusHandler;
    IBirdCollectionViewHandler Handler => infoHandler.ViewHandler;
    bool IsBusy => m_BirdCollectionAnimation.IsPlaying;

    /// <summary>All that comes and goes while the window is open.</summary>
    PopupPanel[] Parts =>
        [m_BirdCollectionTapView, m_HungryView, m_BirdButtonTapView, m_BirdFeedItemView, m_BirdCallerTapView, m_BoxCollectionView, m_BoxButtonView];

    public void SetupEventData(IBirdCollectInfoHandler handler) => infoHandler = handler;

    public void Open()
    {
        if (!m_Window.TryOpenWindow())
            return;
        CloseCollectionBox();
        FinishChanges();
        m_MovieManager.StartMovie(null);
    }

    public void Close() => m_Window.CloseWindow();

    public void ShowCollectionBoxButton() => Show(m_BoxButtonView, true);

    [Operation]
    public void ButtonBirdCallerClick()
    {
        // OnFrame comes here too when the flight time is over. BirdCaller decides whether the bird
        // may come, and IsBusy keeps the next frames from calling it again.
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
        // The item goes into the data before the movement starts, so closing the window halfway
        // doesn't undo it.
        Handler.AddNewCollectionItem();
        // An empty name means that the bird came with nothing, so there is nothing to carry to the
        // box.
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
        // m_BirdFeedItemView isn't among the hints, so the feed stays in sight until it is eaten.
        HideHints();
        m_EatSound.PlayIfAny();
        m_BirdCollectionAnimation.EatBirdAnimation(() =>
        {
            Show(m_BirdFeedItemView, false);
            m_FlySound.PlayIfAny();
            m_BirdCollectionAnimation.FlyBirdFly(ShowState);
        });
    }

    [Operation]
    public void OpenCollectionBox()
    {
        if (IsBusy || IsOpenBoxCollection)
            return;
        // A full name such as "coll_nuts/acorn" gives "coll_nuts", the key in panels; a name
        // without a panel leaves the list unscrolled.
        var taken = Handler.TakenElement.Split('/')[0];
        foreach (var found in BirdCollectionHandler.BirdEventData.CollectionDataList)
        {
            BirdCollectionBundleManager.AddLoadingBundle(found.CollectionName);
            if (!panels.TryGetValue(found.CollectionName, out var panel))
            {
                panels[found.CollectionName] = panel = m_PanelTemplate.SceneObject.Clone(m_RootCollects.SceneObject).Get<BirdCollectElementView>();
                // Subscribed only when the panel is made, or reopening the box would let one
                // reward fly several times.
                panel.OnClaimed += LetFly;
            }
            panel.SetupView(Handler, found);
        }
        BirdCollectionBundleManager.StartLoading();
        m_CollectionHint.Active = panels.Count == 1;
        Show(m_BoxCollectionView, true);
        ShowState();
        if (panels.TryGetValue(taken, out var target))
            StartRoutine(LerpToChild(target));
    }

    [Operation]
    public void CloseCollectionBox()
    {
        Show(m_BoxCollectionView, false);
        // A movement ends in the state that it leads to.
        if (!IsBusy)
            ShowState();
    }

    // Also back from under another window, which has cut a movement short.
    protected override void OnEnabled()
    {
        if (infoHandler?.ViewHandler is null)
            return;
        // ShowState opens and closes panels, so their tweens can be ended only after it.
        ShowState();
        FinishChanges();
    }

    protected override void OnFrame()
    {
        if (!m_BirdCallerTapView.IsActive || infoHandler?.ViewHandler is null)
            return;
        if (Status.IsTimeToArrive)
        {
            ButtonBirdCallerClick();
            return;
        }
        // Rounded up, 61.2 seconds count as 62, and 0 isn't reached while any time is left. The
        // text is rewritten only when the whole number changes.
        var seconds = (int)Math.Ceiling(Status.FlightLeft.TotalSeconds);
        if (seconds == secondsShown)
            return;
        secondsShown = seconds;
        m_FlightLeft.Content = TimeHelper.ToLocalizedString(seconds);
    }

    /// <summary>
    /// The panels follow from the status: a hungry bird without feed gets m_HungryView, one with
    /// feed gets its button and the feed, and for a bird that is away the caller panel opens.
    /// PutBack comes first, so that it doesn't disturb the growth which ShowItem may start.
    /// </summary>
    void ShowState()
    {
        m_BirdCollectionAnimation.PutBack();
        m_BirdView.Active = Status.BirdOnWindow;
        m_BirdFeedImage.Enabled = m_BirdButton.Interactable = Status.BirdReadyToEat;
        Show(m_BirdButtonTapView, Status.BirdReadyToEat);
        Show(m_BirdFeedItemView, Status.BirdReadyToEat);
        Show(m_HungryView, Status is { BirdStatus: BirdStatus.WaitFeed, BirdReadyToEat: false });
        Show(m_BirdCallerTapView, !Status.BirdOnWindow);
        m_CallerPrice.Content = $"{Handler.CallerPrice}";

        var found = BirdCollectionHandler.BirdEventData.CollectionDataList;
        Show(m_BoxButtonView, found.Count > 0);
        m_BoxCollectionTapView.Active = found.Exists(collection => Handler.CanClaim(collection.CollectionName));
        ShowItem();
    }

    void ShowItem()
    {
        var item = Handler.NewCollectionElement;
        // wasShown is read before the button changes, so the item grows in only when it newly
        // appears, not at each redraw.
        var (hasArrived, wasShown) = (Status.BirdStatus == BirdStatus.Arrive, m_BirdItemButton.SceneObject.Active);
        Show(m_BirdCollectionTapView, hasArrived);
        m_BirdItemButton.SceneObject.Active = hasArrived && item != "";
        if (!m_BirdItemButton.SceneObject.Active)
            return;
        if (!wasShown)
            m_BirdCollectionAnimation.ItemAppears();
        // Set before asking, because a loaded bundle answers at once and this line would then
        // overwrite its picture.
        m_BirdCollectionItemViewButton.Sprite = m_UnknownItem;
        BirdCollectionBundleManager.GetBundleAsset<Sprite>(item, picture =>
        {
            // A late picture is dropped if the window is gone or the bird now has another item.
            if (this != null && item == Handler.NewCollectionElement)
                m_BirdCollectionItemViewButton.Sprite = picture;
        });
    }

    /// <summary>Their places on the HUD stay until the last of several rewards has arrived.</summary>
    void LetFly(IEnumerable<(Reward, Image)> gifts)
    {
        flights++;
        Gifts.Flight(m_FlyCurrency, gifts).AddListenerOnComplete(() =>
        {
            // With two claims the count goes 1, 2, then back to 1 and 0: only the last landing
            // sets the window's interfaces, and not for a window that is hidden or leaving.
            if (--flights == 0 && m_Window is { IsVisible: true, IsLeaving: false })
                WindowManager.SetWindowInterfaces(m_Window);
        }).Play();
    }

    void HideHints() => Array.ForEach([m_BirdCollectionTapView, m_BirdButtonTapView, m_BirdCallerTapView], hint => Show(hint, false));

    void FinishChanges() => Array.ForEach(Parts, part => part.DestroyTween());

    /// <summary>
    /// A panel already in the wanted state is left alone, so repeated ShowState calls don't open it
    /// anew.
    /// </summary>
    static void Show(PopupPanel part, bool isShown)
    {
        if (part.IsActive == isShown)
            return;
        if (isShown)
            part.OpenPanel();
        else
            part.ClosePanel();
    }

    IEnumerator LerpToChild(BirdCollectElementView target)
    {
        // It has no place until the list is laid out.
        yield return null;
        m_ScrollRect.ShowChild(target.SceneObject.SiblingIndex);
    }
}
