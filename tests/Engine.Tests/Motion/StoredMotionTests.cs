/*
 * Checks that motion components survive being written to a bundle and read back. One object gets a
 * clip player, particles, a line, a skeleton and a mesh, is frozen, loaded and cloned, and the
 * clone is then stepped to half a second and compared with what was set.
 */
using System.Numerics;
using Engine;

namespace Tests;

public class StoredMotionTests
{
    [Fact]
    public void WhatMovesComesBackFromContent()
    {
        var world = new World();
        var thing = new SceneObject("thing");
        thing.Add(new ClipPlayer
        {
            PlaysOnStart = true,
            Clip = new Clip("rise", 1, ClipTrack.Of((Transform t) => t.LocalPosition.Y, Curve.Line(0, 4))) { Events = [new(0.5f, "Play")] },
        });
        thing.Add(new Particles
        {
            Duration = 1, Bursts = [new(0, 3)], Life = (2, 3), ColorOverLife = new(Color.White, Color.Clear),
            Drift = new() { X = new(2, Curve.Line(0, 1)) },
        });
        thing.Add(new Line { Count = 3, Colors = new(Color.Black, Color.White) })[1] = new(1, 2, 0);
        thing.Add(new Skeleton
        {
            StartAnimation = "wink",
            Data = new SkeletonBuilder("face", 10, 10).Bone("head", 5, 5).Slot("eye", "head", "open")
                .Part("eye", null, "open").Part("eye", null, "shut")
                .Animation("wink", 1, move => move.Show("eye", (0, "open"), (0.4f, "shut")).Event(0.7f, "done")).Build(),
        });
        thing.Add(new MeshRenderer { Mesh = Mesh.Quad(Vector2.One) });

        var bundle = Bundle.Open("motion", new Freezer().Add("thing", thing).Write());
        var read = bundle.Load<SceneObject>("thing")!.Clone();
        world.Step(0.01f);
        world.Step(0.49f);

        Assert.Equal(2, read.Transform.LocalPosition.Y, 0.001f);
        // No test code calls Play on the particles, so the burst hangs on the clip's stored "Play"
        // event at 0.5 seconds. Lives of at least 2 keep all three alive.
        Assert.Equal(3, read.Get<Particles>()!.Count);
        Assert.Equal(2, read.Get<Particles>()!.Drift!.At(1).X);
        Assert.Equal(new(1, 2, 0), read.Get<Line>()![1]);
        Assert.Equal(Color.White, read.Get<Line>()!.Colors!.At(1));
        var skeleton = read.Get<Skeleton>()!;
        Assert.Equal("shut", skeleton.PartOf("eye", out _)!.Name);
        Assert.Equal(0.7f, skeleton.Data!.Find("wink")!.TimeOf("done"));
        Assert.Equal(4, read.Get<MeshRenderer>()!.Mesh!.Points.Length);
    }
}
