using Engine;

namespace Tests;

/// <summary>Does at random what game code does to objects, from within their callbacks too: these still come once and in order.</summary>
public class LifeCycleChaosTests
{
    static Action<Component> act = null!;
    static List<string> faults = null!;

    class Watcher : Component
    {
        string state = "new";

        protected internal override void OnCreated() => Go("new", "off");
        protected internal override void OnEnabled() => Go("off", "on");
        protected internal override void OnFrame() => Go("on", "on");
        protected internal override void OnDisabled() => Go("on", "off");
        protected internal override void OnDestroyed() => Go("off", "gone");

        public void Go(string from, string to)
        {
            if (state != from)
                faults.Add($"{this} was {state}, not {from}, when it became {to}");
            state = to;
            act(this);
        }
    }

    [Fact]
    public void CallbacksComeOnceAndInOrder()
    {
        faults = [];
        for (var seed = 0; seed < 2000; seed++)
        {
            var world = new World();
            var chance = new Random(seed);
            var depth = 0;
            var all = new List<SceneObject>();
            act = _ =>
            {
                if (depth == 3 || chance.Next(6) > 0)
                    return;
                depth++;
                Change();
                depth--;
            };
            for (var i = 0; i < 60; i++)
            {
                Change();
                if (i % 4 == 0)
                    world.Step(0.01f);
            }
            act = _ => { };
            foreach (var watcher in world.FindAll<Watcher>(inactiveToo: true).Where(watcher => watcher.IsActive))
                watcher.Go("on", "on");
            Assert.True(faults.Count == 0, $"seed {seed}: {string.Join("; ", faults)}");

            void Change()
            {
                all.RemoveAll(one => one.IsDestroyed);
                var one = all.Count > 0 ? all[chance.Next(all.Count)] : world.Create("first");
                var part = one.Get<Watcher>() ?? one.Add(new Watcher());
                switch (chance.Next(10))
                {
                    case 0:
                        one.Active = !one.Active;
                        break;
                    case 1:
                        part.Enabled = !part.Enabled;
                        break;
                    case 2:
                        part.DestroyNow();
                        break;
                    case 3:
                        part.Destroy();
                        break;
                    case 4:
                        one.DestroyNow();
                        break;
                    case 5:
                        one.Destroy();
                        break;
                    case 6:
                        one.SetParent(null);
                        break;
                    case 7:
                        one.SiblingIndex = 0;
                        break;
                    case 8 when all.Count < 40:
                        all.Add(one.Clone());
                        break;
                    default:
                        all.Add(one.AddChild("child"));
                        break;
                }
            }
        }
    }
}
