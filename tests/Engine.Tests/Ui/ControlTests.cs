using System.Globalization;
using System.Numerics;
using Engine;

namespace Tests;

public class ControlTests
{
    static readonly Vector2 middle = new(640, 360);

    readonly World world = new();
    readonly SceneObject canvas;
    readonly List<object> log = [];

    public ControlTests()
    {
        canvas = world.Create("canvas", new Rectangle());
        canvas.Add(new Canvas { CoversView = true });
    }

    SceneObject Box(string name, float width, float height, float x = 0, float y = 0)
    {
        var box = canvas.AddChild(name, new Rectangle(width, height) { AnchoredPosition = new(x, y) });
        box.Add<Image>();
        return box;
    }

    void Click(float x, float y = 0)
    {
        world.Input.Press(middle + new Vector2(x, y));
        world.Input.Release(middle + new Vector2(x, y));
        world.Step(0.02f);
    }

    void Drag(Vector2 from, Vector2 to, int steps = 4)
    {
        world.Input.Press(middle + from);
        for (var i = 1; i <= steps; i++)
        {
            world.Input.Move(middle + Vector2.Lerp(from, to, i / (float)steps));
            world.Step(0.02f);
        }
        world.Input.Release(middle + to);
        world.Step(0.02f);
    }

    object[] Taken() => log.TakeAll();

    [Fact]
    public void AGroupKeepsOneToggleOn()
    {
        var group = canvas.Add<ToggleGroup>();
        var toggles = Enumerable.Range(0, 3).Select(i =>
        {
            var toggle = Box($"{i}", 50, 50, i * 100).Add(new Toggle { Group = group });
            toggle.OnValueChanged.Add(on => log.Add($"{i} {on}"));
            return toggle;
        }).ToArray();
        world.Step(0);
        Assert.Null(group.Chosen);

        Click(100);
        Click(200);
        Click(200);
        Assert.Equal(["1 True", "1 False", "2 True"], Taken());
        group.AllowSwitchOff = true;
        world.Run(0.4f);
        Click(200);
        Assert.Equal(["2 False"], Taken());
        toggles[0].IsOn = true;
        toggles[1].Interactable = false;
        Click(100);
        Assert.Same(toggles[0], group.Chosen);
        group.SetAllOff();
        Assert.Equal(["0 True", "0 False"], Taken());
    }

    [Fact]
    public void ASliderFollowsTheFingerAndTellsOnlyChanges()
    {
        var track = Box("slider", 200, 40);
        var handle = track.AddChild("handle", new Rectangle(20, 40));
        var slider = track.Add(new Slider { Max = 10, WholeNumbers = true, Handle = handle.Rectangle });
        slider.OnValueChanged.Add(value => log.Add(value));
        Click(-58);
        Assert.Equal(-60, handle.Rectangle.LocalPosition.X);
        // Gripped beside its middle, the handle doesn't jump.
        Drag(new(-52, 0), new(52, 0), steps: 1);
        Assert.Equal([2f, 7f], Taken());
        Drag(new(60, 0), new(900, 300));
        Assert.Equal(10, slider.Value);
        Taken();
        slider.SetWithoutNotice(3);
        slider.Value = 3;
        Assert.Empty(Taken());
        Assert.Equal(0.3f, slider.NormalizedValue, 0.001f);
    }

    ScrollView List(bool snaps)
    {
        var view = Box("view", 200, 100);
        var content = view.AddChild("content", new Rectangle(200, 500) { AnchorMin = new(0.5f, 1), AnchorMax = new(0.5f, 1), Pivot = new(0.5f, 1) });
        for (var i = 0; i < 5; i++)
            content.AddChild($"{i}", new Rectangle(200, 100)).Rectangle.Inset(Axis.Vertical, i * 100, 100);
        return view.Add(new ScrollView { Content = content.Rectangle, SnapsToChildren = snaps });
    }

