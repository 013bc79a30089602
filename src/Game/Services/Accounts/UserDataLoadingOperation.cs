using System;
using System.Collections;
using DataManagement;
using Engine;
using Game.Delivery;
using Meta.Management.Mail;
using Meta.RemoveProfile;
using Testing.Extentions;
using static DataManagement.UserProfile.Json;

namespace Game.Services;

/// <summary>
/// The first request of a start: it learns the player's account and takes its cloud copy if that is ahead. While the game is open on another
/// device it doesn't end. After a failure the game goes on with what it has.
/// </summary>
public class UserDataLoadingOperation(IAnalyticsAdapter analytics, ISessionConflictPresenter sessionGuard, ICoroutineRunner runner) : LoadingOperation
{
    const int Timeout = 3;

    /// <summary>Seconds. Who waits so long for nothing would also wait for the answers to whatever is asked next.</summary>
    const int LongSilence = 2;

    public override string Id => "update_user_date";
    public override ulong Size => 262000;
    public bool IsSessionStartedOnAnotherDevice { get; private set; }

    /// <summary>The scenes stand already: the progress below them stays, and what would change it waits for the next start.</summary>
    public bool IsLate { get; init; }

    /// <summary>Called before the end when the service is silent.</summary>
    public Action OnSilence { get; init; }

    public void HandleAnotherActiveSession(bool isActive) => IsSessionStartedOnAnotherDevice = isActive;

    public override void Run()
    {
        // The answer would take hold of the session that the game has let go.
        if (World.Current.IsQuitting)
            return;
        if (!IsLate)
            RemoveProfilePresenter.CancelIfInTime();
        runner.StartCoroutine(Request());
    }

    IEnumerator Request()
    {
        var start = World.Current.Time.RealNow;
        yield return WebManager.PostRequestRoutine<DataContainer>(UserID.Current(), UserProfile.ToUrl(UserProfile.GET_API), Timeout, Converter.Engine,
            progress => Progress = progress, (answer, result, error) =>
            {
                try
                {
                    if (!result && World.Current.Time.RealNow - start > LongSilence)
                        OnSilence?.Invoke();
                    Take(answer, result, error);
                }
                catch
                {
                    // An answer that can't be taken in is none, and the start goes on.
                    if (!IsDone)
                        Complete(LoadingStatus.Failed);
                    throw;
                }
            });
        BaseAuthenticationManager.UpdateLabels();
    }

    void Take(DataContainer answer, bool result, string error)
    {
        if (!UserProfile.HoldsAccount(answer))
        {
            EngineLog.Warning($"FV: Can't get user data with result: [{result}]; error: [{answer?.Error ?? error}];");
            End(LoadingStatus.Failed);
            return;
        }
        var account = answer.data;
        var isNewPlayer = UserProfile.PlayerId != account.PID;
        IsSessionStartedOnAnotherDevice = account.SessionStartedOnAnotherDevice;
        UserProfile.SetAccount(account);

        if (isNewPlayer)
            analytics?.LogEvent(new("first_receive_pid", new()
            {
                ["user_id"] = account.UID, ["player_id"] = account.PID, ["appsflyer_id"] = MobileAttributionManager.AttributionId,
            }));
        VelmRedesignObject.LogFirstSceneOpened();

        // The game let go of the session while this request was on its way to take hold of it.
        if (World.Current.IsQuitting)
        {
            sessionGuard.OnApplicationQuit();
            return;
        }
        if (IsSessionStartedOnAnotherDevice)
        {
            End(LoadingStatus.Succeeded);
            return;
        }

        CloudCopy.Judge(account, out var better);
        // A profile that was played on elsewhere is one that the player came back to.
        if (!IsLate && Profile.RemoveProfileData.IsDue && better?.ContainsKey(typeof(Repository)) != true)
        {
            // The key is the only way to the cloud copy: it is kept, for the next start, until the service has said that the copy is gone.
            UserProfile.RemoveUserData(isRemoved =>
            {
                if (isRemoved)
                    BeginAnew();
                else
                    End(LoadingStatus.Failed);
            });
            return;
        }

        if (!IsLate && !Utils.PreferLocalData)
            CloudCopy.CatchUp(account);
        End(LoadingStatus.Succeeded);
        CloudCopy.KeepUp(account);
    }

    /// <summary>Forgets all of the player, and asks again: as a stranger, who gets a new account.</summary>
    void BeginAnew()
    {
        DataManager<Repository>.Delete();
        DataManager<CurrencyDataManager>.Delete();
        DataManager<EventDataManager>.Delete();
        DataManager<FurnitureDataManager>.Delete();
        DataManager<PurchasingDataManager>.Delete();
        World.Current.Storage.Values.DeleteAll();
        World.Current.Storage.Values.Save();
        AssetBundleManager.Instance.Cache.Clear();
        CloudCopy.Forget();
        IsSessionStartedOnAnotherDevice = false;
        Run();
    }

    void End(LoadingStatus status)
    {
        if (IsSessionStartedOnAnotherDevice)
        {
            Progress = 0;
            sessionGuard.OpenBlockerWindow();
            sessionGuard.OnPing += AskAgain;
            return;
        }
        // First, so that nothing that follows can hold the start up.
        Complete(status);
        sessionGuard.Activate();
        sessionGuard.ConfirmSession();
        MailManager.RequestMail();
        Events.LeaderboardEventData.UpdateLeaderboardEventInfo();
        AnalyticsManager.UpdateUserProperties<EventAnalyticsAdapter>();
    }

    void AskAgain(bool isAvailable)
    {
        sessionGuard.OnPing -= AskAgain;
        Run();
    }
}
