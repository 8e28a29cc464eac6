using Vek.Cloud.Messages;
using Vek.Cloud.Server;
using Vek.Network;
using Vek.Network.GameServer;
using Vek.Network.Server;

namespace Vek.Cloud.Players;

/// <summary>Broadcasts changes to a player's information to the other players in the context.</summary>
public sealed class PlayerInfoComponent : IContextComponent
{
    private BaseContext _context = null!;

    public void Init(BaseContext context) => _context = context;

    [OnPeerJoinedHandler]
    public void OnPeerJoined(IClientPeer peer, object[]? data)
    {
        if (peer.GetActor() is { } actor)
            actor.OnInformationChanged += OnPlayerInfoUpdated;
    }

    [OnPeerLeftHandler]
    public void OnPeerLeft(IClientPeer peer)
    {
        if (peer.GetActor() is { } actor)
            actor.OnInformationChanged -= OnPlayerInfoUpdated;
    }

    /// <summary>
    /// Announces the player's current information. What the client reports about itself isn't applied: its name and account are fixed at
    /// login, and the server measures the ping, by which a room elects its master.
    /// </summary>
    [RequestHandler(RequestCode.PlayerInfo, IsRateLimited = true)]
    public INetworkResponse? OnPlayerInfoRequest(INetworkRequest request, IClientPeer peer)
    {
        peer.GetActor()?.ChangeInformation(0, null);
        return NetworkOperationFactory.CreateResponse(request);
    }

    private void OnPlayerInfoUpdated(Actor actor, PlayerParam param)
    {
        var notification = NetworkPool.GetOperation<PlayerInfoEvent>();
        notification.SetPlayer(param);
        _context.Broadcast(notification, except: actor.Peer);
    }
}
