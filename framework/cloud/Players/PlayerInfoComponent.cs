using Vek.Cloud.Messages;
using Vek.Cloud.Server;
using Vek.Network;
using Vek.Network.GameServer;
using Vek.Network.Server;

namespace Vek.Cloud.Players;

/// <summary>Handles players' reports about themselves and broadcasts changes to the other players in the context.</summary>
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

    [RequestHandler(RequestCode.PlayerInfo, IsRateLimited = true)]
    public INetworkResponse? OnPlayerInfoRequest(INetworkRequest request, IClientPeer peer)
    {
        peer.GetActor()?.OnClientInformation((PlayerInfoRequest)request);
        return NetworkOperationFactory.CreateResponse(request);
    }

    private void OnPlayerInfoUpdated(Actor actor, PlayerParam param)
    {
        var notification = NetworkPool.GetOperation<PlayerInfoEvent>();
        notification.SetPlayer(param);
        _context.Broadcast(notification, except: actor.Peer);
    }
}