    [Fact]
    public void AListGlidesOnAndReturnsFromItsEnds()
    {
        var list = List(snaps: false);
        list.OnScrolled.Add(position => log.Add(position.Y));
        world.Step(0.02f);
        Assert.Equal(1, list.VerticalPosition);
        Drag(new(0, -40), new(0, 40));
        var released = list.VerticalPosition;
        Assert.InRange(released, 0.8f, 0.85f);
        world.Run(1);
        Assert.True(list.VerticalPosition < released - 0.05f);

        list.VerticalPosition = 1;
        Drag(new(0, 40), new(0, -40));
        var beyond = list.Content!.LocalPosition.Y;
        Assert.InRange(beyond, -30, 50 - 20);
        world.Run(1);
        Assert.Equal(50, list.Content.LocalPosition.Y, 0.01f);
        world.Input.TurnWheel(middle, new(0, -1));
        world.Run(1);
        Assert.Equal(50 + 90, list.Content.LocalPosition.Y, 0.6f);

        // Whoever moves the content while being told is not told again and again.
        list.OnScrolled.Add(_ => list.VerticalPosition = 0.5f);
        list.VerticalPosition = 0;
        Assert.Equal(0.5f, list.VerticalPosition);
    }

    [Fact]
    public void AListFollowsOneFingerOnly()
    {
        var list = List(snaps: false);
        void Move(float to, int finger)
        {
            world.Input.Move(middle + new Vector2(0, to), finger);
            world.Step(0.02f);
        }
        world.Input.Press(middle + new Vector2(0, -40), pointer: 0);
        Move(0, finger: 0);
        world.Input.Press(middle + new Vector2(0, 40), pointer: 1);
        Move(10, finger: 1);
        Move(20, finger: 0);
        Assert.Equal(50 + 20, list.Content!.LocalPosition.Y, 0.01f);
        world.Input.Release(middle, pointer: 1);
        Move(30, finger: 0);
        Assert.Equal(50 + 30, list.Content.LocalPosition.Y, 0.01f);
    }

    [Fact]
    public void AListSnapsToAChild()
    {
        var list = List(snaps: true);
        list.OnChildChanged.Add(child => log.Add(child));
        world.Step(0.02f);
        Drag(new(0, -40), new(0, 30), steps: 20);
        world.Run(2);
        Assert.Equal(150, list.Content!.LocalPosition.Y, 0.01f);
        list.ShowChild(3);
        world.Run(2);
        Assert.Equal((350f, 3), (MathF.Round(list.Content.LocalPosition.Y), list.CurrentChild));
        Assert.Equal([0, 1, 2, 3], Taken());
    }

    /// <summary>What the pointer's device says in 60 frames of a second, and the child that is then shown.</summary>
    [Theory]
    [InlineData(1, "-1")]
    [InlineData(3, "-1", "-1", "-1")]
    [InlineData(1, "-0.1", "-0.2", "-0.9", "-2", "-1", "-0.6", "-0.3", "-0.1", "-0.1", "-0.1")]
    [InlineData(0, "-0.1", "-0.1")]
    [InlineData(2, "-0.1", "-0.7", "-0.2", "0", "0", "0", "0", "0", "0", "0", "0", "0", "0", "-0.3", "-1", "-0.1")]
    public void AListThatSnapsGoesOnByOneForEachNotchAndForEachSwipe(int expected, params string[] notches)
    {
        var list = List(snaps: true);
        world.Run(1);
        foreach (var turned in notches.Select(text => float.Parse(text, CultureInfo.InvariantCulture)))
        {
            if (turned != 0)
                world.Input.TurnWheel(middle, new(0, turned));
            world.Step(1 / 60f);
        }
        world.Run(2);
        Assert.Equal(expected, list.CurrentChild);
    }

    InputField Field()
    {
        var box = Box("field", 200, 40);
        var label = box.AddChild("label", Rectangle.Filling()).Add(new Text("", 20, TextAnchor.MiddleLeft));
        var field = box.Add(new InputField { Label = label, CharacterLimit = 8 });
        field.OnValueChanged.Add(log.Add);
        field.OnEndEdit.Add(text => log.Add($"end {text}"));
        return field;
    }

