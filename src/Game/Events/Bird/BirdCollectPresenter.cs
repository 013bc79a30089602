/*
 * Takes the settings through Configure, keeps them in one info handler that the tag and the window
 * share, and turns requests to open or animate into calls on those two. The first Configure also
 * starts making the window. Until the factory's callback has set view, requests to the window do
 * nothing.
 */
using System;
using Engine;
using Game.Events;
using OvellPlugins.Patterns.Factory;

namespace Velmora.BirdCollect;

/// <summary>Joins the bird's settings, its tag in the HUD and its window.</summary>
public sealed class BirdCollectPresenter(IFactory<IBirdCollectView> factory, IEventInfoHandler moduleInfoHandler, IBirdCollectTag buttonShowScreen) : IDisposable
{
    readonly BirdCollectInfoHandler infoHandler = new(moduleInfoHandler);
    IBirdCollectView view;
    IBirdCollectInfo applied;

    public bool IsStartModule => infoHandler.ModuleIsReady;
    public bool IsViewOpenBoxCollection => view?.IsOpenBoxCollection ?? false;

    public void Configure(IBirdCollectInfo info)
    {
        if (info is null || info == applied)
            return;
        var isFirst = applied is null;
        applied = info;
        infoHandler.SetInfo(info);
        buttonShowScreen.SetHandler(infoHandler);
        // Later settings go into the same infoHandler, which the window already holds; a second
        // subscription would answer one click twice.
        if (!isFirst)
            return;
        buttonShowScreen.OnClick += OpenCollectionWindowView;
        factory.CreateAsync((made, isMade) =>
        {
            if (!isMade)
                return;
            view = made;
            view.SetupEventData(infoHandler);
        });
    }

    public void OpenCollectionWindowView() => OpenWindowBirdScreenView(true);

    public void OpenWindowBirdScreenView(bool value)
    {
        // Null until the factory calls back, and the window may have been destroyed since.
        // Closing, unlike opening, doesn't ask for readiness.
        if (!Alive.Is(view))
            return;
        if (!value)
            view.Close();
        else if (IsStartModule)
            view.Open();
    }

    /// <summary>The bird has its thing before it is seen to come: a game that ends meanwhile finds both.</summary>
    public void StartAnimation()
    {
        if (!IsStartModule)
            return;
        infoHandler.ViewHandler.BirdArrived();
        buttonShowScreen.ShowAnimation(true);
    }

    public void ShowCollectionBoxButton() => view?.ShowCollectionBoxButton();
    public void ShowCollectionBoxView() => view?.OpenCollectionBox();

    public void Dispose() => infoHandler.Dispose();
}
