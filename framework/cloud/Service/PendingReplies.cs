using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Network.Service;

namespace Vek.Cloud.Service;

/// <summary>Tracks the requests that await a response. Each callback is invoked exactly once, with the response or null.</summary>
internal sealed class PendingReplies
{
    private const int IdentifiersCount = byte.MaxValue + 1;

    private static readonly TimeSpan Timeout = TimeSpan.FromSeconds(10);

    /// <summary>
    /// Reservation time of a timed-out request's ID: until the bus has expired both the request and its response. Otherwise a late
    /// response could be matched to a newer request, and deliver another player's profile.
    /// </summary>
    private static readonly TimeSpan LatestResponse = TimeSpan.FromSeconds(25);

    private static int _requestCounter; // one for all brokers of the process

    private readonly Lock _lock = new();
    private readonly Dictionary<(byte Code, byte Identifier), Pending> _pending = [];

    /// <summary>Assigns the request an ID that is unused for its operation code. Returns false if all are in use.</summary>
    public bool TryAdd(IServiceRequest request, Action<IServiceResponse?> callback)
    {
        var pending = new Pending(callback, Clock.Elapsed);
        lock (_lock)
        {
            for (var attempt = 0; attempt < IdentifiersCount; attempt++)
            {
                request.TemporaryIdentifier = (byte)Interlocked.Increment(ref _requestCounter);
                if (_pending.TryAdd((request.OperationCode, request.TemporaryIdentifier), pending))
                    return true;
            }
        }

        return false;
    }

    /// <summary>Completes the matching request. Ignores a response that is no longer awaited.</summary>
    public void Complete(IServiceResponse response) => Complete(response.OperationCode, response.TemporaryIdentifier, response);

    /// <summary>Fails a request that was never sent.</summary>
    public void GiveUp(IServiceRequest request) => Complete(request.OperationCode, request.TemporaryIdentifier, null);

    public void GiveUpExpired() => GiveUpOlderThan(Timeout);

    public void GiveUpAll() => GiveUpOlderThan(TimeSpan.MinValue);

    private void Complete(byte operationCode, byte identifier, IServiceResponse? response)
    {
        Pending? pending;
        lock (_lock)
            _pending.Remove((operationCode, identifier), out pending);

        pending?.Complete(response);
    }

    private void GiveUpOlderThan(TimeSpan age)
    {
        Pending[] expired;
        lock (_lock)
        {
            var now = Clock.Elapsed;
            expired = [.. _pending.Values.Where(pending => now - pending.Since > age)];
            foreach (var (key, pending) in _pending)
            {
                if (now - pending.Since > LatestResponse)
                    _pending.Remove(key);
            }
        }

        foreach (var pending in expired)
            pending.Complete(null);
    }

    private sealed class Pending(Action<IServiceResponse?> callback, TimeSpan since)
    {
        private Action<IServiceResponse?>? _callback = callback;

        public TimeSpan Since => since;

        /// <summary>
        /// Invokes the callback once and ignores later calls. Call outside the lock, because the callback may send another request.
        /// </summary>
        public void Complete(IServiceResponse? response)
        {
            try
            {
                Interlocked.Exchange(ref _callback, null)?.Invoke(response);
            }
            catch (Exception exception)
            {
                Log.Error(exception);
            }
        }
    }
}
