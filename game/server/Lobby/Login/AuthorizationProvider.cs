using Grimtread.Server.Hosting;
using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Network.Server;

namespace Grimtread.Server.Lobby.Login;

/// <summary>
/// Admits the logins of one context, within a limit that all contexts of the process share. A login counts until it is answered: when a
/// crowd arrives, a few logins finish in time instead of all of them timing out.
/// </summary>
public sealed class AuthorizationProvider
{
    /// <summary>The minimum time between two "busy" warnings, in milliseconds. Waiting clients retry thousands of times a second.</summary>
    private const long BusyWarningPeriod = 1000;

    private static int _activeProcesses;

    private readonly HashSet<IClientPeer> _pendings = [];
    private long _nextBusyWarning;

    public bool IsPending(IClientPeer peer) => _pendings.Contains(peer);

    /// <summary>Admits a login. Returns false when too many are in progress, or this peer already has one.</summary>
    public bool TryAdmit(IClientPeer peer)
    {
        if (Volatile.Read(ref _activeProcesses) is >= GameServerConfig.Authorization.MaxSimultaneous and var active)
        {
            WarnBusy(active);
            return false;
        }

        if (!_pendings.Add(peer))
        {
            Log.Info($"Attempt to authorize a player with  peer id = {peer.PeerId} multiple times");
            return false;
        }

        Interlocked.Increment(ref _activeProcesses);
        peer.EntryDeadline?.Suspend();
        return true;
    }

    /// <summary>Ends the peer's login, if it has one in progress.</summary>
    public void Release(IClientPeer peer)
    {
        if (!_pendings.Remove(peer))
            return;

        Interlocked.Decrement(ref _activeProcesses);
        peer.EntryDeadline?.Resume();
    }

    private void WarnBusy(int activeLogins)
    {
        var now = TimeInfo.LocalTimestamp;
        if (now < _nextBusyWarning)
            return;

        _nextBusyWarning = now + BusyWarningPeriod;
        Log.Info("warning :: authorization queue is busy, current queue size = " + activeLogins);
    }
}
