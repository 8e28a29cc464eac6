using System.Runtime.InteropServices;
using Raylib_cs;
using Vek.Engine.Device;

namespace Vek.Engine.Drawing;

/// <summary>Copies colours between framebuffers of the screen's size.</summary>
internal static class ScreenCopy
{
    /// <summary>The window's own framebuffer.</summary>
    public const uint Screen = 0;

    private const int ReadFramebuffer = 0x8CA8;
    private const int DrawFramebuffer = 0x8CA9;
    private const int ColorBuffer = 0x4000;

    /// <summary>Copies one framebuffer into another, and leaves the screen's bound.</summary>
    public static void Blit(uint from, uint to)
    {
        var (width, height) = (DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight);
        Rlgl.BindFramebuffer(ReadFramebuffer, from);
        Rlgl.BindFramebuffer(DrawFramebuffer, to);
        rlBlitFramebuffer(0, 0, width, height, 0, 0, width, height, ColorBuffer);
        Rlgl.DisableFramebuffer();
    }

    // The binding of this one call lacks its arguments.
    [DllImport("raylib", CallingConvention = CallingConvention.Cdecl)]
    private static extern void rlBlitFramebuffer(
        int fromLeft, int fromBottom, int fromRight, int fromTop, int toLeft, int toBottom, int toRight, int toTop, int buffers);
}
