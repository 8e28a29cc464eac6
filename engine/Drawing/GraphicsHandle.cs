using System.Collections.Concurrent;
using Raylib_cs;

namespace Vek.Engine.Drawing;

/// <summary>What kind of memory a handle stands for.</summary>
internal enum GraphicsKind
{
    Texture,
    Framebuffer,
    VertexArray,
    VertexBuffer,
    Program,
}

/// <summary>
/// A piece of the graphics card's memory, known by its number. It may only be freed on the main thread while its window is open, so owners
/// (and the finalisers of forgotten ones) drop it here and the renderer frees it before the next picture. A number from a window that
/// has closed reads as 0.
/// </summary>
internal struct GraphicsHandle(GraphicsKind kind)
{
    private static readonly ConcurrentQueue<(GraphicsKind Kind, uint Number)> Dropped = new();

    private static int _window;

    private uint _number;
    private int _ownWindow;

    public uint Number
    {
        readonly get => _ownWindow == _window ? _number : 0;
        set => (_number, _ownWindow) = (value, _window);
    }

    /// <summary>Any thread may drop.</summary>
    public void Drop()
    {
        if (Number != 0)
            Dropped.Enqueue((kind, Number));

        _number = 0;
    }

    public static void FreeDropped()
    {
        while (Dropped.TryDequeue(out var item))
        {
            switch (item.Kind)
            {
                case GraphicsKind.Texture: Rlgl.UnloadTexture(item.Number); break;
                case GraphicsKind.Framebuffer: Rlgl.UnloadFramebuffer(item.Number); break;
                case GraphicsKind.VertexArray: Rlgl.UnloadVertexArray(item.Number); break;
                case GraphicsKind.VertexBuffer: Rlgl.UnloadVertexBuffer(item.Number); break;
                case GraphicsKind.Program: Rlgl.UnloadShaderProgram(item.Number); break;
            }
        }
    }

    /// <summary>The window closes and takes all its memory along.</summary>
    public static void InvalidateAll()
    {
        Interlocked.Increment(ref _window);
        Dropped.Clear();
    }
}
