using System.Runtime.InteropServices;
using Raylib_cs;
using Vek.Engine.Device;
using Vek.Engine.Input;

namespace Vek.Engine.Hosting;

/// <summary>
/// Draws the cursor into a frame, with the images of X11's cursor theme. They are loaded once and last as long as the OpenGL context.
/// </summary>
internal sealed unsafe class DrawnCursor(nint display)
{
    private readonly Lazy<CursorTexture> _arrow = new(() => Load(display, "left_ptr"));
    private readonly Lazy<CursorTexture> _crosshair = new(() => Load(display, "crosshair"));

    /// <summary>Whether the theme has the images.</summary>
    public bool IsAvailable => _arrow.Value.Texture.Id != 0 && _crosshair.Value.Texture.Id != 0;

    public void Draw()
    {
        var cursor = (Cursor.Shape == CursorShape.Crosshair ? _crosshair : _arrow).Value;
        Rlgl.MatrixMode(MatrixMode.Projection);
        Rlgl.LoadIdentity();
        Rlgl.Ortho(0, DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight, 0, -1, 1);
        Rlgl.DisableDepthTest();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        var (left, top) = ((int)Mouse.Position.x, DeviceInfo.ScreenHeight - (int)Mouse.Position.y);
        Raylib.DrawTexture(cursor.Texture, left - cursor.HotspotX, top - cursor.HotspotY, Color.White);
        Rlgl.DrawRenderBatchActive();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    private static CursorTexture Load(nint display, string name)
    {
        var image = LoadImage(name, GetTheme(display), GetDefaultSize(display));
        if (image == null)
            return default;

        var pixels = new Span<uint>(image->Pixels, image->Width * image->Height);
        foreach (ref var pixel in pixels)
            pixel = pixel & 0xFF00FF00 | pixel << 16 & 0xFF0000 | pixel >> 16 & 0xFF; // exchanges red and blue

        var texture = new Texture2D
        {
            Id = Rlgl.LoadTexture(image->Pixels, image->Width, image->Height, PixelFormat.UncompressedR8G8B8A8, 1),
            Width = image->Width,
            Height = image->Height,
        };
        var cursor = new CursorTexture(texture, image->HotspotX, image->HotspotY);
        DestroyImage(image);
        return cursor;
    }

    [DllImport("libXcursor.so.1", EntryPoint = "XcursorLibraryLoadImage")]
    private static extern CursorImage* LoadImage(string name, nint theme, int size);

    [DllImport("libXcursor.so.1", EntryPoint = "XcursorImageDestroy")]
    private static extern void DestroyImage(CursorImage* image);

    [DllImport("libXcursor.so.1", EntryPoint = "XcursorGetTheme")]
    private static extern nint GetTheme(nint display);

    [DllImport("libXcursor.so.1", EntryPoint = "XcursorGetDefaultSize")]
    private static extern int GetDefaultSize(nint display);

    /// <summary>Xcursor's XcursorImage. The pixels are premultiplied, top row first.</summary>
    [StructLayout(LayoutKind.Sequential)]
    private struct CursorImage
    {
        public uint Version;
        public uint Size;
        public int Width;
        public int Height;
        public int HotspotX;
        public int HotspotY;
        public uint Delay;
        public uint* Pixels;
    }

    private readonly record struct CursorTexture(Texture2D Texture, int HotspotX, int HotspotY);
}
