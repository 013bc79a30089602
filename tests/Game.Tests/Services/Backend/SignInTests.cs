using DataManagement;
using Engine;
using Game.Services;
using Service;
using static Game.Tests.Services.Device;
using Words = Texts.UiGeneral.Account;

namespace Game.Tests.Services;

public sealed class SignInTests
{
    const string Token = """{"access":"t0ken-of-ada"}""";

    readonly GameService service = new(Storage.Temporary().Folder, () => new SteppedClock().UtcNow);
    readonly ScriptedSignIn provider = new() { Result = new("ada", Token) };

    public SignInTests() => service.SignInProviders["social"] = service.SignInProviders["platform"] = token => token == Token ? "ada" : null;

    static bool IsSignedIn => Profile.GetAuthSystemValue("SocialLoginController_auth_key");

    Device NewDevice() => new(new Wire(new BuiltInService(() => service))) { Outside = { SocialSignIn = provider, PlatformSignIn = provider } };

    static Device SignIn(Device device)
    {
        device.Commit();
        BaseAuthenticationManager.Instance.Open();
        return device.Wait(1).Click(Words.SignIn);
    }

    /// <summary>Ada is at level 20 on one device, and signs in on another that is at level 3.</summary>
    (Device Device, string AdasKey) Conflict(int scene = 0)
    {
        SignIn(NewDevice().Start().Play(20)).World.Quit();
        var key = UserProfile.RestoreKey;
        return (SignIn(NewDevice().Start(scene).Play(3)), key);
    }

    [Fact]
    public void Without_a_provider_it_is_not_offered()
    {
        new Device(null).Start();
        Assert.False(BaseAuthenticationManager.IsOffered || BaseAuthenticationManager.Instance.GetAuthSystem<SocialLoginController>(out _));
    }

    [Fact]
    public void A_player_signs_in_and_out_and_no_log_holds_the_token()
    {
        using var log = new LogLines();
        var device = SignIn(NewDevice().Start().Play(5));
        Assert.Equal((true, 5), (IsSignedIn, device.CloudLevel()));
        Assert.True(BaseAuthenticationManager.Instance.GetAuthSystem<PlatformSignInBehaviour>(out var platform));
        platform.Login();
        Assert.True(device.Wait(1).Start().World.Find<PlatformSignInBehaviour>().Authenticated);

        BaseAuthenticationManager.Instance.Open();
        device.Wire.FaultOf = _ => Fault.Refusal;
        device.Wait(1).Click(Words.SignOut).Click(Words.SignOut);
        Assert.True(IsSignedIn);
        device.Wire.FaultOf = _ => Fault.None;
        Assert.Contains(Words.SignIn.Text, device.Click(Words.SignOut).Click(Words.SignOut).Shown);
        Assert.False(IsSignedIn);
        Assert.DoesNotContain(log, line => line.Contains("t0ken") || line.StartsWith("Error") || line.StartsWith("Exception"));
    }

    [Theory]
    [InlineData(Token, true, Fault.None)]
    [InlineData("forged", false, Fault.None)]
    [InlineData(Token, false, Fault.Refusal)]
    [InlineData(Token, false, Fault.BrokenJson)]
    public void A_sign_in_that_fails_leaves_the_player_signed_out_and_free_to_play(string token, bool isCancelled, Fault fault)
    {
        var device = NewDevice().Start();
        provider.Result = new("ada", token, IsCancelled: isCancelled);
        device.Wire.FaultOf = _ => fault;
        Assert.Empty(SignIn(device).Shown);
        Assert.False(IsSignedIn);
    }

    [Fact]
    public void Until_a_copy_is_chosen_the_other_account_is_left_alone()
    {
        var (device, adasKey) = Conflict();
        Assert.Superset(new HashSet<string> { "Level 3", "300", "Level 20", "2000" }, device.Shown.ToHashSet());
        device.Click(Words.Keep, 1).Click(Texts.UiGeneral.Common.Cancel);

        Assert.True(device.Start().Play(30).Commit());
        Assert.Equal((false, 20), (IsSignedIn, device.CloudLevel(adasKey)));
    }

    [Fact]
    public void The_players_choice_overwrites_a_better_copy_even_if_the_first_upload_fails()
    {
        var (device, adasKey) = Conflict();
        device.Wire.FaultOf = _ => Fault.Refuses;
        Assert.Empty(device.Click(Words.Keep).Shown);
        device.Wire.FaultOf = _ => Fault.None;
        Assert.True(device.Start().Commit());
        Assert.Equal((true, 3, 3), (IsSignedIn, Profile.GameLevel, device.CloudLevel(adasKey)));
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void The_accounts_copy_is_taken_and_needs_a_restart_once_the_game_is_under_way(int scene, bool restarts)
    {
        var (device, adasKey) = Conflict(scene);
        device.Click(Words.Keep, 1).Click(Words.Replace);
        Assert.Equal(restarts, device.Shown.Contains(Words.Restart.Text));
        if (restarts)
            Assert.True(device.Click(Words.Quit).World.IsQuitting);

        device.Start();
        Assert.Equal((true, 20, 2000), (IsSignedIn, Profile.GameLevel, Gold));
        Assert.Equal((true, 21), (device.Play(21).Commit(), device.CloudLevel(adasKey)));
    }
}
