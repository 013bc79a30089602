using System.Linq;
using System.Numerics;
using Engine;

namespace Meta.Rooms;

/// <summary>The pictures of a room's bundle, and how they get onto meshes and into shaders.</summary>
static class RoomPictures
{
    /// <summary>Null without a name or a bundle, and for a picture that isn't there.</summary>
    public static Sprite Picture(this Bundle bundle, string name) => bundle == null || string.IsNullOrEmpty(name) ? null : bundle.Load<Sprite>(name);

    /// <summary>Gives the memory of its pixels back, unless something still shows them.</summary>
    public static void Release(this Sprite picture)
    {
        if (picture != null)
            picture.Texture.Unload();
    }

    public static void Prepare(this Sprite picture)
    {
        if (picture != null)
            picture.Texture.Prepare();
    }

    /// <summary>Null when the getter has none.</summary>
    public static Material Get(this MaterialGetter getter, MaterialSelection kind) => getter is not null && getter(kind, out var material) ? material : null;

    /// <summary>Gives each part of the mesh a copy of its own.</summary>
    public static void TakeMaterial(this MeshRenderer mesh, Material material) =>
        mesh.Materials = [.. mesh.Mesh.Parts.Select(_ => material != null ? material.Copy() : new Material())];

    /// <summary>Parts beyond the list keep their colour.</summary>
    public static void Paint(this MeshRenderer mesh, Color[] colors)
    {
        foreach (var (material, color) in mesh.Materials.Zip(colors ?? []))
            material.Parameters.Set(MeshRenderer.PartColor, color);
    }

    /// <summary>Pictures share their textures: the shader finds this one's place in NAME_Region.</summary>
    public static void SetPicture(this Material material, int property, Sprite picture)
    {
        var name = Parameters.NameOf(property);
        var region = picture != null ? picture.Region : new Rect(0, 0, 1, 1);
        material.Parameters.Set(name, picture != null ? picture.Texture : Texture.White);
        material.Parameters.Set(name + "_Region", new Vector4(region.X, region.Y, region.Width, region.Height));
    }
}