    void Keys(params Key[] keys)
    {
        foreach (var key in keys)
            world.Input.KeyDown(key, key is Key.C or Key.X or Key.V or Key.A ? KeyModifiers.Control : default);
        world.Step(0.02f);
    }

    [Fact]
    public void TypingSelectingAndPasting()
    {
        var field = Field();
        world.Input.Type("lost");
        Click(0);
        Assert.True(((ScriptedDevice)world.Device).TakesText);
        world.Input.Type("Tamsin <b>");
        world.Step(0);
        Assert.Equal("Tamsin <", field.Text);
        Keys(Key.Backspace, Key.Backspace, Key.Home, Key.Delete);
        world.Input.Type("D");
        world.Step(0);
        Assert.Equal("Damsin", field.Text);
        Keys(Key.A, Key.X, Key.V, Key.V);
        Assert.Equal("DamsinDa", field.Text);

        // An input method shows its text before it is settled.
        Keys(Key.A, Key.Backspace);
        world.Input.Compose("ねこ");
        world.Step(0);
        Assert.Equal(("", "ねこ"), (field.Text, field.Label!.Content));
        world.Input.Type("猫");
        world.Step(0);
        Assert.Equal(("猫", "猫"), (field.Text, field.Label.Content));

        log.Clear();
        field.Filter = (_, _, character) => char.IsDigit(character) ? char.ToUpperInvariant(character) : '\0';
        world.Input.Type("a1😀2");
        Keys(Key.Enter);
        Assert.Equal(["猫12", "end 猫12"], Taken());
        Assert.False(((ScriptedDevice)world.Device).TakesText);
    }

    [Fact]
    public void AnEmojiThatHalfFitsIsLeftOut()
    {
        var field = Field();
        Click(0);
        string Typed(string text)
        {
            world.Input.Type(text);
            world.Step(0);
            return field.Text;
        }
        Assert.Equal("Tamsin1", Typed("Tamsin1😀"));
        Keys(Key.Home);
        Assert.Equal("Tamsin1", Typed("😀"));
        Keys(Key.Delete);
        Assert.Equal("😀amsin1", Typed("😀"));
    }

    [Fact]
    public void WhatIsShownFollowsThePivot()
    {
        var box = Box("box", 100, 100);
        var label = box.AddChild("label", Rectangle.Filling()).Add(new Text("a", 20, TextAnchor.UpperLeft));
        (float, float) Seen()
        {
            using var picture = Picture.Of(world);
            return (picture[620, 380].R, label.CaretAt(0).X);
        }
        Assert.Equal((1, -50), Seen());
        box.Rectangle.Pivot = label.Rectangle.Pivot = Vector2.Zero;
        Assert.Equal((0, 0), Seen());
    }

    [Fact]
    public void AGroupFadesWhatLiesBelowIt()
    {
        var panel = Box("panel", 400, 400);
        panel.Get<Image>()!.Color = new(1, 0, 0);
        var list = panel.AddChild("list", new Rectangle(100, 100));
        list.Add(new Image { Color = new(0, 1, 0) });
        var own = list.Add(new Canvas { HasOwnOrder = true, Order = 5 });
        var group = panel.Add(new CanvasGroup { Alpha = 0.5f });

        (Color Panel, Color List) Seen()
        {
            using var picture = Picture.Of(world);
            return (picture[500, 360], picture[640, 360]);
        }
        var seen = Seen();
        Assert.Equal(0.5f, seen.Panel.R, 0.01f);
        Assert.Equal(0.5f, seen.List.G, 0.01f);
        Assert.Equal(0.25f, seen.List.R, 0.01f);
        own.HasOwnOrder = false;
        Assert.Equal(0.5f, Seen().List.G, 0.01f);
        group.Alpha = 0;
        Assert.Equal(Color.Black, Seen().Panel);
    }
}
