/*
 * Checks several separate pool classes that share an idea but differ in their rules. The tests
 * make a template, take items out, give them back and see which instance comes next and whether it
 * is active. Pool<T> is reached through a static Instance and holds templates by name, whereas the
 * others serve a single template each. The world field has to exist first, since the items live in
 * its scenes.
 */
using Engine;
using GlobalExtentions;
using Meta.Pool;

namespace Game.Tests.Foundation;

public class PoolsTests
{
    public class Spark : Component;
    public class Drop : PoolObjectBehaviour { protected override void OnActivate() { } }

    readonly World world = new();

    /// <summary>
    /// The template is created outside the world, so it doesn't count among the scene's roots.
    /// </summary>
    static T Template<T>(string name = "template") where T : Component, new() => new SceneObject(name).Add<T>();

    [Fact]
    public void A_named_pool_hands_a_returned_item_out_again()
    {
        var pool = new Pool<Spark>();
        Assert.True(pool.Add("spark", Template<Spark>("Spark")));
        Assert.False(pool.Add("spark", Template<Spark>()));

        var first = Pool<Spark>.Instance.Spawn("spark", new(1, 2, 0));
        Assert.Equal(("Spark", new(1, 2, 0), true), (first.Name, first.Transform.Position, first.SceneObject.ActiveInScene));
        Assert.NotSame(first, pool.Spawn("spark"));

        // The item is returned twice on purpose. It may wait in the pool just once, or the two
        // spawns below would hand the same object to two users.
        pool.Despawn("spark", first);
        pool.Despawn("spark", first);
        Assert.False(first.SceneObject.Active);
        Assert.Same(first, pool.Spawn("spark", new(3, 0, 0)));
        Assert.Equal(new(3, 0, 0), first.Transform.Position);
        Assert.NotSame(first, pool.Spawn("spark"));
    }

    [Fact]
    public void A_named_pool_goes_on_in_the_next_scene()
    {
        var pool = new Pool<Spark>();
        pool.Add("spark", Template<Spark>());
        // An item is left waiting in the old scene. The next spawn must still give one that is
        // active in the new scene, below the pool's own root.
        pool.Despawn("spark", pool.Spawn("spark"));
        world.Enter("next");
        Assert.True(pool.Spawn("spark").SceneObject.ActiveInScene);
        Assert.Equal("Pool of Spark info", Assert.Single(world.ActiveScene.Roots).Name);
    }

    [Fact]
    public void A_kind_has_one_pool_at_a_time()
    {
        var pool = new Pool<Spark>();
        using (var log = new LogLines())
        {
            // The second pool is refused with an error and doesn't replace the first. What is
            // added to it doesn't reach the first pool either, so both spawns return null.
            var second = new Pool<Spark>();
            second.Add("spark", Template<Spark>());
            Assert.Null(second.Spawn("spark"));
            Assert.Same(pool, Pool<Spark>.Instance);
            Assert.Null(pool.Spawn("spark"));
            // The messages say that a pool of this type already exists and that there is no object
            // with the name spark.
            Assert.Equal([$"Error: Пул типа {typeof(Spark).FullName} уже существует!", "Error: Объекта с именем spark не существует"], log);
        }
        Pool<Spark>.RemovePool();
        using (var log = new LogLines())
        {
            Assert.Null(Pool<Spark>.Instance);
            Assert.StartsWith("Warning: ", Assert.Single(log));
        }
        // Another scene's pool doesn't stand in the way.
        _ = new Pool<Spark>();
        world.Enter("next");
        var fresh = new Pool<Spark>();
        Assert.Same(fresh, Pool<Spark>.Instance);
    }

    [Fact]
    public void A_pool_on_show_rests_while_it_is_switched_off()
    {
        var show = world.Create("show").Add(new PoolTest { m_Pool = { m_Template = Template<PoolObjectTemplate>() } });
        world.Run(0.5f);
        // Switching the component off must stop further spawning, so the number of children stays
        // the same through the next 0.4 seconds.
        show.Enabled = false;
        var spawned = show.SceneObject.Children.Count;
        world.Run(0.4f);
        Assert.Equal(spawned, show.SceneObject.Children.Count);
    }

    [Fact]
    public void A_borrowed_item_goes_back_by_itself()
    {
        var pool = new Pool<Spark>();
        pool.Add("spark", Template<Spark>());
        // The item is lent for 1 second: it is still active at 0.9 and back in the pool at 1.1.
        var item = pool.TemporalSpawn("spark", 1);
        world.Run(0.9f);
        Assert.True(item.SceneObject.Active);
        world.Run(0.2f);
        Assert.False(item.SceneObject.Active);
        Assert.Same(item, pool.Spawn("spark"));
    }

    [Fact]
    public void A_pool_over_a_template_switches_its_items()
    {
        var parent = world.Create("parent");
        // The same rules must hold in both modes: a second Return adds nothing, and Get switches
        // the item on again.
        foreach (var async in new[] { false, true })
        {
            var pool = new OvellPlugins.Patterns.Pool.BehaviourPool<Spark>(Template<Spark>(), parent.Transform, async);
            var item = pool.Get();
            Assert.Same(parent, item.SceneObject.Parent);
            pool.Return(item);
            pool.Return(item);
            Assert.False(item.SceneObject.Active);
            Assert.Same(item, pool.Get());
            Assert.True(item.SceneObject.Active);
            Assert.NotSame(item, pool.Get());
        }
    }

    [Fact]
    public void A_pooler_makes_its_items_ahead_and_hands_them_out_inactive()
    {
        var pooler = new Game.Foundation.ObjectPooler<Spark>(2, Template<Spark>());
        // Both items exist before anything is asked for. The third GetNew finds none left and
        // makes another.
        Assert.Equal(2, world.ActiveScene.Roots.Count);
        var (first, second, third) = (pooler.GetNew(), pooler.GetNew(), pooler.GetNew());
        Assert.Equal(3, world.ActiveScene.Roots.Count);
        // Items come out inactive, so the caller has to switch them on.
        Assert.False(first.SceneObject.Active || second.SceneObject.Active || third.SceneObject.Active);
        pooler.Free(second);
        Assert.Same(second, pooler.GetNew());
    }

    [Fact]
    public void Letters_wait_below_their_pool()
    {
        var pool = world.Create("pool").Add<Game.Foundation.LocalPool>();
        // The sample has to be set before the first Spawn, which copies it.
        pool.SetSample(new SceneObject("letter"));
        var letter = pool.Spawn();
        Assert.Equal("letter", letter.Name);
        pool.Despawn(letter);
        Assert.Same(pool.SceneObject, letter.Parent);
        Assert.Same(letter, pool.Spawn());
        Assert.True(letter.Active);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Items_that_return_by_themselves_go_out_in_that_order(bool async)
    {
        var pool = new BehaviourPool<Drop>(Template<Drop>(), preload: 3, async);
        pool.Preload();
        // Gives the asynchronous mode time to finish. In both modes a preload of 3 leaves four
        // items waiting.
        world.Run(0.2f);
        Assert.Equal(4, pool.Count);

        // Five are taken from a stock of four, so the pool also has to create one.
        var items = Enumerable.Range(0, 5).Select(_ => pool.Spawn()).ToList();
        items[3].Deactivate();
        items[1].Deactivate();
        // This item is already back, so the repeated call must not queue it again. The order stays
        // 3, 1, and the item that returned first goes out first.
        items[3].Deactivate();
        Assert.Equal([items[3], items[1]], pool);
        Assert.Same(items[3], pool.Spawn());
    }
}
