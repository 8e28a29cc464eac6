using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Props;

/// <summary>The tokens that lie on the map. Each is a plate with a raised symbol that reads from above while it spins.</summary>
public static class PickupModels
{
    private const float PlateTop = 0.22f;
    private const float SymbolTop = 0.5f;

    private static readonly Color Cream = Color.Hex("#FFF8E8");

    public static PickupModel Health { get; } = new("health", Color.Hex("#35C765"), Cross);

    public static PickupModel Booster { get; } = new("booster", Color.Hex("#A45CFF"), Bolt);

    public static PickupModel Points { get; } = new("points", Color.Hex("#FFA114"), Star);

    public static PickupModel Resource { get; } = new("resource", Color.Hex("#12C9C0"), Gem);

    public static PickupModel Rage { get; } = new("rage", Color.Hex("#F2402E"), Flame);

    public static PickupModel Acceleration { get; } = new("acceleration", Color.Hex("#2A9DFF"), Chevrons);

    internal static Mesh BuildToken(string name, Color color, Action<MeshBuilder> symbol)
    {
        var mesh = new MeshBuilder();
        mesh.Loft(Outline.Circle(0.86f, 8), 0, PlateTop - 0.04f, Solids.Shade(color, 0.5f));
        mesh.Loft(Outline.Circle(0.72f, 8), 0.1f, PlateTop, color, 0.03f);
        symbol(mesh);
        return mesh.Build(name);
    }

    private static void Cross(MeshBuilder mesh)
    {
        Raise(mesh, new(-0.16f, -0.48f), new(-0.16f, 0.48f), new(0.16f, 0.48f), new(0.16f, -0.48f));
        Raise(mesh, new(-0.48f, -0.16f), new(-0.48f, 0.16f), new(0.48f, 0.16f), new(0.48f, -0.16f));
    }

    private static void Bolt(MeshBuilder mesh)
    {
        Raise(mesh, new(-0.38f, -0.1f), new(0.16f, 0.6f), new(0.06f, -0.1f));
        Raise(mesh, new(0.38f, 0.1f), new(-0.16f, -0.6f), new(-0.06f, 0.1f));
    }

    private static void Star(MeshBuilder mesh)
    {
        for (var ray = 0; ray < 5; ray++)
        {
            using var _ = mesh.At(Vector3.Zero, Quaternion.Euler(0, ray * 72, 0));
            Raise(mesh, new(0, -0.05f), new(-0.17f, 0.2f), new(0, 0.6f), new(0.17f, 0.2f));
        }
    }

    private static void Gem(MeshBuilder mesh) =>
        mesh.Turned(new Vector3(0, PlateTop, 0), Vector3.Up, [(0, 0.25f), (0.35f, 0.5f), (0.95f, 0)], 5, Cream);

    private static void Flame(MeshBuilder mesh)
    {
        Raise(mesh, new(0, -0.5f), new(-0.26f, -0.2f), new(0, 0.6f), new(0.26f, -0.2f));
        Raise(mesh, new(0, -0.5f), new(-0.38f, -0.28f), new(-0.42f, 0.28f));
        Raise(mesh, new(0, -0.5f), new(0.42f, 0.28f), new(0.38f, -0.28f));
    }

    private static void Chevrons(MeshBuilder mesh)
    {
        foreach (var tip in (ReadOnlySpan<float>)[0.1f, 0.52f])
        {
            Raise(mesh, new(-0.4f, tip - 0.56f), new(-0.4f, tip - 0.32f), new(0, tip), new(0, tip - 0.24f));
            Raise(mesh, new(0, tip - 0.24f), new(0, tip), new(0.4f, tip - 0.32f), new(0.4f, tip - 0.56f));
        }
    }

    // The corners of a convex piece, clockwise from above.
    private static void Raise(MeshBuilder mesh, params Vector2[] corners) =>
        mesh.Loft(new Outline(corners), PlateTop, SymbolTop, Cream, 0.005f);
}
