using Raylib_cs;
using Vek.Core.Logging;
using Vek.Engine.Drawing;

namespace Vek.Engine.Materials;

/// <summary>A texture that a camera renders to, with its own depth buffer. Without a window it stays empty.</summary>
public sealed class RenderTexture : Texture
{
    private GraphicsHandle _framebuffer = new(GraphicsKind.Framebuffer);
    private GraphicsHandle _color = new(GraphicsKind.Texture);

    public RenderTexture(string name, int width, int height)
        : base(name, width, height, [])
    {
    }

    ~RenderTexture() => DropHandles();

    /// <summary>Supersampling factor: the texture is rendered at this multiple of its size. 1 turns it off.</summary>
    public int AntiAliasing { get; init; } = 1;

    /// <summary>Fills the texture with a material, over UVs (0, 0) to (1, 1), before the next frame is rendered.</summary>
    public void Paint(Material material) => SceneDrawing.Paint(this, material);

    internal override uint Handle
    {
        get
        {
            if (!IsDestroyed && _framebuffer.Number == 0)
                Create();

            return IsDestroyed ? White.Handle : _color.Number;
        }
    }

    internal uint Framebuffer => Handle == 0 ? 0 : _framebuffer.Number;

    /// <summary>The size in pixels including supersampling.</summary>
    internal (int Width, int Height) DrawnSize => (Width * AntiAliasing, Height * AntiAliasing);

    public override void Destroy()
    {
        DropHandles();
        base.Destroy();
    }

    private unsafe void Create()
    {
        var (width, height) = DrawnSize;
        _framebuffer.Number = Rlgl.LoadFramebuffer();
        Rlgl.EnableFramebuffer(_framebuffer.Number);
        _color.Number = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        SetParameters(_color.Number);
        var depth = Rlgl.LoadTextureDepth(width, height, true);
        Rlgl.FramebufferAttach(
            _framebuffer.Number, _color.Number, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        Rlgl.FramebufferAttach(_framebuffer.Number, depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
        if (!Rlgl.FramebufferComplete(_framebuffer.Number))
            Log.Error($"texture :: the GPU can't render to \"{Name}\" of {width} x {height} pixels; it stays empty");

        Rlgl.DisableFramebuffer();
    }

    private void DropHandles()
    {
        _framebuffer.Drop(); // also frees its depth buffer
        _color.Drop();
    }
}
