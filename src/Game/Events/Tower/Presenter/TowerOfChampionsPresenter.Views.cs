using System;
using Engine;
using Game.App;
using Game.Services;
using Game.Shop;
using Game.Ui;
using Meta.Story;
using Velmora.TowerOfChampions.View;
using Velmora.UI;

namespace Velmora.TowerOfChampions.Presenter;

/// <summary>The tower's window and button, and the small windows around a round. Every way through them ends in <see cref="Finish"/>.</summary>
partial class TowerOfChampionsPresenter
{
    readonly TowerOfChampionsViewContainer _viewContainer;
    readonly TowerOfChampionsButtonViewContainer _buttonViewContainer;
    readonly TowerOfChampionsEndGameViewContainer _endGameViewContainer;
    readonly TowerOfChampionsSimpleViewContainer _startEventViewContainer, _restartEventViewContainer, _finishEventViewContainer, _newLevelViewContainer;

    ITowerOfChampionsView _view;
    IEndGameView _endGameView;
    ITowerOfChampionsSimpleView _startEventView, _restartEventView, _finishEventView, _newLevelView;
    IMenuButton _button;
    Action _onCompleteCallback;

    /// <summary>Tells what the player has to know before the tower opens, whoever opens it. Null when that is nothing.</summary>
    Action news;

    bool isViewed, isViewOpened, isLoading, opensWhenLoaded;

    public event Action OnOpen, OnPlayButtonClick, OnCompleteJumpAnimation;

    public bool IsRunning => Alive.Is(_view) && Tower.IsActive;

    TowerOfChampionsViewData ViewData => new(Tower.CurrentFloorIndex, Tower.CurrentPack.Floors, Tower.RewardInfo);

    public bool NeedView() => Alive.Is(_view) && !isViewed;

    public void Open() => Open(null);

    public void Open(Action onComplete)
    {
        SwitchScenePresenter.Instance?.LockCurrentState(false);
        _onCompleteCallback = onComplete;
        IsTestStart = false;
        OpenView();
    }

    public void OpenView()
    {
        isViewed = true;
        if (TellNews())
            return;
        if (isViewOpened)
            OnOpen?.Invoke();
        else if (!IsRunning)
            OpenEndGameView(Finish, leadsOn: false);
        else if (Tower.IsAtTop || _levels is { Length: > 0 })
            _view.Open();
        else
        {
            opensWhenLoaded = true;
            if (!isLoading)
                LoadLevels();
        }
    }

    public void Close(bool callComplete = false)
    {
        if (!isViewOpened)
            return;
        if (callComplete)
            Once(_view, Finish);
        _view.Close();
    }

    public void OpenEndGameView()
    {
        if (!TellNews())
            OpenEndGameView(OpenView, leadsOn: false);
    }

    /// <summary>The button stays, for the next round.</summary>
    public void Dispose()
    {
        _timer?.Destory(false);
        _waitForCalm?.Destroy(false);
        _timerListeners.Clear();
        if (Alive.Is(_button))
            _button.SetEnable(false);
        if (Alive.Is(_view))
            _view.Dispose();
        OnCompleteJumpAnimation -= OnCompleteTimer;
        _view = null;
        news = null;
        isViewOpened = false;
        opensWhenLoaded = false;
    }

    /// <summary>False when there is none.</summary>
    bool TellNews()
    {
        var tell = news;
        news = null;
        tell?.Invoke();
        return tell is not null;
    }

    void Finish()
    {
        var waiting = _onCompleteCallback;
        _onCompleteCallback = null;
        waiting?.Invoke();
    }

    void EndLoading()
    {
        var opens = opensWhenLoaded;
        opensWhenLoaded = false;
        isLoading = false;
        if (!opens)
            return;
        if (_levels is { Length: > 0 })
        {
            OpenView();
            return;
        }
        IAPConnectionPresenter.Instance.Open();
        Finish();
    }

    // ---- the tower's own window

