using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Meshes;

namespace Vek.Engine.Tests.Meshes;

public sealed class SolidsTests
{
    public static TheoryData<string, Action<MeshBuilder>> Bodies => new()
    {
        { "box", static mesh => mesh.Box(new Vector3(-1f, -1f, -1f), new Vector3(1f, 1f, 1f), Color.White, 0.1f, 0.2f) },
        { "tapered", static mesh => mesh.Loft(
            Outline.Rectangle(new Vector2(2f, 2f)), Outline.Rectangle(new Vector2(1f, 1.4f)), -1f, 1f, Color.White) },
        { "slab", static mesh => mesh.Slab(Outline.Circle(1f, 7), -0.5f, 0.5f, Color.White) },
        { "profile", static mesh => mesh.Profile(Outline.Rectangle(new Vector2(2f, 1f)), -0.6f, 0.6f, Color.White) },
        { "tube", static mesh => mesh.Tube(new Vector3(-1f, -0.5f, -0.7f), new Vector3(1f, 0.5f, 0.7f), 0.4f, 9, Color.White) },
        { "ridge", static mesh => mesh.Ridge(new Vector3(-1f, -0.2f, 0f), new Vector3(1f, -0.2f, 0.3f), 0.6f, 0.5f, Color.White) },
        { "stone", static mesh => mesh.Blob(Vector3.Zero, new Vector3(1f, 0.8f, 1.2f), 3, Color.White) },
        { "leaves", static mesh => mesh.Blob(Vector3.Zero, Vector3.One, 4, Color.White, isSoft: true) },
    };

    /// <summary>A triangle with reversed winding is culled, and an inward normal renders black.</summary>
    [Theory]
    [MemberData(nameof(Bodies))]
    public void Solids_face_outward_even_when_mirrored_and_rotated(string name, Action<MeshBuilder> build)
    {
        var mesh = new MeshBuilder();
        var middle = new Vector3(5f, 2f, 1f);
        using (mesh.At(middle, Quaternion.Euler(20f, 130f, 50f), new Vector3(-1f, 1f, 1f)))
            build(mesh);

        var built = mesh.Build(name);
        Assert.NotEmpty(built.Indices.ToArray());
        for (var i = 0; i < built.IndexCount; i += 3)
        {
            var (a, b, c) = (built.Vertices[built.Indices[i]], built.Vertices[built.Indices[i + 1]], built.Vertices[built.Indices[i + 2]]);
            var front = Vector3.Cross(b.Position - a.Position, c.Position - a.Position);
            var outward = (a.Position + b.Position + c.Position) * (1f / 3f) - middle;
            Assert.True(Vector3.Dot(front, outward) > 0f, $"triangle {i / 3} of the {name} is inside out");
            Assert.True(
                Vector3.Dot(front, a.Normal + b.Normal + c.Normal) > 0f, $"triangle {i / 3} of the {name} takes its light from inside");
        }
    }

    [Fact]
    public void Identical_vertices_are_welded()
    {
        var mesh = new MeshBuilder();
        mesh.Quad(Vector3.Zero, new Vector3(0f, 0f, 1f), new Vector3(1f, 0f, 1f), new Vector3(1f, 0f, 0f), Color.White);

        var built = mesh.Build("quad");

        Assert.Equal((4, 6), (built.VertexCount, built.IndexCount));
        Assert.Equal(new Bounds(new Vector3(0.5f, 0f, 0.5f), new Vector3(0.5f, 0f, 0.5f)), built.Bounds);
    }

    [Fact]
    public void Occluders_block_sunlight_and_nearby_geometry_blocks_ambient_light()
    {
        var wall = new MeshBuilder();
        wall.Box(new Vector3(-0.5f, 0f, -5f), new Vector3(0.5f, 3f, 5f), Color.White);
        var shade = new ShadeBaker(wall);
        var fromTheLeft = new SceneLight { SunDirection = new Vector3(-1f, 1f, 0f).Normalized };

        Assert.Equal(1f, shade.SunShare(new Vector3(-2f, 0f, 0f), Vector3.Up, fromTheLeft));
        Assert.Equal(0f, shade.SunShare(new Vector3(2f, 0f, 0f), Vector3.Up, fromTheLeft));
        Assert.Equal(1f, shade.SunShare(new Vector3(5f, 0f, 0f), Vector3.Up, fromTheLeft));

        Assert.Equal(1f, shade.Openness(new Vector3(3f, 0f, 0f), Vector3.Up, 1f));
        Assert.InRange(shade.Openness(new Vector3(0.52f, 0f, 0f), Vector3.Up, 1f), 0.3f, 0.7f);
    }

    [Fact]
    public void A_mesh_rejects_out_of_range_vertex_indices() =>
        Assert.Throws<ArgumentException>(static () => new Mesh("bad", [default, default, default], [0, 1, 3]));
}
