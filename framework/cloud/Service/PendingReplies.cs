using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Network.Service;

namespace Vek.Cloud.Service;

/// <summary>
/// Sends requests and matches their responses. Each callback is invoked exactly once, with the response or null.
/// <para>
/// Requests of one operation code share 256 identifiers. A request waits in line while too many before it have no response yet. While the
/// receiver is silent only a few are sent, so that identifiers are left when it is back.
/// </para>
/// </summary>
/// <param name="send">Queues a request for sending without blocking. Returns false if the connection is down.</param>
internal sealed class PendingReplies(Func<IServiceRequest, bool> send)
{
    private const int IdentifiersCount = byte.MaxValue + 1;
    private const int MaxAwaited = IdentifiersCount / 2;
    private const int MaxWaiting = 10_000;

    /// <summary>The maximum time in line, and then for the response.</summary>
    private static readonly TimeSpan Timeout = TimeSpan.FromSeconds(10);

    /// <summary>
    /// Reservation time of a timed-out request's ID: until the bus has expired both the request and its response. Otherwise a late
    /// response could be matched to a newer request, and deliver another player's profile.
    /// </summary>
    private static readonly TimeSpan LatestResponse = TimeSpan.FromSeconds(25);

    /// <summary>Time between two requests to a silent receiver. They occupy fewer than half of the IDs.</summary>
    private static readonly TimeSpan ProbePeriod = TimeSpan.FromMilliseconds(250);

    private static int _requestCounter; // one for all brokers of the process

    private readonly Lock _lock = new();
    private readonly RepeatedWarning _silence = new();
    private readonly Dictionary<byte, Line> _lines = []; // by operation code

    /// <summary>Sends the request, now or when its turn comes.</summary>
    public void Send(IServiceRequest request, Action<IServiceResponse?> callback) => Change((line, failed) =>
    {
        var pending = new Pending(request, callback) { Since = Clock.Elapsed };
        if (line.Waiting.Count < MaxWaiting)
            line.Waiting.Enqueue(pending);
        else
            failed.Add(pending);
    }, request.OperationCode);

    /// <summary>Completes the matching request. Ignores a response that is no longer awaited.</summary>
    public void Complete(IServiceResponse response)
    {
        Action<IServiceResponse?>? callback = null;
        Change((line, _) =>
        {
            line.LastResponse = Clock.Elapsed;
            line.IsSilent = false;
            callback = line.Remove(response.TemporaryIdentifier);
        }, response.OperationCode);
        Invoke(callback, response);
    }

    /// <summary>Fails a request that could not be written.</summary>
    public void GiveUp(IServiceRequest request)
    {
        Action<IServiceResponse?>? callback = null;
        Change((line, _) => callback = line.Remove(request.TemporaryIdentifier), request.OperationCode);
        Invoke(callback, null);
    }

    /// <summary>
    /// Fails the requests that have timed out, and sends those whose turn has come. Call it every 100 ms until it returns false: then no
    /// request is left.
    /// </summary>
    public bool Update()
    {
        ChangeAll((line, failed) =>
        {
            line.GiveUpOlderThan(Timeout, failed);
            if (line.IsSilent && failed.Count > 0)
                _silence.Report($"broker :: {failed[0].Request.Channel?.Name} has not responded for {Timeout.TotalSeconds} seconds");
        });
        lock (_lock)
            return _lines.Values.Any(line => !line.IsEmpty);
    }

    /// <summary>Fails all requests, because the connection has ended.</summary>
    public void GiveUpAll() => ChangeAll((line, failed) => line.GiveUpOlderThan(TimeSpan.MinValue, failed));

    /// <summary>Whether requests of this code wait in line although the receiver responds.</summary>
    public bool IsBusy(byte operationCode)
    {
        lock (_lock)
            return _lines.GetValueOrDefault(operationCode) is { IsSilent: false, Waiting.Count: > 0 };
    }

    private static void Invoke(Action<IServiceResponse?>? callback, IServiceResponse? response)
    {
        try
        {
            callback?.Invoke(response);
        }
        catch (Exception exception)
        {
            Log.Error(exception);
        }
    }

    private void ChangeAll(Action<Line, List<Pending>> change)
    {
        byte[] codes;
        lock (_lock)
            codes = [.. _lines.Keys];

        foreach (var code in codes)
            Change(change, code);
    }

    /// <summary>Changes a line, sends what it then allows, and fails the listed requests outside the lock.</summary>
    private void Change(Action<Line, List<Pending>> change, byte operationCode)
    {
        var failed = new List<Pending>();
        lock (_lock)
        {
            if (!_lines.TryGetValue(operationCode, out var line))
                _lines.Add(operationCode, line = new Line());

            change(line, failed);
            while (line.CanSend && line.Waiting.TryDequeue(out var next))
            {
                line.Add(next);
                if (!send(next.Request))
                {
                    line.Remove(next.Request.TemporaryIdentifier);
                    failed.Add(next);
                }
            }
        }

        foreach (var pending in failed)
            Invoke(pending.Callback, null);
    }

    private sealed class Pending(IServiceRequest request, Action<IServiceResponse?> callback)
    {
        public IServiceRequest Request => request;

        public Action<IServiceResponse?> Callback => callback;

        /// <summary>When the request was sent, or put in line.</summary>
        public TimeSpan Since { get; set; }

        /// <summary>Whether the callback has been invoked, so that only the ID is still reserved.</summary>
        public bool HasFailed { get; set; }
    }

    /// <summary>The requests of one operation code.</summary>
    private sealed class Line
    {
        private readonly Dictionary<byte, Pending> _sent = [];
        private int _awaited;
        private TimeSpan _lastSent = TimeSpan.MinValue;

        public Queue<Pending> Waiting { get; } = [];

        public bool IsEmpty => _sent.Count + Waiting.Count == 0;

        /// <summary>Whether requests have timed out since the last response.</summary>
        public bool IsSilent { get; set; }

        public TimeSpan LastResponse { get; set; } = TimeSpan.MinValue;

        public bool CanSend =>
            _sent.Count < IdentifiersCount && (IsSilent ? Clock.Elapsed > _lastSent + ProbePeriod : _awaited < MaxAwaited);

        public void Add(Pending pending)
        {
            pending.Since = _lastSent = Clock.Elapsed;
            do
                pending.Request.TemporaryIdentifier = (byte)Interlocked.Increment(ref _requestCounter);
            while (!_sent.TryAdd(pending.Request.TemporaryIdentifier, pending));
            _awaited++;
        }

        /// <summary>Frees the ID, and returns the callback if it has not been invoked.</summary>
        public Action<IServiceResponse?>? Remove(byte identifier)
        {
            if (!_sent.Remove(identifier, out var pending) || pending.HasFailed)
                return null;

            _awaited--;
            return pending.Callback;
        }

        public void GiveUpOlderThan(TimeSpan age, List<Pending> failed)
        {
            var now = Clock.Elapsed;
            while (Waiting.TryPeek(out var first) && now - first.Since > age)
                failed.Add(Waiting.Dequeue());

            foreach (var (identifier, pending) in _sent)
            {
                if (!pending.HasFailed && now - pending.Since > age)
                {
                    pending.HasFailed = true;
                    _awaited--;
                    IsSilent |= LastResponse < pending.Since;
                    failed.Add(pending);
                }

                if (now - pending.Since > LatestResponse)
                    _sent.Remove(identifier);
            }
        }
    }
}
