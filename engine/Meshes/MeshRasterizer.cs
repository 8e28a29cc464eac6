/*
 * Draws triangles in software at twice the output resolution in each direction, then averages the
 * samples down to smooth the edges. Render fits the combined bounds of the parts into the image
 * and passes each triangle to Draw, which fills the sample and depth buffers. Averaged turns the
 * samples into the final pixels once the last part is drawn. Each Render call has its own buffers,
 * so calls share no state here.
 */
using System.Runtime.CompilerServices;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;

namespace Vek.Engine.Meshes;

/// <summary>Returns the colour of a pixel from the interpolated attributes of its triangle's vertices.</summary>
public delegate Color PixelShader(Vector3 normal, Color color, Vector2 uv);

/// <summary>
/// Renders meshes into a texture on the CPU, with an orthographic view along +z. It needs no window and runs on any thread.
/// </summary>
public sealed class MeshRasterizer
{
    // Samples along each side of a pixel.
    private const int Samples = 2;
    /// <summary>
    /// Measured in samples: 4 of them, or 2 output pixels, stay free on each side.
    /// </summary>
    private const float Margin = 2f * Samples;

    /// <summary>
    /// The size in samples, twice the output size each way; the buffers below are laid out by it,
    /// row by row.
    /// </summary>
    private readonly int _width;
    private readonly int _height;
    private readonly byte[] _pixels;
    private readonly float[] _depths;
    private readonly float _scale;
    private readonly Vector2 _offset;

    private MeshRasterizer(int width, int height, Vector2 min, Vector2 max)
    {
        (_width, _height, _pixels, _depths) = (width, height, new byte[width * height * 4], new float[width * height]);
        // The smallest z wins, so the buffer starts at the largest value and the first triangle to
        // cover a sample passes.
        Array.Fill(_depths, float.MaxValue);
        // The tighter side decides, which keeps the proportions. For a 64-pixel square, 128 - 8 =
        // 120 samples are usable, so bounds 2 units wide and high give a scale of 60. The offset
        // then maps the centre of the bounds to the centre of the image: x from -1 to 1 lands on 4
        // to 124.
        _scale = MathF.Min((width - 2f * Margin) / (max.x - min.x), (height - 2f * Margin) / (max.y - min.y));
        _offset = (new Vector2(width, height) - (min + max) * _scale) * 0.5f;
    }

    /// <summary>Renders the meshes as large as they fit, centred on a transparent background. Parts aren't blended.</summary>
    public static Texture Render(string name, int width, int height, params (Mesh Mesh, PixelShader Shader)[] parts)
    {
        // Only x and y matter for the framing, since depth doesn't change the size in an
        // orthographic view. At least one part is required: Min throws on an empty list.
        var min = new Vector2(parts.Min(part => part.Mesh.Bounds.Min.x), parts.Min(part => part.Mesh.Bounds.Min.y));
        var max = new Vector2(parts.Max(part => part.Mesh.Bounds.Max.x), parts.Max(part => part.Mesh.Bounds.Max.y));
        var rasterizer = new MeshRasterizer(width * Samples, height * Samples, min, max);
        foreach (var (mesh, shader) in parts)
        {
            for (var i = 0; i < mesh.TriangleCount * 3; i += 3)
                rasterizer.Draw(mesh.CornerAt(i), mesh.CornerAt(i + 1), mesh.CornerAt(i + 2), shader);
        }

        return Texture.FromPixels(name, width, height, rasterizer.Averaged());
    }

    /// <summary>
    /// Twice the signed area of the triangle formed by the three points, with y pointing up. It is
    /// positive when they wind clockwise, that is, when the point lies to the right of the edge.
    /// </summary>
    private static float Edge(Vector2 from, Vector2 to, Vector2 point) =>
        (to.y - from.y) * (point.x - from.x) - (to.x - from.x) * (point.y - from.y);

    private static byte Byte(float value) => (byte)(Math.Clamp(value, 0f, 1f) * 255f + 0.5f);

