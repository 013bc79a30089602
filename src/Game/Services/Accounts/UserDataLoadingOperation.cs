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

    public override string Id => "update_user_date";
    public override ulong Size => 262000;
    public bool IsSessionStartedOnAnotherDevice { get; private set; }

    public void HandleAnotherActiveSession(bool isActive) => IsSessionStartedOnAnotherDevice = isActive;

    public override void Run()
    {
        RemoveProfilePresenter.CancelIfInTime();
        runner.StartCoroutine(Request());
    }

    IEnumerator Request()
    {
        yield return WebManager.PostRequestRoutine<DataContainer>(UserID.Current(), UserProfile.ToUrl(UserProfile.GET_API), Timeout, Converter.Engine,
            progress => Progress = progress, Take);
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

        var removal = DataManager<Repository>.Data.RemoveProfileData;
        if (!removal.m_IsProfileRemoved && TimeHelper.Now >= DateTime.FromBinary(removal.m_RemoveProfileDate))
        {
            // The key is the only way to the cloud copy: it is kept, for the next start, until the service has said that the copy is gone.
            UserProfile.RemoveUserData(isRemoved =>
            {
                if (isRemoved) BeginAnew();
                else End(LoadingStatus.Failed);
            });
            return;
        }

        if (isNewPlayer)
            analytics?.LogEvent(new("first_receive_pid", new()
            {
                ["user_id"] = account.UID, ["player_id"] = account.PID, ["appsflyer_id"] = MobileAttributionManager.AttributionId,
            }));
        VelmRedesignObject.LogFirstSceneOpened();

        if (CloudCopy.Judge(account, out _) == CloudCopy.Verdict.TakeCopy && !Utils.PreferLocalData)
        {
            sessionGuard.Activate();
            CloudCopy.TakeOver(account);
        }
        End(LoadingStatus.Succeeded);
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
