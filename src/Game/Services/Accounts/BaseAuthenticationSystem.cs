using System;
using DataManagement;
using Engine;
using Game.Delivery;
using Game.Foundation;
using Game.Ui;
using static DataManagement.UserProfile.Json;

namespace Game.Services;

/// <summary>One way to tie the player's progress to an account elsewhere.</summary>
public interface IAuthenticationSystem
{
    event Action OnProcessStarted;
    event Action<bool> OnLogoutCompleted;
    event WebRequestResultCallback OnLoginCompleted;

    bool Authenticated { get; }

    void Login();
    void Logout();
}

/// <summary>The button of one such way, which signs in or out.</summary>
public abstract class BaseAuthenticationSystem : Component, IAuthenticationSystem
{
    public bool m_ManualInitialization;
    public Button m_LoginButton;

    public event Action OnProcessStarted;
    public event Action<bool> OnLogoutCompleted;
    public event WebRequestResultCallback OnLoginCompleted;

    public bool Initilized { get; private set; }
    public abstract bool Authenticated { get; protected set; }

    /// <summary>This device has its provider.</summary>
    public abstract bool IsOffered { get; }

    /// <summary>Saves hold it: a class with a new name forgets that it was signed in.</summary>
    public string authKey => $"{GetType().Name}_auth_key";

    protected abstract string loginLabel { get; }
    protected abstract string logoutLabel { get; }
    protected abstract string buttonLabel { set; }

    public abstract void Login();
    public abstract void Logout();

    public void Initialize()
    {
        if (Initilized)
            return;
        Initilized = true;
        m_LoginButton.OnClick = new();
        m_LoginButton.OnClick.Add(() =>
        {
            if (Authenticated)
                LogoutConfirmation(Logout);
            else
                Login();
        });
        OnInitialize();
    }

    public void UpdateLabel() => buttonLabel = Authenticated ? logoutLabel : loginLabel;

    public void Authenticate()
    {
        EngineLog.Info($"{this}: User Authenticated!");
        (buttonLabel, Authenticated) = (logoutLabel, true);
    }

    public void CancelAuthentication()
    {
        EngineLog.Info($"{this}: User Cancel Authenticated!");
        (buttonLabel, Authenticated) = (loginLabel, false);
    }

    protected override void OnCreated()
    {
        if (!m_ManualInitialization && IsOffered)
            Initialize();
    }

    protected abstract void OnInitialize();
    protected abstract void LogoutConfirmation(Action onConfirm);

    protected void InvokeOnProcessStart() => OnProcessStarted?.Invoke();
    protected void InvokeOnLoginCompleted(object content, Type type, bool result, string error) => OnLoginCompleted?.Invoke(content, type, result, error);
    protected void InvokeOnLogoutCompleted(bool result) => OnLogoutCompleted?.Invoke(result);
}

/// <summary>Takes what a provider says to the backend.</summary>
/// <typeparam name="T1">The backend's answer.</typeparam>
/// <typeparam name="T2">The provider's result.</typeparam>
public abstract class GenericAuthenticationSystem<T1, T2> : BaseAuthenticationSystem
{
    protected abstract string userLoginUrl { get; }
    protected abstract string userLogoutUrl { get; }

    public override void Login()
    {
        InvokeOnProcessStart();
        SendLoginRequest(TakeResult);
    }

    public override void Logout()
    {
        InvokeOnProcessStart();
        WebManager.PostRequest<DefaultServerResponseJson<string>>(new { player_id = GetPlayerId(), user_id = GetUserId() }, userLogoutUrl, (answer, _, _) =>
        {
            var isDone = answer is { IsGood: true };
            if (isDone)
                CancelAuthentication();
            InvokeOnLogoutCompleted(isDone);
        }, converter: Converter.Extended);
    }

    protected abstract void SendLoginRequest(Action<T2> callback);
    protected virtual void SaveCallbackResult(T2 result) { }
    protected abstract bool ValidateCallbackResult(T2 result);
    protected virtual void LogCallbackResult(T2 result) => EngineLog.Info($"Auth System ({GetType().Name}): callback args: [{result}];");
    protected abstract string GetTokenFromCallbackResult(T2 result);
    protected abstract string GetPlayerId();
    protected abstract string GetUserId();

    /// <summary>Whether the answer signs the player in without another question.</summary>
    protected abstract bool SignsIn(T1 answer);

    void TakeResult(T2 result)
    {
        Guard.Run($"the sign-in's answer to {GetType().Name}", () => LogCallbackResult(result));
        if (!ValidateCallbackResult(result))
        {
            EngineLog.Warning($"Auth System ({GetType().Name}): Can't validate callbackArgs!");
            InvokeOnLoginCompleted(null, typeof(T1), false, $"{this} login callback args is invalid!");
            return;
        }
        SaveCallbackResult(result);
        var body = Converter.Extended.Serialize(new { player_id = GetPlayerId(), user_id = GetUserId(), token = GetTokenFromCallbackResult(result) });
        WebManager.PostRequest<T1>(body, userLoginUrl, (answer, isAnswered, error) =>
        {
            InvokeOnLoginCompleted(answer, typeof(T1), isAnswered, error);
            if (isAnswered && SignsIn(answer))
                Authenticate();
        });
    }
}

/// <summary>The game's labels and addresses, and the mark in the player's profile.</summary>
public abstract class VelmAuthenticationSystem<T> : GenericAuthenticationSystem<DataContainer, T>
{
    public TextEvent m_OnSetLoginButtonText = new();
    public LocalizedString m_LoginLabel = new();
    public LocalizedString m_LogoutLabel = new();
    public string m_LoginUrl = "";
    public string m_LogoutUrl = "";
    public DialogTextWindow m_DialogWindow;
    public LocalizedString m_LogoutConfirmationText = new();

    public override bool Authenticated
    {
        get => Profile.GetAuthSystemValue(authKey);
        protected set
        {
            Profile.SetAuthSystemValue(authKey, value);
            DataManager<Repository>.Save();
        }
    }

    protected override string loginLabel => m_LoginLabel;
    protected override string logoutLabel => m_LogoutLabel;
    protected override string buttonLabel { set => m_OnSetLoginButtonText?.Raise(value); }
    protected override string userLoginUrl => m_LoginUrl;
    protected override string userLogoutUrl => m_LogoutUrl;

    protected override void OnInitialize() => UpdateLabel();
    protected override string GetPlayerId() => UserProfile.PlayerId;
    protected override string GetUserId() => UserProfile.UserId;

    // With another player's account that waits for the choice of a copy.
    protected override bool SignsIn(DataContainer answer) => AuthenticationManager.IsValid(answer) && answer.data.PID == UserProfile.PlayerId;

    protected override void LogoutConfirmation(Action onConfirm)
    {
        m_DialogWindow.OpenWithText(m_LogoutConfirmationText, m_LogoutLabel);
        m_DialogWindow.onApply = new();
        m_DialogWindow.onApply.Add(() =>
        {
            m_DialogWindow.CloseWindow();
            onConfirm();
        });
    }
}
