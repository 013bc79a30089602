/*
 * Checks where layout groups, grids, fitters and canvases put rectangles and how large they make
 * them. Apart from the canvas test, which makes its own object, the tests hang children under the
 * shared 400x300 group. Layouts.Rebuild works the layout out at once on a group in no scene; tests
 * that add the group to the active scene leave the work to world.Step. Results are read as text
 * from Places or as sizes and positions. xUnit makes a new instance for each case, so nothing is
 * carried over.
 */
using System.Numerics;
using Engine;

namespace Tests;

public class LayoutTests
{
    readonly World world = new();

    // Most layouts are worked out on a template: they need no scene and no frame.
    readonly SceneObject group = new("group", new Rectangle(400, 300));

    SceneObject Item(float width, float height, SceneObject? under = null) =>
        (under ?? group).AddChild("item", new Rectangle(width, height));

    /// <summary>
    /// Asks for half the given size at least and the full size by preference, so that a group short
    /// of room can squeeze the item between the two.
    /// </summary>
    static SceneObject Asks(SceneObject item, float width, float height, float flexible = 0)
    {
        item.Add(new LayoutElement { Width = new(width / 2, width, flexible), Height = new(height / 2, height, flexible) });
        return item;
    }

    /// <summary>Left, top, width and height of each child within the group.</summary>
    string Places() => string.Join("; ", group.Children.Select(child =>
    {
        var (item, parent) = (child.Rectangle, group.Rectangle.LocalRect);
        // LocalPosition is where the pivot stands, so LocalRect.Min is added to reach the lower
        // left corner. Y grows upwards; the top is therefore measured down from the parent's upper
        // edge.
        var corner = new Vector2(item.LocalPosition.X, item.LocalPosition.Y) + item.LocalRect.Min;
        return FormattableString.Invariant($"{corner.X - parent.X:0.##} {parent.Max.Y - corner.Y - item.Height:0.##} {item.Width:0.##}x{item.Height:0.##}");
    }));

    /// <summary>
    /// The width left over is 400 - 30 of padding - (100 + 5 + 60) = 205, so the centred row starts
    /// at 10 + 102.5. Across the row each child is aligned by itself: in the 250 below the top
    /// padding of 30, the heights 50 and 20 start at 130 and 145.
    /// </summary>
    [Theory]
    [InlineData(TextAnchor.UpperLeft, "10 30 100x50; 115 30 60x20")]
    [InlineData(TextAnchor.MiddleCenter, "112.5 130 100x50; 217.5 145 60x20")]
    [InlineData(TextAnchor.LowerRight, "215 230 100x50; 320 260 60x20")]
    public void ARowKeepsSizesAndAligns(TextAnchor alignment, string places)
    {
        group.Add(new HorizontalLayoutGroup { Padding = new(10, 20, 30, 20), Spacing = 5, ChildAlignment = alignment });
        Item(100, 50);
        // This child and the inactive one below must take no room in the row. Places still lists
        // both, and their size of 999 marks them for removal from the text.
        Item(999, 999).Add(new LayoutElement { IgnoresLayout = true });
        Item(999, 999).Active = false;
        Item(60, 20);
        Layouts.Rebuild(group.Rectangle);
        Assert.Equal(places, string.Join("; ", Places().Split("; ").Where(place => !place.Contains("999"))));
    }

    /// <summary>
    /// At height 100 the spacing leaves 90. The minimums take 25 + 30, and the other 35 is shared
    /// in proportion to what each lacks, giving 25 + 15.91 and 30 + 19.09. With Fill, the 280
    /// beyond the preferred 110 is split evenly, although neither child asks for a flexible share.
    /// </summary>
    [Theory]
    [InlineData(400, "0 0 400x50; 0 60 400x60", ChildSizing.Preferred)]
    [InlineData(100, "0 0 400x40.91; 0 50.91 400x49.09", ChildSizing.Preferred)]
    [InlineData(400, "0 0 400x190; 0 200 400x200", ChildSizing.Fill)]
    public void AColumnGivesItsChildrenWhatThereIs(float height, string places, ChildSizing sizing)
    {
        group.Rectangle.Height = height;
        group.Add(new VerticalLayoutGroup { Spacing = 10, ChildWidth = ChildSizing.Fill, ChildHeight = sizing });
        Asks(Item(1, 1), 30, 50);
        Asks(Item(1, 1), 30, 60);
        Layouts.Rebuild(group.Rectangle);
        Assert.Equal(places, Places());
    }

