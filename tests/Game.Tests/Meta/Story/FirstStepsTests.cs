using System.Numerics;
using Content;
using Content.Rooms;
using DataManagement;
using Engine;
using Game.App;
using Meta.Rooms;
using Meta.Story;
using static Game.Tests.Story.Newcomer;

namespace Game.Tests.Story;

/// <summary>A new player's first levels and homecomings, by pointer.</summary>
public class FirstStepsTests
{
    [Fact]
    public void Who_follows_the_guidance_swaps_within_a_minute_and_reaches_level_ten_with_a_name_and_three_pieces()
    {
        using var game = new HeadlessGame { Answers = (1, "Robin") }.Start();
        var player = new Newcomer(game);
        player.PlayUntil(() => game.World.Find<GameCore.TutorialManager>()?.Shown is not null);
        Assert.InRange(game.World.Time.RealNow, 0, 60);

        player.PlayUntil(() => Pieces == 1);
        Assert.Equal((2, true), (Profile.GameLevel, game.Place("wall").GetProduct().ProductIsBought));

        player.PlayUntil(() => Profile.GameLevel == 10 && player.IsAtEase);
        Assert.InRange(Pieces, 3, 12);
        Assert.Equal(("Robin", true, true), (Profile.UserName, new DesignTutorialTrigger().IsTriggered(), Profile.GetTrigger(TutorialKeys.RoomChoice)));
    }

    /// <summary>The first two levels with purchase and name; the designs, the first booster, the rooms, the toolbox and the portrait.</summary>
    public static TheoryData<int> Levels => [1, 6, 7, 8, 10, 13];

    internal static HeadlessGame Before(int level, ulong seed = 1) => new HeadlessGame { Seed = seed, Service = null, Save = level > 1 ? SaveBefore(level) : null }.Start();

    static Action SaveBefore(int level) => () =>
    {
        Profile.GameLevel = level;
        foreach (var key in TutorialKeys.All.Except([TutorialKeys.Portrait, .. level > 8 ? [] : new[] { TutorialKeys.RoomButton, TutorialKeys.RoomChoice }]))
            Profile.SetTrigger(key);
        new RoomTutorialTrigger().SetTrigger();
        if (level > 6)
            new DesignTutorialTrigger().SetTrigger();
        PreparedSave.InRoom(House.LivingRoom, pieces: 3)();
        DataManager<Repository>.Save();
    };

    /// <summary>Nothing lies over the home any more, and no tutorial waits for its turn.</summary>
    static bool IsThrough(HeadlessGame game, Newcomer player, int level) => player.IsAtEase && Profile.GameLevel >= level switch { 1 => 3, 7 or 10 => level + 1, _ => level }
        && game.World.Find<RoomTutorialSceneModule>().m_Sets.GetAvailableSet() is null;

    [Theory, MemberData(nameof(Levels))]
    public void Neither_stray_clicks_nor_a_changing_window_break_a_tutorial(int level)
    {
        for (var seed = 1ul; seed <= (ulong)Rounds.Of(1, 12); seed++)
        {
            using var game = Before(level, seed);
            var (player, chance) = (new Newcomer(game), new Random((int)seed * 100 + level));
            Vector2 Anywhere() => game.World.ScreenSize * new Vector2(chance.NextSingle(), chance.NextSingle());
            player.PlayUntil(() => IsThrough(game, player, level), meanwhile: () =>
            {
                if (!game.IsGuided || chance.Next(3) > 0)
                    return;
                if (chance.Next(12) == 0)
                    game.World.Resize(chance.Next(800, 1900), chance.Next(600, 1100));
                else if (chance.Next(3) == 0)
                    game.Drag(Anywhere(), Anywhere());
                else if (chance.Next(3) == 0)
                    game.Press(Key.Escape);
                else
                    game.TapAt(Anywhere());
            });
            Assert.True(Pieces >= 1, $"seed {seed}");
        }
    }

    [Theory, MemberData(nameof(Levels))]
    public void A_crash_at_any_step_leaves_a_way_on_and_gives_nothing_twice(int level)
    {
        using var game = Before(level);
        var (player, steps) = (new Newcomer(game), new HashSet<string>());
        player.PlayUntil(() => IsThrough(game, player, level), meanwhile: () =>
        {
            var toolbox = game.World.Find<BoosterTutorialWindow>() is { IsActive: true } ? $"toolbox {Profile.Boosters.GetBoosterCount(1)}" : null;
            var step = player.Message ?? toolbox ?? game.World.Find<InteractiveActionButton>()?.Name ?? game.World.Find<global::Meta.Hud.IntroduceYourselfField>()?.Name;
            if (step is null || !steps.Add(step))
                return;
            game.Drop();
            game.Start();
        });
        Assert.NotEmpty(steps);
        Assert.Equal(level == 10 ? 1 : 0, Profile.Boosters.GetBoosterCount(2));
        Assert.Equal(level == 1 ? 2 : 3, Pieces);
        Assert.InRange(Coins, 0, 1399);
    }

