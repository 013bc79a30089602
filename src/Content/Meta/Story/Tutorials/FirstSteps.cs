/*
 * Builds the home scene's tutorials as sets, each a trigger, a movie and conditions, and hands
 * them to one scene module. AddTo puts them together at once and they play later, so the objects
 * they look up must already be in the scene. The movies that point at something share one guide,
 * and those about the first piece share the shops manager. Choose stores floor or walls in the
 * FirstPiece variant, and Buy reads it to aim its button and its drag. Remind stands apart from
 * the sets and runs on a timer. The other AddTo gives the room selection scene its own movie.
 */
using System.Numerics;
using Content.Hud;
using Content.Rooms;
using Engine;
using Game.Ui;
using Meta.Hud;
using Meta.Rooms;
using Meta.Story;
using OvellPlugins.ContentManagement;
using static Meta.Rooms.FurniturePlacementTutorialValidator;
using Words = Texts.Tutorial.Home;

namespace Content.Story;

/// <summary>What a new player is shown at home, one thing after each of the first levels.</summary>
sealed class FirstSteps(HomeScene home, Guide guide)
{
    /// <summary>
    /// ChoicePath both registers the options and loads them in Choose, so the two uses have to stay
    /// the same. ButtonsPath is the parent in the scene of both buy buttons.
    /// </summary>
    const string ChoicePath = "Story/FirstChoice", ButtonsPath = "FurnitureButtonPlace (Canvas)";

    // Places of the message that leave the room's first two buttons, their pads and the designs free.
    static readonly Vector2 upperLeft = new(-1, 0.72f), middle = new(0, 0.2f);

    readonly FurnitureShopsManager shops = home.Find<FurnitureShopsManager>();

    /// <summary>After all that it points at.</summary>
    public static void AddTo(HomeScene home)
    {
        var guide = Guide.AddTo(home.Overlay);
        var steps = new FirstSteps(home, guide);
        // Building a set also adds parts and windows to the home scene, so each of these methods
        // is called once per scene.
        home.AddModule(new RoomTutorialSceneModule
        {
            m_Sets = [steps.Play(), steps.Choose(), steps.Buy(), steps.Name(), steps.Designs(), steps.Rooms(), steps.Portrait()],
        });
        steps.Remind();
        BoosterLessons.AddTo(home, guide);
    }

    /// <summary>
    /// Holds at the level and after it: From(2) is met at 2 and still at 9, so a player who missed
    /// the moment can meet the step later.
    /// </summary>
    static ICondition From(int level) => new LevelRequirementCondition(LogicOperator.GreaterThenOrEquals, level);

    static ICondition Has(string name, bool isPlaced = true)
    {
        // Single throws unless exactly one piece has the name, so a renamed piece stops the scene
        // from being built instead of leaving a condition that can't be met.
        var piece = House.LivingRoom.Pieces.Single(one => one.Name == name);
        return new FurnitureRequirementCondition { m_FurnitureId = House.LivingRoom.IdOf(piece), m_IsPlaced = isPlaced };
    }

    /// <summary>
    /// Makes new conditions at each use, so no two sets share an instance. The index condition gets
    /// only its operator here and keeps its default index.
    /// </summary>
    static ICondition InLivingRoom => new ConditionsGroup(
        new RoomTypeCondition(RoomType.Story),
        new RoomIndexRequirementCondition { m_LogicOperator = LogicOperator.Equals },
        new RoomStartedCondition { m_Expectation = true });

    /// <summary>
    /// Without conditions the list is empty, as for the movie of the room selection scene.
    /// </summary>
    static TutorialSet Once(ITrigger trigger, Screenplay movie, params ICondition[] conditions) =>
        new() { m_Trigger = trigger, m_Tutorial = movie.Collection, m_Conditions = [.. conditions] };

    /// <summary>
    /// The common start: the shield goes up and the HUD opens with the named keys. A movie in which
    /// the player has to touch something must lower the shield again, as Choose, Buy and Designs
    /// do.
    /// </summary>
    Screenplay Movie(string name, params string[] hud) =>
        new Screenplay(home, name).Then(guide.Shield(true), new OpenInterfaceFrame { m_InterfaceController = home.Hud, m_DefaultInterfaceKeys = hud });

