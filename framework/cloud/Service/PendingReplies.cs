using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Network.Service;

namespace Vek.Cloud.Service;

/// <summary>
/// The requests of this process that wait for their responses. Whatever happens, each gets exactly one answer: the response, or nothing.
/// </summary>
internal sealed class PendingReplies
{
    private const int IdentifiersCount = byte.MaxValue + 1;

    private static readonly TimeSpan Timeout = TimeSpan.FromSeconds(10);

    /// <summary>
    /// By then the bus has dropped both the request and its response. Until then the identifier isn't used again, or a late response would
    /// reach whoever asks next: somebody would get another player's profile.
    /// </summary>
    private static readonly TimeSpan LatestResponse = TimeSpan.FromSeconds(25);

    private static int _requestCounter; // one for all brokers of the process

    private readonly Lock _lock = new();
    private readonly Dictionary<(byte Code, byte Identifier), Pending> _pending = [];

    /// <summary>Gives the request an identifier that is free among the requests of its code. False when there is none.</summary>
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

    /// <summary>A response that nobody waits for any more is ignored.</summary>
    public void Complete(IServiceResponse response) => Complete(response.OperationCode, response.TemporaryIdentifier, response);

    /// <summary>The request was never sent.</summary>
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
        Pending[] hopeless;
        lock (_lock)
        {
            var now = Clock.Elapsed;
            hopeless = [.. _pending.Values.Where(pending => now - pending.Since > age)];
            foreach (var (key, pending) in _pending)
            {
                if (now - pending.Since > LatestResponse)
                    _pending.Remove(key);
            }
        }

        foreach (var pending in hopeless)
            pending.Complete(null);
    }

    private sealed class Pending(Action<IServiceResponse?> callback, TimeSpan since)
    {
        private Action<IServiceResponse?>? _callback = callback;

        public TimeSpan Since => since;

        /// <summary>Outside the lock: the callback may send the next request. Later answers go nowhere.</summary>
        public void Complete(IServiceResponse? response)
        {
            try
            {
                Interlocked.Exchange(ref _callback, null)?.Invoke(response);
            }
            catch (Exception failure)
            {
                Log.Error(failure);
            }
        }
    }
}