    [Fact]
    public void The_choice_of_the_first_piece_outlives_a_crash_and_is_asked_for_once()
    {
        using var game = Before(1);
        var player = new Newcomer(game);
        player.PlayUntil(() => game.World.Find<InteractiveActionButton>() != null);
        game.Tap(game.World.FindAll<InteractiveActionButton>()[1]);
        // As it is when the game ends between the two saves.
        Profile.RemoveTrigger(TutorialKeys.FirstChoice);
        DataManager<Repository>.Save();
        game.Drop();
        game.Start();
        var isAskedAgain = false;
        player.PlayUntil(() => Pieces > 0, meanwhile: () => isAskedAgain |= game.World.Find<InteractiveActionButton>() != null);
        var wall = House.LivingRoom.Pieces.Single(piece => piece.Name == "wall");
        Assert.Equal((false, true), (isAskedAgain, Progress.GetCurrentRoomData().ContainsKey(House.LivingRoom.IdOf(wall))));
    }

    [Fact]
    public void Who_goes_on_clicking_through_the_story_answers_no_question_unread()
    {
        using var game = Before(1);
        new Newcomer(game).PlayUntil(() => game.World.Find<InteractiveActionButton>() != null);
        game.Hand = Hand.Eager;
        game.Pointer.ClickOn();
        game.Run(0.5f);
        Assert.NotNull(game.World.Find<InteractiveActionButton>());
    }

    [Fact]
    public void While_the_toolbox_is_open_Play_is_as_dark_as_the_room()
    {
        using var game = Before(10);
        var player = new Newcomer(game);
        float Light()
        {
            var play = game.World.Camera.WorldToScreen(game.World.Find<global::Meta.Hud.StartLevelController>().OpenButton.Transform.Position);
            return Picture.Of(game.World)[(int)play.X, (int)play.Y].G;
        }
        player.PlayUntil(() => player.IsAtEase);
        game.Run(1);
        Assert.InRange(Light(), 0.9f, 1);
        player.PlayUntil(() => game.World.Find<BoosterTutorialWindow>() is { IsActive: true });
        game.Run(1);
        Assert.InRange(Light(), 0, 0.6f);
    }

    [Fact]
    public void Among_the_rooms_a_card_is_lit_but_not_its_button_which_has_to_wait()
    {
        using var game = new HeadlessGame { Service = null, Save = SaveBefore(8) }.Launch(BaseSceneController.ROOM_SELECTION_SCENE_INDEX);
        var card = game.Until(() => game.World.FindAll<RoomPreviewPanel>().Find(card => card.m_Button.SceneObject.ActiveInScene), "a card");
        Picture Looks()
        {
            game.Run(1);
            return Picture.Of(game.World);
        }
        game.WaitUntil(() => game.World.Find<TutorialMessageBox>() is { Alpha: 1 });
        using var dark = Looks();
        game.Tap("Message/continue");
        using var bright = Looks();
        float Light(Component part)
        {
            var pixel = game.World.Camera.WorldToScreen(part.Transform.Position);
            return dark[(int)pixel.X, (int)pixel.Y].G / bright[(int)pixel.X, (int)pixel.Y].G;
        }
        Assert.Equal((true, true), (Light(card.m_Icon) > 0.95f, Light(card.m_Button) < 0.5f));
    }

    [Theory]
    [InlineData(0, "room_tutorial"), InlineData(0, "design_tutor"), InlineData(600, "design_tutor")]
    public void Those_who_pay_for_designs_are_shown_once_how_to_change_one_and_get_on_also_without_the_coins(int coins, string module)
    {
        var settings = $$"""{ "ab_test": { "confirmed": ["paid_design"] }, "live_ops": { "modules_order": { "default_order": ["{{module}}"] } } }""";
        using var game = new HeadlessGame
        {
            Service = world => world.WithService(settings),
            Save = SaveBefore(6) + (() => PreparedSave.Give<Currency.Gold>(coins)) + DataManager<CurrencyDataManager>.Save,
        }.Start();
        game.WaitUntil(() => game.IsGuided);
        game.FollowAllGuidance();
        Assert.Equal((true, coins > 0, Math.Max(coins - 350, 0)), (new DesignTutorialTrigger().IsTriggered(), game.Place("window").DesignIndex != 0, Coins));

        new Newcomer(game).PlayUntil(() => game.Scene == BaseSceneController.GAME_SCENE_INDEX);
    }

