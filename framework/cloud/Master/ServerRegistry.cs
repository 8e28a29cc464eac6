using Vek.Core.Time;

namespace Vek.Cloud.Master;

/// <summary>The servers of one kind that have reported lately. Who comes back after a silence gets his old id.</summary>
internal sealed class ServerRegistry
{
    // Several reports may be lost.
    private static readonly TimeSpan WaitTimeout = TimeSpan.FromSeconds(10);

    // Every server has reported once by then.
    private static readonly TimeSpan FirstRound = TimeSpan.FromSeconds(3);

    private readonly TimeSpan _start = Clock.Elapsed;
    private readonly Lock _lock = new();
    private readonly Dictionary<(string Host, int Port), Entry> _servers = [];

    /// <summary>False for the first moments: servers that run already are not missing, they have not been heard yet.</summary>
    public bool IsComplete => Clock.Elapsed - _start > FirstRound;

    /// <summary>The least loaded first.</summary>
    public IReadOnlyList<Entry> Alive
    {
        get
        {
            lock (_lock)
            {
                return
                [
                    .. from server in _servers.Values
                       where Clock.Elapsed - server.Since < WaitTimeout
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
            var place = (host, report.PortUdp);
            var id = _servers.TryGetValue(place, out var known) ? known.Id : _servers.Count + 1;
            _servers[place] = new Entry(id, host, report, Clock.Elapsed);
            return new ServerRegistration { ServerId = id, Host = host };
        }
    }

    /// <param name="Since">When the report came.</param>
    public sealed record Entry(int Id, string Host, ServerReport Report, TimeSpan Since);
}
