/*
 * Checks how a mesh is drawn part by part and how rays find mesh colliders. The drawing test
 * renders the world to a picture and reads single pixels, while the ray test builds its quads
 * through a local helper and asks the world's colliders. xUnit makes a new instance for each test,
 * so the world starts empty in both.
 */
using System.Numerics;
using Engine;

namespace Tests;

public class MeshTests
{
    readonly World world = new();

    static Material Showing(params byte[] color)
    {
        var material = new Material();
        material.Parameters.Set("_MainTex", new Texture("plain", 1, 1, color));
        return material;
    }

    [Fact]
    public void EachPartIsDrawnInItsOwnWay()
    {
        var mesh = Mesh.Quad(new(4, 4));
        mesh.Parts = [0, 3];
        // The null entry makes the first part fall back to Material, which is red, while the
        // second part takes its own blue.
        var shown = world.Create("cupboard").Add(new MeshRenderer { Mesh = mesh, Material = Showing(255, 0, 0, 255), Materials = [null, Showing(0, 0, 255, 255)] });

        using var picture = Picture.Of(world, 128, 72);
        Assert.Equal(new Color(1, 0, 0), picture[54, 36]);
        Assert.Equal(new Color(0, 0, 1), picture[74, 36]);
        Assert.Equal(2, shown.Bounds.Extents.X);
    }

    [Fact]
    public void RayFindsThePlaceInThePictureOfATurnedMesh()
    {
        var near = Show("near", -3);
        var far = Show("far", 2);
        far.Transform.LocalAngles = new(0, 60, 0);
        // Two units wide and turned by 60 degrees: a quarter unit from the middle is a quarter of its picture.
        var ray = world.Camera.RayThrough(world.Camera.WorldToScreen(new(0.25f, 0.5f, 0)));

        var hits = world.Colliders.Along(ray);
        Assert.Equal(["near", "far"], hits.Select(hit => hit.Collider.Name));
        // 0.25 across the view is 0.25 / cos 60° = 0.5 along the quad, and 0.5 + 0.5 / 2 = 0.75.
        Assert.Equal(0.75f, hits[1].PicturePoint.X, 0.001f);
        Assert.Equal(0.75f, hits[1].PicturePoint.Y, 0.001f);
        Assert.Equal(hits[1].Distance, hits[1].Point.Z);

        near.Get<MeshCollider>()!.Layer = 3;
        Assert.Equal("far", Assert.Single(world.Colliders.Along(ray, layers: 1)).Collider.Name);
        // The near quad at depth -3 is still found with length 0, but the far one lies at a
        // positive distance and drops out.
        Assert.Equal("near", Assert.Single(world.Colliders.Along(ray, length: 0)).Collider.Name);
        Assert.Empty(world.Colliders.Along(world.Camera.RayThrough(Vector2.Zero)));

        SceneObject Show(string name, float depth)
        {
            var made = world.Create(name);
            made.Transform.Position = new(0, 0, depth);
            made.Add(new MeshRenderer { Mesh = Mesh.Quad(new(2, 2)) });
            made.Add<MeshCollider>();
            return made;
        }
    }
}
