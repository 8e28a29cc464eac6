using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Meshes;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Art.Effects;

/// <summary>Flat, white meshes for tracers and ground markers. Their material gives them a colour.</summary>
public static class EffectMeshes
{
    /// <summary>The head of a shot, one unit wide: a coloured drop with a dark outline and a white-hot core.</summary>
    public static Mesh Tracer { get; } = Build("tracer", static mesh =>
    {
        Drop(mesh, 0.66f, 2.7f, heat: 0f);
        Darken(mesh);
        Drop(mesh, 0.5f, 2.6f, heat: 0f);
        Drop(mesh, 0.24f, 1.2f, heat: 1f);
    });

    /// <summary>A jagged bolt from z = -1 to 0 with a dark outline and a white-hot core.</summary>
    public static Mesh Bolt { get; } = Build("bolt", static mesh =>
    {
        Zigzag(mesh, 0.07f, heat: 0f);
        Darken(mesh);
        Zigzag(mesh, 0.055f, heat: 0f);
        Zigzag(mesh, 0.014f, heat: 1f);
    });

    /// <summary>A filled disc with a solid rim and a dark outline, one unit wide.</summary>
    public static Mesh Underlay { get; } = Build("underlay", static mesh =>
    {
        Band(mesh, 0.5f, 0.52f, 0.7f, 0.5f, 0f, 360f);
        Darken(mesh);
        Band(mesh, 0f, 0.45f, 0.15f, 0.6f, 0f, 360f);
        Band(mesh, 0.45f, 0.5f, 1f, 1f, 0f, 360f);
    });

    /// <summary>A ring of six dashes, one unit wide.</summary>
    public static Mesh DashedRing { get; } = Build("dashed ring", static mesh =>
    {
        for (var i = 0; i < 6; i++)
            Band(mesh, 0.455f, 0.5f, 1f, 1f, i * 60f, 36f);
    });

    /// <summary>A chevron that points along z.</summary>
    public static Mesh Arrow { get; } = Build("arrow", static mesh =>
    {
        foreach (var side in (ReadOnlySpan<float>)[-0.6f, 0.6f])
            mesh.Triangle(Corner(new(0f, 0.7f)), Corner(new(side, 0f)), Corner(new(0f, 0.22f)));
    });

    /// <summary>A strip one unit wide from z = 0 to 1: faint inside, with solid side edges.</summary>
    public static Mesh Lane { get; } = Build("lane", static mesh =>
    {
        foreach (var (from, to, alpha) in
            (ReadOnlySpan<(float, float, float)>)[(-0.5f, -0.44f, 1f), (-0.44f, 0.44f, 0.2f), (0.44f, 0.5f, 1f)])
            mesh.Quad(Corner(new(from, 0f), alpha), Corner(new(from, 1f), alpha), Corner(new(to, 1f), alpha), Corner(new(to, 0f), alpha));
    });

    /// <summary>A strip one unit wide from z = 0 to 1 that fades out on all sides.</summary>
    public static Mesh SoftStrip { get; } = Build("soft strip", static mesh =>
    {
        var (outer, inner) = (Outline.Rectangle(-0.6f, -0.03f, 0.6f, 1.03f), Outline.Rectangle(-0.25f, 0.08f, 0.25f, 0.92f));
        mesh.Quad(Corner(inner[0]), Corner(inner[1]), Corner(inner[2]), Corner(inner[3]));
        for (var i = 0; i < inner.Count; i++)
            mesh.Quad(Corner(inner[i]), Corner(outer[i], 0f), Corner(outer[i + 1], 0f), Corner(inner[i + 1]));
    });

    /// <summary>Turns what was added so far into an outline, which sets a light colour off against sand.</summary>
    private static void Darken(MeshBuilder mesh) =>
        mesh.Change(corner => new Vertex(corner.Position, corner.Normal, corner.Color * new Color(0.5f, 0.28f, 0.45f)));

    private static void Drop(MeshBuilder mesh, float radius, float length, float heat)
    {
        var tail = Corner(new Vector2(0f, -length), 0.5f, heat);
        for (var angle = -90f; angle < 90f; angle += 45f)
            mesh.Triangle(
                tail, Corner(Vector2.Up.Rotated(angle) * radius, 1f, heat), Corner(Vector2.Up.Rotated(angle + 45f) * radius, 1f, heat));
    }

    private static void Zigzag(MeshBuilder mesh, float halfWidth, float heat)
    {
        ReadOnlySpan<float> bends = [0f, 0.07f, -0.06f, 0.09f, -0.08f, 0.04f, -0.07f, 0.08f, -0.04f, 0f];
        for (var i = 1; i < bends.Length; i++)
        {
            var (near, far) = ((1f - i) / (bends.Length - 1), -i / (bends.Length - 1f));
            mesh.Quad(
                Corner(new(bends[i - 1] - halfWidth, near), 1f, heat), Corner(new(bends[i - 1] + halfWidth, near), 1f, heat),
                Corner(new(bends[i] + halfWidth, far), 1f, heat), Corner(new(bends[i] - halfWidth, far), 1f, heat));
        }
    }

    private static void Band(MeshBuilder mesh, float inner, float outer, float innerAlpha, float outerAlpha, float start, float degrees)
    {
        const float step = 12f;
        for (var angle = start; angle < start + degrees; angle += step)
        {
            var (from, to) = (Vector2.Up.Rotated(angle), Vector2.Up.Rotated(angle + step));
            mesh.Quad(
                Corner(from * inner, innerAlpha), Corner(from * outer, outerAlpha),
                Corner(to * outer, outerAlpha), Corner(to * inner, innerAlpha));
        }
    }

    private static Vertex Corner(Vector2 at, float alpha = 1f, float heat = 0f) =>
        new(at.ToVector3(), Vector3.Up, Color.White.WithAlpha(alpha), default, new Vector2(heat, 0f));

    private static Mesh Build(string name, Action<MeshBuilder> shape)
    {
        var mesh = new MeshBuilder();
        shape(mesh);
        return mesh.Build(name);
    }
}
