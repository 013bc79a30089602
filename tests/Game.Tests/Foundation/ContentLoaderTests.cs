/*
 * Checks how content is found and loaded: from resources by path, from bundles by key, at once, by
 * callback or by task. The constructor prepares one view template and offers it both ways, through
 * a bundle file listed in the world's catalogue and through the world's resources. Asynchronous
 * loads move on only as a test steps the world, so each test starts a load, steps until it is done
 * and then looks at the result.
 */
using Engine;
using Game.Delivery;
using OvellPlugins.ContentManagement;
using OvellPlugins.Patterns.Factory.Scene;
using SceneManagement.Navigation;

namespace Game.Tests.Foundation;

public class ContentLoaderTests
{
    public class View : Component;
    public class Prices : Engine.Record;

    /// <summary>
    /// Has one field for each kind of loader or link that content can hold, to be written to a
    /// bundle and read back.
    /// </summary>
    public class Window : Component
    {
        public ContentLoader View;
        public ResourceObjectLoader Icon;
        public AddressableAsyncSceneObjectLoader Page;
        public NavigationLink Target;
        public LocalizedString Title;
    }

    readonly World world;
    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public ContentLoaderTests()
    {
        var template = new SceneObject("view");
        template.Add<View>();
        // The file name has to match the bundle name in the catalogue below, whose entry leads
        // from view-key to the object called view in that bundle.
        File.WriteAllBytes(Path.Combine(folder, "views"), new Freezer().Add("view", template).Write());
        world = new World { Catalogue = new Catalogue(folder) };
        world.Catalogue.Add(new CatalogueFile
        {
            Id = "test",
            Bundles = [new("views", "", 0, null)],
            Entries = [new("view-key", "views", "view", [])],
        });
        world.Resources.Add("Data/Prices", new Prices { Name = "prices" });
        world.Resources.Add("Views/View", template);
    }

    [Fact]
    public void A_template_loader_gives_templates_only()
    {
        using var log = new LogLines();
        // The template was registered without an extension, so the loader has to drop .asset from
        // the path.
        Assert.True(new ResourcesTemplateLoader { m_ResourcesPath = "Views/View.asset" }.Load(out var view));
        Assert.IsType<SceneObject>(view);
        Assert.Empty(log);

        // Two different failures: something that is no template lies at the first path, and
        // nothing at the second. Each returns false and logs its own error.
        Assert.False(new ResourcesTemplateLoader { m_ResourcesPath = "Data/Prices" }.Load(out _));
        Assert.False(new ResourcesTemplateLoader { m_ResourcesPath = "Data/Missing.asset" }.Load(out _));
        Assert.Equal(["Error: There is a Prices at Data/Prices, not an object template!", "Error: Can't find file at path: Data/Missing.asset;"], log);
    }

    [Fact]
    public void What_the_validator_rejects_fails_only_the_asynchronous_load()
    {
        using var log = new LogLines();
        var loader = new ResourceObjectLoader(new ContentTypeValidator(typeof(View))) { m_ResourcesPath = "Data/Prices" };
        // The prices are not a View, yet the direct load succeeds and only logs the mismatch; the
        // asynchronous one below reports failure.
        Assert.True(loader.Load(out var content));
        Assert.Contains("type mismatch", Assert.Single(log));

        // Starts as null, which Assert.False rejects, so a callback that never comes fails the
        // test too.
        bool? result = null;
        loader.LoadAsync((_, isLoaded) => result = isLoaded);
        world.Run(0.1f);
        Assert.False(result);
        Assert.IsType<Prices>(content);
    }

    [Fact]
    public void Loaders_and_links_are_set_up_in_content()
    {
        var template = new SceneObject("window");
        template.Add(new Window
        {
            View = new AddressableContentLoader { m_AssetReference = new("view-key") },
            Icon = new(typeof(Sprite)) { m_ResourcesPath = "ui/star" },
            Page = new() { m_AssetGuid = "page-key" },
            Target = new("button", 1),
            Title = Texts.UiGeneral.Time.Days,
        });
        var window = Bundle.Open("windows", new Freezer().Add("window", template).Write()).Load<Window>("window");
        Assert.Equal("view-key", Assert.IsType<AddressableContentLoader>(window.View).m_AssetReference.Key);
        Assert.Equal((typeof(Sprite), "ui/star"), (window.Icon.m_ContentType, window.Icon.m_ResourcesPath));
        Assert.Equal(("page-key", "button", 1), (window.Page.m_AssetGuid, window.Target.Key, window.Target.SceneIndex));
        Assert.Equal("time/days", window.Title.m_Key);
    }

    [Fact]
    public void Those_who_ask_while_content_is_on_its_way_share_the_load()
    {
        var loader = new AddressableContentLoader { m_AssetReference = new("view-key") };
        var given = new List<object>();
        loader.LoadAsync((view, _) => given.Add(view));
        // Asked before the world has made a step, so the first load is still under way; both
        // callbacks must receive the same object.
        loader.LoadAsync(world.Create("host").Add<View>(), (view, _) => given.Add(view));
        world.StepUntil(() => given.Count == 2);
        Assert.IsType<SceneObject>(given[0]);
        Assert.Same(given[0], given[1]);
        Assert.True(loader.Load(out var now));
        Assert.Same(given[0], now);
    }

    [Fact]
    public void A_view_can_be_had_once_a_failed_load_works()
    {
        var loader = new AddressableContentLoader { m_AssetReference = new("late-key") };
        // The key is unknown at first. Its entry is added later and points into the bundle from
        // the constructor, so the same loader must try again and not hold on to its failure.
        Assert.False(loader.Load(out _));
        world.Catalogue.Add(new CatalogueFile { Id = "late", Entries = [new("late-key", "views", "view", [])] });
        Assert.True(loader.Load(out _));
    }

    [Fact]
    public async Task Copies_are_made_by_tasks_until_the_factory_is_disposed()
    {
        var parent = world.Create("parent");
        var factory = new AsyncSceneObjectFactory<View>(new AddressableAsyncSceneObjectLoader { m_AssetGuid = "view-key" });
        var making = factory.InstantiateAsync(parent.Transform);
        // The task needs the world's steps to finish. Awaiting it first would leave nobody to make
        // them.
        world.StepUntil(() => making.IsCompleted);
        var view = await making;
        Assert.Same(parent, view.SceneObject.Parent);

        factory.ReleaseInstance(view);
        world.Step(0.1f);
        Assert.Empty(parent.Children);

        factory = new(new AddressableAsyncSceneObjectLoader { m_AssetGuid = "view-key" });
        making = factory.InstantiateAsync(parent.Transform);
        // Disposed while the copy is still being made: the task completes with null instead of
        // throwing or hanging.
        factory.Dispose();
        world.StepUntil(() => making.IsCompleted);
        Assert.Null(await making);

        // The failure travels in the task: Load itself returns, and the exception appears on
        // awaiting.
        var failing = new AddressableAsyncAssetsLoader { m_AssetGuid = "no-key" }.Load();
        world.StepUntil(() => failing.IsCompleted);
        await Assert.ThrowsAsync<ContentException>(() => failing);
    }
}
