using Engine;

namespace Tests;

public class SceneEventTests
{
    static readonly List<string> log = [];
    readonly World world = new();

    public SceneEventTests() => log.Clear();

    public class Door : Component
    {
        public SceneEvent OnOpened = new();
        public SceneEvent<float> OnMoved = new();

        [Operation] public void Ring() => log.Add($"{Name} rings");
        [Operation] public void Say(string words) => log.Add($"{Name}: {words}");
        [Operation] public float Width { get; set; }
        public void Burn() => log.Add("burnt");
    }

    [Fact]
    public void ContentIsToldBeforeCodeAndACopyCallsItself()
    {
        var template = new SceneObject("template").Add<Door>();
        template.OnOpened.Bind(template.Ring);
        template.OnOpened.Bind(template.Say, "hello");
        template.OnMoved.Bind(template, nameof(Door.Width));
        template.OnMoved.Bind(template.Ring);

        var door = template.SceneObject.Clone().Get<Door>()!;
        door.Name = "copy";
        Action once = null!;
        once = () =>
        {
            log.Add("code");
            door.OnOpened.Remove(once);
            door.OnOpened.Add(() => log.Add("later"));
        };
        door.OnOpened.Add(once);
        door.OnOpened.Raise();
        Assert.Equal(["copy rings", "copy: hello", "code"], log.TakeAll());
        door.OnOpened.Raise();
        Assert.Equal(["copy rings", "copy: hello", "later"], log.TakeAll());
        door.OnMoved.Raise(2);
        Assert.Equal((2, 0), (door.Width, template.Width));
        Assert.Equal(["copy rings"], log);

        door.DestroyNow();
        door.OnOpened.Raise();
        door.OnMoved.Raise(3);
        Assert.Equal(["copy rings", "later"], log);
        door.OnOpened.RemoveAll();
        door.OnOpened.Raise();
        Assert.Equal(2, log.Count);
    }

    [Fact]
    public void OnlyMarkedOperationsAreCalled()
    {
        using var errors = new LogLines();
        var door = world.Create("door").Add<Door>();
        Assert.Throws<ArgumentException>(() => door.OnOpened.Bind(door.Burn));
        door.OnOpened.Bind(new Binding { Target = door, Operation = nameof(Door.Burn) });
        door.OnOpened.Bind(new Binding { Target = door, Operation = nameof(Door.Say), Argument = 7 });
        door.OnOpened.Add(() => throw new InvalidOperationException("broken"));
        door.OnOpened.Add(door.Ring);
        door.OnOpened.Raise();
        Assert.Equal(["door rings"], log);
        Assert.Equal(3, errors.Count);
        Assert.Contains("Burn", errors[0]);
    }
}
