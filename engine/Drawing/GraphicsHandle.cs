using System.Collections.Concurrent;
using Raylib_cs;

namespace Vek.Engine.Drawing;

/// <summary>The kind of GPU resource that a <see cref="GraphicsHandle"/> refers to.</summary>
internal enum GraphicsKind
{
    Texture,
    Framebuffer,
    VertexArray,
    VertexBuffer,
    Program,
}

/// <summary>
/// The id of a GPU resource. Resources can only be freed on the main thread while the window is open, so owners and finalizers queue them
/// with <see cref="Drop"/>, and the renderer frees them before the next frame. An id from a closed window reads as 0.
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

    /// <summary>Queues the resource to be freed. Thread-safe.</summary>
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

    /// <summary>Invalidates all handles. Called when the window closes, which frees its GPU resources.</summary>
    public static void InvalidateAll()
    {
        Interlocked.Increment(ref _window);
        Dropped.Clear();
    }
}
