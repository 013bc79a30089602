using Content.Hud;
using Engine;
using Game.App;
using MatchAudio;

namespace Content;

/// <summary>The home: the room that the player furnishes, and all that can be reached from there.</summary>
sealed class HomeScene : ScenePlan
{
    [Scene(BaseSceneController.META_SCENE_INDEX, "meta")]
    public static IEnumerable<SceneObject> Make()
    {
        var home = new HomeScene();
        LevelBackdrop.AddTo(home);
        Story.DialogStage.AddTo(home, home.Dialogs);
        NoLevels.AddTo(home);
        StartLevel.AddTo(home);
        Lives.AddTo(home);
        Wallet.AddTo(home);
        Rooms.Furnishing.AddTo(home);
        Profile.AddTo(home);
        Settings.AddTo(home);
        Mail.AddTo(home);
        WhatsNew.AddTo(home);
        WelcomeBack.AddTo(home);
        Refund.AddTo(home);
        RateUs.AddTo(home);
        Capital.AddTo(home);
        Offers.AddTo(home);
        Events.Kitten.AddTo(home);
        Events.Bird.AddTo(home);
        Events.Contest.AddTo(home);
        Events.WinStreak.AddTo(home);
        Events.Tower.AddTo(home);
        Events.EndOfContent.AddTo(home);
        Events.EventRooms.AddTo(home);
        Services.Adverts.AddTo(home);
        Services.Accounts.AddSignInTo(home);
        Story.FirstSteps.AddTo(home);
        return home.Roots;
    }

    HomeScene() : base(new ManagersController())
    {
        var managers = Managers.SceneObject.Add(new MetaManagersController { _managersController = Managers });
        Controller = AddController(new MetaSceneController { m_ManagersController = managers, m_InterfaceController = Hud });
        HudChooser = AddManager(new UIMetaSceneManager { m_InterfaceController = Hud });
        Dialogs = AddManager(new DialogManager());
        Add(Audio.Music(Tunes.Home, MusicType.MetaFon));
        Layout = new(this);
    }

    public MetaSceneController Controller { get; }

    /// <summary>Knows the keys of the usual HUD, for each kind of room.</summary>
    public UIMetaSceneManager HudChooser { get; }

    public DialogManager Dialogs { get; }

    /// <summary>The strips and columns of the HUD.</summary>
    public HomeHud Layout { get; }

    /// <summary>Lets an element be part of the usual HUD: in all rooms, or in those that are chosen.</summary>
    public void ShowInHud(string key, Func<UIMetaSceneManager.RoomInfo, bool>? where = null)
    {
        foreach (var room in Enum.GetValues<global::Meta.Rooms.RoomType>().SelectMany(type => new UIMetaSceneManager.RoomInfo[] { new(type, false), new(type, true) }))
        {
            HudChooser.m_ScenUIKeys.TryAdd(room, new());
            if (where?.Invoke(room) ?? true)
                HudChooser.m_ScenUIKeys[room].InterfaceKeys = [.. HudChooser.m_ScenUIKeys[room].InterfaceKeys, key];
        }
    }
}
