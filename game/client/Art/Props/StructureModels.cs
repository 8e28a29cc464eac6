using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Props;

/// <summary>Containers, radars and the other fixed objects of the game modes. Each mesh is built on first use.</summary>
public static class StructureModels
{
    public static Mesh PointsChest => field ??= BuildChest(PickupModels.Points);

    public static Mesh BoosterChest => field ??= BuildChest(PickupModels.Booster);

    public static Mesh RadarBase => field ??= BuildRadarBase();

    /// <summary>Turns around the vertical axis, on top of <see cref="RadarBase"/>.</summary>
    public static Mesh RadarDish => field ??= BuildRadarDish();

    public static Mesh ResourceWell => field ??= BuildResourceWell();

    public static Mesh Star => field ??= BuildStar();

    /// <summary>A wall of diameter 1 and height 1 that fades upward.</summary>
    public static Mesh FadingWall => field ??= BuildFadingWall();

    // Two units square, like its body on the server, and painted in the colour of what it drops.
    private static Mesh BuildChest(PickupModel content)
    {
        var mesh = new MeshBuilder();
        var steel = Color.Hex("#5D6473");
        mesh.Box(new Vector3(-1, 0, -1), new Vector3(1, 0.22f, 1), steel, cut: 0.12f);
        mesh.Box(new Vector3(-0.9f, 0.2f, -0.9f), new Vector3(0.9f, 1.15f, 0.9f), Solids.Shade(content.Color, 1.2f));
        mesh.Box(new Vector3(-0.98f, 1.1f, -0.98f), new Vector3(0.98f, 1.36f, 0.98f), steel, 0.08f, cut: 0.14f);
        mesh.Box(new Vector3(-0.72f, 1.3f, -0.72f), new Vector3(0.72f, 1.42f, 0.72f), content.Color, cut: 0.2f);
        for (var side = 0; side < 4; side++)
        {
            using var _ = mesh.At(Vector3.Zero, Quaternion.Euler(0, side * 90, 0));
            mesh.Box(new Vector3(0.7f, 0.2f, 0.7f), new Vector3(0.98f, 1.12f, 0.98f), steel, 0.03f);
            mesh.Box(new Vector3(-0.16f, 0.72f, 0.88f), new Vector3(0.16f, 1.25f, 1.02f), SceneryColors.Plaster, 0.03f);
        }

        using (mesh.At(new Vector3(0, 1.16f, 0), scale: new Vector3(0.95f, 0.7f, 0.95f)))
            content.AddSymbol(mesh);
        return Shaded(mesh, "chest");
    }

    private static Mesh BuildRadarBase()
    {
        var mesh = new MeshBuilder();
        mesh.Loft(Outline.Rectangle(new Vector2(3, 3), 0.4f), Outline.Rectangle(new Vector2(2.5f, 2.5f), 0.4f), 0, 1.1f,
            SceneryColors.Concrete, 0.1f);
        mesh.Loft(Outline.Circle(0.9f, 8), 1.1f, 1.4f, SceneryColors.Iron);
        for (var side = 0; side < 4; side++)
        {
            using var _ = mesh.At(Vector3.Zero, Quaternion.Euler(0, side * 90, 0));
            mesh.Box(new Vector3(-0.5f, 0, 1.2f), new Vector3(0.5f, 0.75f, 1.5f), SceneryColors.Iron);
            mesh.Box(new Vector3(0.72f, 1.1f, 0.72f), new Vector3(1, 1.25f, 1), SceneryColors.Ochre, 0.03f);
        }

        return Shaded(mesh, "radar");
    }

    private static Mesh BuildRadarDish()
    {
        var mesh = new MeshBuilder();
        var (hub, facing) = (new Vector3(0, 2.1f, -0.2f), new Vector3(0, 0.75f, 0.66f));
        mesh.Tube(new Vector3(0, 1.4f, 0), hub, 0.26f, 8, SceneryColors.Iron);
        mesh.Turned(
            hub, facing, [(0, 0.25f), (0.25f, 0.95f), (0.55f, 1.3f), (0.57f, 1.2f), (0.4f, 0.7f), (0.33f, 0)], 14, SceneryColors.Plaster);
        mesh.Tube(hub, hub + facing * 1.3f, 0.05f, 6, SceneryColors.Iron);
        mesh.Blob(hub + facing * 1.35f, Vector3.One * 0.16f, 1, SceneryColors.Red, isSoft: true);
        return Shaded(mesh, "radar dish");
    }

    // Low enough to drive over.
    private static Mesh BuildResourceWell()
    {
        var mesh = new MeshBuilder();
        mesh.Loft(Outline.Circle(1.5f, 8), Outline.Circle(1.35f, 8), 0, 0.12f, SceneryColors.Iron, 0.03f);
        mesh.Sheet(Outline.Circle(0.95f, 8), 0.13f, Solids.Shade(PickupModels.Resource.Color, 0.55f));
        for (var bar = -2; bar <= 2; bar++)
        {
            var half = 0.95f - Math.Abs(bar) * 0.12f;
            mesh.Ridge(new Vector3(bar * 0.34f, 0.13f, -half), new Vector3(bar * 0.34f, 0.13f, half), 0.14f, 0.06f, SceneryColors.Iron);
        }

        return Shaded(mesh, "resource well");
    }

    private static Mesh BuildStar()
    {
        var mesh = new MeshBuilder();
        PickupModels.Points.AddSymbol(mesh);
        return mesh.Build("star");
    }

    private static Mesh BuildFadingWall()
    {
        var mesh = new MeshBuilder();
        var circle = Outline.Circle(0.5f, 96);
        for (var i = 0; i < circle.Count; i++)
            mesh.Quad(Corner(circle[i], 0), Corner(circle[i], 1), Corner(circle[i + 1], 1), Corner(circle[i + 1], 0));
        return mesh.Build("fading wall");

        static Vertex Corner(Vector2 at, float height) =>
            new(new Vector3(at.x, height, at.y), Vector3.Up, Color.White.WithAlpha(1 - height));
    }

    private static Mesh Shaded(MeshBuilder mesh, string name)
    {
        new ShadeBaker(mesh).Darken(mesh, strength: 0.2f);
        return mesh.Build(name);
    }
}
