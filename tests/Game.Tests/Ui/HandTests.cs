using System.Numerics;
using Content;
using Content.Journeys;
using Content.Rooms;
using Engine;
using Game.Tests.Hud;
using Game.Tests.Level;
using Game.Tests.Rooms;
using Game.Ui;
using GameCore;
using MatchAudio;
using Meta.Hud;
using Meta.Rooms;

namespace Game.Tests.Ui;

/// <summary>Few people click as briefly, and as often, as they are meant to.</summary>
public class HandTests : LevelTest
{
    const string Play = "interface.play_button/Play";

    [Theory]
    [InlineData(Hand.Slow), InlineData(Hand.Double), InlineData(Hand.Finger), InlineData(Hand.Touchpad), InlineData(Hand.Eager)]
    public void Every_hand_gets_past_the_first_lessons(Hand hand)
    {
        using var game = new HeadlessGame { Hand = hand };
        new Journey(game).PlayTo(6);
        Assert.Equal(6, Journey.LevelsWon);
    }

    [Fact]
    public void A_double_click_at_home_opens_what_a_click_does()
    {
        using var home = new AtHome(60);
        var game = home.Start();
        game.Hand = Hand.Double;
        foreach (var name in (string[])["Avatar", "plate-currency", "ui/button-plus", "ui/icon-gear", "Room info", "Play", "icon-cup", "kitten-bowl", "Bird's window"])
        {
            game.Tap<Selectable>(button => button.Name == name);
            game.Run(1);
            Assert.True(home.TopWindow != null, name);
            game.Press(Key.Escape);
            home.WaitUntilIdle();
        }
        var gift = game.WaitFor<SliderRewardButton>();
        game.Tap(gift);
        game.Run(1);
        Assert.True(gift.Get<ShowHiddenUI>().IsShown);
    }

    [Theory, InlineData(0), InlineData(2), InlineData(8)]
    public void What_a_window_drives_away_that_comes_by_itself_takes_no_click(int frames)
    {
        using var home = new AtHome(60);
        var game = home.Start();
        home.WaitUntilIdle();
        game.Run(0.5f);
        foreach (var pixel in game.Buttons().ConvertAll(button => game.PixelOf(button.SceneObject)!.Value))
            foreach (var isPressedBefore in (bool[])[false, true])
            {
                if (isPressedBefore)
                    game.World.Input.Press(pixel);
                game.Step();
                NoAdAvailableWindow.Open();
                for (var frame = 0; frame < frames; frame++)
                    game.Step();
                if (!isPressedBefore)
                    game.World.Input.Press(pixel);
                game.Step();
                game.World.Input.Release(pixel);
                game.Run(0.7f);
                game.Tap("NoAdAvailableWindow/Close", limit: 1);
                home.WaitUntilIdle();
                game.Run(0.3f);
            }
    }

    [Fact]
    public void A_double_click_closes_one_window_buys_once_and_begins_no_level()
    {
        using var home = new AtHome(11, () => AtHome.Crystals.SetCount(5 * Repository.boosterPrice[0]));
        var game = home.Start();
        game.Hand = Hand.Double;
        game.Tap(Play);
        var start = game.WaitFor<StartLevelWindow>();
        foreach (var close in (string[])["Close", "Fade", "buy"])
        {
            game.Tap("Booster 0");
            game.Run(1);
            Assert.IsAssignableFrom<DialogWindow>(home.TopWindow);
            game.Tap(close);
            game.Run(1);
            Assert.True(game.CanTap("Body/play"), close);
        }
        Assert.Equal((4 * Repository.boosterPrice[0], 3), (AtHome.Crystals.Count, Profile.Boosters.GetBoosterCount(0)));

        game.Tap("Booster 0");
        game.Run(1);
        Assert.Equal(BButtonState.Active, start.BoosterButtons[0].State);
    }

    [Fact]
    public void A_double_click_takes_nothing_back_in_a_level()
    {
        Start(Hopeless(9), () => Profile.Boosters.SetBoosterCount((int)SpecialActionType.Torpedo, 0));
        game.Hand = Hand.Double;
        player = new(game);
        var settings = Main.interfaceController.options;
        var hasSound = AudioManager.Sound.Unmuted;
        game.Tap(settings.m_OpenButton);
        game.Tap(settings.m_SoundToggle);
        Assert.Equal((true, !hasSound), (settings.m_IsOpened, AudioManager.Sound.Unmuted));
        game.Tap(settings.m_OpenButton);

        TapBooster(1);
        game.Run(1);
        Assert.True(game.World.Find<BoosterShopController>() is { IsActive: true });
        game.Press(Key.Escape);

        var (left, right) = (player.Table[2, 2].GetMovableAttribute(), player.Table[2, 3].GetMovableAttribute());
        TapBooster(2);
        player.Tap(new(2, 2));
        player.Tap(new(2, 3));
        game.Run(5);
        Assert.Equal((right, left), (player.Table[2, 2].GetMovableAttribute(), player.Table[2, 3].GetMovableAttribute()));
    }

    [Fact]
    public void A_piece_is_chosen_by_a_click_of_any_length_but_by_no_drag()
    {
        using var game = Household.In(House.Kitchen, pieces: 3);
        game.SeeItThrough();
        var piece = game.World.Camera.WorldToScreen(game.Place(House.Kitchen.Pieces[2].Name).DragTargetPosition);
        game.Drag(piece + new Vector2(150, 0), piece, frames: 1);
        game.Run(1);
        Assert.False(game.CanTap("Designs/Apply"));

        foreach (var hand in (Hand[])[Hand.Slow, Hand.Double, Hand.Finger, Hand.Touchpad])
        {
            game.Hand = hand;
            game.TapAt(piece);
            game.Run(1);
            Assert.True(game.CanTap("Designs/Apply"), $"{hand}");
            game.Press(Key.Escape);
            game.WaitUntil(() => game.CanTap(Play));
        }
    }

    [Fact]
    public void A_double_click_on_a_piece_chooses_it_however_its_halves_fall_into_frames()
    {
        using var game = Household.In(House.Kitchen, pieces: 3);
        game.SeeItThrough();
        var input = game.World.Input;
        var piece = game.World.Camera.WorldToScreen(game.Place(House.Kitchen.Pieces[2].Name).DragTargetPosition);
        // Each bit says whether a frame ends after that press or release.
        for (var ends = 0; ends < 8; ends++)
        {
            for (var half = 0; half < 4; half++)
            {
                if (half % 2 == 0)
                    input.Press(piece);
                else
                    input.Release(piece);
                if ((ends >> half & 1) == 1)
                    game.Step();
            }
            game.Run(1);
            Assert.True(game.CanTap("Designs/Apply"), $"frames {ends:b3}");
            game.Press(Key.Escape);
            game.WaitUntil(() => game.CanTap(Play));
        }
    }

    [Fact]
    public void A_piece_s_card_can_be_taken_anywhere()
    {
        using var game = Household.In(House.Kitchen);
        game.SeeItThrough();
        game.Hand = Hand.Double;
        game.Tap<BuyFurniturButton>();
        game.Run(1);
        var pad = game.WaitFor<FurnitureInfoPad>();
        var camera = game.World.Camera;
        game.Drag(camera.WorldToScreen(pad.SceneObject.FindAll<Text>().Last().Transform.Position), camera.WorldToScreen(game.Shops().m_DragPlace.Transform.Position), frames: 20);
        game.WaitUntil(() => game.CanTap("Designs/Apply"));
    }
}
