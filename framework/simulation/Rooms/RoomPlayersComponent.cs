using Vek.Cloud.Messages;
using Vek.Cloud.Messages.Game;
using Vek.Cloud.Players;
using Vek.Cloud.Server;
using Vek.Core.Collections;
using Vek.Core.Logging;
using Vek.Network;
using Vek.Network.Dispatch;
using Vek.Network.GameServer;
using Vek.Network.Server;

namespace Vek.Simulation.Rooms;

/// <summary>Lets the players of a room know of one another, and ends the room when the game says so.</summary>
public sealed class RoomPlayersComponent : IContextComponent
{
    private const int DestroyCheckPeriod = 5000;

    private readonly List<Actor> _players = [];
    private RoomContext _roomContext = null!;

    public IReadOnlyList<Actor> Players => _players;

    /// <summary>Whether the room is no longer needed. A room without this rule stays.</summary>
    public Func<RoomContext, bool>? NeedDestroyRoomHandler { get; set; }

    public void Init(BaseContext context) => _roomContext = (RoomContext)context;

    public void FillRoomParam(RoomParam roomParam)
    {
        foreach (var player in _players)
        {
            var param = NetworkPool.GetParam<PlayerParam>();
            player.FillPlayerParam(param);
            roomParam.Players.Add(param);
        }
    }

    [OnPeerJoinedHandler]
    public void OnPeerJoined(IClientPeer peer, object[]? data)
    {
        if (peer.GetActor() is not { } actor)
            return;

        _players.Add(actor);
        _roomContext.MasterPlayerComponent.ReselectMasterPlayer();

        var welcome = NetworkPool.GetOperation<HeroJoinedRoomEvent>();
        _roomContext.InfoComponent.FillRoomParam(welcome.RoomInfo);
        _roomContext.MasterPlayerComponent.FillRoomParam(welcome.RoomInfo);
        FillRoomParam(welcome.RoomInfo);
        peer.Send(welcome);

        var news = NetworkPool.GetOperation<PlayerJoinedRoomEvent>();
        actor.FillPlayerParam(news.Player);
        _roomContext.Broadcast(news, except: peer);
        Log.Info($"Player joined room id = {_roomContext.RoomId} peerId = {peer.PeerId} total = {_players.Count}");
    }

    [OnPeerLeftHandler]
    public void OnPeerLeft(IClientPeer peer)
    {
        if (peer.GetActor() is not { } actor)
        {
            Log.Info($"room :: not authorized peer id = {peer.PeerId} left the room id = {_roomContext.RoomId}");
            return;
        }

        _players.FastRemove(actor);
        Log.Info($"Player left room id = {_roomContext.RoomId} peerId = {peer.PeerId}, players in room = {_players.Count}");
        _roomContext.MasterPlayerComponent.ReselectMasterPlayer();
        peer.Send(NetworkPool.GetOperation<HeroLeftRoomEvent>());

        var news = NetworkPool.GetOperation<PlayerLeftRoomEvent>();
        actor.FillPlayerParam(news.Player);
        _roomContext.Broadcast(news, except: peer);
    }

    [RequestHandler(RequestCode.Battle.LeaveRoom)]
    public INetworkResponse? OnLeaveRequest(INetworkRequest request, IClientPeer peer)
    {
        Log.Info("Leave request received from peedId = " + peer.PeerId);
        var nexus = _roomContext.ContextStorage!.GetAnyContext<INexusContext>();
        nexus?.Join(peer, () => peer.Disconnect(DisconnectCode.Undefined), null);
        return NetworkOperationFactory.CreateResponse(request);
    }

    [UpdateHandler(DestroyCheckPeriod)]
    public void Update()
    {
        if (NeedDestroyRoomHandler?.Invoke(_roomContext) == true)
            _roomContext.Destroy();
    }
}
