using Content;
using DataManagement;
using Engine;
using Game.Delivery;
using Game.Services;

namespace Game.Tests.Services;

/// <summary>One computer with its folder of saved data. Only the one that was started last runs; the others are as if killed.</summary>
sealed class Device(Wire wire)
{
    public Wire Wire { get; set; } = wire;
    public Storage Storage { get; private set; } = Storage.Temporary();
    public OutsideServices Outside { get; init; } = new();
    public SteppedClock Clock { get; } = new();
    public World World { get; private set; }
    public UserDataLoadingOperation Loading { get; private set; }

    public static int Gold => Wallet.GetCurrencyCount<Currency.Gold>();

    /// <summary>The words that can be read on the screen.</summary>
    public string[] Shown => [.. World.FindAll<Text>().Where(label => label.IsActive).Select(label => label.Content)];

    /// <summary>Opens a scene with the windows of accounts, and asks for the player's data as a start does.</summary>
    public Device Start(int scene = 0)
    {
        World = new World(Clock) { Storage = Storage = new Storage(Storage.Folder), Resources = ContentFolder.Open(), Web = Wire?.Transport, Outside = Outside };
        var stage = new Stage();
        var guard = global::Content.Services.Accounts.AddSessionGuardTo(stage);
        global::Content.Services.Accounts.AddSignInTo(stage);
        // The world's own first scene has no number; it stands for whichever one is asked for.
        guard.m_Model.m_MainSettings.m_IgnoreReloadScenes = scene == 0 ? [World.ActiveScene.Index] : [];
        stage.Roots.ForEach(root => World.ActiveScene.Add(root));
        World.Find<AuthenticationManager>().m_IgnoreReloadSceneIndex = World.ActiveScene.Index + scene;
        stage.Start();
        (Loading = new UserDataLoadingOperation(AnalyticsManager.All, guard.Presenter, AssetBundleManager.Instance)).Run();
        return Wait(4);
    }

    public Device Wait(float seconds)
    {
        World.Run(seconds, frame: seconds / 20);
        return this;
    }

    /// <summary>Reaches that level, with a hundred coins for each, and saves on the device.</summary>
    public Device Play(int level)
    {
        Profile.GameLevel = level;
        Wallet.GetCurrency<Currency.Gold>().SetCount(100 * level);
        DataManager<Repository>.Save();
        DataManager<CurrencyDataManager>.Save();
        return this;
    }

    public bool Commit() => Ask<bool>(then => DataBase.CommitChanges(15, then));

    public bool Restore(string key) =>
        Ask<UserProfile.Json.DataContainer>(then => UserProfile.GetUserDataByRestoreKey(key, (answer, _, _) => then(answer))) is { IsGood: true } found
        && CloudCopy.TakeOver(found.data);

    /// <summary>Waits past every time-out, and expects exactly one answer.</summary>
    public T Ask<T>(Action<Action<T>> ask)
    {
        var answers = new List<T>();
        ask(answers.Add);
        Wait(50);
        return Assert.Single(answers);
    }

    /// <summary>The level of the copy that the service has of the running game's account; -1 without one.</summary>
    public int CloudLevel(string key = null) => CloudCopyOf(key) is { } copy ? new Repository(copy[typeof(Repository)]).GameLevel : -1;

    /// <summary>What no comparison of two copies looks at.</summary>
    public int CloudGold() =>
        ((CurrencyDataManager)DataBase.Create(CloudCopyOf()[typeof(CurrencyDataManager)])).GetCurrencyCount<Currency.Gold>();

    public DataManagersCollection CloudCopyOf(string key = null)
    {
        var answer = Wire.Post("api/data/restore", new { restore_key = key ?? UserProfile.RestoreKey }).Answer;
        var account = EngineJson.Read<UserProfile.Json.DataContainer>(answer.ToJsonString());
        return account.data?.GetUserData(out var copy) == true ? copy : null;
    }

    /// <summary>As the window of the deletion does it.</summary>
    public Device DeleteIn(int days)
    {
        Profile.RemoveProfileData.RemoveProfileDate = TimeHelper.Now.AddDays(days);
        DataManager<Repository>.Save();
        return this;
    }

    /// <summary>Clicks on the button with those words; of several, on the leftmost or a later one.</summary>
    public Device Click(TextKey words, int which = 0)
    {
        var button = World.FindAll<Button>().Where(button => button.IsActive && button.SceneObject.Find<Text>()?.Content == words.Text)
            .OrderBy(button => button.Transform.Position.X).ElementAt(which);
        var pixel = World.Camera.WorldToScreen(button.Transform.Position);
        World.Input.Press(pixel);
        World.Input.Release(pixel);
        return Wait(1);
    }
}
