using Content;
using Engine;
using Game.App;

namespace Game.Tests.App;

public class ModuleTests
{
    enum Manner { Silent, Shows, ShowsNothing, NeverContent, Throws, TakesFocus }

    sealed class Focus : MetaManager
    {
        public bool IsAwake;

        public override void Initialize() { }
        protected override void OnActivate() => IsAwake = true;
        protected override void OnDeactivate() => IsAwake = false;
    }

    sealed class Module(string key, Manner manner, List<string> shown, Focus focus) : BaseSceneModuleBehaviour
    {
        public override string Key => key;

        public override bool NeedViewModule() => manner != Manner.Silent && (manner == Manner.NeverContent || !shown.Contains(key));

        public override void ViewModuleOnGameStart()
        {
            if (manner != Manner.NeverContent)
                shown.Add(key);
            if (manner == Manner.Throws)
                throw new InvalidOperationException("no window");
            if (manner == Manner.TakesFocus)
                Assert.True(focus.SendPushManagerCall(focus));
            if (manner == Manner.TakesFocus)
                Tween.After(0.1f, focus.SendPopManagerCall);
            if (manner is Manner.Shows or Manner.TakesFocus)
                Tween.After(0.05f, PopModule);
            else
                PopUnless(isShown: false);
        }
    }

    sealed class Home : SimpleSceneController<MetaManagersController>
    {
        public override bool ThisSceneManagersIsReady() => true;
    }

    [Fact]
    public void Twenty_modules_of_any_manner_take_their_turns_in_order_and_leave_the_home_active()
    {
        for (var seed = 0; seed < Rounds.Of(30, 1000); seed++)
        {
            using var log = new LogLines();
            var world = new World();
            var random = new Random(seed);
            var shown = new List<string>();
            var scene = new ScenePlan(new ManagersController());
            var managers = scene.AddPart(new MetaManagersController { _managersController = scene.Managers });
            scene.AddController(new Home { m_ManagersController = managers });
            var focus = scene.AddManager(new Focus());
            var manners = Enumerable.Range(0, 20).ToDictionary(i => $"module {i}", _ => (Manner)random.Next(6));
            foreach (var (key, manner) in manners)
                scene.AddModule(new Module(key, manner, shown, focus));
            var order = manners.Keys.OrderBy(_ => random.Next()).ToArray();
            world.Enter("meta", scene.Roots);
            world.Step(0);
            managers.UpdateModulesOrder(new() { DefaultOrder = ["unknown", .. order] });
            world.Run(4);

            Assert.True(focus.IsAwake && managers.IsEmpty, $"seed {seed}");
            Assert.Equal(order.Where(key => manners[key] is not (Manner.Silent or Manner.NeverContent)), shown);
        }
    }

    [Fact]
    public void A_second_manager_takes_the_focus_for_good_and_the_scene_wakes_when_it_is_done()
    {
        var world = new World();
        var managers = world.Create("Managers").Add<ManagersController>();
        Focus first = world.Create("First").Add<Focus>(), second = world.Create("Second").Add<Focus>();
        managers.m_Managers = [first, second];

        Assert.Equal([true, false, true], new[] { first, first, second }.Select(managers.PushManager));
        managers.RemoveManager(first);
        managers.ActivateManagers();
        Assert.False(first.IsAwake);
        managers.PopManager();
        managers.ActivateManagers();
        Assert.True(first.IsAwake && second.IsAwake);
    }

    sealed class Popup(string key, string scope) : IPopupModule
    {
        public readonly PopupModuleObservableArgs Args = new();
        public bool IsViewed;

        public IPopupModuleInfo Info => new PopupModuleInfo(key, scope);

        public bool IsValidToShow() => true;
        public void MarkAsViewed() => IsViewed = true;
        public IPopupModuleObservableArgs Show() => Args;
    }

    [Fact]
    public void Required_popups_use_up_the_room_of_optional_ones_but_need_none_themselves()
    {
        Popup[] popups = [new("r1", Scopes.REQUIRED), new("o1", Scopes.OPTIONAL), new("o2", Scopes.OPTIONAL), new("r2", Scopes.REQUIRED)];
        var manager = new PopupModuleManger(popups);
        manager.SetOrder(new ModulesOrderInfo { DefaultOrder = ["r1", "o1", "nobody", "r1", "o2", "r2"], PreviewLimit = 2 });
        var exhibition = manager.BuildExhibition("game");
        var shown = new List<string>();
        var isOver = false;
        for (exhibition.Play(() => isOver = true); exhibition.CurrentExhibit is Popup popup; popup.Args.Complete())
            shown.Add(popup.Info.Qualifier);
        Assert.Equal(["r1", "o1", "r2"], shown);
        Assert.Equal((true, true, false), (isOver, popups[1].IsViewed, popups[2].IsViewed));
    }
}
