using Content;
using Content.Rooms;
using DataManagement;
using Engine;
using Game.App;
using Game.Tests.Hud;
using Game.Tests.Level;
using Game.Tests.Rooms;
using Game.Tests.Story;
using GameCore;
using Meta.Hud;
using Meta.Rooms;
using Meta.Story;
using Rewards;

namespace Game.Tests.Ui;

/// <summary>Keys do what the pointer could do at that moment, and no more.</summary>
public class KeyTests : LevelTest
{
    /// <summary>How to come there, and what Escape then brings within reach; nothing where no cross closes what is open.</summary>
    static readonly Dictionary<string, (Func<KeyTests, HeadlessGame> Reach, string Next)> moments = new()
    {
        ["a gift in a letter"] = (_ => Gift("letter"), null),
        ["a gift for unused coins"] = (_ => Gift("refund"), null),
        ["a gift after an absence"] = (_ => Gift("welcome"), null),
        ["a gift with the news"] = (_ => Gift("news"), null),
        ["the starting crystals"] = (_ => Gift("capital"), null),
        ["the question for a name"] = (_ => AskedForName(), null),
        ["a lesson's step beside a cross"] = (_ => ToldToChangeADesign(), null),
        ["the settings"] = (_ => AtHome("ui/icon-gear", "sound"), "ui/icon-gear"),
        ["the window before a level"] = (_ => AtHome("interface.play_button/Play", "Body/play"), "interface.play_button/Play"),
        ["a board in play"] = (test => test.InLevel(9, () => { }), null),
        ["the question before leaving"] = (test => test.InLevel(9, test.AskToLeave, "stay"), "ui/icon-gear"),
        ["the offer of moves"] = (test => test.InLevel(1, () => { }, "play_on"), "Body/play"),
        ["a look at the board"] = (test => test.InLevel(1, () => test.game.Tap(Offer.m_ShowTablePanel), "Skip"), null),
        ["another try"] = (test => test.InLevel(1, () => test.game.Tap(Offer.m_CancelButton), "Body/play"), "interface.play_button/Play"),
        ["the reward of a level"] = (test => test.Won(), null),
        ["the choice of rooms"] = (_ => ChoosingARoom(), "interface.play_button/Play"),
        ["too few coins for a piece"] = (_ => ShortOfCoins(), "interface.play_button/Play"),
    };

    public static TheoryData<string> Moments => [.. moments.Keys];

    [Theory, MemberData(nameof(Moments))]
    public void Escape_clicks_the_cross_and_does_nothing_where_there_is_none(string moment)
    {
        using var game = moments[moment].Reach(this);
        game.Run(2);
        var before = Within(game);
        for (var times = moments[moment].Next is null ? 3 : 1; times > 0; times--)
        {
            game.Press(Key.Escape);
            game.Run(0.6f);
        }
        if (moments[moment].Next is { } next)
            game.WaitUntil(() => game.CanTap(next));
        else
            Assert.Equal(before, Within(game));
    }

    [Fact]
    public void Enter_takes_a_name_and_the_tabulator_begins_wherever_nothing_is_selected()
    {
        using var game = AskedForName();
        game.World.Input.Type("Robin");
        game.Press(Key.Enter);
        game.WaitUntil(() => game.CanTap("interface.play_button/Play"));
        Assert.Equal("Robin", Profile.UserName);

        game.Press(Key.Tab);
        Assert.Contains(game.World.Interaction.Selected, game.Buttons().Select(button => button.SceneObject));
        game.Tap("ui/icon-gear");
        game.WaitUntil(() => game.CanTap("sound"));
        game.Run(1);
        game.Press(Key.Down);
        Assert.True(game.World.Interaction.Selected!.IsWithin(game.WaitFor<SettingsWindow>().SceneObject));
    }

    [Fact]
    public void Enter_goes_on_in_a_dialog_and_Escape_leaves_a_room_s_info_also_after_a_look_at_its_gift()
    {
        using var story = new HeadlessGame { Service = null }.Start();
        var words = story.WaitFor<DialogMainTextField>();
        story.Run(4);
        var first = words.SceneObject.Find<Text>().Content;
        story.Press(Key.Enter);
        story.Run(4);
        Assert.NotEqual(first, words.SceneObject.Find<Text>().Content);

        using var game = AtHome("Room info", "Close");
        game.Tap(game.WaitFor<RoomInfoPreview>().m_ButtonReward);
        game.Run(1);
        game.Press(Key.Escape);
        game.Run(1);
        game.Press(Key.Escape);
        game.WaitUntil(() => game.CanTap("Room info"));
    }