    /// <summary>Returns the average of each pixel's samples, in which a sample counts by its opacity.</summary>
    private byte[] Averaged()
    {
        var pixels = new byte[_pixels.Length / (Samples * Samples)];
        var width = _width / Samples;
        for (var i = 0; i < pixels.Length / 4; i++)
        {
            var (red, green, blue, alpha) = (0, 0, 0, 0);
            for (var sample = 0; sample < Samples * Samples; sample++)
            {
                // Maps an output pixel and a sample number to sample coordinates. With an output
                // width of 8, pixel 9 is column 1 of row 1, so its four samples run from (2, 2) to
                // (3, 3).
                var (x, y) = (i % width * Samples + sample % Samples, i / width * Samples + sample / Samples);
                var color = _pixels.AsSpan((y * _width + x) * 4, 4);
                (red, green, blue, alpha) =
                    (red + color[0] * color[3], green + color[1] * color[3], blue + color[2] * color[3], alpha + color[3]);
            }

            // Dividing by the summed opacity keeps edge colours from darkening: one opaque red
            // sample among three empty ones gives red 255 with opacity 63. Without any opacity the
            // pixel stays zero, which also avoids a division by zero.
            if (alpha > 0)
                (pixels[i * 4], pixels[i * 4 + 1], pixels[i * 4 + 2], pixels[i * 4 + 3]) =
                    ((byte)(red / alpha), (byte)(green / alpha), (byte)(blue / alpha), (byte)(alpha / (Samples * Samples)));
        }

        return pixels;
    }

    private Vector2 Project(in Vertex vertex) => new Vector2(vertex.Position.x, vertex.Position.y) * _scale + _offset;

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Draw(in Vertex a, in Vertex b, in Vertex c, PixelShader shader)
    {
        var (pa, pb, pc) = (Project(a), Project(b), Project(c));
        var area = Edge(pa, pb, pc);
        if (area <= 0f) // a back face
            return;

        // The box around the triangle limits the samples to test; the loops clamp it to the image
        // so that the buffer indices stay valid.
        var (left, right) = ((int)MathF.Min(pa.x, MathF.Min(pb.x, pc.x)), (int)MathF.Max(pa.x, MathF.Max(pb.x, pc.x)));
        var (bottom, top) = ((int)MathF.Min(pa.y, MathF.Min(pb.y, pc.y)), (int)MathF.Max(pa.y, MathF.Max(pb.y, pc.y)));
        for (var y = Math.Max(bottom, 0); y <= Math.Min(top, _height - 1); y++)
        {
            for (var x = Math.Max(left, 0); x <= Math.Min(right, _width - 1); x++)
            {
                var point = new Vector2(x + 0.5f, y + 0.5f);
                // Each weight belongs to the corner opposite its edge, and the three add up to 1.
                // A negative weight means that the sample's centre lies outside the triangle. No
                // perspective correction is needed in an orthographic view.
                var (wa, wb, wc) = (Edge(pb, pc, point) / area, Edge(pc, pa, point) / area, Edge(pa, pb, point) / area);
                var depth = a.Position.z * wa + b.Position.z * wb + c.Position.z * wc;
                var index = y * _width + x;
                if (wa < 0f || wb < 0f || wc < 0f || depth >= _depths[index])
                    continue;

                // Two blends give the same result as weighting three colours. For weights 0.2, 0.3
                // and 0.5, the inner blend takes 0.6 of b, and half of that mix plus half of c
                // restores the weights. At corner c the first two are zero, and the tiny minimum
                // prevents 0 / 0.
                var vertexColor = Color.Lerp(Color.Lerp(a.Color, b.Color, wb / MathF.Max(wa + wb, float.Epsilon)), c.Color, wc);
                var color = shader(
                    (a.Normal * wa + b.Normal * wb + c.Normal * wc).Normalized, vertexColor, a.Uv * wa + b.Uv * wb + c.Uv * wc);
                // Depth is stored whatever the opacity, so a transparent sample in front still
                // hides what is drawn behind it later. At equal depth, the earlier triangle stays.
                _depths[index] = depth;
                var pixel = _pixels.AsSpan(index * 4, 4);
                (pixel[0], pixel[1], pixel[2], pixel[3]) = (Byte(color.R), Byte(color.G), Byte(color.B), Byte(color.A));
            }
        }
    }
}
