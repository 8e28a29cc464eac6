using Vek.Core.Geometry;
using Vek.Engine.Drawing;

namespace Vek.Engine.Meshes;

/// <summary>Shared flat meshes for ground decals, sized by the object's scale.</summary>
public static class GroundShapes
{
    private static readonly Lazy<Mesh> LazySquare = new(BuildSquare);
    private static readonly Lazy<Mesh> LazyLine = new(static () => BuildStrip("line", 1));
    private static readonly Lazy<Mesh> LazyArc = new(static () => BuildStrip("arc", 24));

    /// <summary>A centred unit square with UVs from -1 to 1, as the ring and zone shaders expect.</summary>
    public static Mesh Square => LazySquare.Value;

    /// <summary>A strip one unit wide, from z = 0 to z = 1.</summary>
    public static Mesh Line => LazyLine.Value;

    /// <summary>Like <see cref="Line"/>, but subdivided so that a shader can bend it upwards.</summary>
    public static Mesh Arc => LazyArc.Value;

    /// <summary>Builds a centred ring that fades towards its inner edge.</summary>
    public static Mesh Ring(float radius, float width, int corners = 36)
    {
        var mesh = new MeshBuilder();
        var (inner, outer) = (Outline.Circle(radius - width, corners), Outline.Circle(radius, corners));
        for (var i = 0; i < corners; i++)
            mesh.Quad(Corner(inner[i], 0.35f), Corner(outer[i], 1f), Corner(outer[i + 1], 1f), Corner(inner[i + 1], 0.35f));

        return mesh.Build("ring");

        static Vertex Corner(Vector2 at, float opacity) => new(new Vector3(at.x, 0f, at.y), Vector3.Up, Color.White.WithAlpha(opacity));
    }

    private static Mesh BuildSquare()
    {
        var mesh = new MeshBuilder();
        mesh.Quad(Corner(-1f, -1f), Corner(-1f, 1f), Corner(1f, 1f), Corner(1f, -1f));
        return mesh.Build("square");

        static Vertex Corner(float x, float z) => new(new Vector3(x * 0.5f, 0f, z * 0.5f), Vector3.Up, Color.White, new Vector2(x, z));
    }

    private static Mesh BuildStrip(string name, int pieces)
    {
        var mesh = new MeshBuilder();
        for (var i = 0; i < pieces; i++)
        {
            var (near, far) = (i / (float)pieces, (i + 1f) / pieces);
            mesh.Quad(Corner(0f, near), Corner(0f, far), Corner(1f, far), Corner(1f, near));
        }

        return mesh.Build(name);

        static Vertex Corner(float u, float v) => new(new Vector3(u - 0.5f, 0f, v), Vector3.Up, Color.White, new Vector2(u, v));
    }
}
