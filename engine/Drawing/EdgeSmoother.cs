using Raylib_cs;
using Vek.Engine.Device;
using Vek.Engine.Materials;

namespace Vek.Engine.Drawing;

/// <summary>Catches the scene before it reaches the screen and puts it there with smooth edges.</summary>
internal sealed class EdgeSmoother
{
    private GraphicsHandle _program = new(GraphicsKind.Program);
    private RenderTexture? _scene;

    /// <summary>Where to draw the scene: a picture as large as the screen.</summary>
    public RenderTexture Catch()
    {
        var (width, height) = (DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight);
        if (_scene?.Width == width && _scene.Height == height)
            return _scene;

        _scene?.Destroy();
        return _scene = new RenderTexture("scene", width, height);
    }

    /// <summary>Covers the screen with what was caught.</summary>
    public void Release()
    {
        if (_program.Number == 0)
            _program.Number = ShaderProgram.Compile(Materials.Shader.Find("smooth_edges").Source);

        DrawState.SetCover();
        Rlgl.EnableShader(_program.Number);
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture(_scene!.Handle);
        ScreenCover.Draw();
        ShaderProgram.Invalidate();
    }
}
