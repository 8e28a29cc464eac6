using Vek.Core.Logging;
using Vek.Engine.Animation;
using Vek.Engine.Hosting;

namespace Vek.Engine.Routines;

/// <summary>
/// What asynchronous methods of the main thread await. Each is tested once a frame, after the updates, and never in the frame of the call.
/// A cancelled one ends its method there; nothing needs to be caught when the method was started with <see cref="Forget"/>.
/// </summary>
public static class Step
{
    private static readonly List<Pending> Waiting = [];

    public static Task NextFrame(CancellationToken cancellation = default) => Add(new Pending(null, 0f, null, cancellation));

    /// <summary>Game time, counted in frames' deltas.</summary>
    public static Task Seconds(float seconds, CancellationToken cancellation = default) =>
        Add(new Pending(null, seconds, null, cancellation));

    public static Task Until(Func<bool> isTrue, CancellationToken cancellation = default) =>
        Add(new Pending(isTrue, 0f, null, cancellation));

    /// <summary>The end of a tween, however it ends. Cancelling stops the tween where it is.</summary>
    public static Task Until(Tween tween, CancellationToken cancellation = default) => Add(new Pending(null, 0f, tween, cancellation));

    /// <summary>Lets a task run by itself: a cancelled one ends silently, any other failure is logged.</summary>
    public static async void Forget(this Task task)
    {
        try
        {
            await task;
        }
        catch (OperationCanceledException)
        {
            // whoever cancelled it knows
        }
        catch (Exception failure)
        {
            Log.Error($"[Engine] An asynchronous step failed: {failure}");
        }
    }

    internal static void Run()
    {
        var count = Waiting.Count; // what a continuation adds has its first test in the next frame
        for (var i = 0; i < count; i++)
            Waiting[i].Test();

        Waiting.RemoveAll(static pending => pending.Task.IsCompleted);
    }

    /// <summary>Ends every waiting method, as a cancellation would.</summary>
    internal static void Reset()
    {
        var waiting = Waiting.ToArray();
        Waiting.Clear();
        foreach (var pending in waiting)
            pending.Cancel();
    }

    private static Task Add(Pending pending)
    {
        Waiting.Add(pending);
        return pending.Task;
    }

    private sealed class Pending(Func<bool>? isTrue, float seconds, Tween? tween, CancellationToken cancellation)
    {
        private readonly TaskCompletionSource _end = new();
        private readonly int _calledInFrame = FrameTime.FrameCount;
        private float _rest = seconds;

        public Task Task => _end.Task;

        public void Cancel()
        {
            tween?.Kill();
            _end.TrySetCanceled(cancellation);
        }

        public void Test()
        {
            if (Task.IsCompleted)
                return;

            if (cancellation.IsCancellationRequested)
            {
                Cancel();
                return;
            }

            if (_calledInFrame == FrameTime.FrameCount)
                return;

            try
            {
                _rest -= FrameTime.Delta;
                if (_rest > 0f || tween is { IsPlaying: true } || isTrue?.Invoke() == false)
                    return;
            }
            catch (Exception failure)
            {
                _end.SetException(failure);
                return;
            }

            _end.SetResult();
        }
    }
}
