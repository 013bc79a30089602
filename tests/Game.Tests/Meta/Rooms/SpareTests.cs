using System.Numerics;
using Content;
using Content.Rooms;
using Engine;
using Game.Delivery;
using Game.Ui;
using Meta.Rooms;
using static Game.Tests.Rooms.Household;

namespace Game.Tests.Rooms;

/// <summary>What content may put into a room, but none does yet.</summary>
public class SpareTests
{
    [Fact]
    public void Decorations_get_their_pictures_and_materials_from_the_room()
    {
        using var game = In(House.Kitchen);
        var shops = game.Shops();
        var table = House.Kitchen.PictureOf(House.Kitchen.Pieces[^1], "b");
        SceneObject Part() => shops.Room.SceneObject.AddChild("Decoration");
        var plain = Part().Add<SpriteRenderer>();
        var bare = Part().Add<SpriteRenderer>();
        var mesh = Part().Add(new MeshRenderer { Mesh = Mesh.Quad(Vector2.One) });

        var simple = plain.SceneObject.Add(new SimpleFurnitureElement { m_SpriteName = table, typeMaterial = MaterialSelection.Selection });
        simple.Initialize(shops.Room.TryGetSkinByName, shops.TryGetMaterial);
        simple.SetSprite();
        var fromBundle = bare.SceneObject.Add(new BundleSimpleFurnitureElement { m_SpriteName = table });
        fromBundle.Initialize(shops.Room.TryGetSkinByName);
        fromBundle.SetSprite();
        mesh.SceneObject.Add(new DefaultObjectRoom { settingData = new() { Texture = table, ColorMaterials = [Color.Clear] } }).Initialize(shops.TryGetMaterial);

        Assert.Equal([table, table, table], [plain.Sprite.Name, bare.Sprite.Name, mesh.Sprite.Name]);
        Assert.Same(shops.m_SelectionMaterialDict[MaterialSelection.Selection], plain.Material);
        Assert.True(mesh.Materials[0].Parameters.TryGet(MeshRenderer.PartColor, out Vector4 tint) && tint.W == 0);
    }

    [Fact]
    public void The_loading_screen_shows_the_blueprint_of_the_players_room_every_time()
    {
        using var game = In(House.Kitchen);
        var screen = game.World.Resources.Load<SceneObject>("Screens/RoomLoading").Clone(game.World.FindObject("Overlay")).Get<SwitchScenePopup>();
        for (var i = 0; i < 2; i++)
        {
            screen.Init();
            screen.OpenPanel();
            game.Run(3);
            Assert.Same(AssetBundleManager.GetBundle(House.Kitchen.Folder).Load<Sprite>(RoomPlan.BlueprintName), screen.m_BluePrint.Sprite);
            screen.ClosePanel();
            game.Run(1);
        }
    }

    [Fact]
    public void A_panel_passes_a_tap_on_to_the_piece_that_its_own_camera_sees_there()
    {
        using var game = In(House.Kitchen);
        game.SeeItThrough();
        var (room, taps) = (game.Shops().Room.SceneObject, 0);
        SceneObject Plate(Vector3 place)
        {
            var plate = room.AddChild("Plate");
            plate.Transform.Position = place;
            plate.Add(new MeshCollider { Mesh = plate.Add(new MeshRenderer { Mesh = Mesh.Quad(Vector2.One) }).Mesh });
            return plate;
        }
        Plate(new(50, 0, 5)).Add<FurnitureObjectElement>().InteractionCallback = () => taps++;
        var camera = room.AddChild("Second camera").Add(new Camera { Size = 2, Enabled = false });
        camera.Transform.Position = new(50, 0, -10);
        Plate(new(-3, 0, 5)).Add(new ViewPanelRoom { m_RoomCamera = camera }).Initialize(game.Shops().TryGetMaterial);
        // What is flat is asked first.
        room.FindAll<Collider>().ToList().ForEach(shape => shape.Enabled = false);

        foreach (var (x, expected) in new[] { (-3.4f, 0), (-3, 1) })
        {
            game.TapAt(game.World.Camera.WorldToScreen(new(x, 0, 0)));
            game.Run(0.3f);
            Assert.Equal(expected, taps);
        }
    }