    TutorialSet Play()
    {
        // This movie has no shield and no HUD step; the frame gets the currency controller for the
        // case that the level can't be paid for.
        var start = new StartGameFrame { m_NotEnoughCurrencyController = home.Find<NotEnoughCurrencyController>(), m_Text = Words.Play };
        var movie = new Screenplay(home, "First level").Then(start);
        // Exactly level 1, where the other steps use From: whoever is past it no longer needs to
        // be told to play.
        return Once(new RepoTrigger(TutorialKeys.FirstPlay), movie, InLivingRoom, new LevelRequirementCondition(LogicOperator.Equals, 1));
    }

    // ---- the first piece

    [Asset(ChoicePath)]
    static InteractiveActionInfo Options() => new()
    {
        m_Options =
        [
            new() { m_Icon = Art.Rooms.LivingRoom.FloorAIcon, m_Label = Words.Floor },
            new() { m_Icon = Art.Rooms.LivingRoom.WallAIcon, m_Label = Words.Walls },
        ],
    };

    /// <summary>
    /// The ids stand in the order of the options above and of the arguments of ByChoice: floor
    /// first, then walls. Change one order and the others have to follow, or the player is led to
    /// the piece that wasn't chosen.
    /// </summary>
    [Asset("Story/FirstPiece")]
    static RoomActionVariantAssetReference FirstPiece() => new()
    {
        m_RoomId = FirstRoomId,
        m_RoomKey = FirstRoomKey,
        m_Variant = new() { m_VariantIds = [FloorId, WallsId] },
    };

    TutorialSet Choose()
    {
        var choice = new InteractiveActionFrame
        {
            m_InteractiveActionWizard = Choice.AddTo(home),
            m_AssetLoader = new AddressableContentLoader { m_AssetReference = new(ChoicePath) },
        };
        // What is picked goes into the variant that ByChoice reaches through the same
        // Made.By(FirstPiece), which is how Buy learns of it.
        choice.m_OnOptionSet.Bind(Made.By(FirstPiece).SelectVariant);
        var coins = Guide.PathOf(home.Find<ViewGoldPanel>());
        // The shield stays up while the coins are explained and drops together with the choice,
        // whose options have to be pressed. The shops are brought up to date only after that.
        var movie = Movie("First coins", HudKeys.Gold)
            .Then(guide.Darken(coins, 0.85f), guide.Say(Words.Coins, middle, waits: true))
            .Then(guide.Clear())
            .Then(choice, guide.Shield(false))
            .Call(shops.UpdateRoomStoryInfo);
        // Both pieces must be missing, so the choice isn't offered once either the floor or the
        // walls are placed.
        return Once(new RepoTrigger(TutorialKeys.FirstChoice), movie, InLivingRoom, From(2), new RoomTutorialCondition(), Has("floor", false), Has("wall", false), Made.By(FirstPiece));
    }

    TutorialSet Buy()
    {
        // Built before the movie that plays ahead of it, because that movie needs this one's
        // SetTarget to tell it which button to point at.
        var button = new Screenplay(home, "First button")
            .Then(guide.Darken(""), guide.Point("", -Vector2.UnitX), guide.Say(Words.Button, upperLeft), guide.AwaitTap(""));
        // The shops are activated before the target is set. If the floor was chosen, SetTarget
        // gets "FurnitureButtonPlace (Canvas)/1_floor_shop (BuyButton)".
        var movie = Movie("First piece", HudKeys.Gold)
            .Call(shops.Activate)
            .Call(ByChoice(button.Behaviour.SetTarget, $"{ButtonsPath}/1_floor_shop (BuyButton)", $"{ButtonsPath}/2_walls_shop (BuyButton)").AutoSelectVariant);
        // The chosen shop is selected and its pad held open before the player is asked to drag
        // from it. The shield is down for the drag and for the choice of a design, each of which
        // lasts as long as its property of the shops is true, and goes up again before the closing
        // message.
        var drag = new Screenplay(home, "First drag")
            .Call(ByChoice(shops.SelectShopBy, FloorId, WallsId).AutoSelectVariant)
            .Call(shops.HoldPadOpen)
            .Then(guide.Clear())
            .Then(guide.Shield(false), guide.Say(Words.Drag, upperLeft), guide.Carry(shops.m_InfoPad.m_DraggableRect, shops.m_DragPlace.Transform))
            .While(shops, nameof(shops.EmulationMode))
            .Then(new PointerDragAndDropFrame { m_TutorialPointer = guide.Hand }, guide.Say(Words.Design, upperLeft))
            .While(shops, nameof(shops.PurchaseInProgress))
            .Then([guide.Shield(true), .. guide.Clear()])
            .Wait(0.6f)
            .Then(guide.Say(Words.Bought, middle, waits: true))
            .Then(guide.End());
        // Played in this order: open the shops, tap the button, drag the piece. Remind asks about
        // this same kind of trigger.
        var set = Once(new RoomTutorialTrigger(), movie.FollowedBy(button).FollowedBy(drag),
            InLivingRoom, From(2), new AvailableFurnitureCondition { m_Manager = shops, m_Expectation = true });
        set.m_TutorialValidators.Add(new FurniturePlacementTutorialValidator());
        return set;
    }

