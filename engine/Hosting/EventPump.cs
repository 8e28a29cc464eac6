using System.Runtime.CompilerServices;
using System.Runtime.ExceptionServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Vek.Engine.Hosting;

/// <summary>
/// Collects the system's events for the window. On Windows, this lasts until the player lets go of the window's title bar or border, or
/// closes its menu. Until then, the game's frames run inside the call.
/// </summary>
internal sealed unsafe class EventPump : IDisposable
{
    private readonly GCHandle _self;
    private Action? _runFrame; // null unless events are being collected, since a frame can't run inside another one
    private ExceptionDispatchInfo? _failure;

    public EventPump()
    {
        _self = GCHandle.Alloc(this);
        SDL_AddEventWatch(&OnEvent, GCHandle.ToIntPtr(_self));
    }

    /// <summary>Collects the arrived events for <see cref="TryTake"/>. It throws what a frame inside the call has thrown.</summary>
    /// <param name="runFrame">Runs a frame, which starts by taking the events that have been collected so far.</param>
    public void Collect(Action runFrame)
    {
        _runFrame = runFrame;
        SDL_PumpEvents();
        _runFrame = null;
        _failure?.Throw();
    }

    /// <summary>Removes the oldest collected event from the queue. Returns false if there is none.</summary>
    public static bool TryTake(out SDL_Event e)
    {
        const uint first = (uint)SDL_EventType.SDL_EVENT_FIRST;
        const uint last = (uint)SDL_EventType.SDL_EVENT_LAST;
        fixed (SDL_Event* taken = &e)
            return SDL_PeepEvents(taken, 1, SDL_EventAction.SDL_GETEVENT, first, last) > 0;
    }

    /// <summary>
    /// Runs a frame inside <see cref="Collect"/>. Returns false outside of it, inside another frame and after one that has failed.
    /// </summary>
    public bool TryRunFrame()
    {
        if (_runFrame is not { } runFrame)
            return false;

        _runFrame = null;
        try
        {
            runFrame();
            _runFrame = runFrame;
            return true;
        }
        catch (Exception exception)
        {
            _failure = ExceptionDispatchInfo.Capture(exception); // it would end the process here, without a message
            return false;
        }
    }

    public void Dispose()
    {
        SDL_RemoveEventWatch(&OnEvent, GCHandle.ToIntPtr(_self));
        _self.Free();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool OnEvent(nint pump, SDL_Event* e)
    {
        const int isHeld = 1;
        if (e->Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED && e->window.data1 == isHeld)
            ((EventPump)GCHandle.FromIntPtr(pump).Target!).TryRunFrame();

        return true;
    }
}
