/*
 * Draws one triangle that covers the whole view: its long side runs from (-1, 3) to (3, -1)
 * through the corner (1, 1). The caller must bind its shader first.
 */
using Raylib_cs;
using Vek.Core.Geometry;
using Vek.Engine.Meshes;
using Mesh = Vek.Engine.Meshes.Mesh;

namespace Vek.Engine.Drawing;

/// <summary>A full-screen triangle for post-processing shaders.</summary>
internal static class ScreenCover
{
    private static readonly Mesh Triangle = new("cover", [Corner(-1f, -1f), Corner(-1f, 3f), Corner(3f, -1f)], [0, 1, 2]);

    public static unsafe void Draw()
    {
        Triangle.Bind();
        Rlgl.DrawVertexArrayElements(0, 3, null);
    }

    private static Vertex Corner(float x, float y) => new(new Vector3(x, y, 0f), Vector3.Up, Color.White);
}
