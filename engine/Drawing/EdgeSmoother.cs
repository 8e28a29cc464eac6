using Raylib_cs;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;
using Mesh = Vek.Engine.Meshes.Mesh;
using Vector3 = Vek.Core.Geometry.Vector3;

namespace Vek.Engine.Drawing;

/// <summary>Catches the scene before it reaches the screen and puts it there with smooth edges.</summary>
internal sealed class EdgeSmoother
{
    /// <summary>One triangle covers the screen.</summary>
    private readonly Mesh _cover = new("cover", [Corner(-1f, -1f), Corner(-1f, 3f), Corner(3f, -1f)], [0, 1, 2]);

    private GraphicsHandle _program = new(GraphicsKind.Program);
    private RenderTexture? _scene;

    /// <summary>Where to draw the scene: a picture as large as the screen.</summary>
    public RenderTexture Catch()
    {
        var (width, height) = (Rlgl.GetFramebufferWidth(), Rlgl.GetFramebufferHeight());
        if (_scene?.Width == width && _scene.Height == height)
            return _scene;

        _scene?.Destroy();
        return _scene = new RenderTexture("scene", width, height);
    }

    private static Vertex Corner(float x, float y) => new(new Vector3(x, y, 0f), Vector3.Up, Color.White);

    /// <summary>Covers the screen with what was caught.</summary>
    public unsafe void Release()
    {
        if (_program.Number == 0)
            _program.Number = ShaderProgram.Compile(Materials.Shader.Find("smooth_edges").Source);

        DrawState.SetCover();
        Rlgl.EnableShader(_program.Number);
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture(_scene!.Handle);
        _cover.Bind();
        Rlgl.DrawVertexArrayElements(0, 3, null);
        ShaderProgram.Forget();
    }
}
