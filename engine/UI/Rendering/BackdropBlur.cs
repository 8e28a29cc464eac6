using Raylib_cs;
using Vek.Core.Logging;
using Vek.Engine.Device;
using Vek.Engine.Drawing;

namespace Vek.Engine.UI.Rendering;

/// <summary>Blurs the rendered scene by downsampling it in steps of half the size, then upsampling it again.</summary>
internal sealed class BackdropBlur : IDisposable
{
    private const int MinSteps = 4;

    /// <summary>In pixels. Without more steps on a large screen, the blur would span a smaller part of it.</summary>
    private const int MaxSmallestHeight = 150;

    private readonly uint _program;
    private readonly int _reach;
    private Target[] _targets = [];
    private (int Width, int Height) _size;

    public unsafe BackdropBlur()
    {
        _program = ShaderProgram.Compile(Materials.Shader.Find("blur").Source);
        fixed (byte* name = "reach\0"u8)
            _reach = Rlgl.GetLocationUniform(_program, (sbyte*)name);
    }

    /// <summary>Blurs the current screen contents and returns the handle of the resulting texture.</summary>
    public uint Take()
    {
        if (BlurredBackdrop.HidesScene)
            return _targets[1].Texture;

        if (_size != (DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight))
            Resize();

        ScreenCopy.Blit(ScreenCopy.Screen, _targets[0].Framebuffer);
        Rlgl.DisableColorBlend();
        Rlgl.EnableShader(_program);
        for (var i = 1; i < _targets.Length; i++)
            Pass(_targets[i - 1], _targets[i], 1f);

        for (var i = _targets.Length - 1; i > 1; i--)
            Pass(_targets[i], _targets[i - 1], 0.5f);

        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight);
        Rlgl.EnableColorBlend();
        BlurredBackdrop.OnSnapshotTaken();
        return _targets[1].Texture;
    }

    public void Dispose()
    {
        Unload();
        Rlgl.UnloadShaderProgram(_program);
    }

    private unsafe void Pass(in Target from, in Target to, float reach)
    {
        Rlgl.EnableFramebuffer(to.Framebuffer);
        Rlgl.Viewport(0, 0, to.Width, to.Height);
        var texels = stackalloc float[] { reach / from.Width, reach / from.Height };
        Rlgl.SetUniform(_reach, texels, (int)ShaderUniformDataType.Vec2, 1);
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture(from.Texture);
        ScreenCover.Draw();
    }

    private unsafe void Resize()
    {
        Unload();
        _size = (DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight);
        var steps = MinSteps;
        while (_size.Height >> (steps - 1) > MaxSmallestHeight)
            steps++;

        _targets = new Target[steps];
        for (var i = 0; i < steps; i++)
        {
            var (width, height) = (Math.Max(1, _size.Width >> i), Math.Max(1, _size.Height >> i));
            var texture = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
            Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
            Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
            Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
            Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
            var framebuffer = Rlgl.LoadFramebuffer();
            Rlgl.EnableFramebuffer(framebuffer);
            Rlgl.FramebufferAttach(framebuffer, texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
            if (!Rlgl.FramebufferComplete(framebuffer))
                Log.Error($"[UI] the GPU can't render to {width} x {height} pixels; the backdrop stays black");

            _targets[i] = new Target(framebuffer, texture, width, height);
        }

        Rlgl.DisableFramebuffer();
    }

    private void Unload()
    {
        foreach (var target in _targets)
        {
            if (target.Framebuffer == 0)
                continue;

            Rlgl.UnloadFramebuffer(target.Framebuffer);
            Rlgl.UnloadTexture(target.Texture);
        }
    }

    private readonly record struct Target(uint Framebuffer, uint Texture, int Width, int Height);
}
