using System;
using Engine;

namespace Game.Services;

/// <summary>Signing in with the device's own account. Its button is not shown.</summary>
public class PlatformSignInBehaviour : VelmAuthenticationSystem<SignInResult>
{
    const string UserKey = "userAppleId";

    public override bool IsOffered => Provider is not null;

    IPlatformSignIn Provider => World.Outside.PlatformSignIn;

    public void CheckCredentialState()
    {
        EngineLog.Info("Try to get credential state with apple!");
        Provider.AskCredentialState(ReliableStorage.GetString(UserKey), EngineLog.Info);
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        m_LoginButton.SceneObject.Active = false;
    }

    protected override void SendLoginRequest(Action<SignInResult> callback)
    {
        Initialize();
        Provider.SignIn(callback);
    }

    protected override void SaveCallbackResult(SignInResult result) => ReliableStorage.SetString(UserKey, result.UserId);
    protected override bool ValidateCallbackResult(SignInResult result) => result is { Error: "", Token.Length: > 0 };
    protected override string GetTokenFromCallbackResult(SignInResult result) => result.Token;
}
