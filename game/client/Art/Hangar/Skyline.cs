using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Hangar;

/// <summary>A flat backdrop for the view out of the hangar and for key art: sky, sun, clouds and rows of mesas in the haze.</summary>
/// <param name="Sun">The sun's position on the backdrop, which is 180 units wide.</param>
public sealed record Skyline(Color Zenith, Color Middle, Color Horizon, Color Rock, Vector2 Sun, int Seed)
{
    private const float SkyDistance = 130f;
    private const float HalfWidth = 90f;

    public static Skyline Sunset { get; } =
        new(Color.Hex("#2C2F55"), Color.Hex("#C4605A"), Color.Hex("#FFC070"), Color.Hex("#8A4A48"), new Vector2(-27f, 11f), Seed: 3);

    /// <summary>Adds the triangles from back to front, to be blended without writing depth.</summary>
    public void AddTo(MeshBuilder mesh)
    {
        Band(mesh, -6f, 3f, Horizon, Horizon);
        Band(mesh, 3f, 17f, Horizon, Middle);
        Band(mesh, 17f, 40f, Middle, Zenith);
        Band(mesh, 40f, 70f, Zenith, Zenith);

        var sunlight = Color.Lerp(Horizon, Color.Hex("#FFF6DC"), 0.75f);
        for (var radius = 8f; radius < 40f; radius *= 1.5f)
            Ellipse(mesh, Sun, Vector2.One * radius, sunlight.WithAlpha(0.22f), sunlight.WithAlpha(0f));
        Ellipse(mesh, Sun, Vector2.One * 3.8f, sunlight, sunlight);

        var random = new SeededRandom(Seed);
        for (var i = 0; i < 12; i++)
            Cloud(mesh, new Vector2(random.Next(-70f, 70f), random.Next(12f, 34f)), Horizon.WithAlpha(0.13f), random);
        for (var row = 0; row < 3; row++)
            Mesas(mesh, 110f - row * 22f, 11f - row * 3.4f, Color.Lerp(Horizon, Rock, 0.36f + row * 0.25f), Horizon, random);
    }

    private static Vertex At(float x, float y, Color color, float z = SkyDistance) => new(new Vector3(x, y, z), Vector3.Up, color);

    private static void Band(MeshBuilder mesh, float bottom, float top, Color lower, Color upper) =>
        mesh.Quad(At(-HalfWidth, bottom, lower), At(-HalfWidth, top, upper), At(HalfWidth, top, upper), At(HalfWidth, bottom, lower));

    private static void Ellipse(MeshBuilder mesh, Vector2 center, Vector2 radii, Color inner, Color outer)
    {
        var rim = Outline.Circle(1f, 48);
        for (var i = 0; i < rim.Count; i++)
        {
            var (a, b) = (center + rim[i] * radii, center + rim[i + 1] * radii);
            mesh.Triangle(At(center.x, center.y, inner), At(a.x, a.y, outer), At(b.x, b.y, outer));
        }
    }

    private static void Cloud(MeshBuilder mesh, Vector2 center, Color color, SeededRandom random)
    {
        for (var i = 0; i < 3; i++)
        {
            var radii = new Vector2(random.Next(7f, 16f), random.Next(0.4f, 0.9f));
            Ellipse(mesh, center + new Vector2(random.Next(-6f, 6f), i * 0.5f), radii, color, color.WithAlpha(color.A * 0.4f));
        }
    }

    private static void Mesas(MeshBuilder mesh, float z, float height, Color rock, Color haze, SeededRandom random)
    {
        var (x, y) = (-HalfWidth, 1f);
        while (x < HalfWidth)
        {
            var top = height * random.Next(0.55f, 1f);
            LineTo(random.Next(2f, 9f), height * random.Next(0.08f, 0.2f));
            LineTo(random.Next(2.5f, 4f), top * 0.55f);
            LineTo(0.5f, top * 0.92f);
            LineTo(0.7f, top);
            LineTo(random.Next(1f, 5f), top * 0.98f);
            LineTo(0.3f, top * random.Next(0.78f, 0.95f));
            LineTo(random.Next(0.5f, 3f), y * 0.98f);
            LineTo(0.6f, top * 0.5f);
            LineTo(random.Next(3f, 5f), height * 0.15f);
        }

        void LineTo(float width, float nextY)
        {
            mesh.Quad(Corner(x, -2f), Corner(x, y), Corner(x + width, nextY), Corner(x + width, -2f));
            (x, y) = (x + width, nextY);
        }

        Vertex Corner(float cornerX, float cornerY) =>
            At(cornerX, cornerY, Color.Lerp(rock, haze, 0.45f * (height - cornerY) / (height + 2f)), z);
    }
}
