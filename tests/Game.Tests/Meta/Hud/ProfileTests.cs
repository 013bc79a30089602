using Content.Rooms;
using Engine;
using GameCore;
using Meta.Hud;
using Meta.Rooms;

namespace Game.Tests.Hud;

public class ProfileTests
{
    [Fact]
    public void The_filter_lets_ordinary_names_pass_and_leaves_nothing_of_insults()
    {
        string[] ordinary =
        [
            "Anna", "ANNA", "Cassandra", "Yamashita", "Hancock", "Scunthorpe", "Essex", "Conrad", "Nazira", "Dick", "Penistone", "Fukuda", "Grape7", "Monique", "Marschall",
            "Глеб", "Ребус", "Сукачёв", "さくら", "ばからし丸", "田中", "Éloïse", "Jürgen", "Vergara", "Begoña", "محمد", "زبير", "زينب", "2024", "𠮷田",
        ];
        Assert.All(ordinary, name => Assert.True(UserProfileController.IsValidName(name), name));
        string[] refused =
        [
            "", "fuckyou", "BigAss", "SHIT", "sh1t", "ｆｕｃｋ", "Shit99", "Сука", "пиздец", "死ね", "バカ", "Connard1", "merde", "Arschloch", "puta", "قحبة", "example.com",
            "fuck𠮷", "𠮷fuck", "ass𠮷", "𠮷バカ", "sh1t𠮷", "𠮷SH1T", "BigSh1t",
        ];
        Assert.All(refused, name => Assert.False(UserProfileController.IsValidName(name), name));
    }

    [Fact]
    public void Name_avatar_and_frame_are_chosen_and_kept()
    {
        using var home = new AtHome();
        var game = home.Start();
        var generated = Profile.UserName;
        game.Tap("Portrait/Avatar");
        var window = game.WaitFor<UserProfileWindow>();
        home.Type("Input", "fuck");
        game.Tap("done");
        Assert.Equal((generated, null), (Profile.UserName, Profile.AvatarId));

        game.Tap("Portrait/Avatar");
        game.Run(0.5f);
        home.Type("Input", "Zoë #1 ");
        game.World.Input.Compose("さ");
        game.World.Input.Type("𠮷桜😀");
        game.Device.Clipboard = "<b>سارة</b>";
        game.World.Input.KeyDown(Key.V, KeyModifiers.Control);
        game.Step();
        Assert.Equal("Zoë1𠮷桜bسارةb", window.InputTextField.Text);

        var avatars = window.ProfileIconController.PlayerAvatarToggles;
        Assert.False(game.CanTap(avatars.Single(toggle => toggle.AvatarId == "0_1").SceneObject));
        game.Tap<PlayerAvatarUIToggle>(toggle => toggle.AvatarId == "fox");
        game.Tap<PlayerFrameUIToggle>(toggle => toggle.FrameId == "daisies");
        game.Tap("Close");
        game.Drop();
        home.Start();
        var portrait = game.World.Find<ProfilePlayerAvatarUI>();
        Assert.Equal(("Zoë1𠮷桜bسارةb", "fox", "daisies"), (Profile.UserName, portrait.AvatarId, portrait.FrameId));
    }

    [Fact]
    public void In_Arabic_portraits_begin_on_the_right_as_frames_do()
    {
        using var home = new AtHome(language: "ar");
        var game = home.Start();
        game.Tap("Portrait/Avatar");
        game.Run(0.5f);
        Assert.Equal((true, true), (BeginFromRight(game.World.FindAll<PlayerAvatarUIToggle>()), BeginFromRight(game.World.FindAll<PlayerFrameUIToggle>())));

        static bool BeginFromRight(IEnumerable<Component> choices) => choices.First().Transform.Position.X > choices.ElementAt(1).Transform.Position.X;
    }

    [Fact]
    public void Only_the_portraits_that_rooms_bring_are_locked()
    {
        var portraits = new World { Resources = ContentFolder.Open() }.Resources.Load<DefaultLeaderboardAvatarsCollection>("Home/Avatars").GetAllAvatars().Values;
        var rooms = House.Rooms.Count(room => room.Kind == RoomType.Story);
        Assert.Equal(Enumerable.Range(0, rooms).Select(room => $"{room}_1"), portraits.Where(portrait => !portrait.UnlockConditions()).Select(portrait => portrait.AvatarId));
    }

    [Fact]
    public void Nothing_in_a_name_counts_as_markup()
    {
        const string name = "<i>Robin";
        using var home = new AtHome(save: () => Profile.SetUserName(name));
        var game = home.Start();
        foreach (var door in (string[])["Portrait/Avatar", "ui/icon-gear"])
        {
            game.Tap(door);
            game.Run(0.5f);
            var shown = game.World.FindAll<Text>().Where(label => label.IsActive && label.Content == name).ToArray();
            Assert.NotEmpty(shown);
            Assert.All(shown, label => Assert.False(label.Settings.RichText));
            game.Tap("Close");
            home.WaitUntilIdle();
        }
    }

    [Fact]
    public void Keys_lead_from_the_name_to_the_button_and_change_no_picture()
    {
        using var home = new AtHome();
        var game = home.Start();
        game.Tap("Portrait/Avatar");
        game.Run(0.5f);
        home.Type("Input", "Robin");
        game.Press(Key.Tab);
        game.Press(Key.Enter);
        home.WaitUntilIdle();
        Assert.Equal(("Robin", null), (Profile.UserName, Profile.AvatarId));
    }

    [Fact]
    public void A_frame_of_the_tower_is_worn_for_its_time_but_always_drawn_on_others()
    {
        var clock = new SteppedClock();
        var frames = new World(clock) { Resources = ContentFolder.Open() }.Resources.Load<DefaultLeaderboardAvatarsCollection>("Home/Avatars");
        string Drawn(bool own) => frames.TryGetPlayerFrame("tower_crown", out var frame, own) ? frame.FrameId : null;

        Assert.Equal(("default", "tower_crown"), (Drawn(true), Drawn(false)));
        Profile.AddAvailableFrame(new TemporalFrameData("tower_crown", TimeHelper.Now.AddDays(1)));
        Assert.Equal("tower_crown", Drawn(true));
        // Won again, its times add up.
        Profile.AddAvailableFrame(new TemporalFrameData("tower_crown", TimeHelper.Now.AddDays(2)));
        clock.UtcNow += TimeSpan.FromDays(2.9);
        Assert.Equal("tower_crown", Drawn(true));
        clock.UtcNow += TimeSpan.FromDays(0.2);
        Assert.Equal(("default", "tower_crown"), (Drawn(true), Drawn(false)));
    }

    [Fact]
    public void The_time_of_a_lent_frame_leaves_no_second_out()
    {
        var world = new World();
        var view = world.Create("Frame").Add(new TemporalFrameConditionView { m_TimerText = world.Create("Time").Add<Text>() });
        view.SetFrameData(new TemporalFrameData("tower_crown", TimeHelper.Now.AddSeconds(200)));
        var shown = new HashSet<string>();
        while (world.Time.Now < 199.5)
        {
            shown.Add(view.m_TimerText.Content);
            world.Step(0.0165f);
        }
        Assert.Equal(200, shown.Count);
    }
}
