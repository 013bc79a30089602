using Content;
using Content.Rooms;
using DataManagement;
using Engine;
using Game.Delivery;
using Game.Ui;
using Meta.Rooms;
using static Game.App.BaseSceneController;
using static Game.Tests.Rooms.Household;

namespace Game.Tests.Rooms;

public class RoomSelectionTests
{
    [Fact]
    public void After_the_attic_five_finished_rooms_are_shown_and_the_way_leads_home()
    {
        using var game = In(House.Attic, 7);
        game.SeeItThrough();
        game.Buy(game.Place("lights"));
        game.SeeItThrough();
        game.WaitForScene(ROOM_SELECTION_SCENE_INDEX);
        var choice = game.WaitFor<RoomSelectionManagersController>();
        var row = choice.m_RoomCollectionInfoDicitionary[RoomType.Story].RoomSelector.ScrollRect;
        game.Run(0.5f);
        Assert.Equal(4, row.currentChildren);

        // One card away, it is still in sight.
        foreach (var away in (int[])[1, 2])
        {
            row.SetTo(4 - away);
            game.Run(0.1f);
            Assert.Equal(away > 1, game.CanTap(choice.m_MoveToActiveButton.m_Button.SceneObject));
        }
        row.SetTo(0);
        Assert.All(House.Rooms[..5], room => Assert.Equal(PreviewState.Completed, choice.CardOf(room).State));
        game.Run(0.5f);
        var arrow = choice.m_MoveToActiveButton.m_Button.Get<Image>().Bounds;
        var buttons = game.World.FindAll<RoomPreviewPanel>().Select(card => card.Button.Get<Image>().Bounds);
        Assert.All(buttons, button => Assert.True(
            button.Min.X > arrow.Max.X || button.Max.X < arrow.Min.X || button.Min.Y > arrow.Max.Y || button.Max.Y < arrow.Min.Y, "the arrow lies on a card's button"));
        game.Tap(choice.m_MoveToActiveButton.m_Button);
        game.WaitUntil(() => row.currentChildren == 4);

        game.Tap("Back home");
        game.WaitForScene(META_SCENE_INDEX);
        game.WaitUntil(() => game.CanTap("interface.play_button/Play"));
        Assert.Equal(House.Attic.Id, game.Shops().RoomContainer.m_ID);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void After_their_only_room_the_events_show_it_to_whoever_has_finished_it_and_promise_more(bool isFinished)
    {
        using var game = In(House.Kitchen, also: () =>
        {
            EventRecords.GetEvent<SpecialRoomEventData>().m_EventIndex = 1;
            if (!isFinished)
                return;
            PreparedSave.InRoom(House.Veranda, 8)();
            House.Veranda.Saved().CompleteRoom();
            Progress.SetCurrentRoomToActive();
        });
        game.SeeItThrough();
        var choice = game.OpenChoice();
        game.Tap("Special tab");
        game.Run(0.6f);
        var row = choice.m_RoomCollectionInfoDicitionary[RoomType.Special].RoomSelector;
        Assert.Equal((1, isFinished ? 2 : 1, 0), (row.m_ScrollRectGroup.Alpha, row.Panels.Count, row.ScrollRect.currentChildren));
    }

    [Fact]
    public void Furnishing_is_a_way_to_crystals_only_while_a_piece_is_left_in_the_story_or_in_an_event()
    {
        using var game = In(House.Attic, 7);
        game.SeeItThrough();
        bool IsAdvised()
        {
            game.Tap("ui/button-plus");
            game.WaitUntil(() => game.Shows(Texts.UiHome.Wallet.CrystalsEvents.Text));
            var isAdvised = game.Shows(Texts.UiHome.Wallet.CrystalsRooms.Text);
            game.Tap("Close");
            game.WaitUntil(() => game.CanTap("interface.play_button/Play"));
            return isAdvised;
        }

        Assert.True(IsAdvised());
        game.Buy(game.Place("lights"));
        game.SeeItThrough();
        game.WaitForScene(ROOM_SELECTION_SCENE_INDEX);
        game.Tap("Back home");
        game.WaitForScene(META_SCENE_INDEX);
        Assert.False(IsAdvised());
        RunEvent(RoomType.Special);
        Assert.True(IsAdvised());
        House.Veranda.Saved().CompleteRoom();
        Assert.False(IsAdvised());
    }

    [Fact]
    public void Back_leads_home_also_after_a_room_that_was_entered_by_its_card()
    {
        using var game = In(House.Veranda, House.Veranda.Pieces.Length - 1);
        game.SeeItThrough();
        game.Buy(game.Place(House.Veranda.Pieces[^1].Name));
        game.SeeItThrough();
        game.WaitForScene(ROOM_SELECTION_SCENE_INDEX);
        game.Tap("Back home");
        game.WaitUntil(() => game.Scene >= 0);
        Assert.Equal(META_SCENE_INDEX, game.Scene);
    }

    [Fact]
    public void Every_room_opens_from_its_card_and_only_the_shown_one_stays_in_memory()
    {
        using var game = In(House.Attic, 7, also: () =>
        {
            foreach (var room in (RoomPlan[])[House.Veranda, House.Hall])
            {
                PreparedSave.InRoom(room, 8)();
                room.Saved().CompleteRoom();
            }
            RunEvent(RoomType.Holiday);
            EventRecords.GetEvent<SpecialRoomEventData>().m_EventIndex = 1;
            Progress.SetCurrentRoomToActive();
        });
        var (objects, pictures) = (new List<int>(), new List<Sprite>());
        for (var round = 0; round < Rounds.Of(1, 3); round++)
        {
            foreach (var room in House.Rooms.Where((_, index) => Rounds.Of(index % 3, 0) == 0))
            {
                game.OpenChoice();
                Assert.All(pictures, picture => Assert.True(picture.IsDestroyed));
                game.TapCard(room);
                game.WaitForScene(META_SCENE_INDEX);
                Assert.Equal(room.Id, game.Shops().RoomContainer.m_ID);
                Assert.Equal([room], House.Rooms.Where(other => AssetBundleManager.GetBundle(other.Folder) != null));
                var pieces = Assert.Single(game.World.FindAll<BaseRoom>()).SceneObject.FindAll<FurnitureElement>();
                pictures = [.. pieces.Select(piece => piece.Get<SpriteRenderer>().Sprite).Where(Alive.Is)];
            }
            game.Run(3);
            objects.Add(game.World.FindAll<Transform>(inactiveToo: true).Count);
        }
        Assert.Single(objects.Distinct());
    }

    [Fact]
    public void Cards_show_locks_and_progress_and_a_room_that_is_not_there_is_offered_only_if_it_can_be_had()
    {
        using var game = In(House.Kitchen, 5);
        game.SeeItThrough();
        var choice = game.OpenChoice();
        Assert.Equal([PreviewState.Completed, PreviewState.Active, PreviewState.Locked], House.Rooms[..3].Select(room => choice.CardOf(room).State));
        Assert.False(choice.CardOf(House.Bedroom).ButtonStatement);
        Assert.True(game.Shows($"5/{House.Kitchen.Pieces.Length}") && game.Shows("“<b>Kitchen</b>”"));
        Assert.False(choice.m_RoomCollectionInfoDicitionary[RoomType.Holiday].m_Toggle.Interactable);

        BaseRoomCollection.TryGet(out StoryRoomCollection story);
        var first = story.GetBundleContainersInfo()[0];
        first.m_RoomBundleName = "rooms/nowhere";
        foreach (var from in (BundleLoadingType[])[BundleLoadingType.Server, BundleLoadingType.Streaming])
        {
            first.m_LoadingType = from;
            game.TapCard(House.LivingRoom);
            game.Run(0.6f);
            Assert.Equal(from == BundleLoadingType.Server, game.CanTap(choice.WarningWindow.DawnloadButton.SceneObject));
            Assert.Equal(from == BundleLoadingType.Streaming, game.Shows("files are damaged"));
            WindowManager.PopWindow();
        }
    }

    [Fact]
    public void A_finished_room_that_gets_another_piece_says_so_and_promises_no_gift_that_was_had()
    {
        var last = House.Kitchen.Pieces.Length;
        using var game = In(House.Attic, House.Attic.Pieces.Length, also: () =>
        {
            House.Attic.Saved().CompleteRoom();
            var pieces = House.Kitchen.Saved().CopyFurnitureData();
            pieces.Remove(House.Kitchen.IdOf(House.Kitchen.Pieces[^1]));
            Progress.GetRoomsData(RoomType.Story)[House.Kitchen.Id] = new(House.Kitchen.Key, pieces, started: true, completed: true);
            DataManager<FurnitureDataManager>.Save();
        });
        game.WaitUntil(() => game.CanTap("interface.room_selection"));
        var card = game.OpenChoice().CardOf(House.Kitchen);
        game.Run(0.6f);
        Assert.True(game.Shows(Texts.UiRooms.Card.NewPiece.Text) && game.Shows($"{last - 1}/{last}"));
        Assert.Empty(game.World.FindAll<SliderRewardButton>());

        game.Tap(card.Button);
        game.WaitForScene(META_SCENE_INDEX);
        game.SeeItThrough();
        Assert.Empty(game.World.FindAll<SliderRewardButton>());
        game.Buy(game.Place(House.Kitchen.Pieces[^1].Name));
        game.WaitUntil(() => game.CanTap("interface.room_selection"));
        game.OpenChoice();
        Assert.False(game.Shows(Texts.UiRooms.Card.NewPiece.Text));
    }

    [Fact]
    public void A_player_whose_room_cant_be_read_is_told_so_in_the_first_one()
    {
        using var game = In(House.Kitchen);
        game.FailsOnErrors = false;
        game.SeeItThrough();
        BaseRoomCollection.TryGet(out StoryRoomCollection story);
        story.GetBundleContainersInfo()[1].m_RoomBundleName = "rooms/nowhere";
        Game.App.BaseSceneController.Current.ReloadCurrentScene();
        game.WaitForScene(-1);
        game.WaitForScene(META_SCENE_INDEX);
        game.WaitUntil(() => game.Shows("files are damaged"));
        Assert.Equal(House.LivingRoom.Id, game.Shops().RoomContainer.m_ID);
    }

    [Fact]
    public void A_room_from_the_service_is_downloaded_on_its_card_and_then_opens()
    {
        using var game = new HeadlessGame { Save = PreparedSave.AtLevel(12) + PreparedSave.InRoom(House.Kitchen, 2) }.Start();
        game.SeeItThrough();
        game.Run(5);
        Assert.Equal([House.Kitchen.Name], House.Rooms.Where(room => AssetBundleManager.GetBundle(room.Folder) != null).Select(room => room.Name));
        var choice = game.OpenChoice();
        BaseRoomCollection.TryGet(out StoryRoomCollection story);
        var first = story.GetBundleContainersInfo()[0];
        first.m_LoadingType = BundleLoadingType.Server;
        first.m_RoomBundleName = "elsewhere/living-room";
        var file = File.ReadAllBytes(BundleNames.ShippedPath(House.LivingRoom.Folder));
        var manifest = new OvellAssetBundleManifest { ["rooms"] = new() { ["key"] = new() { name = "living-room", file = "room", hash = BundleFile.HashOf(file) } } };
        OvellAssetBundleManifest.InitManifest(manifest);
        AssetBundleManager.Instance.SetManifest(manifest);
        game.World.Web = new WebTransport(new Delivery.ScriptedShelf(Delivery.ScriptedShelf.File(file))) { IsInStep = true };

        game.TapCard(House.LivingRoom);
        var (card, wasLoading) = (choice.CardOf(House.LivingRoom), false);
        game.AfterFrame = () => wasLoading |= card.State == PreviewState.Loading;
        game.Tap(game.WaitFor<WarningWindow>().DawnloadButton);
        game.WaitUntil(() => wasLoading && card.State == PreviewState.Completed);
        game.TapCard(House.LivingRoom);
        game.WaitForScene(META_SCENE_INDEX);
        Assert.Equal((first, false), (game.Shops().RoomContainer, game.Shops().NeedToUpdateBundles));
    }

    [Fact]
    public void An_event_card_counts_down_moves_on_by_itself_and_has_one_countdown_only()
    {
        using var game = In(House.Veranda, 1);
        game.SeeItThrough();
        var card = (EventRoomPreview)game.OpenChoice().CardOf(House.Veranda);
        Assert.Equal((EventStatus.InProgress, true), (card.Status, card.ButtonStatement));

        card.SetStatusAndTimer(EventStatus.InProgress, 1);
        card.SetStatusAndTimer(EventStatus.Cooldown, 3 * 3600);
        game.Step();
        Assert.Equal(("03:00:00", false), (card.m_TimerText.Content, card.ButtonStatement));
        game.Run(2);
        Assert.Equal(EventStatus.Cooldown, card.Status);

        game.Skip(TimeSpan.FromHours(3));
        game.Run(0.1f);
        Assert.Equal((EventStatus.InProgress, true), (card.Status, card.ButtonStatement));
        game.Skip(TimeSpan.FromHours(72));
        game.Run(0.1f);
        Assert.Equal((EventStatus.Wasted, false), (card.Status, card.ButtonStatement));
    }
}
