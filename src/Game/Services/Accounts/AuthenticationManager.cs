/*
 * Signs the player in through one of several providers and settles which progress is kept.
 * OnStarted subscribes to the offered systems and loads the window for conflicts. A finished login
 * reaches TakeLogin, which turns away bad answers, gives the player's own account to TakeOwn and
 * another player's to AskWhichCopy. That one remembers the system and the account in a field, from
 * which Choose reads them once a copy is picked. Whenever other progress replaces the running one,
 * Restart follows.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using DataManagement;
using Engine;
using Game.Delivery;
using Game.Shop;
using Game.Ui;
using OvellPlugins.Patterns;
using static DataManagement.UserProfile.Json;

namespace Game.Services;

public interface IAuthenticationManager
{
    void Open();

    /// <summary>False where the device has no such provider: then no button may lead there.</summary>
    bool GetAuthSystem(Type type, out IAuthenticationSystem system);

    /// <inheritdoc cref="GetAuthSystem"/>
    bool GetAuthSystem<T>(out IAuthenticationSystem system) where T : IAuthenticationSystem;
}

/// <summary>Each scene that offers signing in has its own; in others the instance is one that offers nothing.</summary>
public abstract class BaseAuthenticationManager : ConverterSingleton<AuthenticationManager, IAuthenticationManager>, IAuthenticationManager
{
    /// <summary>Whether a sign-in button would lead anywhere.</summary>
    public static bool IsOffered => World.Current.Outside.SocialSignIn is not null;

    /// <summary>
    /// Without a manager in the scene the cast gives null, and nothing happens.
    /// </summary>
    public static void UpdateLabels() => (m_Instance as BaseAuthenticationManager)?.UpdateProps();

    public abstract void Open();
    public abstract bool GetAuthSystem(Type type, out IAuthenticationSystem system);
    public bool GetAuthSystem<T>(out IAuthenticationSystem system) where T : IAuthenticationSystem => GetAuthSystem(typeof(T), out system);
    public abstract void UpdateProps();

    protected override void OnCreated() => m_Instance = this;

    protected override void OnDestroyed()
    {
        // The next scene's manager may already have taken this place, and must not be cleared by
        // the old one.
        if (ReferenceEquals(m_Instance, this))
            m_Instance = null;
    }
}

/// <summary>Decides what becomes of the account that a sign-in leads to. If it is another player's, nothing changes until a copy is chosen.</summary>
public class AuthenticationManager : BaseAuthenticationManager
{
    /// <summary>
    /// Has to match the order in which AskWhichCopy passes the two copies: the local one first.
    /// </summary>
    const int LocalIndex = 0;

    public WindowManager.Window m_Window;
    public RestoreProgressController m_RestoreProgressController;
    public UserDataConflictManager m_UserDataConflictManager;
    public LocalizedString m_LocalDataString = new(), m_ServerDataString = new(), m_LocalDataSubtitle = new(), m_ServerDataSubtitle = new();
    public List<BaseAuthenticationSystem> m_BaseAuthenticationSystems = [];

    /// <summary>The scene that shows nothing of the progress yet, and so needs no restart.</summary>
    public int m_IgnoreReloadSceneIndex;

    /// <summary>
    /// Null until the window has loaded, and for good where no system is offered.
    /// </summary>
    UserDataConflictResolver m_UserDataConflictResolver;
    (BaseAuthenticationSystem System, UserData Account) conflict;

    /// <summary>
    /// Evaluated anew at each use, so a system that stops being offered drops out of later lookups.
    /// </summary>
    IEnumerable<BaseAuthenticationSystem> Systems => m_BaseAuthenticationSystems.Where(system => system != null && system.IsOffered);

    /// <summary>It names an account with a copy that can be read; the player's own may be without one yet.</summary>
    public static bool IsValid(DataContainer answer) =>
        UserProfile.HoldsAccount(answer) && (answer.data.GetUserData(out _) || answer.data.Data == "" && answer.data.PID == UserProfile.PlayerId);

    /// <summary>
    /// Signing in needs a connection, so a player who is offline gets the connection window
    /// instead.
    /// </summary>
    public override void Open()
    {
        if (!World.IsOnline)
            IAPConnectionPresenter.Instance.Open();
        else if (m_Window != null)
            m_Window.OpenWindow();
    }

    /// <summary>
    /// Compares the exact type: asking for a base class or an interface finds nothing, even if a
    /// system derives from it.
    /// </summary>
    public override bool GetAuthSystem(Type type, out IAuthenticationSystem system) =>
        (system = Systems.FirstOrDefault(candidate => candidate.GetType() == type)) is not null;

    public override void UpdateProps()
    {
        foreach (var system in Systems)
            system.UpdateLabel();
    }

    protected override void OnStarted()
    {
        if (!Systems.Any())
            return;
        m_UserDataConflictManager.Load(resolver =>
        {
            m_UserDataConflictResolver = resolver;
            resolver.OnDataSelect += Choose;
        });
        foreach (var system in Systems)
        {
            // The time limit goes to the panel in case neither a login nor a logout reports back
            // to close it.
            system.OnProcessStarted += () =>
            {
                EngineLog.Info($"{this} Process started!");
                LoadingLockerPanel.Open(Exchange.DefaultTimeout);
            };
            system.OnLogoutCompleted += result =>
            {
                EngineLog.Info($"{this} Logout completed with result: {result};");
                LoadingLockerPanel.Close();
            };
            system.OnLoginCompleted += (content, type, result, error) => TakeLogin(system, content, type, result, error);
        }
    }

    void TakeLogin(BaseAuthenticationSystem system, object content, Type type, bool result, string error)
    {
        // The answer can arrive after the scene has gone, when its windows must no longer be
        // touched.
        if (IsDestroyed)
            return;
        LoadingLockerPanel.Close();
        m_Window.CloseWindow();
        // The order matters, as each test relies on those before it. Null content passes the type
        // check and is turned away by the next branch, because null is no DataContainer. Only an
        // answer that got through all of them has its player id compared.
        if (!result || !string.IsNullOrEmpty(error))
            EngineLog.Warning($"AuthenticationManager: Request for user data failed with result: [{result}], error: [{error}]!");
        else if (content is not null && content.GetType() != type)
            EngineLog.Error($"Auth Manager: object {content} of type {content.GetType()} not equals to type {type}!");
        else if (content is not DataContainer answer || !IsValid(answer))
        {
            // A container that is good in itself but fails IsValid is logged as unreadable data,
            // anything else as a bad status.
            EngineLog.Error($"AuthenticationManager: {(content is DataContainer { IsGood: true } ? "Can't parce user data" : "Received status isn't valid")}!");
            EngineLog.Error("AuthenticationManager: User data isn't valid!");
        }
        else if (answer.data.PID == UserProfile.PlayerId)
            TakeOwn(answer.data);
        else
            AskWhichCopy(system, answer.data);
    }

    void TakeOwn(UserData account)
    {
        EngineLog.Info("AuthenticationManager: User authenticated!");
        UserProfile.SetAccount(account);
        // Three outcomes: if the account's copy was ahead, the result is committed and the game
        // restarts; if the account had no copy, there is just a commit; otherwise neither is
        // needed.
        var isAhead = CloudCopy.CatchUp(account);
        // Without a copy the account would be of no use on the next device.
        if (isAhead || account.Data == "")
            DataBase.CommitChanges();
        if (isAhead)
            Restart();
    }

    void AskWhichCopy(BaseAuthenticationSystem system, UserData account)
    {
        // The player stays with the present account and progress, since nothing has been changed
        // so far.
        if (m_UserDataConflictResolver == null)
        {
            EngineLog.Error("Auth Manager: the account is another player's, and there is no window in which to choose a copy.");
            return;
        }
        // Set before the window opens, because Choose works from it.
        conflict = (system, account);
        m_UserDataConflictResolver.SetConflict(
            new(UserData.Current(), m_LocalDataString, m_LocalDataSubtitle),
            new(account, m_ServerDataString, $"{m_ServerDataSubtitle}\n{account.UpdatedAt.ToLocalTime().ToString("g", World.Device.Culture)}"));
        m_UserDataConflictResolver.Open();
    }

    /// <summary>
    /// Keeping the local copy signs in and then overwrites the account's copy; the progress on
    /// screen stays valid, so there is no restart. For the server's copy the order is reversed:
    /// taking it over comes first, and if that fails, the player is not signed in and the game goes
    /// on as it was.
    /// </summary>
    void Choose(int index, UserData chosen)
    {
        EngineLog.Info($"Auth Manager: Selected user data: [{(index == LocalIndex ? "local" : "server")}];");
        m_UserDataConflictResolver.Close();
        if (index == LocalIndex)
        {
            conflict.System.Authenticate();
            CloudCopy.Overwrite(conflict.Account);
        }
        else if (CloudCopy.TakeOver(conflict.Account))
        {
            conflict.System.Authenticate();
            Restart();
        }
    }

    /// <summary>
    /// Does nothing in the scene with the ignored index; elsewhere it opens the window for leaving
    /// the game, since what is on screen still shows the old progress.
    /// </summary>
    void Restart()
    {
        if (World.ActiveScene.Index != m_IgnoreReloadSceneIndex)
            m_RestoreProgressController.OpenExitGameWindowWithFade();
    }
}
