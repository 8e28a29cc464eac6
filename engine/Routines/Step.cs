using Vek.Core.Logging;
using Vek.Engine.Animation;
using Vek.Engine.Hosting;

namespace Vek.Engine.Routines;

/// <summary>
/// Frame-based waits for async methods on the main thread. Each is polled once per frame, after the updates, from the frame after the call.
/// Cancellation throws in the awaiting method, which need not catch it if it was started with <see cref="Forget"/>.
/// </summary>
public static class Step
{
    private static readonly List<Pending> Waiting = [];

    public static Task NextFrame(CancellationToken cancellation = default) => Add(new Pending(null, 0f, null, cancellation));

    /// <summary>Waits for a number of seconds of game time.</summary>
    public static Task Seconds(float seconds, CancellationToken cancellation = default) =>
        Add(new Pending(null, seconds, null, cancellation));

    public static Task Until(Func<bool> isTrue, CancellationToken cancellation = default) =>
        Add(new Pending(isTrue, 0f, null, cancellation));

    /// <summary>Waits until a tween finishes, is paused or is killed. Cancelling kills the tween.</summary>
    public static Task Until(Tween tween, CancellationToken cancellation = default) => Add(new Pending(null, 0f, tween, cancellation));

    /// <summary>Fire-and-forget: ignores the task's cancellation and logs any other exception.</summary>
    public static async void Forget(this Task task)
    {
        try
        {
            await task;
        }
        catch (OperationCanceledException)
        {
            // Cancellation is expected.
        }
        catch (Exception exception)
        {
            Log.Error($"[Engine] An asynchronous step failed: {exception}");
        }
    }

    internal static void Run()
    {
        var count = Waiting.Count; // what a continuation adds has its first test in the next frame
        for (var i = 0; i < count; i++)
            Waiting[i].Test();

        Waiting.RemoveAll(static pending => pending.Task.IsCompleted);
    }

    /// <summary>Cancels all pending waits.</summary>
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
            catch (Exception exception)
            {
                _end.SetException(exception);
                return;
            }

            _end.SetResult();
        }
    }
}