    /// <summary>
    /// Gives a helper whose AutoSelectVariant passes one of the two strings to the operation, by
    /// the variant chosen at that time. With the floor chosen and SelectShopBy as the operation,
    /// the shop gets FloorId. Each call adds another part to the home scene.
    /// </summary>
    InterfactiveActionTutorPathHelper ByChoice(Action<string> operation, string forFloor, string forWalls)
    {
        var helper = home.AddPart(new InterfactiveActionTutorPathHelper { m_VariantAsset = Made.By(FirstPiece), m_VariantArgs = [forFloor, forWalls] });
        helper.m_OnVariantSelect.Bind(operation);
        return helper;
    }

    // ---- the player

    TutorialSet Name()
    {
        // With closes: false, the ways out bound below are Later and a valid name.
        var frame = Frame.Of<DirectionPopup>(Words.NameTitle, 620, 420, closes: false);
        frame.Host(Characters.Tamsin, mood: "happy");
        frame.Body.Label(Words.NameText, TypeSize.Body, frame.Width, 90, y: frame.Top - 45);
        var field = frame.Root.Add(new IntroduceYourselfField { m_InputTextField = frame.Body.NameInput(400, y: -4) });
        var (later, done) = frame.Foot(Words.Later, Texts.UiHome.Profile.Done);
        // Done starts switched off, and the field switches it through the binding to Interactable
        // below.
        done.Interactable = false;
        // Done only confirms. The window closes from m_OnValidNameInputted, so a name that is
        // turned down leaves it open.
        done.OnClick.Bind(field.ConfirmSelection);
        field.m_InputTextField.ConfirmButton = done;
        later.OnClick.Bind(frame.Window.ClosePanel);
        later.IsWeighty = true;
        field.m_OnNameInputted.Bind(done, nameof(done.Interactable));
        field.m_OnValidNameInputted.Bind(frame.Window.ClosePanel);
        // The window waits hidden in the scene until the movie shows it. The field is selected
        // after that, and the movie lasts until the window is closed.
        var movie = new Screenplay(home, "Name")
            .Then(new PopupActivationFrame { m_Panel = home.Add(frame).Hidden(), m_Activate = true })
            .Call(field.Select)
            .While(frame.Window, nameof(frame.Window.IsActive));
        // Asks for no particular room, only for level 3 and a name that the player hasn't chosen.
        return Once(new RepoTrigger(TutorialKeys.Name), movie, From(3), new UsernameGeneratedAutomaticallyCondition { m_Expectation = true });
    }

    /// <summary>
    /// Needs level 13 and an icon that is still the default one, so a player who has already picked
    /// a portrait isn't led there.
    /// </summary>
    TutorialSet Portrait() => Once(new RepoTrigger(TutorialKeys.Portrait),
        Movie("Portrait", HudKeys.Setting).Lead(guide, home.Find<SettingsInterfacePart>().m_OpenProfileButton, Vector2.UnitY, Words.Portrait)
            .Call(home.Find<UserProfileController>().OpenEditProfileWindow, false),
        From(13), new UserProfileIconIsDefaultCondition { m_Expectation = true });

    // ---- the house

