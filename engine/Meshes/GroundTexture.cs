using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;

namespace Vek.Engine.Meshes;

/// <summary>
/// Bakes flat ground, with lighting and the shadows of everything on it, into one texture, so that rendering it costs one texture sample
/// per pixel.
/// </summary>
public sealed class GroundTexture
{
    // Ambient occlusion varies slowly; shadow edges need more samples.
    private const float PixelsPerSkySample = 6f;
    private const float PixelsPerSunSample = 2f;
    private const float SkyReach = 1.8f;

    private readonly Rect _area;
    private readonly ShadeBaker _shade;
    private readonly SceneLight _light;

    /// <param name="area">The area covered, in world x and z.</param>
    public GroundTexture(Rect area, ShadeBaker shade, SceneLight light)
    {
        _area = area;
        _shade = shade;
        _light = light;
    }

    /// <summary>The y coordinate of the ground.</summary>
    public float Height { get; init; }

    /// <summary>Bakes the texture by lighting the colour that <paramref name="paint"/> returns for each pixel.</summary>
    /// <param name="unitsPerPixel">World units per texture pixel.</param>
    /// <param name="paint">Returns the unlit colour at a ground point. Called from several threads.</param>
    public Texture Paint(string name, float unitsPerPixel, Func<Vector2, Color> paint)
    {
        var sky = Sample(unitsPerPixel * PixelsPerSkySample, at => _shade.Openness(at, Vector3.Up, SkyReach));
        var sun = Sample(unitsPerPixel * PixelsPerSunSample, at => _shade.SunShare(at, Vector3.Up, _light));
        var (width, height) = ((int)MathF.Ceiling(_area.width / unitsPerPixel), (int)MathF.Ceiling(_area.height / unitsPerPixel));
        var pixels = new byte[width * height * 4];
        Parallel.For(0, height, _shade.ParallelOptions, row =>
        {
            for (var column = 0; column < width; column++)
            {
                var (u, v) = ((column + 0.5f) / width, (row + 0.5f) / height);
                var point = new Vector2(_area.x + u * _area.width, _area.y + v * _area.height);
                var seen = _light.On(paint(point), Vector3.Up, sun.At(point), sky.At(point));
                var at = (row * width + column) * 4;
                (pixels[at], pixels[at + 1], pixels[at + 2], pixels[at + 3]) = (Byte(seen.R), Byte(seen.G), Byte(seen.B), 255);
            }
        });

        return Texture.FromPixels(name, width, height, pixels);
    }

    /// <summary>Builds a quad over the whole area, with UVs for the baked texture.</summary>
    public Mesh BuildMesh(string name)
    {
        var (min, max) = (_area.min, _area.max);
        var mesh = new MeshBuilder();
        mesh.Quad(CornerAt(min), CornerAt(new Vector2(min.x, max.y)), CornerAt(max), CornerAt(new Vector2(max.x, min.y)));
        return mesh.Build(name);
    }

    /// <summary>Returns a vertex with the UV for a ground point, to build ground of another shape.</summary>
    public Vertex CornerAt(Vector2 point) => new(
        new Vector3(point.x, Height, point.y), Vector3.Up, Color.White,
        new Vector2((point.x - _area.x) / _area.width, (point.y - _area.y) / _area.height));

    private ScalarField Sample(float step, Func<Vector3, float> sample) =>
        new(_area, step, at => sample(new Vector3(at.x, Height, at.y)), _shade.ParallelOptions);

    private static byte Byte(float value) => (byte)(MathOperations.Clamp01(value) * 255f + 0.5f);
}