    [Fact]
    public void A_booster_is_taken_and_a_lesson_goes_on_by_key()
    {
        Start(Hopeless(9));
        Main.ui_panel.ability_buttons[0].active.Get<Selectable>().Select();
        game.Press(Key.Enter);
        Assert.Equal(SpecialActionType.Hammer, player.Table.SpecialAction);

        using var lesson = new HeadlessGame { Service = null, Save = PreparedSave.AtLevel(9) }.Launch(BaseSceneController.GAME_SCENE_INDEX);
        lesson.WaitUntil(() => lesson.CanTap("continue"));
        lesson.Run(1);
        lesson.Press(Key.Tab);
        lesson.Press(Key.Enter);
        lesson.WaitUntil(() => Main.real_table.isTutorialShowed);
    }

    [Fact]
    public void Escape_puts_back_what_the_player_has_taken()
    {
        Start(Hopeless(9));
        TapBooster(0);
        game.Press(Key.Escape);
        Assert.Equal(SpecialActionType.None, player.Table.SpecialAction);

        using var room = Household.In(House.Kitchen, pieces: 3);
        room.SeeItThrough();
        room.Tap<BuyFurniturButton>();
        room.WaitFor<FurnitureInfoPad>();
        room.Run(1);
        room.Press(Key.Escape);
        room.WaitUntil(() => room.CanTap("interface.play_button/Play") && room.World.Find<FurnitureInfoPad>() == null);
        room.Drop(room.Place(House.Kitchen.Pieces[3].Name));
        room.WaitUntil(() => room.CanTap("Designs/Apply"));
        room.Press(Key.Escape);
        room.WaitUntil(() => room.CanTap("interface.play_button/Play"));
        Assert.Equal(3, House.Kitchen.Saved().GetCompletedTasksCount());
    }

    [Fact]
    public void Escape_puts_the_panel_of_the_gear_away_and_Enter_plays_for_missing_coins()
    {
        Start(Hopeless(9));
        var settings = Main.interfaceController.options;
        game.Tap(settings.m_OpenButton);
        game.Tap(settings.m_SoundToggle);
        foreach (var _ in (int[])[1, 2])
        {
            game.Press(Key.Escape);
            Assert.False(settings.m_IsOpened);
        }

        using var home = ShortOfCoins();
        home.Press(Key.Enter);
        home.WaitUntil(() => home.CanTap("Body/play"));
    }

    static string Within(HeadlessGame game) => string.Join(", ", game.Buttons().Select(button => button.Name));

    static HeadlessGame Gift(string gift)
    {
        var (home, taps, _) = GiftTests.Due(gift);
        home.Start();
        Array.ForEach(taps[..^1], tap => home.Game.Tap(tap));
        home.Game.WaitUntil(() => home.Game.CanTap(taps[^1]));
        return home.Game;
    }

    static HeadlessGame AtHome(string opens, string awaits)
    {
        var game = new AtHome().Start();
        game.Tap(opens);
        game.WaitUntil(() => game.CanTap(awaits));
        return game;
    }

    static HeadlessGame ChoosingARoom()
    {
        var game = Household.In(House.Kitchen);
        game.SeeItThrough();
        game.OpenChoice();
        game.WaitUntil(() => game.CanTap("Back home"));
        return game;
    }

    static HeadlessGame ShortOfCoins()
    {
        var game = Household.In(House.Kitchen, coins: 100);
        game.SeeItThrough();
        game.Drop(game.Place("floor"));
        game.WaitUntil(() => game.Shows("2000"));
        game.Run(1);
        return game;
    }

    static HeadlessGame AskedForName()
    {
        var game = new HeadlessGame
        {
            Service = null,
            Save = PreparedSave.InRoom(House.LivingRoom, pieces: 1) + (() =>
            {
                Profile.GameLevel = 3;
                foreach (var key in TutorialKeys.All.Where(key => key != TutorialKeys.Name))
                    Profile.SetTrigger(key);
                new RoomTutorialTrigger().SetTrigger();
                DataManager<Repository>.Save();
            }),
        }.Start();
        game.WaitUntil(() => game.World.Find<IntroduceYourselfField>() is { m_InputTextField.IsEditing: true });
        return game;
    }

    static HeadlessGame ToldToChangeADesign()
    {
        var game = FirstStepsTests.Before(6);
        game.WaitUntil(() => game.FollowGuidance() && game.World.Find<FurnitureCustomizationManager>().m_CloseButton.SceneObject.ActiveInScene);
        return game;
    }

    HeadlessGame InLevel(int moves, Action then, string awaits = null)
    {
        Start(Hopeless(moves));
        Move();
        then();
        if (awaits is not null)
            game.WaitUntil(() => game.CanTap(awaits));
        return game;
    }

    HeadlessGame Won()
    {
        Start(Winnable());
        Main.WinTheGame();
        game.WaitUntil(() => game.World.Find<RewardController>() is { IsActive: true }, limit: 120);
        game.Run(4);
        return game;
    }
}