    [Fact]
    public void A_player_who_has_nothing_to_buy_and_waits_is_shown_to_Play_once()
    {
        using var game = new HeadlessGame { Service = null }.Start();
        var player = new Newcomer(game);
        player.PlayUntil(() => Pieces == 1 && player.IsAtEase);
        game.Run(7);
        Assert.True(game.FollowGuidance());
        game.Tap("Body/Close");
        game.Run(7);
        Assert.False(game.FollowGuidance());
    }

    [Theory]
    [InlineData(0), InlineData(1)]
    public void A_movie_leads_the_player_to_its_room_by_a_card_unless_the_player_is_there(int from)
    {
        using var game = new HeadlessGame { Save = PreparedSave.AtLevel(30) + PreparedSave.InRoom(House.Rooms[from]), Service = null }.Start();
        game.SeeItThrough();
        var template = game.World.Resources.Load<SceneObject>(global::Content.Story.RoomOffer.Path);
        var offer = template.Clone(game.World.FindObject("Overlay")).Get<RoomSelectionTutorial>();
        var movie = offer.SceneObject.Parent.Add(new SwitchRoomTutorialFrame
        {
            m_MetaManagersController = BaseSceneController.Current, m_DirectionPopup = offer, m_Panel = offer.m_Panel, m_BundleName = offer.m_BundleName, m_GirlAsset = offer.m_GirlAsset,
            m_RoomName = offer.m_RoomName, m_RoomDescription = offer.m_RoomDescription,
        }).GetFrame();
        movie.Play();
        Assert.Equal(from == 0, movie.IsCompleted);
        if (from == 0)
            return;
        game.WaitUntil(() => game.Shows(offer.m_RoomDescription));
        game.Run(0.5f);
        game.Tap(offer.m_Panel.Button);
        game.WaitForScene(-1);
        game.WaitForScene(BaseSceneController.META_SCENE_INDEX);
        Assert.Equal(House.LivingRoom.Id, $"{game.Shops().RoomContainer.ID}");
    }

    [Fact]
    public void The_last_level_without_a_tower_ends_in_one_window_that_says_so()
    {
        using var game = new HeadlessGame { Service = null, Save = PreparedSave.AtLevel(1) }.Start();
        game.Save = PreparedSave.AtLevel(GameCore.LevelManager.Data.GetLevelsCount());
        game.Start();
        var player = new Newcomer(game);
        player.PlayUntil(() => game.Shows(Texts.UiStart.NoLevels.Words.Text));
        game.Tap("Body/Close");
        game.Run(2);
        Assert.True(game.CanTap("interface.play_button/Play"));
    }

    [Fact]
    public void The_check_names_a_path_that_leads_nowhere()
    {
        using var game = new HeadlessGame { Service = null, FailsOnErrors = false }.Launch(BaseSceneController.META_SCENE_INDEX);
        game.WaitFor<DialogView>();
        Assert.Empty(TutorialCheck.LostPaths(game.World));
        game.Place("window").Name = "renamed";
        Assert.Contains(TutorialCheck.LostPaths(game.World), fault => fault.Contains("SelectFurnitureFrame: nothing lies at"));
    }

    [Fact]
    public void Every_sentence_of_the_guidance_fits_the_message_in_every_language()
    {
        using var game = new HeadlessGame { Service = null, Save = PreparedSave.AtLevel(1) }.Launch(BaseSceneController.GAME_SCENE_INDEX);
        var box = game.Until(() => game.World.Find<TutorialMessageBox>(), "the first step");
        var faults = new List<string>();
        foreach (var line in global::Content.Story.Script.Completed(Path.Combine(Folders.Texts, "tutorial.csv")).Split('\n').Skip(1))
            foreach (var text in Game.Delivery.CSVReader.SplitCsvLine(line).Skip(1))
            {
                box.SetText(text);
                if (LayoutCheck.FaultIn(box.SceneObject.Find<Text>()) is { } fault)
                    faults.Add($"{text}: {fault}");
            }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }
}