    /// <summary>
    /// The second case goes up before it goes left. Its block of 3 by 2 cells still sits at the
    /// group's upper left, so the first cell is at 220 55. Flexible disregards the count of 9:
    /// three columns take 320 of the 400, and a fourth would need 430.
    /// </summary>
    [Theory]
    [InlineData(GridConstraint.FixedColumnCount, 2, GridCorner.UpperLeft, Axis.Horizontal, "0 0; 110 0; 0 55; 110 55; 0 110")]
    [InlineData(GridConstraint.FixedRowCount, 2, GridCorner.LowerRight, Axis.Vertical, "220 55; 220 0; 110 55; 110 0; 0 55")]
    [InlineData(GridConstraint.Flexible, 9, GridCorner.UpperRight, Axis.Horizontal, "220 0; 110 0; 0 0; 220 55; 110 55")]
    public void AGridFillsLineAfterLine(GridConstraint constraint, int count, GridCorner corner, Axis axis, string places)
    {
        group.Add(new GridLayoutGroup { CellSize = new(100, 50), Spacing = new(10, 5), Constraint = constraint, ConstraintCount = count, StartCorner = corner, StartAxis = axis });
        for (var i = 0; i < 5; i++)
            Item(1, 1);
        Layouts.Rebuild(group.Rectangle);
        Assert.Equal(places, Places().Replace(" 100x50", ""));
    }

    /// <summary>
    /// ConstraintCount is left alone, and the numbers rest on a default of two: two columns need
    /// 100 + 10 + 100 = 210, three rows 160. Flexible can shrink to one column of 100 but prefers
    /// three.
    /// </summary>
    [Theory]
    [InlineData(GridConstraint.FixedColumnCount, 210, 210, 160)]
    [InlineData(GridConstraint.FixedRowCount, 320, 320, 105)]
    [InlineData(GridConstraint.Flexible, 100, 320, 105)]
    public void AGridAsksForRoomForItsCells(GridConstraint constraint, float least, float width, float height)
    {
        group.Add(new GridLayoutGroup { CellSize = new(100, 50), Spacing = new(10, 5), Constraint = constraint });
        for (var i = 0; i < 5; i++)
            Item(1, 1);
        Layouts.Rebuild(group.Rectangle);
        Assert.Equal(new(least, width), Layouts.SizeOf(group.Rectangle, Axis.Horizontal));
        Assert.Equal(new(height, height), Layouts.SizeOf(group.Rectangle, Axis.Vertical));
    }

    /// <summary>
    /// Starts the last line where a grid with only that line's cells as columns would start, so an
    /// incomplete line is aligned by its own width.
    /// </summary>
    class CentredGrid : GridLayoutGroup
    {
        protected override Vector2 StartOfLastLine(int columns, int rows, int cells) => StartOf(cells, rows);
    }

    [Fact]
    public void AGameMayWriteItsOwnGroups()
    {
        group.Add(new CentredGrid { CellSize = new(100, 50), Constraint = GridConstraint.FixedColumnCount, ConstraintCount = 3, ChildAlignment = TextAnchor.UpperCenter });
        for (var i = 0; i < 5; i++)
            Item(1, 1);
        Layouts.Rebuild(group.Rectangle);
        // Full lines are 300 wide and start at (400 - 300) / 2 = 50; the last one is 200 wide and
        // starts at 100.
        Assert.Equal("50 0; 150 0; 250 0; 100 50; 200 50", Places().Replace(" 100x50", ""));
    }

    [Fact]
    public void AFitterTakesTheSizeOfWhatItHolds()
    {
        group.Add(new VerticalLayoutGroup { Padding = new(10), Spacing = 5 });
        group.Add(new SizeFitter(FitMode.PreferredSize, FitMode.PreferredSize));
        group.Rectangle.Fill();
        var label = Item(1, 1).Add(new Text("Living room", 20));
        label.SceneObject.Add(new SizeFitter(FitMode.PreferredSize, FitMode.PreferredSize));
        Item(30, 40);
        // One call has to settle both levels, as the group's size depends on the label's. The
        // height adds 20 of padding, 5 of spacing and the 40 of the second item, hence 65.
        Layouts.Rebuild(group.Rectangle);

        Assert.Equal(label.PreferredWidth, label.Rectangle.Width, 0.01f);
        Assert.Equal(label.PreferredWidth + 20, group.Rectangle.Width, 0.01f);
        Assert.Equal(label.Rectangle.Height + 65, group.Rectangle.Height, 0.01f);
    }

