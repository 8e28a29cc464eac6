using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;

namespace Vek.Engine.Meshes;

/// <summary>
/// Paints flat ground into one picture, light and shadows of everything that stands on it included: drawing a whole landscape then costs
/// one look-up for each pixel.
/// </summary>
public sealed class GroundTexture
{
    // The sky's shade changes slowly, the edge of a shadow does not.
    private const float PixelsPerSkySample = 6f;
    private const float PixelsPerSunSample = 2f;
    private const float SkyReach = 1.8f;

    private readonly Rect _area;
    private readonly ShadeBaker _shade;
    private readonly SceneLight _light;

    /// <param name="area">The ground it covers: x and z of the world.</param>
    public GroundTexture(Rect area, ShadeBaker shade, SceneLight light)
    {
        _area = area;
        _shade = shade;
        _light = light;
    }

    /// <summary>Asks for the bare colour of each spot and lights it.</summary>
    /// <param name="unitsPerPixel">The smallest detail that can be seen.</param>
    /// <param name="paint">Gets a point of the ground; any thread may call it.</param>
    public Texture Paint(string name, float unitsPerPixel, Func<Vector2, Color> paint)
    {
        var sky = new ScalarField(
            _area, unitsPerPixel * PixelsPerSkySample, at => _shade.Openness(new Vector3(at.x, 0f, at.y), Vector3.Up, SkyReach));
        var sun = new ScalarField(
            _area, unitsPerPixel * PixelsPerSunSample, at => _shade.SunShare(new Vector3(at.x, 0f, at.y), Vector3.Up, _light));
        var (width, height) = ((int)MathF.Ceiling(_area.width / unitsPerPixel), (int)MathF.Ceiling(_area.height / unitsPerPixel));
        var pixels = new byte[width * height * 4];
        Parallel.For(0, height, row =>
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

    /// <summary>The whole ground as a mesh that shows the picture where it belongs.</summary>
    public Mesh BuildMesh(string name)
    {
        var (min, max) = (_area.min, _area.max);
        var mesh = new MeshBuilder();
        mesh.Quad(CornerAt(min), CornerAt(new Vector2(min.x, max.y)), CornerAt(max), CornerAt(new Vector2(max.x, min.y)));
        return mesh.Build(name);
    }

    /// <summary>A corner for ground of another shape.</summary>
    public Vertex CornerAt(Vector2 point) => new(
        new Vector3(point.x, 0f, point.y), Vector3.Up, Color.White,
        new Vector2((point.x - _area.x) / _area.width, (point.y - _area.y) / _area.height));

    private static byte Byte(float value) => (byte)(MathOperations.Clamp01(value) * 255f + 0.5f);
}