    [Fact]
    public void A_script_puts_a_piece_into_the_room_for_nothing()
    {
        using var game = In(House.Kitchen, 2);
        var selector = game.World.Create("Script").Add<FurnitureSceenSelector>();
        selector.OnShopSelect(RarozUzod.SceneHierarchyController.GetSceneHierarchy(game.Place("stove")));
        selector.SelectSceen(2);
        game.Drop();
        game.Start();
        Assert.Equal((2, Fortune), (game.Place("stove").DesignIndex, Balance<Currency.Gold>()));
    }

    [Fact]
    public void The_bar_of_an_events_room_follows_purchases_and_goes_when_the_event_ends()
    {
        using var game = In(House.Veranda, 2);
        game.SeeItThrough();
        var root = game.World.FindObject("Screen").Box("Bar", 400, 60);
        var bar = root.Add(new InterfaceRoomInfoBar
        {
            m_BaseRectTransform = root.Rectangle, m_Slider = root.Bar(300), m_CountFurnitures = root.Label("", 20, 80, 30), m_TimerText = root.Label("", 20, 80, 30),
            m_ButtonReward = root.Button(null), m_ButtonCloseTooltipe = root.Button(null), m_Tooltip = root.Add<ShowHiddenUI>(),
        });
        bar.Initialize();
        bar.InitBar(game.Shops().RoomContainer);
        root.Get<CanvasGroup>().BlocksPointer = false;
        game.Buy(game.Place("flowers"));
        Assert.Equal(("3/8", 3 / 8f), (bar.m_CountFurnitures.Content, bar.m_Slider.Value));

        game.Skip(bar.GetSpecialRoomTimeSpan() + TimeSpan.FromSeconds(2));
        game.Run(0.1f);
        Assert.Equal((true, false), (bar.IsDisabled, root.Active));
    }

    [Fact]
    public void A_room_with_a_new_id_takes_along_what_was_bought_under_the_old_one()
    {
        using var game = In(House.Kitchen, 3);
        game.SeeItThrough();
        var (shops, newId) = (game.Shops(), $"{Guid.AllBitsSet}");
        shops.RoomContainer.m_ID = newId;
        shops.m_TransferDataList.Add(new() { InvalidID = House.Kitchen.Id, ValidID = newId });
        shops.Initialize();
        game.Run(0.5f);
        var moved = Progress.GetRoomData(shops.RoomContainer);
        Assert.Equal((3, true, false), (moved.GetCompletedTasksCount(), moved.IsStarted, moved.IsCompleted));
    }

    [Theory]
    [InlineData(TypeFader.InUp, 0, 0.35f), InlineData(TypeFader.OutUp, 1, 0.1f)]
    public void A_fader_ends_once_at_its_opacity(TypeFader kind, float alpha, float seconds)
    {
        var world = new World();
        var figure = world.Create("Figure").Add<Skeleton>();
        var ends = new List<double>();
        figure.SceneObject.Add<SkeletalAlphaFader>().LoadSkeletal(figure, () => ends.Add(world.Time.Now), resetOut: false, kind);
        world.Run(1);
        Assert.Equal(seconds, Assert.Single(ends), tolerance: 0.06);
        Assert.True(figure.Parameters.TryGet("_Alpha", out Vector4 shown) && MathF.Abs(shown.X - alpha) < 0.001f);
    }

    [Fact]
    public void An_older_description_of_a_room_is_complete_only_with_a_picture()
    {
        var world = new World { Resources = ContentFolder.Open() };
        TranslationManager.Initialize();
        var answers = new List<(bool, Sprite)>();
        foreach (var picture in new[] { Art.Ui.IconCoin, null })
        {
            var room = new BundleRoomContainer { m_Sprite = picture, m_ApartmentOwnerPreview = Art.Ui.IconStar, m_Text = Texts.UiHome.Profile.Title };
            world.Create("Host").Add<Turning>().StartRoutine(room.GetRoomInfo((isComplete, _, owner, _, _, _) => answers.Add((isComplete, owner))));
            world.Run(0.1f);
        }
        Assert.Equal([(true, Art.Ui.IconStar), (false, Art.Ui.IconStar)], answers);
    }
}
