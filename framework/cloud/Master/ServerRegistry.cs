using Vek.Core.Time;

namespace Vek.Cloud.Master;

/// <summary>The servers of one kind that have reported recently. A server that returns after a timeout keeps its ID.</summary>
/// <param name="maxPause">
/// The longest time between two calls while other servers run. When more has passed, this process stood still. That doesn't count as
/// silence of the servers, or the first list after it would lack them all.
/// </param>
internal sealed class ServerRegistry(TimeSpan maxPause)
{
    // Long enough to tolerate several lost reports.
    private static readonly TimeSpan WaitTimeout = TimeSpan.FromSeconds(10);

    // Long enough for every running server to report once.
    private static readonly TimeSpan FirstRound = TimeSpan.FromSeconds(3);

    private readonly TimeSpan _start = Clock.Elapsed;
    private readonly Lock _lock = new();
    private readonly Dictionary<(string Host, int Port), Entry> _servers = [];
    private TimeSpan _lastCall = Clock.Elapsed;
    private TimeSpan _standstill; // the sum of what the pauses were too long

    /// <summary>False just after startup, until all running servers have had time to report.</summary>
    public bool IsComplete => Clock.Elapsed - _start > FirstRound;

    /// <summary>The servers that haven't timed out, least loaded first.</summary>
    public IReadOnlyList<Entry> Alive
    {
        get
        {
            lock (_lock)
            {
                var now = ReadTime();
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
            _servers[endpoint] = new Entry(id, host, report, ReadTime());
            return new ServerRegistration { ServerId = id, Host = host };
        }
    }

    /// <summary>Returns the time without standstills.</summary>
    private TimeSpan ReadTime()
    {
        var now = Clock.Elapsed;
        if (now - _lastCall > maxPause)
            _standstill += now - _lastCall - maxPause;

        _lastCall = now;
        return now - _standstill;
    }

    /// <param name="Since">When the last report was received, without standstills.</param>
    public sealed record Entry(int Id, string Host, ServerReport Report, TimeSpan Since);
}
