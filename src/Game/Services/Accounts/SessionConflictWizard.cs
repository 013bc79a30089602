using System.Collections.Generic;
using Engine;
using OvellPlugins.ContentManagement;
using OvellPlugins.Patterns.Factory.Scene;
using OvellPlugins.Systems;
using Testing.Extentions;

namespace Game.Services;

[Stored]
public class SessionConflictSettings
{
    public string m_PingIn = "/api/ping/in";
    public string m_PingOut = "/api/ping/out";

    /// <summary>From one answer to the next ping.</summary>
    public float m_WaitForASeconds = 240;

    public ContentLoader m_ViewLoader;

    /// <summary>The scenes in which the blocker's button tries again; in all others it ends the game.</summary>
    public List<int> m_IgnoreReloadScenes = [];
}

public class SessionConflictModel : Record
{
    public SessionConflictView.Settings m_ReloadViewSettings = new();
    public SessionConflictView.Settings m_AbortViewSettings = new();
    public SessionConflictView.Settings m_BehindViewSettings = new();
    public SessionConflictSettings m_MainSettings = new();
}

/// <summary>Runs the guard of the player's session for as long as its object lives.</summary>
public class SessionConflictWizard : Component
{
    public SessionConflictModel m_Model;
    public Transform m_ViewParent;

    public ISessionConflictPresenter Presenter => field ??= new SessionConflictPresenter(this, m_Model,
        new BehaviourFactory<ISessionConflictView>(m_Model.m_MainSettings.m_ViewLoader, m_ViewParent != null ? m_ViewParent : Transform),
        EngineLog.Logger.WithPrefix(SessionConflictPresenter.LogPrefix).Mutable(isMuted: !Utils.PasswordIsActual()));

    protected override void OnPause(bool paused) => Presenter.OnApplicationPause(paused);

    // Others still save as the game ends, and that is to be sent, too.
    protected override void OnQuit() => World.Post(Presenter.OnApplicationQuit);
}
