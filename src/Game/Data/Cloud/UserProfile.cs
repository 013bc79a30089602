using System;
using Engine;
using Game.Services;
using Meta.Mail;
using Testing.Extentions;
using static DataManagement.UserProfile.Json;

namespace DataManagement;

/// <summary>Who the player is to the backend, and the requests about their account.</summary>
public static partial class UserProfile
{
    public const string GET_API = "api/data/get";
    public const string SET_API = "api/data/set";
    public const string RESTORE_API = "api/data/restore";
    public const string REMOVE_API = "api/data/removal";
    public const string DESTROY_API = "/api/destroyuserdata";
    public const string GET_USER_MAIL_API = "api/mail";
    public const string SET_READ_MAIL_API = "api/mail/seen";

    public const string DeviceType = "Android";

    public delegate void UserMailCallback(MailPack mail, bool result);

    public delegate void UserDataCallback(string userId, string playerId, string restoreKey, DataManagersCollection data, bool result);

    /// <summary>Others see it, and it proves nothing. Empty until the backend has answered.</summary>
    public static string PlayerId => ReliableStorage.GetString("player_id");

    /// <summary>Whoever knows it owns the account: it is never logged.</summary>
    public static string RestoreKey => ReliableStorage.GetString("restore_key");

    /// <summary>The restore key that this very service gave out: one service never hears another's.</summary>
    public static string AccountSecret => ReliableStorage.GetString(SecretKey);

    /// <summary>Tells this device from the player's others, and from one that the saved data were copied from.</summary>
    public static string UserId => MadeOnce($"id of {World.Current.Device.Name}");

    /// <summary>Stands for the player in events until there is a <see cref="PlayerId"/>.</summary>
    public static string TemporalId => MadeOnce("temporal_id");

    public static string PushToken => ReliableStorage.GetString("push_token");

    static string SecretKey => $"secret of {WebManager.ServiceAddress}";

    public static string ToUrl(string api) => $"{WebManager.ServiceAddress}/{api.TrimStart('/')}";

    public static void SetUserId(string value)
    {
        Keep("user_id", value);
        AnalyticsManager.GetAdapter<EventAnalyticsAdapter>().SetUserProperty("user_device_id", value);
    }

    public static void SetPlayerId(string value)
    {
        Keep("player_id", value);
        AnalyticsManager.All.SetUserId(value);
    }

    /// <summary>From now on the game acts for that key's account.</summary>
    public static void SetRestoreKey(string value)
    {
        if (value != RestoreKey)
            CloudCopy.Forget();
        ReliableStorage.SetString(SecretKey, value);
        Keep("restore_key", value);
    }

    public static void SetPushToken(string value) => ReliableStorage.SetString("push_token", value);

    public static void SetAccount(UserData account)
    {
        SetPlayerId(account.PID);
        SetUserId(account.UID);
        SetRestoreKey(account.RestoreDataKey);
    }

    /// <summary>Whether the answer is good and names an account.</summary>
    public static bool HoldsAccount(DataContainer answer) =>
        answer is { IsGood: true, data: { player_id.Length: > 0, restore_key.Length: > 0 } };

    public static void GetUserDataById(UserDataCallback onComplete) =>
        ServerPostRequest.PostRequest<UserID, DataContainer>(UserID.Current(), ToUrl(GET_API), (answer, _, _) =>
        {
            if (!HoldsAccount(answer))
            {
                onComplete("", "", "", null, false);
                return;
            }
            var account = answer.data;
            onComplete(account.UID, account.PID, account.RestoreDataKey, account.GetUserData(out var copy) ? copy : null, true);
        });

    /// <summary>Only looks; <see cref="CloudCopy.TakeOver"/> moves in.</summary>
    public static void GetUserDataByRestoreKey(string restoreKey, WebRequestResultCallback<DataContainer> onComplete) =>
        ServerPostRequest.PostRequest(new RestoreUserData(restoreKey), ToUrl(RESTORE_API), onComplete);

    public static void SetUserData(int timeout, Action<bool> onComplete) => CloudCopy.Send(timeout, onComplete);

    public static void GetUserMailById(UserMailCallback onComplete) =>
        ServerPostRequest.PostRequest<PlayerIdJson, MailData>(PlayerIdJson.Current(), ToUrl(GET_USER_MAIL_API), (answer, result, error) =>
        {
            var isGood = result && answer.ValidateStatus();
            if (!isGood)
                EngineLog.Warning($"Can't get user mail!\nError: [{error}];\nUrl: [{ToUrl(GET_USER_MAIL_API)}];");
            onComplete(isGood ? answer.data : null, isGood);
        });

    public static void SendReadMail(Action<bool> onComplete) => Order(new ReadMailData(), SET_READ_MAIL_API, onComplete);

    /// <summary>Deletes the account with all that the backend keeps of it.</summary>
    public static void RemoveUserData(Action<bool> onComplete) => Order(PlayerIdJson.Current(), REMOVE_API, onComplete);

    /// <summary>The same for testers. For others it does nothing, and doesn't call back.</summary>
    public static void DestroyUser(Action<bool> onComplete)
    {
        if (Utils.PasswordIsActual())
            Order(Converter.Extended.Serialize(new { player_id = PlayerId, user_id = UserId }), DESTROY_API, onComplete);
    }

    /// <summary>For requests whose answer only says whether it was done.</summary>
    static void Order(object body, string api, Action<bool> onComplete) =>
        ServerPostRequest.PostRequest<object, DefaultServerResponseJson<string>>(body, ToUrl(api), (answer, _, _) => onComplete?.Invoke(answer is { IsGood: true }));

    static void Keep(string key, string value)
    {
        EngineLog.Info($"USER PROFILE LOG: Set {key.Replace('_', ' ')}: [***];");
        ReliableStorage.SetString(key, value);
    }

    // Not from the world's chance: two players with the same seed are still two.
    static string MadeOnce(string key)
    {
        if (ReliableStorage.GetString(key) == "")
            ReliableStorage.SetString(key, Guid.NewGuid().ToString());
        return ReliableStorage.GetString(key);
    }
}