    TutorialSet Designs()
    {
        var designs = home.Find<FurnitureCustomizationManager>();
        // The room in the scene is an instance, hence "(Clone)" after its name. A change to the
        // name of the piece or its child breaks this path.
        var window = $"{House.LivingRoom.Name}(Clone)/3_window_shop/new";
        // Nothing is dark while the player looks at the piece in its new design.
        var bright = home.AddPart(new VignetteFrame { m_Vignette = guide.Vignette });
        var choosing = new DesignSelectionFrame
        {
            m_FurnitureCustomizationManager = designs,
            m_TutorialArrowSample = guide.Arrow,
            m_TrggerSample = guide.Trigger,
            m_Direction = -Vector2.UnitY,
            m_HighlightSelectButtons = bright,
            m_HighlightApplyButton = bright,
            m_HideVignette = bright,
        };
        // The shield is down only until the window piece is selected; the dark around it doesn't
        // block, so the tap gets through. The second half leaves the choice of a design to the
        // frame above.
        var movie = Movie("Designs")
            .Then(guide.Shield(false), guide.Darken(window, 1.2f, blocks: false), guide.Tap(window), guide.Say(Words.Redesign, new(0.7f, -0.4f)),
                new SelectFurnitureFrame { m_FurniturePath = window, m_FurnitureCustomizationManager = designs })
            .Then([guide.Shield(true), .. guide.Clear()])
            .Then(guide.Say(Words.OtherDesign, new(1, 0.6f)), choosing)
            .Then(guide.End());
        // The piece has to be placed, since the movie points at it in the room.
        var set = Once(new DesignTutorialTrigger(), movie, InLivingRoom, From(6), Has("window"));
        // Those who pay for designs are asked by a module of their own, which has the same to show.
        (designs.m_NewUserTutorial, designs.m_OldUserTutorial) = (movie.Collection, movie.Collection);
        // The module gets the conditions of the set in a group of its own, so both ask the same.
        // This has to come after the set is made.
        home.Find<FurnitureDesignSceneModule>().m_Condition = new ConditionsGroup([.. set.m_Conditions]);
        return set;
    }

    /// <summary>
    /// The last condition looks at the trigger of the movie in the room selection scene, which is
    /// where the button leads.
    /// </summary>
    TutorialSet Rooms() => Once(new RepoTrigger(TutorialKeys.RoomButton),
        Movie("Rooms", HudKeys.RoomSelection).Lead(guide, home.Controller.m_RoomSelectionButton.m_GoToRoomSelectionButton, -Vector2.UnitX, Words.Rooms)
            .Call(home.Controller.OpenSelectionMenu),
        InLivingRoom, From(8), new TriggerIsActivatedCondition { m_Trigger = new RepoTrigger(TutorialKeys.RoomChoice) });

    public static void AddTo(RoomSelectionScene scene)
    {
        var guide = Guide.AddTo(scene.Overlay);
        // The card's button doesn't answer yet, and so stays dark.
        var cards = scene.Choice.m_RoomCollectionInfoDicitionary[RoomType.Story].RoomSelector.m_ScrollRect;
        // Darken takes the path of something in the scene, so a box is put where the photo is,
        // beside the viewport, to give it one.
        var photo = cards.Viewport!.SceneObject.Parent!.Box("Photo", 0, 0, y: RoomCards.PhotoY);
        // The shield is up during the half second before the message, so an early tap doesn't get
        // through.
        var movie = new Screenplay(scene, "The house").Then(guide.Shield(true)).Wait(0.5f)
            .Then(guide.Darken(Guide.PathOf(photo.Rectangle), 1.5f), guide.Say(Words.House, -Vector2.One, waits: true))
            .Then(guide.End());
        scene.Choice.m_Sets.Add(Once(new RepoTrigger(TutorialKeys.RoomChoice), movie));
    }

    /// <summary>For a player who has spent the first coins and then does nothing. Its hand is its own, and is in nobody's way.</summary>
    void Remind()
    {
        var hand = Guide.MakeHand(home.Overlay);
        // Needs the trigger of Buy to be activated already, and looks at what the shops have
        // available.
        var reminder = home.AddPart(new SceneActionRemainderManager
        {
            m_Trigger = new RepoTrigger(TutorialKeys.Reminder),
            m_Conditions =
            [
                new TriggerIsActivatedCondition { m_Trigger = new RoomTutorialTrigger(), m_Expectation = true },
                new AvailableFurnitureCondition { m_Manager = shops },
            ],
        });
        var play = home.Find<StartLevelController>().OpenButton;
        // The copy of the guide differs only in its hand, so the other movies keep theirs.
        reminder.m_OnTimerCompleted.Bind(new Screenplay(home, "Reminder").Then((guide with { Hand = hand }).Tap(Guide.PathOf(play))).Behaviour.PlayMovie);
        // What Play leads to isn't always a window, which would take the screen.
        var pressed = new TriggerEntry { Kind = PointerEventKind.Down };
        pressed.Callback.Bind(hand.HideArrowTest);
        play.SceneObject.Add<EventTrigger>().Entries.Add(pressed);
        // The timer runs only between activation and deactivation of the managers. Deactivation
        // also hides the hand, which would otherwise stay if the timer had already run out.
        home.Managers.m_OnManagersActivated.Bind(reminder.StartRemainderTimer);
        home.Managers.m_OnManagersDeactivated.Bind(reminder.BreakRemainderTimer);
        home.Managers.m_OnManagersDeactivated.Bind(hand.HideArrowTest);
    }
}
