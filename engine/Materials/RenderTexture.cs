using Raylib_cs;
using Vek.Core.Logging;
using Vek.Engine.Drawing;

namespace Vek.Engine.Materials;

/// <summary>A picture that a camera draws, with a depth buffer of its own. Without a window it stays empty.</summary>
public sealed class RenderTexture : Texture
{
    private uint _framebuffer;
    private uint _color;

    public RenderTexture(string name, int width, int height)
        : base(name, width, height, [])
    {
    }

    ~RenderTexture() => DropHandles();

    /// <summary>Edges are drawn at this many times the size and smoothed; 1 leaves them as they are.</summary>
    public int AntiAliasing { get; init; } = 1;

    internal override uint Handle
    {
        get
        {
            if (!IsDestroyed && _framebuffer == 0)
                Create();

            return IsDestroyed ? White.Handle : _color;
        }
    }

    internal uint Framebuffer => Handle == 0 ? 0 : _framebuffer;

    /// <summary>Pixels that are really drawn, before smoothing.</summary>
    internal (int Width, int Height) DrawnSize => (Width * AntiAliasing, Height * AntiAliasing);

    public override void Destroy()
    {
        DropHandles();
        base.Destroy();
    }

    private unsafe void Create()
    {
        var (width, height) = DrawnSize;
        _framebuffer = Rlgl.LoadFramebuffer();
        Rlgl.EnableFramebuffer(_framebuffer);
        _color = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        SetParameters(_color);
        var depth = Rlgl.LoadTextureDepth(width, height, true);
        Rlgl.FramebufferAttach(_framebuffer, _color, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        Rlgl.FramebufferAttach(_framebuffer, depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
        if (!Rlgl.FramebufferComplete(_framebuffer))
            Log.Error($"texture :: the graphics card can't draw into \"{Name}\" of {width} x {height} pixels; it stays empty");

        Rlgl.DisableFramebuffer();
    }

    private void DropHandles()
    {
        GraphicsBin.Drop(GraphicsBin.Kind.Framebuffer, _framebuffer); // takes its depth buffer along
        GraphicsBin.Drop(GraphicsBin.Kind.Texture, _color);
        (_framebuffer, _color) = (0, 0);
    }
}