    [Fact]
    public void ChangesAreWorkedOutBeforeTheFrameIsDrawn()
    {
        world.ActiveScene.Add(group);
        group.Add(new HorizontalLayoutGroup());
        var first = Item(10, 10).Add(new Text("a", 20));
        first.SceneObject.Add(new SizeFitter(FitMode.PreferredSize, FitMode.Unconstrained));
        var second = Item(10, 10).Rectangle;
        world.Step(0.1f);
        var before = second.Position.X;

        first.Content = "a longer text";
        // New content moves nothing until the next step. The group's left edge is at -200, and the
        // second item's pivot lies 5 from its own left edge.
        Assert.Equal(before, second.Position.X);
        world.Step(0.1f);
        Assert.Equal(-200 + first.PreferredWidth + 5, second.Position.X, 0.01f);

        // Without the group the second item keeps its last place, so the expected width is
        // measured from the longer text and not from the current one.
        group.Get<HorizontalLayoutGroup>()!.Enabled = false;
        first.Content = "a";
        world.Step(0.1f);
        Assert.Equal(-200 + first.Measure("a longer text").X + 5, second.Position.X, 0.01f);
    }

    [Fact]
    public void AFitterFollowsNewContent()
    {
        world.ActiveScene.Add(group);
        var label = Item(100, 10).Add(new Text("one two", 20));
        // The width stays at 100 and only the height is fitted, so the height depends on how the
        // text wraps.
        label.SceneObject.Add(new SizeFitter(FitMode.Unconstrained, FitMode.PreferredSize));
        var icon = Item(10, 10).Add(new Image(new("small", Texture.White, new(0, 0, 30, 40))));
        icon.SceneObject.Add(new SizeFitter(FitMode.PreferredSize, FitMode.PreferredSize));
        world.Step(0);
        Assert.Equal(30, icon.Rectangle.Width, 0.01f);

        // Wrapped in the same width as before, it needs more lines.
        label.Content = "one two three four five six seven eight nine ten";
        icon.Sprite = new("large", Texture.White, new(0, 0, 60, 50));
        world.Step(0);
        Assert.Equal(label.Measure(label.Content, 100).Y, label.Rectangle.Height, 0.01f);
        Assert.Equal(60, icon.Rectangle.Width, 0.01f);
    }

    [Fact]
    public void ARowFollowsWhoComesGoesGrowsAndChangesPlaces()
    {
        world.ActiveScene.Add(group);
        group.Add(new HorizontalLayoutGroup());
        var (wide, narrow) = (Item(100, 10), Item(20, 10));
        void Expect(string places)
        {
            world.Step(0);
            Assert.Equal(places, Places());
        }

        Expect("0 0 100x10; 100 0 20x10");
        narrow.SiblingIndex = 0;
        Expect("0 0 20x10; 20 0 100x10");
        narrow.Rectangle.Width = 50;
        Expect("0 0 50x10; 50 0 100x10");
        // An inactive child gives up its room but keeps its last place, so both now start at 0.
        narrow.Active = false;
        Expect("0 0 50x10; 0 0 100x10");
        Item(5, 10).SiblingIndex = 0;
        Expect("0 0 5x10; 0 0 50x10; 5 0 100x10");
        group.Children[0].Destroy();
        narrow.SetParent(null);
        // Expect steps once more, so two frames pass between the removal and the comparison.
        world.Step(0);
        Expect("0 0 100x10");
    }

    /// <summary>
    /// The scale is the smaller of width / 1280 and height / 720, so neither side of the canvas
    /// falls below the reference. 1024x768 gives 0.8 and thus 1280x960; 2560x1080 gives 1.5 and
    /// thus 1706.667x720.
    /// </summary>
    [Theory]
    [InlineData(1024, 768, 1280, 960)]
    [InlineData(1280, 720, 1280, 720)]
    [InlineData(2560, 1080, 1706.667f, 720)]
    public void ACanvasCoversAnyWindowAndHasRoomForTheReference(int width, int height, float canvasWidth, float canvasHeight)
    {
        var canvas = world.Create("canvas", new Rectangle());
        canvas.Add(new Canvas { CoversView = true });
        world.Resize(width, height);
        world.Step(0);
        Assert.Equal(canvasWidth, canvas.Rectangle.Width, 0.01f);
        Assert.Equal(canvasHeight, canvas.Rectangle.Height, 0.01f);
        // The right size could still stand in the wrong place, so the upper right corner is
        // followed to the screen as well.
        var corner = world.Camera.WorldToScreen(canvas.Rectangle.PointToWorld(new(canvas.Rectangle.LocalRect.Max, 0)));
        Assert.True(Vector2.Distance(corner, new(width, height)) < 0.1f);
    }
}
