using Raylib_cs;
using Vek.Engine.Device;
using Vek.Engine.Materials;

namespace Vek.Engine.Drawing;

/// <summary>Post-process anti-aliasing: the scene is rendered to a texture, then drawn to the screen with smoothed edges.</summary>
internal sealed class EdgeSmoother
{
    private GraphicsHandle _program = new(GraphicsKind.Program);
    private RenderTexture? _scene;

    /// <summary>Returns the screen-sized texture to render the scene to.</summary>
    public RenderTexture GetSceneTarget()
    {
        var (width, height) = (DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight);
        if (_scene?.Width == width && _scene.Height == height)
            return _scene;

        _scene?.Destroy();
        return _scene = new RenderTexture("scene", width, height);
    }

    /// <summary>Draws the captured scene to the screen through the anti-aliasing shader.</summary>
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
