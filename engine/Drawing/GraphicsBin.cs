using System.Collections.Concurrent;
using Raylib_cs;

namespace Vek.Engine.Drawing;

/// <summary>
/// Memory of the graphics card that nobody needs any more. It may only be freed on the main thread while a window is there, so owners
/// (and the finalisers of forgotten ones) drop their handles here and the renderer empties the bin before each frame.
/// </summary>
internal static class GraphicsBin
{
    private static readonly ConcurrentQueue<(Kind Kind, uint Handle)> Dropped = new();

    public enum Kind
    {
        Texture,
        Framebuffer,
        VertexArray,
        VertexBuffer,
    }

    /// <summary>Any thread may drop; 0 is no handle and is ignored.</summary>
    public static void Drop(Kind kind, uint handle)
    {
        if (handle != 0)
            Dropped.Enqueue((kind, handle));
    }

    public static void Empty()
    {
        while (Dropped.TryDequeue(out var item))
        {
            switch (item.Kind)
            {
                case Kind.Texture: Rlgl.UnloadTexture(item.Handle); break;
                case Kind.Framebuffer: Rlgl.UnloadFramebuffer(item.Handle); break;
                case Kind.VertexArray: Rlgl.UnloadVertexArray(item.Handle); break;
                case Kind.VertexBuffer: Rlgl.UnloadVertexBuffer(item.Handle); break;
            }
        }
    }
}
