using System;
using Engine;

namespace Game.Services;

/// <summary>Signing in with a social network.</summary>
public class SocialLoginController : VelmAuthenticationSystem<SignInResult>
{
    const int PictureSize = 128, PictureOrder = 30000;

    /// <summary>Shows the profile picture, for those who try the network out.</summary>
    public Image m_TestImage;

    public override bool IsOffered => Network is not null;

    ISocialSignIn Network => World.Outside.SocialSignIn;

    public void FetchProfileName() => Network.AskName(name => EngineLog.Info(name ?? "Error!"));

    public void FetchProfilePicture() => Network.AskPicture(PictureSize, picture =>
    {
        if (picture == null || IsDestroyed)
            return;
        var shown = SceneObject.GetOrAdd<SpriteRenderer>();
        shown.Sprite = picture;
        shown.Layer = "OverlayUI";
        shown.Order = PictureOrder;
        if (m_TestImage != null)
            m_TestImage.Sprite = picture;
    });

    protected override void OnInitialize()
    {
        base.OnInitialize();
        ReportActivation();
    }

    protected override void OnFocus(bool focused)
    {
        if (focused && Initilized)
            ReportActivation();
    }

    protected override void SendLoginRequest(Action<SignInResult> callback) => Network.SignIn(["public_profile", "email"], callback);
    protected override bool ValidateCallbackResult(SignInResult result) => Network.IsSignedIn && result is { Error: "", IsCancelled: false };
    protected override string GetTokenFromCallbackResult(SignInResult result) => result.Token;

    protected override void LogCallbackResult(SignInResult result)
    {
        EngineLog.Info($"aToken.UserId: [{result.UserId}];");
        base.LogCallbackResult(result);
    }

    void ReportActivation()
    {
        if (Network.IsInitialized)
            Network.ReportActivation();
        else
            Network.Initialize(Network.ReportActivation);
    }
}