    void CreateView()
    {
        _view = _viewContainer.Create();
        if (_view is null)
            return;
        _view.OnCompleteJumpAnimation += () => OnCompleteJumpAnimation?.Invoke();
        _view.OnPlayButtonClick += PlayButtonClick;
        _view.OnChooseFrame += OnChooseFrame;
        _view.OnComplete += OnComplete;
        _view.OnOpen += OnOpenView;
        _view.OnClose += () => isViewOpened = false;
        _view.SetCompleteCallback(Finish);
        _view.Initialize(ViewData);
        if (_view is ITimerListener listener)
            _timerListeners.Add(listener);
        if (Tower.FloorIndexDelta > 0)
            Report(Analytics.Event.TOC_SATAGE_COMPLETE, new() { [Analytics.Param.TOC_STAGE] = $"{Tower.CurrentFloorIndex}/{Tower.CurrentPack.Floors.Length}" });
        CreateButton();
    }

    void CreateButton()
    {
        if (_button is null)
        {
            _button = _buttonViewContainer.Create();
            _button?.OnClick += OpenView;
        }
        _button?.SetEnable(true);
        if (_button is ITimerListener listener)
            _timerListeners.Add(listener);
    }

    void OnOpenView()
    {
        isViewOpened = true;
        Tower.RegisterShow();
        _model.Save();
        SetCurrentLevel();
        CheckFinishEvent();
        OnOpen?.Invoke();
    }

    void PlayButtonClick()
    {
        if (SetCurrentLevel())
            OnPlayButtonClick?.Invoke();
        else
            IAPConnectionPresenter.Instance.Open();
    }

    /// <summary>The round is over, and the player has seen how.</summary>
    void OnComplete()
    {
        if (!isViewOpened)
        {
            CompleteAllListeners();
            return;
        }
        Once(_view, CompleteAllListeners);
        _view.MakeWay();
    }

    // ---- the small windows

    /// <param name="onAccept">For a player who doesn't close it by its cross.</param>
    /// <param name="leadsOn">That opens another window, and not the tower.</param>
    void OpenEndGameView(Action onAccept, bool leadsOn)
    {
        _endGameView ??= _endGameViewContainer.Create();
        (_endGameView as TowerOfChampionsEndGameView)?.Invite(IsRunning, leadsOn, hasNewLevels: HasRegularLevel && !leadsOn);
        if (_endGameView is null)
            onAccept();
        else
            _endGameView.Open(() => Answer(_endGameView is TowerOfChampionsEndGameView { IsAccepted: false }, onAccept));
    }

    void OpenStartEventView() => Show(ref _startEventView, _startEventViewContainer, () => AnswerInvitation(_startEventView));
    void OpenRestartEventView() => Show(ref _restartEventView, _restartEventViewContainer, () => AnswerInvitation(_restartEventView));

    void AnswerInvitation(ITowerOfChampionsSimpleView invitation) => Answer(invitation is TowerOfChampionsSimpleView { IsAccepted: false }, OpenView);

    /// <summary>Whoever closes an invitation by its cross stays at home.</summary>
    void Answer(bool isDeclined, Action onAccept) => (isDeclined ? Finish : onAccept)();

    void OpenFinishView(Action onClose) => Show(ref _finishEventView, _finishEventViewContainer, onClose);
    void OpenNewLevelsView() => Show(ref _newLevelView, _newLevelViewContainer, InitScene);

    /// <summary>A window that can't be made counts as closed at once.</summary>
    static void Show(ref ITowerOfChampionsSimpleView view, TowerOfChampionsSimpleViewContainer container, Action onClose)
    {
        if (view is null)
        {
            view = container.Create();
            view?.Initialize();
        }
        if (view is null)
        {
            onClose();
            return;
        }
        Once(view, onClose);
        view.Open();
    }

    static void Once(IClosable view, Action onClose)
    {
        view.OnClose += Closed;

        void Closed()
        {
            view.OnClose -= Closed;
            onClose();
        }
    }
}
