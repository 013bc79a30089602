using System;
using System.Collections;
using System.Collections.Generic;
using DataManagement;
using Engine;
using Game.Ui;
using OvellPlugins.Patterns.Factory;

namespace Game.Services;

public interface ISessionConflictPresenter
{
    /// <summary>The backend answered a ping: whether this device may play.</summary>
    event Action<bool> OnPing;

    /// <summary>From now on a pause lets go of the session, and the return asks for it again.</summary>
    void Activate();

    /// <summary>Begins the wait for the next ping.</summary>
    void ConfirmSession();

    void ReconnectOrReload();
    void OpenBlockerWindow();
    void OnApplicationPause(bool paused);
    void OnApplicationQuit();
}

public class PingResult : DefaultServerResponseJson<string>;

/// <summary>A player plays on one device at a time: this tells the backend now and then that it is this one, and covers the game when it isn't.</summary>
public class SessionConflictPresenter(Component host, SessionConflictModel model, IFactory<ISessionConflictView> viewFactory, ILogger logger)
    : ISessionConflictPresenter
{
    public const string LogPrefix = "[Session Conflict Manager]: ";
    const string Launch = "startSessionLaunch", Confirmation = "confirmSessionInProgress";
    const float LaunchDelay = 1;

    /// <summary>Seconds from a ping that failed to the next. The service holds a session for a minute beyond the usual wait, so this one is in time.</summary>
    const float RetryDelay = 30;

    readonly Dictionary<string, Routine> ActionsInProgress = [];
    ISessionConflictView view;

    /// <summary>By the last answer, the session is this device's.</summary>
    bool isHeld = true;

    /// <summary>Nobody goes on here: the game ends, or only its next start can take what the player has done elsewhere.</summary>
    bool hasLeft;

    public event Action<bool> OnPing;

    public bool ReconnectInProgress { get; private set; }
    public bool Activated { get; private set; }

    SessionConflictSettings Settings => model.m_MainSettings;
    bool CanReconnect => !hasLeft && Settings.m_IgnoreReloadScenes.Contains(host.World.ActiveScene.Index);

    /// <summary>The cloud lacks something that it may get from here. When the player goes on elsewhere, the next start compares the two.</summary>
    bool HasNews => Activated && isHeld && DataBase.HasUncommitedChanges();

    static object PingBody => new { user_id = UserProfile.UserId, player_id = UserProfile.PlayerId };

    public void Activate()
    {
        Activated = true;
        CloudCopy.OnBehind = StopPlayer;
    }

    public void ConfirmSession()
    {
        logger.Log("Try to confirm session;");
        InvokeAction(Confirmation, Settings.m_WaitForASeconds, StartSession);
    }

    public void OpenBlockerWindow()
    {
        if (!Alive.Is(view))
            view = viewFactory.Create();
        if (!Alive.Is(view))
        {
            logger.Log(LogSeverity.Error, "Can't create view!");
            return;
        }
        var settings = hasLeft ? model.m_BehindViewSettings : CanReconnect ? model.m_ReloadViewSettings : model.m_AbortViewSettings;
        view.Configure(new SessionConflictMediator(this), settings);
        view.Open();
    }

    public void ReconnectOrReload()
    {
        logger.Log("SESSION MANAGER:  reconnect or reload!");
        if (!CanReconnect)
        {
            host.World.RequestQuit();
            return;
        }
        if (ReconnectInProgress)
            return;
        BreakAction(Confirmation);
        BreakAction(Launch);
        ReconnectInProgress = true;
        // The waiting panel takes the blocker's place until the answer is there.
        CloseBlockerWindow();
        LoadingLockerPanel.Open(Exchange.DefaultTimeout);
        PingIn();
    }

    public void OnApplicationPause(bool paused)
    {
        if (!Activated)
            return;
        logger.Log($"Application paused {paused}");
        if (paused)
            StopSession();
        else
            StartSession();
    }

    public void OnApplicationQuit()
    {
        logger.Log("Application quit.");
        // An upload that has to look at the account takes hold of the session again. Only that waits for it: it may be slow.
        if (HasNews)
            DataBase.CommitChanges(onComplete: _ => PingOut());
        LeaveForGood();
    }

    void StartSession()
    {
        logger.Log("Try to start session;");
        // A game may be left open without a network for days: its log shouldn't fill with that.
        if (!host.World.IsOnline)
        {
            TryAgainSoon();
            return;
        }
        InvokeAction(Launch, LaunchDelay, PingIn);
    }

    /// <summary>On a phone the next pause would begin anew, but a window may never be minimised.</summary>
    void TryAgainSoon() => InvokeAction(Confirmation, RetryDelay, StartSession);

    void StopSession()
    {
        logger.Log("Try to stop session;");
        BreakAction(Confirmation);
        if (BreakAction(Launch))
            return;
        logger.Log("Stop session request has been sent.");
        // Another device may go on from here. No answer is heard in a pause, so this only sends what needs a single request.
        if (HasNews && CloudCopy.IsSeen)
            DataBase.CommitChanges();
        PingOut();
    }

    void StopPlayer()
    {
        LeaveForGood();
        OpenBlockerWindow();
    }

    void LeaveForGood()
    {
        (Activated, hasLeft) = (false, true);
        CloudCopy.OnBehind = null;
        BreakAction(Confirmation);
        BreakAction(Launch);
        PingOut();
    }

    void PingIn() => WebManager.PostRequest<PingResult>(Converter.Extended.Serialize(PingBody), Settings.m_PingIn, TakeAnswer);

    void PingOut() => WebManager.Post(PingBody, Settings.m_PingOut, converter: Converter.Extended);

    void TakeAnswer(PingResult answer, bool result, string error)
    {
        logger.Log("User start session start!");
        if (hasLeft)
        {
            // The request was on its way already, and has taken hold of the session again.
            PingOut();
            return;
        }
        var wasReconnecting = ReconnectInProgress;
        ReconnectInProgress = false;
        if (wasReconnecting)
            LoadingLockerPanel.Close();
        if (!result)
        {
            EngineLog.Warning($"{LogPrefix}Can't get session info with result: {result}; error: {error};");
            TryAgainSoon();
            if (wasReconnecting)
                OpenBlockerWindow();
            return;
        }
        isHeld = answer.ValidateStatus();
        ConfirmSession();
        // The player may have gone on elsewhere, and have quit there. The service refuses to replace that unseen, and so it is looked at.
        if (HasNews || Activated && isHeld && !CloudCopy.IsKnown(answer.Data))
            DataBase.CommitChanges();
        if (isHeld)
            CloseBlockerWindow();
        else
            OpenBlockerWindow();
        OnPing?.Invoke(isHeld);
    }

    void CloseBlockerWindow()
    {
        logger.Log("Close blocker window!");
        if (Alive.Is(view))
            view.Close();
    }

    /// <summary>After that many real seconds, unless one of that key waits already.</summary>
    void InvokeAction(string key, float delay, Action action)
    {
        Note(key, "performed...");
        if (ActionsInProgress.ContainsKey(key))
            Note(key, "already launched!");
        else
            ActionsInProgress[key] = host.StartRoutine(Later());

        IEnumerator Later()
        {
            yield return null;
            // A computer that sleeps runs no frames, but its date goes on.
            var time = host.World.Time;
            var (start, end) = (time.RealNow, time.UtcNow.AddSeconds(delay));
            yield return Wait.Until(() => time.RealNow - start >= delay || time.UtcNow >= end);
            ActionsInProgress.Remove(key);
            Note(key, "invoked!");
            action();
        }
    }

    bool BreakAction(string key)
    {
        var wasWaiting = ActionsInProgress.Remove(key, out var routine);
        routine?.Stop();
        Note(key, wasWaiting ? "successfully removed!" : "not founded.");
        return wasWaiting;
    }

    void Note(string key, string news) => logger.Log($"Action with key [{key}] {news}");
}
