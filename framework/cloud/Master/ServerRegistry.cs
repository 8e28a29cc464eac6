using Vek.Core.Logging;

namespace Vek.Cloud.Master;

/// <summary>The servers of one kind that have reported recently. A server that returns after a timeout keeps its ID.</summary>
/// <param name="name">The kind of server, for the log.</param>
internal sealed class ServerRegistry(string name, RunningClock clock)
{
    // Long enough to tolerate several lost reports.
    private static readonly TimeSpan WaitTimeout = TimeSpan.FromSeconds(10);

    // Long enough for every running server to report once.
    private static readonly TimeSpan FirstRound = TimeSpan.FromSeconds(3);

    private readonly Lock _lock = new();
    private readonly Dictionary<(string Host, int Port), Entry> _servers = [];
    private TimeSpan? _firstReport;

    /// <summary>
    /// Whether all running servers have had time to report. It counts from the first report, because after a restart of the master server
    /// they must wait for its new key.
    /// </summary>
    public bool IsComplete
    {
        get
        {
            lock (_lock)
                return clock.Elapsed - _firstReport > FirstRound;
        }
    }

    /// <summary>The servers that haven't timed out, least loaded first.</summary>
    public IReadOnlyList<Entry> Alive
    {
        get
        {
            lock (_lock)
            {
                var now = clock.Elapsed;
                return
                [
                    .. from server in _servers.Values
                       where !IsExpired(server, now)
                       orderby server.Report.TotalOnline
                       select server,
                ];
            }
        }
    }

    public ServerRegistration Register(string host, ServerReport report)
    {
        lock (_lock)
        {
            _firstReport ??= clock.Elapsed;
            var endpoint = (host, report.PortUdp);
            var id = _servers.TryGetValue(endpoint, out var known) ? known.Id : _servers.Count + 1;
            _servers[endpoint] = new Entry(id, host, report, clock.Elapsed);
            return new ServerRegistration { ServerId = id, Host = host };
        }
    }

    /// <summary>Logs a warning for each server that has timed out since the last call.</summary>
    public void ReportExpired()
    {
        lock (_lock)
        {
            var now = clock.Elapsed;
            foreach (var server in _servers.Values.Where(server => !server.IsReported && IsExpired(server, now)))
            {
                server.IsReported = true;
                Log.Warning($"master :: the {name} server {server.Host}:{server.Report.PortUdp} has not reported for "
                    + $"{WaitTimeout.TotalSeconds} seconds");
            }
        }
    }

    private static bool IsExpired(Entry server, TimeSpan now) => now - server.Since >= WaitTimeout;

    /// <param name="Since">When the last report was received, by the <see cref="RunningClock"/>.</param>
    public sealed record Entry(int Id, string Host, ServerReport Report, TimeSpan Since)
    {
        /// <summary>Whether its timeout has been logged.</summary>
        public bool IsReported { get; set; }
    }
}
