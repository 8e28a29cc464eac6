using Grimtread.Model.Accounts;
using Grimtread.Server.Hosting;
using Grimtread.Server.Players;
using Grimtread.Server.Players.Saves;
using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Network.Server;

namespace Grimtread.Server.Lobby.Login;

/// <summary>Loads the profiles of one context's logins, within a limit that all contexts of the process share.</summary>
public sealed class AuthorizationProvider(BaseContext context)
{
    private static int _activeProcesses;

    private readonly HashSet<IClientPeer> _pendings = [];

    public static bool IsQueueBusy()
    {
        var active = Volatile.Read(ref _activeProcesses);
        if (active < GameServerConfig.Authorization.MaxSimultaneous)
            return false;
        Log.Info("warning :: authorization queue is busy, current queue size = " + active);
        return true;
    }

    /// <summary>
    /// Loads or creates the profile, and calls back on the fiber with it, or with null after a failure. There is no callback when the peer
    /// has left. Returns false when the peer is already waiting for a load.
    /// </summary>
    public bool Authorize(UserIdentity identity, IClientPeer peer, Action<SaveItem?> onFinishAuth)
    {
        if (!_pendings.Add(peer))
        {
            Log.Info($"Attempt to authorize a player with  peer id = {peer.PeerId} multiple times");
            return false;
        }

        Interlocked.Increment(ref _activeProcesses);
        ProfileManager.LoadProfile(context, identity, autoCreate: true, (_, save) =>
        {
            Interlocked.Decrement(ref _activeProcesses);
            if (_pendings.Remove(peer) && peer.IsIn(context))
                onFinishAuth(save);
            else
                Log.Info("warning :: player left before authorization completed step");
        });
        return true;
    }

    public void OnPeerLeft(IClientPeer peer) => _pendings.Remove(peer);
}
