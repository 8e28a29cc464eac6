namespace Vek.Cloud.Master;

/// <summary>The servers of one kind that have reported recently. A server that returns after a timeout keeps its ID.</summary>
internal sealed class ServerRegistry(RunningClock clock)
{
    // Long enough to tolerate several lost reports.
    private static readonly TimeSpan WaitTimeout = TimeSpan.FromSeconds(10);

    // Long enough for every running server to report once.
    private static readonly TimeSpan FirstRound = TimeSpan.FromSeconds(3);

    private readonly TimeSpan _start = clock.Elapsed;
    private readonly Lock _lock = new();
    private readonly Dictionary<(string Host, int Port), Entry> _servers = [];

    /// <summary>False just after startup, until all running servers have had time to report.</summary>
    public bool IsComplete => clock.Elapsed - _start > FirstRound;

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
                       where now - server.Since < WaitTimeout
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
            var endpoint = (host, report.PortUdp);
            var id = _servers.TryGetValue(endpoint, out var known) ? known.Id : _servers.Count + 1;
            _servers[endpoint] = new Entry(id, host, report, clock.Elapsed);
            return new ServerRegistration { ServerId = id, Host = host };
        }
    }

    /// <param name="Since">When the last report was received, by the <see cref="RunningClock"/>.</param>
    public sealed record Entry(int Id, string Host, ServerReport Report, TimeSpan Since);
}
