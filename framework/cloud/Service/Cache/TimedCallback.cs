using Vek.Core.Logging;
using Vek.Core.Time;

namespace Vek.Cloud.Service.Cache;

/// <summary>Invokes a callback exactly once: with the result, or with the default value after a one-second timeout.</summary>
internal sealed class TimedCallback<T>
{
    private static readonly TimeSpan WaitTimeout = TimeSpan.FromSeconds(1);

    private readonly ITimer? _timeout;
    private Action<T?>? _callback;

    public TimedCallback(Action<T?>? callback)
    {
        _callback = callback;
        if (callback != null)
            _timeout = Clock.Source.CreateTimer(_ => Complete(default), null, WaitTimeout, Timeout.InfiniteTimeSpan);
    }

    public void Complete(T? result)
    {
        _timeout?.Dispose();
        try
        {
            Interlocked.Exchange(ref _callback, null)?.Invoke(result);
        }
        catch (Exception exception)
        {
            Log.Error(exception);
        }
    }
}
