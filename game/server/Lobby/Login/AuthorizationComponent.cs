/*
 * Receives login requests and hands each to a new LoginAttempt, which sends the answer itself; the
 * handler therefore returns null. The provider kept here tracks which peers of this context have a
 * login in progress, and a peer's departure ends its entry.
 */
using Grimtread.Model.Messages;
using Grimtread.Server.Players;
using Grimtread.Server.Players.Saves;
using Vek.Cloud.Players;
using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Network;
using Vek.Network.GameServer;
using Vek.Network.Server;

namespace Grimtread.Server.Lobby.Login;

/// <summary>Serves the game's login request. <see cref="LoginAttempt"/> has the steps.</summary>
public sealed class AuthorizationComponent(OpenProfiles openProfiles) : IContextComponent
{
    private readonly AuthorizationProvider _authorizationProvider = new();
    private BaseContext _context = null!;

    public void Init(BaseContext context) => _context = context;

    /// <summary>Gives the client time to send its login.</summary>
    [AuthHandler]
    public void OnAuthenticated(IClientPeer peer) => peer.EntryDeadline?.Restart();

    [RequestHandler(LobbyRequestCode.Authorization)]
    public INetworkResponse? OnAuthorizationRequest(INetworkRequest request, IClientPeer peer)
    {
        Log.Info("user login :: login request from peer id = " + peer.PeerId);
        var actor = peer.GetActor() ?? throw new InvalidOperationException($"Peer {peer.PeerId} logs in before it has authenticated.");
        // A repeated request during a login passes this check even if the profile exists already;
        // LoginAttempt then fails to be admitted and asks the client to retry. Only a login after
        // a finished one disconnects.
        if (actor.GetProfile() != null && !_authorizationProvider.IsPending(peer))
        {
            peer.Disconnect(DisconnectCode.DuplicateUser); // one connection holds one profile
            return null;
        }

        new LoginAttempt(_context, openProfiles, actor, (AuthorizationRequest)request).Start(_authorizationProvider);
        return null;
    }

    /// <summary>
    /// Without this release, a client that leaves in mid-login would keep its place in the
    /// process-wide limit. After an answered login it does nothing.
    /// </summary>
    [OnPeerLeftHandler]
    public void OnPeerLeft(IClientPeer peer)
    {
        Log.Info($"auth :: peer id = {peer.PeerId} left");
        _authorizationProvider.Release(peer);
    }
}
