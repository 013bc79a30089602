/*
 * Checks how a Rectangle gets its size and place from its parent through anchors, offsets, pivot
 * and insets, and how a written position is turned back into an anchored one. The constructor
 * hangs a 100x50 child under a 400x200 parent; the tests change either and read the child. Only
 * the tests for SizeChanged and for cloning put the pair into a scene, and the others read the
 * results straight after a change, without a step.
 */
using System.Numerics;
using Engine;

namespace Tests;

public class RectangleTests
{
    readonly World world = new();
    readonly Rectangle parent = new(400, 200);
    readonly Rectangle child = new(100, 50);

    public RectangleTests()
    {
        // In no scene: sizes are right on templates as well.
        var root = new SceneObject("parent", parent);
        // With this pivot the parent's LocalRect runs from -100 to 300 across and from -100 to 100
        // upwards. The expected places below rest on these edges.
        parent.Pivot = new(0.25f, 0.5f);
        root.AddChild(new SceneObject("child", child));
    }

    /// <summary>
    /// The size is the span between the anchors plus the child's own 100x50: 0.25 to 0.75 of 400 is
    /// 200, which makes 300. The place is the anchor point plus (10, 5), so the upper left gives
    /// -100 + 10 and 100 + 5.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 0.5f, 0.5f, 0.5f, 100, 50, 110, 5)]
    [InlineData(0, 0, 1, 1, 500, 250, 110, 5)]
    [InlineData(0, 1, 0, 1, 100, 50, -90, 105)]
    [InlineData(0.25f, 0, 0.75f, 0, 300, 50, 110, -95)]
    public void HangsByItsAnchors(float minX, float minY, float maxX, float maxY, float width, float height, float x, float y)
    {
        child.SetAnchors(new(minX, minY), new(maxX, maxY));
        child.AnchoredPosition = new(10, 5);

        Assert.Equal(new Vector2(width, height), child.Size);
        Assert.Equal(new Vector3(x, y, 0), child.LocalPosition);
    }

    [Fact]
    public void FollowsItsParentAndKeepsItsOffsets()
    {
        child.Fill(left: 10, bottom: 20, right: 30, top: 40);
        Assert.Equal(new Vector2(360, 140), child.Size);
        var place = child.Position;

        parent.Size = new(800, 400);
        Assert.Equal(new Vector2(760, 340), child.Size);
        Assert.Equal(new Vector2(10, 20), child.OffsetMin);
        Assert.Equal(new Vector2(-30, -40), child.OffsetMax);
        Assert.NotEqual(place, child.Position);

        // Moving one edge leaves the opposite one alone: 800 - 100 - 30 = 670.
        child.OffsetMin = child.OffsetMin with { X = 100 };
        Assert.Equal(670, child.Width);
        Assert.Equal(new Vector2(-30, -40), child.OffsetMax);
    }

    [Fact]
    public void AWrittenPlaceMovesTheAnchoredPosition()
    {
        child.SetAnchors(Vector2.One, Vector2.One);
        // The anchors meet at (300, 100), so the anchored position becomes 7 - 300 and 8 - 100.
        // Once the parent is 300 high its top is at 150, and the child follows to 150 - 92 = 58.
        child.LocalPosition = new(7, 8, 3);
        Assert.Equal(new Vector2(-293, -92), child.AnchoredPosition);
        Assert.Equal(new Vector3(7, 8, 3), child.Position);

        parent.Height = 300;
        Assert.Equal(58, child.LocalPosition.Y);
        child.Pivot = Vector2.Zero;
        Assert.Equal(new Vector2(-293, -92), child.AnchoredPosition);
    }

    [Theory]
    [InlineData(0), InlineData(0.5f), InlineData(1)]
    public void StandsAsFarFromTheOtherSideOfAParentThatMirrors(float pivot)
    {
        child.Pivot = new(pivot, 0.5f);
        child.Inset(Axis.Horizontal, 20, 60);
        parent.MirrorsChildren = true;
        Assert.Equal(parent.LocalRect.Max.X - 20, child.LocalPosition.X + child.LocalRect.Max.X, 0.001f);
        // A place written under a mirroring parent reads back as written. It replaces the one from
        // Inset, which is why Inset is called again below.
        child.LocalPosition = new(7, 8, 0);
        Assert.Equal(new Vector3(7, 8, 0), child.LocalPosition);

        parent.MirrorsChildren = false;
        child.Inset(Axis.Horizontal, 20, 60);
        Assert.Equal(parent.LocalRect.Min.X + 20, child.LocalPosition.X + child.LocalRect.Min.X, 0.001f);
    }

    [Fact]
    public void IsInsetAndMirrored()
    {
        // Insets count from the left and the top: -100 + 20 = -80, and 100 - 15 = 85 for the upper
        // edge. Corner 0 is the lower left, corner 2 the upper right. Mirrored, the left edge is
        // at 300 - 20 - 60 = 220.
        child.Inset(Axis.Horizontal, 20, 60);
        child.Inset(Axis.Vertical, 15, 40);
        Span<Vector3> corners = stackalloc Vector3[4];
        child.GetCorners(corners);
        Assert.Equal(new Vector3(-80, 45, 0), corners[0]);
        Assert.Equal(new Vector3(-20, 85, 0), corners[2]);

        child.Mirror(Axis.Horizontal);
        child.GetCorners(corners);
        Assert.Equal(new Vector3(220, 45, 0), corners[0]);
    }

    [Fact]
    public void TellsANewSizeOnce()
    {
        world.ActiveScene.Add(parent.SceneObject);
        child.Fill();
        var told = 0;
        child.SizeChanged += () => told++;

        // Two new sizes before one step make one event. Moving the parent or its pivot later
        // changes no size and makes none.
        parent.Size = new(10, 10);
        parent.Size = new(20, 20);
        world.Step(0.1f);
        Assert.Equal(1, told);

        parent.AnchoredPosition = new(5, 5);
        parent.Pivot = Vector2.Zero;
        world.Step(0.1f);
        Assert.Equal(1, told);
    }

    [Fact]
    public void ACopyLandsWhereItIsAskedTo()
    {
        world.ActiveScene.Add(parent.SceneObject);
        child.SetAnchors(Vector2.One, Vector2.One);
        var copy = child.SceneObject.Clone(new Vector3(3, 4, 0), Quaternion.Identity, parent.SceneObject);
        Assert.Equal(new Vector3(3, 4, 0), copy.Transform.Position);
        Assert.Equal(Vector2.One, ((Rectangle)copy.Transform).AnchorMin);
    }
}
