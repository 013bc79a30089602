/*
 * Checks the singletons, the two kinds of factory and the state base class through small types
 * declared here for the purpose. Singletons are looked up in or added to the current world, so
 * each test begins with a fresh one. The generic factory picks a handler from the type of its
 * argument, while the behaviour factory copies a template that a content loader supplies.
 */
using Engine;
using OvellPlugins.ContentManagement;
using OvellPlugins.Patterns;
using OvellPlugins.Patterns.Factory;
using OvellPlugins.Patterns.Factory.Scene;
using OvellPlugins.Patterns.StateMachine;

namespace Game.Tests.Foundation;

public class PatternsTests
{
    public class Manager : BehaviourSingleton<Manager>;

    public interface IService;
    public class Service : ConverterSingleton<Service, IService>, IService;

    public interface IView;
    public class View : Component, IView;

    public record Fade : IFactoryArgs;
    public record Slide : IFactoryArgs;
    /// <summary>
    /// No handler takes this type, though its base has one; it shows that the factory doesn't fall
    /// back to the handler of a base type.
    /// </summary>
    public record FastSlide : Slide;
    public abstract class Handler;
    public abstract class Handler<T>(T info) : Handler { public T Info => info; }
    public class FadeHandler(Fade info) : Handler<Fade>(info);
    public class SlideHandler(Slide info) : Handler<Slide>(info);
    class Handlers : GenericFactory<Handler, IFactoryArgs>;

    readonly World world = new();

    [Fact]
    public void A_singleton_is_made_once_and_again_when_it_is_gone()
    {
        // Asking with creation switched off must leave the world untouched, which the empty search
        // confirms.
        Assert.False(Manager.GetInstance(out _, create_if_not_found: false));
        Assert.Empty(world.FindAll<Manager>());

        var made = Manager.Instance;
        Assert.Equal("Manager", made.Name);
        world.Enter("next");
        Assert.Same(made, Manager.Instance);

        made.SceneObject.DestroyNow();
        Assert.NotSame(made, Manager.Instance);
        // NotSame would also pass for null, so this line is needed to prove that a new one was
        // made.
        Assert.True(Manager.Instance != null);
    }

    [Fact]
    public void A_singleton_of_the_scene_is_found_even_inactive()
    {
        var found = world.Create("root").AddChild("settings").Add<Manager>();
        found.SceneObject.Active = false;
        Assert.Same(found, Manager.Instance);
        Assert.Single(world.FindAll<Manager>(inactiveToo: true));
    }

    [Fact]
    public void A_service_stays_the_same_even_when_its_object_is_gone()
    {
        // Unlike Manager, this singleton keeps handing out the same instance after its scene
        // object has been destroyed.
        var service = Service.Instance;
        ((Service)service).SceneObject.DestroyNow();
        Assert.Same(service, Service.Instance);
    }

    [Fact]
    public void A_description_chooses_its_handler_by_its_exact_type()
    {
        var factory = new Handlers();
        var fade = new Fade();
        Assert.Same(fade, Assert.IsType<FadeHandler>(factory.Create(fade)).Info);
        Assert.IsType<SlideHandler>(factory.Create(new Slide()));
        Assert.Null(factory.Create(new FastSlide()));
    }

    [Fact]
    public void A_view_is_copied_under_the_parent_of_the_factory_or_of_the_call()
    {
        var template = new SceneObject("view");
        template.Transform.LocalPosition = new(1, 2, 3);
        var (usual, other) = (world.Create("usual"), world.Create("other"));
        usual.Transform.LocalPosition = new(10, 0, 0);
        // A component stands for its object.
        var factory = new BehaviourFactory<IView>(new DefaultContentLoader(template.Add<View>()), usual.Transform);

        // The copy keeps the template's local position, so under a parent at 10 it stands at 11
        // along x in the world.
        var view = (View)factory.Create();
        Assert.Same(usual, view.SceneObject.Parent);
        Assert.Equal(new(1, 2, 3), view.Transform.LocalPosition);
        Assert.Same(other, ((View)factory.Create(new BehaviourFactoryArgs(other.Transform))).SceneObject.Parent);
        // Arguments with a null parent mean no parent at all; they don't bring back the factory's
        // usual one.
        Assert.Null(((View)factory.Create(new BehaviourFactoryArgs(null))).SceneObject.Parent);
        Assert.Throws<ArgumentException>(() => new BehaviourFactory<string>(new DefaultContentLoader(template)));
    }

    [Fact]
    public void A_caller_that_waits_for_a_view_hears_when_there_is_none()
    {
        // One path has no resource and the other has an object without an IView. Both must end the
        // same way: null from Create, a callback with false and an error in the log.
        world.Resources.Add("Windows/Other", new SceneObject("other"));
        foreach (var path in new[] { "Windows/Missing", "Windows/Other" })
        {
            using var log = new LogLines();
            var factory = new BehaviourFactory<IView>(new ResourcesTemplateLoader { m_ResourcesPath = path });
            Assert.Null(factory.Create());
            // Collecting the answers in a list shows that the callback comes exactly once, which a
            // single variable could not.
            var told = new List<(IView, bool)>();
            factory.CreateAsync((view, isMade) => told.Add((view, isMade)));
            world.Run(0.1f);
            Assert.Equal([(null, false)], told);
            Assert.Contains(log, line => line.StartsWith("Error: "));
        }
    }

    class Walking(List<string> log) : State<string>
    {
        /// <summary>
        /// Start reads the context, so SetContext has to store it before it starts the state.
        /// </summary>
        public override void Start() => log.Add(_context);
        public override void Update() { }
    }

    [Fact]
    public void A_state_starts_with_its_context()
    {
        var log = new List<string>();
        new Walking(log).SetContext("player");
        Assert.Equal(["player"], log);
    }
}
