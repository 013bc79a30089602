using System.Numerics;
using Content;
using Engine;
using Game.App;
using Game.Delivery;
using Game.Tests.Delivery;

namespace Game.Tests.App;

public class PresentationTests
{
    [Theory]
    [InlineData(5, 1)]
    [InlineData(1, 5)]
    public void A_blur_spreads_along_both_axes_and_repeats_the_edge(int width, int height)
    {
        var blur = new LinearBlur([Vector4.One, default, default, default, new(0.6f)], width, height, 1, 1);
        blur.Execute();
        Assert.Equal([170, 85, 0, 51, 102], blur.GetResultsAndClose().Where((_, i) => i % 4 == 0));
    }

    [Fact]
    public void The_storage_destroys_what_is_replaced_but_not_what_comes_again()
    {
        var storage = new EngineObjectStorage();
        var first = new Texture("shot", 1, 1);
        var second = new Texture("shot", 1, 1);
        storage.AddObject(first);
        storage.AddObject(second);
        storage.AddObject(second);
        Assert.Equal((true, second, null), (first.IsDestroyed, storage.TryGetObject<Texture>("shot", out _), storage.TryGetObject<Sprite>("shot", out _)));
    }

    [Fact]
    public void A_new_fade_completes_the_one_that_runs()
    {
        var world = new World { Resources = ContentFolder.Open() };
        var image = world.ActiveScene.Add(new SceneObject("Picture", new Rectangle(50, 50))).Add(new Image());
        var changer = image.SceneObject.Add(new ImageSmoothSpriteChanger { m_Image = image });
        changer.SetSprite(Art.Ui.IconCoin, 1);
        world.Run(0.5f);
        Assert.InRange(changer.GetFadeValue(), 0.1f, 0.9f);
        changer.SetSprite(Art.Ui.IconKey, 1);
        Assert.Equal(Art.Ui.IconCoin, image.Sprite);
        world.Run(1.1f);
        Assert.Equal((Art.Ui.IconKey, 1f, 0f), (image.Sprite, image.Color.A, changer.GetFadeValue()));
    }

    [Fact]
    public void An_events_download_waits_for_its_button_and_each_caller_hears_once_how_it_ended()
    {
        var world = new World { Resources = ContentFolder.Open() };
        var scene = new ScenePlan(new Game.App.ManagersController());
        var heard = new List<string>();
        var manager = global::Content.Events.BundlesReloading.AddTo(scene);
        world.Enter("home", scene.Roots);
        scene.Start();
        var file = new Freezer().Write();
        var manifest = new OvellAssetBundleManifest { ["events"] = new() { ["a"] = new() { name = "a", file = "a", hash = BundleFile.HashOf(file) } } };
        OvellAssetBundleManifest.InitManifest(manifest);
        AssetBundleManager.Instance.SetManifest(manifest);
        var shelf = new ScriptedShelf(ScriptedShelf.Code(500), ScriptedShelf.Code(500), ScriptedShelf.File(file));
        world.Web = new(shelf) { IsInStep = true };

        Ask("first");
        Press(0, expected: 0);
        Press(2, expected: 1);
        manager._reloadingWindow.CloseWindow();
        world.Run(1);
        Assert.Equal(["first: False"], heard);

        Ask("second");
        Press(1, expected: 2);
        Ask("third");
        Assert.Single(heard);
        Press(1, expected: 3);
        Assert.Equal((false, "first: False, second: True, third: True"), (manager._reloadingWindow.IsActive, string.Join(", ", heard)));

        void Ask(string who) =>
            manager.ReloadBundles([new(world.Web.Address, "a", 1, BundleLoadingType.Server)], hasSucceeded => heard.Add($"{who}: {hasSucceeded}"));

        void Press(int times, int expected)
        {
            for (; times > 0; times--)
                manager._reloadingWindow._downloadBundleButton.OnClick.Raise();
            world.Run(2);
            Assert.Equal(expected, shelf.Asked.Count);
        }
    }
}
