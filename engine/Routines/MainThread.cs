using System.Collections.Concurrent;
using Vek.Core.Logging;

namespace Vek.Engine.Routines;

/// <summary>The main thread's synchronization context: posted continuations run in the next update phase.</summary>
internal sealed class MainThread : SynchronizationContext
{
    private readonly ConcurrentQueue<(SendOrPostCallback Run, object? State)> _posted = new();
    private readonly Thread _thread = Thread.CurrentThread;

    public bool IsCurrent => Thread.CurrentThread == _thread;

    public override void Post(SendOrPostCallback d, object? state) => _posted.Enqueue((d, state));

    public override void Send(SendOrPostCallback d, object? state)
    {
        if (IsCurrent)
        {
            d(state);
            return;
        }

        using var done = new ManualResetEventSlim();
        Post(_ =>
        {
            try
            {
                d(state);
            }
            finally
            {
                done.Set();
            }
        }, null);
        done.Wait();
    }

    /// <summary>Runs the posted work. Work that is posted meanwhile waits for the next frame.</summary>
    public void Run()
    {
        for (var rest = _posted.Count; rest > 0 && _posted.TryDequeue(out var work); rest--)
        {
            try
            {
                work.Run(work.State);
            }
            catch (Exception exception)
            {
                Log.Error($"[Engine] Work for the main thread failed: {exception}");
            }
        }
    }
}
